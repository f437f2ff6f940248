// Small things that show equipment; their templates are in equipment/Slots.xml.
#pragma once

#include "equipment/inventory/EquipmentItemSlot.h"

class StatUISet;

// A pop-in panel about one piece: equipment/Info. As equipment/SSSCaution it says why an SS piece cannot rise.
class EquipmentInfoUI : public Component {
public:
    void Open(const Equipment::Item& item);
    void Close();
    void UpdateView() { slot->UpdateSlot(); }

private:
    EquipmentItemSlot* slot{};
    Text* equipmentName{};
    StatUISet* statUISet{};
    SCENE(Component, slot, equipmentName, statUISet)
};

// Stands for any piece, by showing one picture after the other: equipment/RandomIcon.
class EquipRandomIcon : public Component {
    void Shown() override;
    void EveryFrame() override;
    void ShowNext();

    Image* imageRandom{};
    std::vector<Sprite> listIconSprite;
    SCENE(Component, imageRandom, listIconSprite)

    size_t index = 0;
    double elapsed = 0;
};

// A piece's name in the colour of its grade; nothing without a piece.
void ShowItemName(Text& text, const Equipment::Item& item);
