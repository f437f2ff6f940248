/*
 * Rebuilds the stat block from the proficiency of each weapon class, whether or not such a weapon
 * is worn, then lets the base class finish.
 */
#include "skills/model/WeaponProficiencyStatSystem.h"

#include "data/player/PlayerDataManager.h"
#include "skills/model/SkillRecords.h"

static float PercentOf(eWeaponClass weaponClass) {
    return PlayerDataManager::GetWeaponProficiency(weaponClass).GetStatValue();
}

void WeaponProficiencyStatSystem::UpdateValue() {
    value = {};
    // Only this stat is kept as a fraction: 5 percent is stored as 0.05, while the three below
    // keep the 5.
    value.attack_damage_per = PercentOf(eWeaponClass::Greatsword) * 0.01f;
    value.critical_rate = PercentOf(eWeaponClass::Bow);
    value.attack_speed = PercentOf(eWeaponClass::Dagger);
    value.critical_power = PercentOf(eWeaponClass::Staff);
    StatSystem::UpdateValue();
}
