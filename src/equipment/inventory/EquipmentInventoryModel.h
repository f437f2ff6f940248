// The player's equipment of one kind as a scrolling grid: the template equipment/Grid. Only the slots in view exist.
// Its screen sets the filter, arranges, and calls ProcessUpdate.
#pragma once

#include "equipment/inventory/EquipmentItemSlot.h"

class EquipmentInventoryModel : public Component {
public:
    void Arrange(bool exceptEquipped) { items = Equipment::Arranged(filter, exceptEquipped); }
    void ArrangeForSell(bool exceptEquipped) { items = Equipment::ArrangedForSell(filter, exceptEquipped); }
    void ProcessUpdate();  // shows what was arranged
    void Reset();          // shows nothing

    const Equipment::Items& Items() const { return items; }
    // The slot of the first such piece, scrolled into view. Null: there is none, or the grid is not shown.
    EquipmentItemSlot* FindSlot(const std::function<bool(const EquipmentItem&)>& wanted);

    void TemplateFilled() override;

    Equipment::Filter filter;
    int TargetPresetId = 0;  // whose pieces are marked as worn; 0: those that the hero wears
    Equipment::Item LastSelectedItem;
    std::function<bool(const Equipment::Item&)> isAlsoSelected;  // for a screen on which several are chosen
    ControlNotice<EquipmentItemSlot&> OnSlotClicked;
    ControlNotice<> OnUpdate;

private:
    void Bind(EquipmentItemSlot& slot, const Equipment::Item& item);

    RecyclingList* scrollRect{};
    Node* emptyInventoryText{};
    SCENE(Component, scrollRect, emptyInventoryText)

    Equipment::Items items;
    Equipment::Filter shownFilter;
};
