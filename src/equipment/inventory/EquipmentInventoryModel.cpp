/*
 * Feeds a recycling list from a vector of arranged pieces: the list asks for their count and has a
 * cell bound whenever it needs one. Arranging only replaces the vector, so ProcessUpdate has to
 * follow before the change is seen.
 */
#include "equipment/inventory/EquipmentInventoryModel.h"

#include <algorithm>

#include "engine/scene/Template.h"

COMPONENT(EquipmentInventoryModel)

void EquipmentInventoryModel::TemplateFilled() {
    scrollRect->count = [this] { return int(items.size()); };
    scrollRect->bind = [this](Node& cell, int index) { Bind(*cell.Get<EquipmentItemSlot>(), items.at(size_t(index))); };
}

void EquipmentInventoryModel::Bind(EquipmentItemSlot& slot, const Equipment::Item& item) {
    slot.SetPreviewPreset(TargetPresetId);
    slot.SetItem(item);
    slot.SetSelected(item == LastSelectedItem || (isAlsoSelected && isAlsoSelected(item)));
    // Set replaces the handler of the cell's former piece. Adding one instead would make a cell
    // bound three times report a tap three times.
    slot.OnEventClickSlot.Set([this](EquipmentItemSlot& tapped) { OnSlotClicked(tapped); });
}

void EquipmentInventoryModel::ProcessUpdate() {
    emptyInventoryText->SetActive(items.empty());
    scrollRect->Reload();
    // Back to the top only when the filter has changed; after a tap or a sale the player keeps the
    // place in the list.
    if (std::exchange(shownFilter, filter) != filter) scrollRect->ShowItem(0);
    OnUpdate();
}

void EquipmentInventoryModel::Reset() {
    items.clear();
    scrollRect->Reload();
}

EquipmentItemSlot* EquipmentInventoryModel::FindSlot(const std::function<bool(const EquipmentItem&)>& wanted) {
    const auto found = std::ranges::find_if(items, [&](const Equipment::Item& item) { return wanted(*item); });
    if (found == items.end() || !Active()) return nullptr;
    const int index = int(found - items.begin());
    // Scrolling comes before asking for the cell, since a piece out of view has none.
    scrollRect->ShowItem(index);
    const Node* cell = scrollRect->Cell(index);
    return cell ? cell->Get<EquipmentItemSlot>() : nullptr;
}
