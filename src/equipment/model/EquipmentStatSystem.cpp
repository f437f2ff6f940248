/*
 * Adds up weapon, armour and smithy stats. All results come from `Sum` and differ in the weapon
 * slots they name and the armour they are given. `UpdateValue` stores the sum for the weapon in
 * hand before the base class's update, while the getters store nothing.
 */
#include "equipment/model/EquipmentStatSystem.h"

#include <algorithm>

#include "data/player/PlayerDataManager.h"
#include "equipment/model/SmithyRecords.h"
#include "rules/Bonus.h"
#include "rules/Relic.h"

namespace {

constexpr int kGradeSS = 5;

int CountTopItems(const EquipmentInventory::Slots& slots) {
    int count = 0;
    for (const auto& [type, items] : slots)
        count += int(std::ranges::count_if(items, [](const auto& item) { return item && item->grade >= kGradeSS; }));
    return count;
}

Stat Sum(std::initializer_list<int> weaponSlots, const EquipmentInventory::Slots& slots) {
    const EquipmentInventory& inventory = PlayerDataManager::GetEquipmentInventory();
    Stat sum;
    for (const int slot : weaponSlots)
        if (const auto weapon = inventory.GetEquipment(eEquipType::Weapon, slot)) sum += weapon->equipmentStat;
    for (const auto& piece : EquipmentInventory::WornArmor(slots)) sum += piece->equipmentStat;

    // Counts pieces of grade 5 and up in the player's record, both weapons included, whichever
    // slots or weapon were asked for. With a share of 0.02, three such pieces add 0.06.
    sum.attack_damage_per +=
        Bonus::Of(Relic::AttackPerTopEquipment).Share() * float(CountTopItems(inventory.equippedItems));
    return sum + PlayerDataManager::GetSmithyDataSet().SmithyStat;
}

}  // namespace

void EquipmentStatSystem::UpdateValue() { UpdateValue(PlayerDataManager::GetEquipmentInventory().equippedItems); }

void EquipmentStatSystem::UpdateValue(const Slots& slots) {
    value = Sum({PlayerDataManager::WeaponIndex()}, slots);
    StatSystem::UpdateValue();
}

Stat EquipmentStatSystem::GetValue(int weaponIndex, const Slots& slots) const {
    if (weaponIndex != 0 && weaponIndex != 1) throw std::out_of_range("weapon index exception");
    return Sum({weaponIndex}, slots);
}

Stat EquipmentStatSystem::GetTotalValue(const Slots& slots) const { return Sum({0, 1}, slots); }
