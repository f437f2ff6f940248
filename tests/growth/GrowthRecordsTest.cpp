/*
 * Checks the saved growth records without any window: relics, permanent training, skins and
 * titles. A test fills a record by hand or from JSON, changes the spec tables where it needs known
 * numbers, and compares totals, costs and ownership. Derived totals need a refresh, such as
 * RefreshStatData or InitAccStone, after fields are written directly.
 */
#include <gmock/gmock.h>

#include "BonusTable.h"
#include "PlayerTest.h"

using testing::ElementsAre;
using testing::SizeIs;
using GrowthRecordsTest = PlayerTest;

TEST_F(GrowthRecordsTest, RelicEffectsAddUpOverLevelsAndRelics) {
    TestTables::Change([](GameSpec& spec) { spec.spec_relics[1] = {2, 27, 10, 1, 30, 0.5f, 0.25f, 1, 10, 50}; });
    RelicsDataSet relics;
    FromJson(R"({"relicDatas": [{"id": 1, "level": 1}, {"id": 2, "level": 5}, {"id": 3}, {"id": 99, "level": 1}]})",
             relics);
    // Refreshing twice must not double the totals. Relic 2 at level 5 gives 10 + 4 * 1 = 14 for
    // stat 27 and 0.5 + 4 * 0.25 = 1.5 for stat 30, where relic 1 adds its 10.
    relics.RefreshStatData();
    relics.RefreshStatData();
    EXPECT_EQ(relics.GetRelicStatData(30)->relicValue, 11.5f);
    EXPECT_EQ(relics.GetRelicStatData(27)->relicValue, 14);
    EXPECT_EQ(relics.GetRelicStatData(18), nullptr);
    EXPECT_EQ(relics.GetRelicStatData(0), nullptr);

    EXPECT_TRUE(relics.IsMaxRelicGrade());
    // The relics stay the same and only the tier moves: 1 and 2 fill tier 1, but relic 4 of tier 2
    // is absent.
    relics.relicGrade = 2;
    EXPECT_FALSE(relics.IsMaxRelicGrade());
}

TEST_F(GrowthRecordsTest, PermanentTrainingCostsWhatItsDiscountsLeaveRoundedUp) {
    BonusTable bonuses;
    ReinforceData hp("hp");
    hp.obscuredRebirthLevel = 10;
    // The two discounts add up before they apply: 22 less 30% is 15.4, so 16, and less 40% is
    // 13.2, so 14. Together 110% stops at zero instead of wrapping the unsigned cost.
    for (const auto& [ofCardSet, ofStat, cost] : {std::tuple(0.f, 0.f, 22u), {30, 0, 16}, {30, 10, 14}, {30, 80, 0}}) {
        bonuses.cardSets[eMonsterCardSetBuff::training_relic_stone_cost_down] = {ofCardSet, 0};
        bonuses.cached.permanent_training_reduce_costs = ofStat;
        EXPECT_EQ(hp.GetRebirthLevelUpCost(CurrencyType::REINFORCE_STONE), cost);
    }
    EXPECT_THROW(hp.GetLevelUpCost(CurrencyType::GEM), std::invalid_argument);
}

TEST_F(GrowthRecordsTest, AResetOfThePermanentTrainingIsPaidAndGivesItsStonesBack) {
    TestTables::SetOption("PERMANENT_TRAINING_RESET_COST", 300);
    ReinforceDataSet& training = Record().reinforceDataSet;
    training.hp.obscuredRebirthLevel = 10;
    training.attack_damage.RebirthLevelUp();
    training.hp.LevelUp();
    // Level 10 was written straight into the field, so the stones spent must be worked out from
    // the levels: 110 for hp and 2 for attack_damage.
    training.InitAccStone();
    const auto state = [&] {
        return std::tuple(training.hp.Value(), training.accUsedStone, Player::GetCurrency(CurrencyType::GEM),
                          Player::GetCurrency(CurrencyType::REINFORCE_STONE));
    };
    Player::SetCurrency(CurrencyType::GEM, 299);
    EXPECT_FALSE(training.TryReset());
    EXPECT_EQ(state(), std::tuple(110u, 112u, 299u, 0u));
    Player::SetCurrency(CurrencyType::GEM, 300);
    EXPECT_TRUE(training.TryReset());
    // Only the permanent levels go. The ordinary hp level keeps its 10, and the 112 stones return
    // to the purse.
    EXPECT_EQ(state(), std::tuple(10u, 0u, 0u, 112u));
}

TEST_F(GrowthRecordsTest, ASkinComesWithItsWholeGroupAndIsOwnedOnce) {
    TestTables::Change([](GameSpec& spec) { spec.spec_skin[1].group = spec.spec_skin[4].group = 7; });
    SkinDataSet skins;
    skins.AddSkin(5, 7, "costume");
    skins.AddSkin(1, 0, "costume");
    skins.AddSkin(1, 0, "costume");
    // Skin 5 brings 2, its partner in group 7, while group 0 brings nobody along and the second
    // purchase of 1 adds nothing.
    EXPECT_THAT(skins._skinDataList, ElementsAre(2, 5, 1));
    EXPECT_THAT(TakeReports("skin_earned"), SizeIs(5));
}

TEST_F(GrowthRecordsTest, AllEarnedTitlesCountAndOnlyAnEarnedOneIsShown) {
    TitleDataSet titles;
    FromJson(R"({"_titleDatas": [{"_id": 1}, {"_id": 2}, {"_id": 999}], "_equippedItemId": 7})", titles);
    // Titles 1 and 2 give 0.1 each; the unknown 999 adds nothing. The saved equipped id 7 is not
    // among the earned ones, so no title is shown.
    EXPECT_FLOAT_EQ(titles.GetStats().attack_damage_per, 0.2f);
    EXPECT_EQ(titles.GetEquippedTitleData(), nullptr);
    EXPECT_FALSE(titles.TryEquipTitle(TitleData(3)));
    EXPECT_TRUE(titles.TryEquipTitle(TitleData(2)));
    EXPECT_EQ(titles.GetEquippedTitleData()->Id(), 2);
}

TEST_F(GrowthRecordsTest, ATitleDescribesItsBonus) {
    // A key with "_per" shows its value as a percentage, 0.5 as 50, even when "_per" stands in the
    // middle; other keys show it as it is.
    for (const auto& [key, line] : {std::pair<std::string, std::string>("attack_damage_per", "+50"),
                                    {"attack_damage_per_by_bow_level", "+50"},
                                    {"bow_skill_damage", "+0.5"}}) {
        TestTables::Change([&, key = key](GameSpec& spec) {
            spec.spec_title[0].stat_key_1 = key;
            spec.spec_title[0].stat_value_1 = "0.5";
        });
        TestTables::SetText("stat_" + key, "+{0}");
        EXPECT_THAT(TitleData(1).StatDescriptions(), ElementsAre(line)) << key;
    }
}
