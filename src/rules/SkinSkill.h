// What a costume can do besides stats, by the number in the key "skill_113" of spec_skin. Ask with `Bonus::Of`.
#pragma once

#include "engine/base/Enum.h"

// clang-format off
ENUM(SkinSkill,
    // Greatsword
    GreatswordSweeps = 2,
    RedCrescent = 60,
    RedCrescentStun = 61,
    GreatswordSkillStones = 108,
    GreatswordSkillDamage = 124,

    // Bow
    BowPierces = 8,
    SwiftShotDamage = 66,
    VolleyDamage = 67,
    StarRainDamage = 69,
    BowSkillStones = 111,
    BowSkillDamage = 126,

    // Dagger
    DaggerPierces = 18,
    NightshadeCooldown = 25,
    DaggerPoisonFlood = 52,
    DaggerPoisonChance = 72,
    NightshadeDamage = 77,
    DaggerSkillStones = 114,
    DaggerSkillDamage = 128,

    // Staff
    FrostStepHaste = 26,
    StaffOrbs = 27,
    StaffSkillStones = 117,
    StaffSkillDamage = 130,

    // With any weapon
    BossesSlower = 116,
    FirstCloverExp = 120,
    SecondCloverExp = 121,
    ThirdCloverExp = 122,
    FourthCloverExp = 123
)
// clang-format on
