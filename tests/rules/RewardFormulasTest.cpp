/*
 * Checks what waves, rebirths, dungeons, level-ups and weighted draws pay. The tests put numbers
 * into a BonusTable, which the formulas find by themselves without being handed it, and compare
 * the result with a sum worked out by hand. Fractions such as 2.9 show where a bonus is cut to a
 * whole number. Reports of odd results are taken out by name, so a test sees how often a formula
 * complained.
 */
#include "rules/RewardFormulas.h"
#include "rules/RulesTest.h"

using namespace Utils;
using RewardFormulas = RulesTest;
using enum eMonsterCardSetBuff;

TEST_F(RewardFormulas, WaveGoldTakesEveryBonus) {
    EXPECT_EQ(GetWaveGold(0), 100u);
    EXPECT_EQ(GetWaveGold(7), 101u);

    Player::Weapon1()->SetLevel(4);
    for (const int id : {1, 2}) Record().relicsDataSet.relicDatas.push_back(std::make_shared<RelicData>(RelicData{id}));
    const BonusTable bonuses(
        {.relics = {{Relic::WaveGold, 25}, {Relic::GoldPerRelic, 25}, {Relic::GoldPerWeaponLevel, 25}},
         .mastery = {{Mastery::WaveGold, 200}},
         .cached = {.stage_gold_add_per = 400}});
    // The percentages are added up before they meet the base of 100: 25, 2 relics × 25, 4 weapon
    // levels × 25, 200 and 400 make 775 %, so 875. GoldFigure then doubles the finished sum.
    EXPECT_EQ(GetWaveGold(0), 100u + 25 + 50 + 100 + 200 + 400);
    KZ::PlayerData::GoldFigure = 2;
    EXPECT_EQ(GetWaveGold(0), 1750u);
    EXPECT_TRUE(TakeReports("gold_error_stage_info").empty());
}

TEST_F(RewardFormulas, AbsurdWaveGoldIsHeldAtItsEndsAndReported) {
    // 100 less 500 % would be −400, which an unsigned result cannot hold, so it stops at 0. The
    // table is not const because the other end is tried by changing it in place.
    BonusTable bonuses({.relics = {{Relic::WaveGold, -500}}});
    EXPECT_EQ(GetWaveGold(0), 0u);
    bonuses.relics[Relic::WaveGold] = 1e30f;
    EXPECT_EQ(GetWaveGold(0), UINT64_MAX);
    EXPECT_EQ(TakeReports("gold_error_stage_info").size(), 2u);
}

TEST_F(RewardFormulas, SkillPointsTakeTheSkinOfTheWeaponInHand) {
    EXPECT_EQ(GetSkillPoint(999), 10u);
    const BonusTable bonuses({.relics = {{Relic::SkillStonesPercent, 50}, {Relic::SkillStones, 2.9f}},
                              .skinSkills = {{SkinSkill::BowSkillStones, 200}},
                              .cardSets = {{skill_stone_get_up, {100, 0}}},
                              .cached = {.skill_point_add_cnt = 1.9f}});
    // 50 % and 100 % turn 10 into 25; the flat 2.9 and 1.9 are cut one by one to 2 and 1, which
    // gives 28. Cut as a sum they would give 29. The bow in hand adds 200 %: 45 + 3.
    EXPECT_EQ(GetSkillPoint(1), 28u);
    hero.weaponClass = eWeaponClass::Bow;
    EXPECT_EQ(GetSkillPoint(1), 48u);
}

TEST_F(RewardFormulas, RebirthStonesTakeTheCardSetOfTheRegion) {
    EXPECT_EQ(GetRebirthStone(539), 290u);
    EXPECT_EQ(GetRebirthStone(540), 298u);
    const BonusTable bonuses(
        {.relics = {{Relic::RebirthStonesPercent, 25}, {Relic::RebirthStones, 7.5f}},
         .cardSets = {{region_1_2_3_return_stone_get_up, {100, 0}}, {region_4_5_6_return_stone_get_up, {200, 0}}},
         .cached = {.rebirth_add_stone_per = 50}});
    // Percentages are 25 + 50 + 100 here and 25 + 50 + 200 one stage later, on a base of 100. The
    // flat 7.5 is added afterwards as 7 and is not multiplied.
    EXPECT_EQ(GetRebirthStone(150), 7u + 275);  // the third region's last stage
    EXPECT_EQ(GetRebirthStone(151), 7u + 375);
}

TEST_F(RewardFormulas, DungeonsPayByDifficultyAndRelics) {
    EXPECT_EQ(GetGoldDungeonReward(0), 10'000);
    // A difficulty without a reward still answers 1, and leaves a report.
    EXPECT_EQ(GetGoldDungeonReward(30), 1);
    EXPECT_EQ(TakeReports("SPEC_OPTION_NULL").size(), 1u);
    EXPECT_EQ(GetEnhanceScroll(3), 20u);
    const BonusTable bonuses({.relics = {{Relic::DungeonGems, 5.9f},
                                         {Relic::ScrollsPercent, 50},
                                         {Relic::Scrolls, 2.9f},
                                         {Relic::DungeonGold, 50}}});
    EXPECT_EQ(GetStoneDungeonReward(0), 35);
    EXPECT_EQ(GetStoneDungeonReward(14), 155);
    // Past the last paying difficulty only the relic's 5 gems are left, cut from 5.9.
    EXPECT_EQ(GetStoneDungeonReward(15), 5);
    // 20 × 1.5 + 2, the flat relic again after the percentage.
    EXPECT_EQ(GetEnhanceScroll(3), 32u);
    KZ::PlayerData::GoldFigure = 2;
    EXPECT_EQ(GetDungeonGold(1000), 3000u);
}

TEST_F(RewardFormulas, ALevelPaysItsGemsAtOnce) {
    // The call itself pays the gems, and the list it returns is for show. Calling it again just to
    // display a reward would pay again: 75 + 100 = 175 after two calls.
    const uint64_t before = Player::GetCurrency(CurrencyType::GEM);
    const auto shown = GetLevelUpReward(3);
    EXPECT_EQ(shown.at(0).cnt, 75);
    EXPECT_EQ(shown.at(1).itemType, eItemType::MasteryPoint);
    EXPECT_EQ(GetLevelUpReward(5).at(0).cnt, 100);
    EXPECT_EQ(Player::GetCurrency(CurrencyType::GEM), before + 175);
}

TEST_F(RewardFormulas, DrawsGoByWeight) {
    EXPECT_EQ(GetRandomProbIndex({}), -1);
    EXPECT_EQ(GetRandomProbIndex(std::array{5.f}), 0);
    std::array<int, 5> drawn{};
    // Weights need not add up to 1: 0.1 and 0.3 share the draws 1 to 3, so about 1000 of 4000 fall
    // on index 1. The zeros around them must stay undrawn, the last one included. An index of −1
    // would make at() throw.
    for (int i = 0; i < 4000; i++) drawn.at(size_t(GetRandomProbIndex(std::array{0.f, 0.1f, 0.f, 0.3f, 0.f})))++;
    EXPECT_NEAR(drawn[1], 1000, 100);
    EXPECT_EQ(drawn[1] + drawn[3], 4000);

    EXPECT_EQ(GetRandomEquipmentGrade(eItemType::RandomEquipmentB), 2);
    EXPECT_EQ(GetRandomEquipmentGrade(eItemType::RandomPetSSS), 1);
    EXPECT_EQ(GetRandomPetGrade(eItemType::RandomPetSSS), 6);
}
