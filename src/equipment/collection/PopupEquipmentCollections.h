// The book of all equipment, grade by grade, with a mark on what the player has ever had. It grants nothing.
#pragma once

#include "equipment/model/Bag.h"
#include "ui/stack/PopupModel.h"

class EquipmentInfoUI;
class EquipmentItemSlot;
class EquipmentKindTabs;

class PopupEquipmentCollections : public PopupModel {
    void Created() override;
    void OnOpened() override;
    void UpdateView();
    void ShowEntry(EquipmentItemSlot& slot, const Equipment::Item& entry);

    EquipmentKindTabs* kindTabs{};
    std::vector<EquipmentItemSlot*> gradeSlots;  // the first slot of each grade; the others are its clones
    std::vector<Text*> gradeNames;
    Text* progressText{};
    Slider* progress{};
    EquipmentInfoUI* detail{};
    SCENE(PopupModel, kindTabs, gradeSlots, gradeNames, progressText, progress, detail)
};
