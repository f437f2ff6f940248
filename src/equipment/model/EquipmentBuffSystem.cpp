/*
 * Rebuilds the set's grade and its bonuses from nothing on every update, then hands over to the
 * base class. The armour comes from the slots passed in, the weapons from the player's record.
 */
#include "equipment/model/EquipmentBuffSystem.h"

#include <algorithm>

#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"

namespace {

constexpr size_t kArmorPieces = 5;

int SetGrade(const EquipmentInventory::Slots& slots) {
    const auto armor = EquipmentInventory::WornArmor(slots);
    if (armor.size() < kArmorPieces) return 0;
    int grade = 0;
    // The better weapon counts: weapons of 3 and 5 with armour whose lowest grade is 4 give 4.
    // Without a weapon the grade stays 0.
    for (const auto& weapon : PlayerDataManager::GetEquipmentInventory().equippedItems.at(eEquipType::Weapon))
        if (weapon) grade = std::max(grade, weapon->grade);
    for (const auto& piece : armor) grade = std::min(grade, piece->grade);
    return grade;
}

}  // namespace

void EquipmentBuffSystem::UpdateValue() { UpdateValue(PlayerDataManager::GetEquipmentInventory().equippedItems); }

void EquipmentBuffSystem::UpdateValue(const EquipmentInventory::Slots& slots) {
    Grade = SetGrade(slots);
    value = Stat::zero;
    for (const EquipmentBuffSpecData& row : SpecDataManager::GetEquipmentBuffSpecDatas()) {
        // Rows add up: a set of grade 3 collects those of grades 1, 2 and 3.
        if (row.grade > Grade) continue;
        const bool inPercent = row.buff_type == "attack_damage_per";  // the stat is a fraction
        value.AddValueByKey(row.buff_type, inPercent ? row.buff_value * 0.01f : row.buff_value);
    }
    StatSystem::UpdateValue();
}
