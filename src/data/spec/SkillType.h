#pragma once

#include "data/spec/WeaponClass.h"

// Four skills for each weapon class, the fourth its ultimate, then their card variants: the same type + 16.
// The table row and the player's skill record of a type have the id type + 1.
ENUM(eSkillType, Skill_1, Skill_2, Skill_3, Skill_4, DashShot, MultiShot, ChainShot, AroundShot, PoisonDash,
     RollingSpear, PoisonBall, PoisonExplo, ThunderDash, Thunder, Meteor, NovaFreeze, Card_Skill_1, Card_Skill_2,
     Card_Skill_3, Card_Skill_4, Card_DashShot, Card_MultiShot, Card_ChainShot, Card_AroundShot, Card_PoisonDash,
     Card_RollingSpear, Card_PoisonBall, Card_PoisonExplo, Card_ThunderDash, Card_Thunder, Card_Meteor, Card_NovaFreeze)

namespace Utils {

inline constexpr int32_t kCardVariantOffset = 16;  // from the type of a skill to that of its card variant

inline eWeaponClass GetSkillToWeaponType(int32_t skillType) {
    if (skillType < 0 || skillType >= 2 * kCardVariantOffset) return eWeaponClass::Greatsword;
    return eWeaponClass(skillType % kCardVariantOffset / 4 + 1);
}

}  // namespace Utils
