// What the casts of all weapon classes are written with.
#pragma once

#include "battle/field/ColliderAttack.h"
#include "battle/field/Effect.h"
#include "battle/field/Positions.h"
#include "battle/field/ScreenEffects.h"
#include "battle/field/ZTEntity.h"
#include "battle/hits/HitBuilder.h"
#include "battle/units/HeroEntity.h"
#include "data/ZTSound.h"
#include "rules/Chance.h"
#include "rules/RuneEffect.h"
#include "rules/SkinSkill.h"
#include "skills/caster/Aim.h"
#include "skills/caster/SkillEntity.h"
#include "skills/caster/SkillRange.h"
#include "skills/model/Variants.h"

inline constexpr int kRareFontSize = 70;
inline constexpr float kWholeField = 80;  // as the radius of a strike

inline void Jolt() { Utils::StartNewEarthQuake(0.1, 0, 0.1); }
inline double AngleOf(Vec2 direction) { return Utils::GetZangleFromTwoPosition({}, direction); }

// The factor of the two costume skills that raise an ultimate's damage; the second counts for its card variant only.
inline float UltimateFactor(eSkillType ultimate, SkinSkill always, SkinSkill withCard) {
    return 1 + ShareOf(always) + (HasCard(ultimate) ? ShareOf(withCard) : 0);
}
