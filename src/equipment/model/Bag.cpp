/*
 * Reads the player's item list afresh on each call and returns lists of pointers that a caller may
 * erase from or reorder without touching the inventory. `Owned` feeds `Arranged`, which in turn
 * feeds `ArrangedForSell`.
 */
#include "equipment/model/Bag.h"

#include <algorithm>
#include <tuple>

#include "data/Announce.h"
#include "data/player/PlayerDataManager.h"

namespace Equipment {

bool Filter::Passes(const EquipmentItem& item) const {
    return item.equipType == type && (weaponClass == eWeaponClass::None || item.weaponClass == weaponClass);
}

bool IsOwned(const Item& item) {
    const EquipmentInventory& inventory = PlayerDataManager::GetEquipmentInventory();
    // Knowing a valid uid is not enough: the pointer must be the very object the index holds, so a
    // copy with the same uid fails.
    return item && inventory.IsValid(item->uid) && inventory.uidDic.at(item->uid) == item;
}

Items Owned(Filter filter) {
    Items items;
    for (const Item& item : PlayerDataManager::GetEquipmentInventory().itemList)
        if (filter.Passes(*item)) items.push_back(item);
    return items;
}

Items Owned(Filter filter, int grade) {
    Items items = Owned(filter);
    std::erase_if(items, [grade](const Item& item) { return item->grade != grade; });
    return items;
}

bool HasSSSEquipment() {
    return std::ranges::any_of(PlayerDataManager::GetEquipmentInventory().itemList, &EquipmentItem::IsMaxGrade);
}

Items Arranged(Filter filter, bool exceptEquipped) {
    Items items = Owned(filter);
    if (exceptEquipped)
        std::erase_if(items, [](const Item& item) { return PlayerDataManager::IsEquippedItem(item->uid); });
    // Partitioning before the stable sort makes the active preset's piece win ties only: of two
    // pieces equal in grade, level and series it comes first. In the other order worn pieces would
    // stand ahead of better ones.
    std::ranges::stable_partition(
        items, [](const Item& item) { return PlayerDataManager::IsEquippedItemInCurrentSlot(item->uid); });
    std::ranges::stable_sort(items, {},
                             [](const Item& item) { return std::tuple(-item->grade, -item->level, item->id); });
    return items;
}

Items ArrangedForSell(Filter filter, bool exceptEquipped) {
    Items items = Arranged(filter, exceptEquipped);
    std::erase_if(items, [](const Item& item) { return item->IsMaxGrade() || !IsOwned(item); });
    return items;
}

bool Refuse(std::string_view alert) {
    Announce::Alert(alert);
    return false;
}

}  // namespace Equipment
