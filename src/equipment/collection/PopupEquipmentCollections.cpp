#include "equipment/collection/PopupEquipmentCollections.h"

#include <algorithm>

#include "data/Localize.h"
#include "data/player/GamePlayData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "equipment/inventory/EquipmentKindTabs.h"
#include "equipment/inventory/EquipmentWidgets.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(PopupEquipmentCollections)

using Equipment::Item;

namespace {

Equipment::Items EntriesOf(Equipment::Filter kind, int grade) {
    Equipment::Items entries;
    for (const EquipmentSpecData& row : SpecDataManager::GetEquipmentSpecDatas())
        if (row.star == 0 && row.grade == grade && row.eq_type == int(kind.type) &&
            row.eq_class == int(kind.weaponClass))
            entries.push_back(std::make_shared<EquipmentItem>(row.group, grade, 0));
    return entries;
}

bool IsCollected(const Item& entry) { return PlayerDataManager::GetGamePlayData().IsCollected(entry->CollectionKey()); }

}  // namespace

void PopupEquipmentCollections::Created() {
    kindTabs->OnChanged += [this] { UpdateView(); };
    for (int grade = 1; Text * name : gradeNames) Localize(name, Format("grade_{0}", grade++));
}

void PopupEquipmentCollections::OnOpened() {
    PopupModel::OnOpened();
    UpdateView();
}

void PopupEquipmentCollections::UpdateView() {
    detail->Close();
    int64_t collected = 0, all = 0;
    for (int grade = 1; EquipmentItemSlot * first : gradeSlots) {
        const Equipment::Items entries = EntriesOf(kindTabs->Kind(), grade++);
        BindCells(first, entries, [this](EquipmentItemSlot& slot, const Item& entry) { ShowEntry(slot, entry); });
        collected += std::ranges::count_if(entries, IsCollected);
        all += std::ssize(entries);
    }
    progressText->text = Format("{0}/{1}", collected, all);
    progress->SetValue(all > 0 ? double(collected) / double(all) : 0);
}

void PopupEquipmentCollections::ShowEntry(EquipmentItemSlot& slot, const Item& entry) {
    slot.SetItem(entry);
    slot.node->Get<Group>()->look = IsCollected(entry) ? Look::Normal : Look::Grey;
    slot.OnEventClickSlot.Set([this](EquipmentItemSlot& tapped) { detail->Open(tapped.Item()); });
}
