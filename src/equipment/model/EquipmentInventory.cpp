/*
 * Keeps the item list, its two indexes and the worn slots in step. The list is the source from
 * which `InitializeInventory` rebuilds the indexes, and `Add` and `Drop` then change all three
 * together. Slots share their pointers with the list, and a change of slot goes with a change of
 * the item's `Equipped` flag. Equipping and unequipping notify listeners, but the active preset
 * learns of it only through `SavePresets`.
 */
#include <algorithm>

#include "analytics/NewAppEvent.h"
#include "core/GameEventManager.h"
#include "data/Announce.h"
#include "data/GameHost.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/PlayerRecords.h"
#include "engine/scene/Tween.h"
#include "equipment/model/EquipmentRecords.h"
#include "equipment/model/EquipmentSpecs.h"
#include "equipment/model/SmithyRecords.h"
#include "progression/model/Deeds.h"
#include "progression/model/TutorialProgress.h"

namespace {

using Trigger = GameEventManager::TriggerEvent;

constexpr int kLikeItemsForUpgrade = 4;

void TakeOff(EquipmentInventory::Item& slot) {
    if (slot) slot->SetEquipped(false);
    slot.reset();
}

}  // namespace

void EquipmentInventory::InitializeInventory() {
    using enum eEquipType;
    // Comes before the resizing so that pieces still in the slots lose their `Equipped` flag. On
    // construction the map has no entries yet and nothing happens.
    EmptySlots();
    equippedItems[Weapon].resize(2);
    for (const eEquipType type : {Helmet, Armor, Shoes, Neckless, Rings}) equippedItems[type].resize(1);

    uidDic = IndexByUid(itemList);
    equipmentDic.clear();
    for (const Item& item : itemList) {
        // Type and class follow the table; an item without a row keeps those it was loaded with.
        if (const EquipmentSpecData* row = item->Spec()) {
            item->equipType = eEquipType(row->eq_type);
            item->weaponClass = eWeaponClass(row->eq_class);
        }
        item->UpdateStat();
        equipmentDic[item->key].push_back(item);
    }
}

bool EquipmentInventory::Add(const Item& item) {
    if (!item) return false;
    if (IsFull()) {
        Announce::Alert(TextKey::kBagIsFull);
        return false;
    }
    itemList.push_back(item);
    EnterByUid(uidDic, item);
    equipmentDic[item->key].push_back(item);
    // Announced last, when the list and both indexes already hold the item, since listeners may
    // look it up.
    AnnounceGain(item);
    return true;
}

bool EquipmentInventory::AddEquipment(const Item& item, const std::string& at, const std::string& at_detail) {
    if (!Add(item)) return false;
    NewAppEvent::EquipmentEarned(at, at_detail, item->key, item->id, item->grade, item->level);
    return true;
}

void EquipmentInventory::AnnounceGain(const Item& item) const {
    PlayerDataManager::AddEqGetCnt(1);
    Deeds::Count(Deed::equipment_acquisition_count);

    if (IsBetterThanWorn(*item)) GameHost::SetNotification(item->RedDotPath(), true);
    PlayerDataManager::GetSmithyDataSet().CheckReleaseNoti();
    OnUpdateInventory();

    if (PlayerDataManager::IsFirstAcquisition(item->id)) {
        GameEventManager::SendEvent(Trigger::FirstAcquireEquipment, item->id);
        PlayerDataManager::AddAcquisitionHistory(item->id);
    }
    PlayerDataManager::AddEquipmentCollection(*item);
    CheckGatherTutorial({item});
}

// An empty slot counts for armour only: the hero may well carry a single weapon.
bool EquipmentInventory::IsBetterThanWorn(const EquipmentItem& item) const {
    const Item first = GetEquipment(item.equipType, 0), second = GetEquipment(item.equipType, 1);
    if (item.equipType != eEquipType::Weapon) return !first || first->grade < item.grade;
    // Beating either weapon is enough: with grades 5 and 3 worn, a grade 4 counts as better.
    return (first && first->grade < item.grade) || (second && second->grade < item.grade);
}

void EquipmentInventory::CheckGatherTutorial(const std::vector<Item>& among) const {
    const auto wasTaught = [] { return PlayerDataManager::CheckDialogueHistory(Dialogue::kGradeUp); };
    if (wasTaught()) return;
    const auto isGathered = [this](const Item& item) {
        const auto isLike = [&](const Item& other) {
            return other->equipType == item->equipType && other->grade == item->grade &&
                   other->weaponClass == item->weaponClass;
        };
        // The item counts itself, so four alike in all are enough, the worn ones included.
        return std::ranges::count_if(itemList, isLike) >= kLikeItemsForUpgrade;
    };
    const auto gathered = std::ranges::find_if(among, isGathered);
    if (gathered == among.end()) return;
    // Asks again when the delay is over, as the lesson may have been given meanwhile. The captured
    // pointer keeps the piece alive until then, even if it has left the inventory.
    After(1, [wasTaught, item = *gathered] {
        if (!wasTaught()) GameEventManager::SendEvent(Trigger::GatherSameGradeEquipment, item);
    });
}

// Takes the pointer by value: a reference into `itemList` would change under `Drop` while it
// erases. Listeners are notified whether or not something was removed.
bool EquipmentInventory::Remove(Item item) {
    const bool removed = Drop(item);
    OnUpdateInventory();
    return removed;
}

void EquipmentInventory::RemoveAll() {
    // Walks a copy, because `Drop` erases from `itemList` during the loop.
    for (const Item& item : std::vector(itemList))
        if (!item->Equipped) Drop(item);
}

bool EquipmentInventory::Drop(const Item& item) {
    if (std::erase(itemList, item) == 0) return false;
    uidDic.erase(item->uid);
    std::erase(equipmentDic[item->key], item);
    return true;
}

bool EquipmentInventory::TryEquipItem(int uid, int arrIndex) {
    return IsValid(uid) && TryEquipItem(uidDic.at(uid), arrIndex);
}

bool EquipmentInventory::TryEquipItem(Item item, int arrIndex) {
    if (!item) return false;
    const auto slots = equippedItems.find(item->equipType);
    // The cast turns a negative index into a huge one, so a single comparison rejects -1 as well
    // as an index past the end.
    if (slots == equippedItems.end() || size_t(arrIndex) >= slots->second.size()) return false;
    Item& slot = slots->second[size_t(arrIndex)];
    // The old piece comes off before the new one is flagged. If an item is put into the slot it
    // already holds, its flag goes to false and back to true; the other order would leave it worn
    // but unflagged.
    TakeOff(slot);
    item->SetEquipped(true);
    slot = std::move(item);
    UpdateEquipments();
    return true;
}

bool EquipmentInventory::TryUnEquipItem(Item item) {
    if (!item || IsLastWeapon(item->equipType)) return false;
    item->SetEquipped(false);
    std::ranges::replace(equippedItems.at(item->equipType), item, nullptr);
    UpdateEquipments();
    return true;
}

bool EquipmentInventory::TryUnEquipItem(eEquipType type, int index) {
    if (IsLastWeapon(type)) return false;
    TakeOff(equippedItems.at(type).at(size_t(index)));
    UpdateEquipments();
    return true;
}

bool EquipmentInventory::IsLastWeapon(eEquipType type) const {
    // True unless both weapon slots are filled, so with a single weapon neither slot can be taken
    // off.
    return type == eEquipType::Weapon && !(GetEquipment(type, 0) && GetEquipment(type, 1));
}

void EquipmentInventory::EmptySlots() {
    for (auto& [type, slots] : equippedItems) std::ranges::for_each(slots, TakeOff);
}

EquipmentInventory::Item EquipmentInventory::GetEquipment(eEquipType type, int index) const {
    const auto slots = equippedItems.find(type);
    if (slots == equippedItems.end() || size_t(index) >= slots->second.size()) return nullptr;
    return slots->second[size_t(index)];
}

std::vector<EquipmentInventory::Item> EquipmentInventory::WornArmor(const Slots& slots) {
    std::vector<Item> worn;
    // The map runs in the order of the enum, which gives the order of the result. `at(0)` throws
    // for a type without slots, so the sizes set in `InitializeInventory` must hold.
    for (const auto& [type, items] : slots)
        if (type != eEquipType::Weapon && items.at(0)) worn.push_back(items[0]);
    return worn;
}

bool EquipmentInventory::CheckSameIDEquipped(const EquipmentItem* item) const {
    const auto holdsSeries = [&](int slot) {
        const Item worn = GetEquipment(item->equipType, slot);
        return worn && worn->id == item->id;
    };
    // The null check comes first, as `holdsSeries` dereferences the item.
    return item && (holdsSeries(0) || holdsSeries(1));
}

void EquipmentInventory::SavePresets() const {
    Preset* preset = PlayerDataManager::GetPreset(PlayerDataManager::GetSelectedPresetId());
    if (!preset) throw std::out_of_range("no equipment preset is active");
    // Weapons fill entries 0 and 1, the helmet 2, and so on to the rings at 6; an empty slot is
    // written as 0. `IsOnlyWeaponOfAPreset` relies on the first two places.
    size_t entry = 0;  // a preset lists the slots in the order of their types
    for (const auto& [type, slots] : equippedItems)
        for (const Item& worn : slots) preset->equippedItemUIDs.at(entry++) = worn ? worn->uid : 0;
    PlayerDataManager::AppendSave();
}
