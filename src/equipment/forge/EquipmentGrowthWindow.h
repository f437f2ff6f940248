// Base of the windows that work on one piece of equipment. Their frame is the template equipment/GrowthWindow.
#pragma once

#include "equipment/model/Bag.h"
#include "ui/stack/PopupModel.h"

class StatUISet;

class EquipmentGrowthWindow : public PopupModel {
public:
    // `closed` is called once, when this opening ends: the opener's refresh.
    static void OpenFor(PopupType type, Equipment::Item item, std::function<void()> closed = {});

    Equipment::Item SelectedItem;

protected:
    virtual void UpdateView() = 0;
    void OnOpened() override;
    void OnClosed() override;

    void ShowGain(StatUISet& rows, const EquipmentItem& grown) const;  // from the piece's stats to those of `grown`
    void PlayEffect();

    Node *popupRect{}, *effect{};
    SCENE(PopupModel, popupRect, effect)

private:
    std::function<void()> onClosedOnce;
};
