/*
 * Checks relics from the collection through the rules to the window, and then the stats they give.
 * RelicRules takes stones for draws and levels and gems for a reset, and changes the collection in
 * the record; Bonus and RelicStatSystem turn that into numbers for the hero. A tier must be
 * complete before the next one opens, so many tests start from Own, which sets up a collection at
 * a chosen point.
 */
#include <gmock/gmock.h>

#include "data/GameHost.h"
#include "data/NotificationSystem.h"
#include "engine/script/Probe.h"
#include "growth/model/RelicRules.h"
#include "growth/model/RelicStatSystem.h"
#include "rules/RulesTest.h"
#include "ui/FrameTest.h"

using enum CurrencyType;
using testing::ElementsAre;

// The test tables have two relics in each of the first two tiers, and one in each of the others.
class Relics : public FrameTest {
protected:
    static RelicsDataSet& Collection() { return Record().relicsDataSet; }
    static uint64_t Stones() { return Player::GetCurrency(REINFORCE_STONE); }
    static bool Dot(const char* path) { return GameHost::GetNotification(path)->Value(); }
    // Creates the full collection and cuts it down to the first relics, so count must not exceed
    // the seven there are. The tier is set apart from the count, which lets a test start with an
    // incomplete one. The totals are refreshed last because the fields were changed directly.
    static void Own(int count, int tier) {
        Collection().CreateAllRelics();
        Collection().relicDatas.resize(size_t(count));
        Collection().relicGrade = tier;
        Collection().RefreshStatData();
    }
};

TEST_F(Relics, TheFirstTierComesInOrderAndNothingIsPaidForNothing) {
    // One stone short of the first price of 7; the second relic costs 8. The third draw finds the
    // tier complete and leaves the other 85 stones alone.
    Player::SetCurrency(REINFORCE_STONE, 6);
    EXPECT_EQ(RelicRules::Draw(), nullptr);
    EXPECT_EQ(NewToast(), "alret_1");

    Player::SetCurrency(REINFORCE_STONE, 100);
    EXPECT_EQ(RelicRules::Draw()->id, 1);
    EXPECT_EQ(RelicRules::Draw()->id, 2);
    EXPECT_EQ(RelicRules::Draw(), nullptr);
    EXPECT_EQ(Stones(), 100u - 7 - 8);
    EXPECT_EQ(Bonus::Of(Relic::Health).value, 10);

    // With relic 2 still owned, the draw goes back to the gap: the order follows the missing ids,
    // not the number owned.
    Collection().relicDatas.erase(Collection().relicDatas.begin());
    EXPECT_EQ(RelicRules::Draw()->id, 1);
}

TEST_F(Relics, LaterTiersDrawAnyOfTheirOwnThatIsMissing) {
    std::set<int> first;
    // Each round draws both relics of tier 2 in some order, so the ids add up to 7. If both are
    // equally likely, twenty rounds miss one of them as the first about once in half a million
    // runs.
    for (int round = 0; round < 20; round++) {
        Own(2, 2);
        const int id = Collection().CreateRandomRelic()->id;
        first.insert(id);
        EXPECT_EQ(id + Collection().CreateRandomRelic()->id, 3 + 4);
        EXPECT_EQ(Collection().CreateRandomRelic(), nullptr);
    }
    EXPECT_THAT(first, ElementsAre(3, 4));
}

TEST_F(Relics, AResetGivesBackWhatTheLevelsCost) {
    Own(2, 1);
    Player::SetCurrency(REINFORCE_STONE, 65);
    Player::SetCurrency(GEM, 499);
    // Nothing is above level 1 yet, and this refusal has a different message from the later one
    // for missing gems.
    EXPECT_FALSE(RelicRules::ResetLevel());
    EXPECT_EQ(NewToast(), "local_59");

    RelicData& relic = *Collection().GetRelicData(1);
    while (RelicRules::LevelUp(relic)) {
    }
    // Three levels cost 60 of the 65 stones and the next costs more than the 5 left. The value
    // grows from 10 to 13, one for each level.
    EXPECT_EQ(std::tuple(relic.level, relic.usedStone, Stones()), std::tuple(4, 60, 5u));
    EXPECT_EQ(Bonus::Of(Relic::AttackPercent).value, 13);
    EXPECT_FALSE(RelicRules::ResetLevel());
    EXPECT_EQ(std::pair(NewToast(), relic.level), std::pair(std::string("alert_4"), 4));

    Player::SetCurrency(GEM, 500);
    EXPECT_TRUE(RelicRules::ResetLevel());
    // A reset goes back to level 1, not 0, so the relic stays owned and keeps its first value of
    // 10.
    EXPECT_EQ(std::tuple(relic.level, relic.usedStone, Stones(), Player::GetCurrency(GEM)), std::tuple(1, 0, 65u, 0u));
    EXPECT_EQ(Bonus::Of(Relic::AttackPercent).value, 10);
}

TEST_F(Relics, TheLastTierTakesAStageAndTheDotsFollowWhatCanBeDone) {
    RelicRules::KeepRedDots(game);
    // Five relics fill the first three tiers, so the only one of tier 4 is still to be drawn.
    Own(5, 4);
    Player::AddReinforceStone(10'000);
    EXPECT_FALSE(Dot("hero/relics")) << "the first rebirth opens the tab";
    Player::GetGamePlayData().returningCount = 1;
    // The rebirth count was written directly; the gain of a single stone makes the dots look
    // again. The same is done after the option changes below.
    Player::AddReinforceStone(1);
    EXPECT_TRUE(Dot("hero/relics/draw"));
    EXPECT_FALSE(RelicRules::GradeUp());  // the tier is incomplete

    RelicRules::Draw();
    EXPECT_FALSE(RelicRules::GradeUp());
    EXPECT_EQ(NewToast(), "relics_grade_up");
    EXPECT_FALSE(Dot("hero/relics"));

    TestTables::SetOption("RELIC_GRADE_5_NEED_STAGE", int(Player::GetBestStage()));
    Player::AddReinforceStone(1);
    EXPECT_TRUE(Dot("hero/relics/upgrade"));
    EXPECT_TRUE(RelicRules::GradeUp());
    EXPECT_FALSE(Dot("hero/relics/upgrade"));
    RelicRules::Draw();
    // Tier 5 is the last, so even a complete one does not rise. With all seven relics owned the
    // lasting training becomes available.
    EXPECT_FALSE(RelicRules::GradeUp());
    EXPECT_FALSE(Dot("hero/relics"));
    EXPECT_TRUE(RelicRules::IsRelicReinforceAvailable());
}

TEST_F(Relics, ThePlayerDrawsHoldsALevelUpRisesATierAndResets) {
    Player::SetCurrency(REINFORCE_STONE, 50'000);
    Player::SetCurrency(GEM, 500);
    Open(PopupType::Relic);
    EXPECT_TRUE(Visible("goNoRelics"));
    Tap("buttonReinforce");
    EXPECT_EQ(NewToast(), "alert_relic_reinforce_not_available");
    for (const char* name : {"relics_name_1", "relics_name_2"}) {
        Tap("buttonDraw");
        Run(3);
        EXPECT_EQ(TextOf("cellRelic/txtName"), name);
        PopupManager::Close(PopupType::PopupReward);
        Run(1);
        EXPECT_EQ(TextOf("relicList/txtName"), name);  // the newest is on top
    }

    Button& levelUp = *Find("levelUpButton").Get<Button>();
    levelUp.Pressed({});
    Run(3);
    levelUp.Released({});
    // The newest relic is on top, so the first level button belongs to relic 2. Three seconds of
    // holding take it from 1 to its maximum of 50.
    EXPECT_EQ(Collection().GetRelicData(2)->level, 50);
    EXPECT_TRUE(Visible("relicList/goMaxLevel"));

    Tap("buttonGradeUp");
    Run(2);
    EXPECT_FALSE(Visible("buttonDraw"));
    Run(0.5);
    Tap("buttonDraw");
    Run(0.5);
    EXPECT_EQ(TextOf("txtOwned"), "2/4") << "the tap was to end the picture that has just gone";

    Play("tap buttonReset\nrun 1\ntap buttonPositive\nrun 1");
    // Two relics at level 1 each.
    EXPECT_EQ(RelicRules::TotalLevel(), 2);
    EXPECT_FALSE(Visible("relicList/goMaxLevel"));

    Play("tap buttonCollection\nrun 1");
    EXPECT_EQ(TextOf("txtTotal"), "2/7");
    EXPECT_EQ(TextOf("page/txtName"), "relics_name_2");
    Tap("tier2");
    EXPECT_EQ(TextOf("page/txtName"), "relics_name_3");
    EXPECT_EQ(TextOf("txtTierOwned"), "0/2");
}

using RelicStats = RulesTest;

TEST_F(RelicStats, EffectsCountByTheWeaponOfTheSlotAndTheRelicsOwned) {
    using enum Relic;
    Record().relicsDataSet.CreateAllRelics();
    Wear(kSword, 3, 0)->level = 3;
    Wear(kBow, 4, 1);
    // Expected by hand: attack 12.9 + 100 is cut to 112, and the 100 counts for both weapons,
    // while the 50% health needs the grade 4 bow of slot 1. Skill damage is 2.5 * 3 = 7.5, cut to
    // 7, for the sword and 2.5, cut to 2, for the bow. Seven relics at 10% give 0.7 defense, and
    // attack doubles that to 1.4 by the multiplier.
    const BonusTable bonuses({.relics = {{Attack, 12.9f},
                                         {GoodWeaponAttack, 100},
                                         {FineWeaponHealthPercent, 50},
                                         {SkillDamagePerWeaponLevel, 2.5f},
                                         {AttackAndDefensePerRelic, 10},
                                         {TrainingHealth, 1.25f},
                                         {SpareDefense, 4.5f}},
                              .cached = {.relic_attack_damage_per_multiplier = 2}});
    RelicStatSystem source;
    source.UpdateValue();
    const Stat preview = source.GetValue(1), &held = source.value;

    EXPECT_EQ(std::tuple(held.attack_damage, held.hp_per, held.skill_damage), std::tuple(112, 0.f, 7.f));
    EXPECT_EQ(std::tuple(preview.attack_damage, preview.hp_per, preview.skill_damage), std::tuple(112, 0.5f, 2.f));
    EXPECT_FLOAT_EQ(held.defense_per, 0.7f);
    EXPECT_FLOAT_EQ(held.attack_damage_per, 1.4f);
    // The training relic holds a factor, so 1.25 adds 0.25. The one for recovery is not in the
    // table and must give 0, not -1.
    EXPECT_EQ(std::tuple(held.training_hp_per, held.training_hp_spd_per, held.defense), std::tuple(0.25f, 0.f, 4));
}
