// The nodes of the mastery tree, by their id in spec_mastery. Ask with `Bonus::Of`.
#pragma once

#include "engine/base/Enum.h"

// clang-format off
ENUM(Mastery,
    // The first tab: the hero
    Attack = 100,
    AttackSpeed = 101,
    CriticalRate = 102,
    CriticalDamage = 103,
    Defense = 104,
    Health = 105,
    WaveGold = 106,
    TrainingCost = 107,
    DungeonTokenTime = 108,
    DamageTaken = 109,

    // The second tab: skills
    SkillDamage = 200,
    SkillCriticalDamage = 201,
    SkillCriticalRate = 202,
    SkillHaste = 203,
    SkillDrain = 204,
    SwapCooldown = 205,
    DodgeOnSkill = 206,

    // The third tab: basic attacks
    AttackSpeedOnAttack = 300,
    DamageOnAttack = 301,
    ChainLightning = 302,
    AttackDrain = 303,
    MonsterDamage = 304,
    BossDamage = 305,
    BossesWeaker = 306,
    MonstersWeaker = 307,
    DodgeOnAttack = 308,

    // The fourth tab: progress
    RushStages = 400,
    RushTickets = 401,
    StageSkip = 402,
    RebirthStartStages = 403,
    RushCooldown = 404,
    OfflineStageTime = 405,
    RebirthStartPercent = 406,

    // Without a place in the tree
    HealOnSkill = 6,
    DamageOnSkill = 7,
    CooldownResetOnSkill = 8
)
// clang-format on
