/*
 * Pins the prices of growth: weapon experience, equipment and skill levels, relic draws and
 * training. The cases sit on both sides of the points where a formula changes, and discounts come
 * from a BonusTable that a test may alter between calls.
 */
#include <gtest/gtest.h>

#include "BonusTable.h"
#include "rules/CostFormulas.h"

using namespace Utils;

TEST(CostFormulas, ProficiencyBeginsWithATableOfItsClass) {
    EXPECT_EQ(GetWeaponNeedExp(1, eWeaponClass::Greatsword), 70);
    EXPECT_EQ(GetWeaponNeedExp(3, eWeaponClass::Staff), 150);
    EXPECT_EQ(GetWeaponNeedExp(4, eWeaponClass::Bow), 1000);
    EXPECT_EQ(GetWeaponNeedExp(5, eWeaponClass::Bow), 5000);
    // Without a class there is no table to begin with, so level 1 already costs the general 1000.
    EXPECT_EQ(GetWeaponNeedExp(1, eWeaponClass::None), 1000);
}

TEST(CostFormulas, LevelsGetDearerInSteps) {
    EXPECT_EQ(GetEquipmentLevelUpCost(49), 335u);
    EXPECT_EQ(GetEquipmentLevelUpCost(50), 1200u);
    EXPECT_EQ(GetSkillLevelUpCost(120), 1680u);
    EXPECT_EQ(GetSkillLevelUpCost(121), 20'916u);
    // The price drops at 5, 12 and 22 draws, where a new step begins.
    const std::pair<int, int> draws[] = {{0, 7}, {4, 13}, {5, 11}, {11, 29}, {12, 21}, {21, 68}, {22, 33}};
    for (const auto& [drawn, stones] : draws) EXPECT_EQ(GetNeedRelicCreateCnt(drawn), stones) << drawn;
}

TEST(CostFormulas, SkillDiscountsAddUpToNineTenthsAtMost) {
    BonusTable bonuses({.relics = {{Relic::SkillLevelCost, 25}},
                        .cardSets = {{eMonsterCardSetBuff::skill_levelup_cost_down, {25, 0}}},
                        .cached = {.skill_level_price_per = 25}});
    // The three discounts add up to 75 percent: a quarter of 1680 is 420.
    EXPECT_EQ(GetSkillLevelUpCost(120), 420u);
    // The cut comes before the factor 12: 1743 / 4 is 435, and 435 * 12 = 5220. Cutting 20,916 / 4
    // directly would give 5229.
    EXPECT_EQ(GetSkillLevelUpCost(121), 435u * 12);
    bonuses.relics[Relic::SkillLevelCost] = 300;
    // 300 + 25 + 25 is held at 90 percent, which leaves 168 of 1680.
    EXPECT_EQ(GetSkillLevelUpCost(120), 168u);
}

TEST(CostFormulas, TrainingStaysExactAtHighLevels) {
    BonusTable bonuses;
    // 50 * (level + 1), beyond 32 bits and beyond what a float holds exactly.
    EXPECT_EQ(GetNeedUpgradeGold(123'456'789), 6'172'839'500u);
    bonuses.relics[Relic::TrainingCost] = bonuses.mastery[Mastery::TrainingCost] = 25;
    // 25 and 25 add up to half off; applied one after the other they would leave 56 percent.
    EXPECT_EQ(GetNeedUpgradeGold(123'456'789), 3'086'419'750u);
}
