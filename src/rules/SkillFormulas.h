// The strength and the cooldowns of skills and weapons, with all bonuses of the player. Skills go by the number of
// their eSkillType; with `cardSkillCheck` a skill whose card variant is in force counts as that variant.
// A `weaponIndex` is the slot of a worn weapon, 0 or 1; for -1 or an empty slot it is the weapon in hand.
#pragma once

#include <cstdint>

namespace Utils {

// The share of the hero's attack that one hit deals. The two values are percent at level 1 and for each further
// level; -1 takes them from the skill's row.
float GetSkillDamagePer(int32_t skillType, float damagePerValue, float upDamageValue, bool cardSkillCheck,
                        int32_t weaponIndex = -1);
float GetSkillCoolTime(int32_t skillType, bool cardSkillCheck, int32_t weaponIndex = -1);  // seconds, at least 1
float GetSkillCriticalDamage();
float GetSkillCriticalRate();

float GetSwapCoolTime();
float GetSwapCoolTimeReduceRate();

int32_t GetEqWeaponLevel(int32_t weaponIndex);  // 1 without a weapon
int32_t GetEqWeaponGrade(int32_t weaponIndex);  // 0 without a weapon

}  // namespace Utils
