// What a relic can do: the effects that the columns `stats_1` and `stats_2` of spec_relics name. Ask with `Bonus::Of`.
#pragma once

#include "engine/base/Enum.h"

// clang-format off
ENUM(Relic,
    // Flat and percent bonuses on the hero's stats
    Attack = 18,
    AttackPercent = 30,
    Health = 27,
    HealthPercent = 31,
    Recovery = 28,
    RecoveryPercent = 32,
    RecoveryFactor = 21,
    Defense = 19,
    AttackSpeed = 29,
    CriticalRate = 33,
    CriticalDamage = 20,
    SkillDamage = 22,
    SkillHaste = 34,
    TrainingHealth = 1011,
    TrainingRecovery = 1012,
    SpareDefense = 1013,

    // For each relic owned
    AttackAndDefensePerRelic = 15,
    AttackPerRelic = 35,
    HealthPerRelic = 36,
    RecoveryPerRelic = 37,
    AttackSpeedPerRelic = 38,
    CriticalRatePerRelic = 39,
    CriticalDamagePerRelic = 40,
    SkillDamagePerRelic = 41,
    GoldPerRelic = 42,

    // For each level of the weapon in hand
    AttackPerWeaponLevel = 43,
    AttackSpeedPerWeaponLevel = 44,
    CriticalRatePerWeaponLevel = 45,
    CriticalDamagePerWeaponLevel = 46,
    SkillDamagePerWeaponLevel = 47,
    GoldPerWeaponLevel = 48,
    GreatswordSkillsPerWeaponLevel = 68,
    BowSkillsPerWeaponLevel = 69,
    DaggerSkillsPerWeaponLevel = 70,
    StaffSkillsPerWeaponLevel = 71,
    MonsterDamagePerWeaponLevel = 78,
    BossDamagePerWeaponLevel = 79,

    // With a good weapon in hand: grade A or better
    GoodWeaponRecoveryPercent = 49,
    GoodWeaponHealthPercent = 50,
    GoodWeaponAttackPercent = 51,
    GoodWeaponAttack = 52,
    GoodWeaponHealth = 53,
    GoodWeaponRecovery = 54,

    // With a fine weapon in hand: grade S or better
    FineWeaponDoubleAttack = 58,
    FineWeaponDamageOfTargetHealth = 59,
    FineWeaponStun = 60,
    FineGreatswordHaste = 74,
    FineBowHaste = 75,
    FineDaggerHaste = 76,
    FineStaffHaste = 77,
    FineWeaponRecoveryPercent = 95,
    FineWeaponHealthPercent = 96,

    // For each level of a proficiency, and each equipped thing of a high grade
    AttackPerGreatswordProficiency = 1005,
    AttackPerBowProficiency = 1006,
    AttackPerDaggerProficiency = 1007,
    AttackPerStaffProficiency = 1008,
    AttackPerTopEquipment = 1014,
    AttackPerTopPet = 1015,
    AttackPerTopCard = 1016,

    // Hits and monsters
    DoubleAttack = 55,
    DamageOfTargetHealth = 56,
    Stun = 57,
    MonstersSlower = 80,
    BossesSlower = 81,
    MonstersWeaker = 82,
    BossesWeaker = 83,
    BossDamage = 84,
    PetDamage = 1000,
    GreaterBossDamage = 1003,
    MonsterDamage = 1004,
    DungeonDamage = 2012,
    AttackSpeedWhileSkillsCool = 2013,
    DefenseWhileSkillsCool = 2017,
    DamageAtWaveStart = 62,
    DamageAfterDefeat = 2016,  // also attack for each costume of grade SS

    // Skills and the weapon swap
    SwordDanceDuration = 23,
    ArrowStormSpeed = 24,
    NightshadePoison = 25,
    SkillCooldownSeconds = 26,
    GreatswordSkillDamage = 64,
    BowSkillDamage = 65,
    DaggerSkillDamage = 66,
    StaffSkillDamage = 67,
    SkillCriticalRate = 72,
    SkillCriticalDamage = 73,
    SwapCooldown = 17,
    SwapDamageChance = 63,
    SwapDamageBonus = 1018,
    SwapStun = 1001,
    SwapPull = 1002,

    // Income
    RebirthStonesPercent = 1,
    RebirthStones = 2,
    SkillStonesPercent = 3,
    SkillStones = 4,
    ScrollsPercent = 5,
    Scrolls = 6,
    WaveGold = 8,
    DungeonGold = 10,
    DungeonGems = 90,
    ProficiencyExp = 16,
    CardPoints1 = 2019,
    CardPoints2 = 2020,
    CardPoints3 = 2021,

    // Costs
    EnhanceScrollCost = 7,  // raises it
    TrainingCost = 9,
    EnhanceGoldCost = 11,
    SkillLevelCost = 85,

    // Stages, rebirth and the rush
    StageSkip = 12,
    RebirthStartStages = 13,
    RebirthStartPercent = 14,
    BossTime = 61,
    BossTimePickup = 1009,
    RushStages = 92,
    OfflineStageTime = 93,
    RushCooldown = 94,
    AutomaticRush = 1017,

    // Dungeons and expeditions
    GoldDungeonTokenTime = 86,
    GemDungeonTokenTime = 87,
    EquipmentDungeonTokenTime = 88,
    ScrollDungeonTokenTime = 89,
    GemStoneHealth = 91,
    ScrollMonstersFrailer = 1010,
    ScrollMonstersWeaker = 2000,
    ExpeditionTime = 2027
)
// clang-format on
