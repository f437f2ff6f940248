/*
 * Pins the strength of monsters: hit points and attack along the waves, the values of the other
 * modes, and the size and look of a wave. GetMonsterHp and GetMonsterAtkDamage pick a formula or
 * table by mode. The plain wave curves are tested without loading anything; the cases that use
 * options or other modes load the test tables first.
 */
#include <gtest/gtest.h>

#include "TestTables.h"
#include "rules/MonsterFormulas.h"

using namespace Utils;

TEST(MonsterFormulas, HitPointsFollowTheCurve) {
    // Pairs on both sides of each bend. Between bends the growth is even: 20 a stage from 4 to 19,
    // 40 from 20 to 40, and 5,000,000 from 20,000 on. Stages 41 and 20,000 are the walls, where
    // hit points jump about ninefold and tenfold.
    const std::pair<uint64_t, int64_t> cases[] = {
        {3, 280},
        {4, 320},
        {19, 620},
        {20, 1040},
        {40, 1840},
        {41, 17'250},
        {19'999, 6'067'025'450},
        {20'000, 61'757'334'760},
        {39'999, 161'752'334'760},
    };
    for (const auto& [stage, hp] : cases) EXPECT_EQ(GetWaveMonsterHp(stage, false), hp) << stage;
    EXPECT_EQ(GetScrollDungeonHp(3), 280);
    // Up to 3 the dungeon agrees with the waves; at 4 it has 2240 where a wave has 320.
    EXPECT_EQ(GetScrollDungeonHp(4), 140 * 4 + 1680);
    EXPECT_EQ(GetScrollDungeonHp(20'000), 35'000'000LL * 20'000 - 267'698'656'680);
}

TEST(MonsterFormulas, HitPointsHaveNoStepBetweenTheirTwoWalls) {
    // Begins after the wall at 41 and stops before the one at 20,000. Each stage must add
    // something, but less than two percent.
    for (uint64_t stage = 42; stage < 20'000; stage++) {
        const int64_t before = GetWaveMonsterHp(stage - 1, false), now = GetWaveMonsterHp(stage, false);
        // ASSERT ends the test at the first bad stage instead of reporting thousands.
        ASSERT_GT(now, before) << stage;
        ASSERT_LT(now, before * 102 / 100) << stage;
    }
}

TEST(MonsterFormulas, AttackFollowsTheCurve) {
    const struct {
        uint64_t stage;
        int64_t normal, boss;
    } cases[] = {{40, 5, 5},
                 {41, 200, 240},
                 {5999, 9125, 10'950},
                 {6000, 10'332, 12'398},
                 {8000, 14'528, 17'433},
                 {10'000, 20'120, 24'144}};
    for (const auto& [stage, normal, boss] : cases) {
        EXPECT_EQ(GetWaveMonsterDamage(stage, false), normal) << stage;
        EXPECT_EQ(GetWaveBossDamage(stage), boss) << stage;
    }
}

TEST(MonsterFormulas, OptionsCarryTheWavesOnForEver) {
    TestTables::Load();
    // The options take over at 39,999; one stage earlier the flag makes no difference.
    EXPECT_EQ(GetWaveMonsterHp(39'998, true), GetWaveMonsterHp(39'998, false));
    EXPECT_EQ(GetWaveMonsterHp(39'999, true), 79'441'766'282'300);
    // Each further stage adds 1000 * 5000 = 5,000,000, so 10,000 stages add 50,000,000,000.
    EXPECT_EQ(GetWaveMonsterHp(49'999, true), 79'441'766'282'300 + 10'000LL * 1000 * 5000);
    EXPECT_EQ(GetWaveMonsterDamage(39'999, true), GetWaveMonsterDamage(39'998, false));
    TestTables::SetOption("OVERED_STAGE_DMG_MULT_WEIGHT", 100);
    EXPECT_EQ(GetWaveMonsterDamage(40'000, true), 3996 * 100 + 200);
    // Without the flag the new weight has no effect, and the plain curve goes on.
    EXPECT_EQ(GetWaveMonsterDamage(40'000, false), 80'120);
}

TEST(MonsterFormulas, EachModeHasItsOwnStrength) {
    TestTables::Load();
    using enum eStageType;
    // Covers both ends of the ranges: a difficulty outside a mode's table, such as Gold 0, Stone
    // 16 or Eq 31, gives 0 rather than an error. Boss factors differ by mode: 10 times the hit
    // points in Wave, 49 times in Relics.
    const struct {
        eStageType mode;
        uint64_t difficulty;
        bool boss;
        int64_t hp, attack;
    } cases[] = {
        {Wave, 1, false, 280, 5},
        {Wave, 41, true, 172'500, 240},
        {Relics, 9, false, 500 * 360 - 33'550, 680},
        {Relics, 9, true, (500 * 360 - 33'550) * 49, 1224},
        {Relics, 10, false, 700 * 600 - 127'550, 1040},
        {Relics, 70, false, 500'000LL * 14'000 - 3'932'474'550, 28'120},
        {Gold, 0, false, 0, 0},
        {Gold, 15, true, 1'600'000'000, 0},
        {Gold, 16, false, 2'200'000'000, 0},
        {Stone, 15, false, 250'000'000, 240},
        {Stone, 16, false, 0, 0},
        {Eq, 1, true, 205'000, 950},
        {Eq, 16, false, 12'000'000'000, 303'000},
        {Eq, 30, false, 1'900'000'000'000, 345'000},
        {Eq, 31, false, 0, 0},
        {Master, 15, true, 4'000'000'000, 300'000},
        {Master, 16, true, 0, 0},
        {Tutorial, 1, false, 0, 0},
    };
    for (const auto& [mode, difficulty, boss, hp, attack] : cases) {
        // Mode and difficulty are printed on failure, since the loop reports the same line for all
        // rows.
        EXPECT_EQ(GetMonsterHp(mode, difficulty, boss), hp) << NameOf(mode) << difficulty;
        EXPECT_EQ(GetMonsterAtkDamage(mode, difficulty, boss), attack) << NameOf(mode) << difficulty;
    }
}

TEST(MonsterFormulas, WavesGrowToThirtyMonstersOfTheirRegion) {
    EXPECT_EQ(GetWaveMonsterCnt(0), 10);
    EXPECT_EQ(GetWaveMonsterCnt(199), 29);
    // Growth stops at 30, one more than wave 199 has.
    EXPECT_EQ(GetWaveMonsterCnt(5000), 30);
    // Regions 0 and 8 lie just outside the known ones and give an empty list.
    EXPECT_TRUE(GetMonsterColorData(0).empty());
    EXPECT_TRUE(GetMonsterColorData(8).empty());
    EXPECT_EQ(GetMonsterColorData(7).at(3).monsterIdx, 10);
}
