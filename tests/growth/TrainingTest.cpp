/*
 * Checks training with gold and permanent training with stones, from the levels in the record to
 * the hero's stats. Levels are bought through the window or set directly, and ReinforceStatSystem
 * turns both kinds into one value with the bonus from the cached stats. The red dot is tested
 * apart, as it depends on gold, an option and a registration.
 */
#include <gmock/gmock.h>

#include "BonusTable.h"
#include "data/GameHost.h"
#include "data/NotificationSystem.h"
#include "growth/model/Training.h"
#include "progression/model/QuestSystem.h"
#include "rules/HeroStatSystem.h"
#include "ui/FrameTest.h"

using testing::ElementsAre;

class TrainingTest : public FrameTest {
protected:
    static ReinforceDataSet& Levels() { return Record().reinforceDataSet; }
    HeroStatSystem hero;
};

TEST_F(TrainingTest, BothKindsOfLevelsCountWithTheirBonusExceptInAMasterDungeon) {
    BonusTable bonuses;
    bonuses.cached.training_damage_per = 0.5f;
    Levels().attack_damage.obscuredLevel = 5;
    Levels().hp.obscuredLevel = 3;
    Levels().hp.obscuredRebirthLevel = 2;
    ReinforceStatSystem::OnStageType(eStageType::Master);
    EXPECT_EQ(hero.reinforceStatSystem.value, Stat::zero);
    ReinforceStatSystem::OnStageType(eStageType::Wave);
    // Five levels with half as much again are 7.5, cut to 7. For hp both kinds give 10 a level: (3
    // + 2) * 10.
    EXPECT_EQ(hero.reinforceStatSystem.value.attack_damage, 7);
    EXPECT_EQ(hero.reinforceStatSystem.value.hp, 50);
}

TEST_F(TrainingTest, QuickLevelsCountAtOnceAndAreReportedOnceForEachRow) {
    int counted = 0;
    QuestSystem::OnReinforceValueAdded.Add(&hero, [&](int count) { counted += count; });
    // Exactly two attack levels, 50 and 100, and one hp level; the fourth tap finds no gold. The
    // two attack levels are reported as one line with their sum.
    Player::SetGold(50 + 100 + 50);
    Open(PopupType::Reinforce);
    Play("tap goldButton\ntap goldButton\ntap goldButton 2\ntap goldButton 3");
    EXPECT_EQ(counted, 3);
    PopupManager::Close(PopupType::Reinforce);
    EXPECT_THAT(TakeReports("TRAINING_LEVEL_UP"), ElementsAre("attack_damage,2,150", "hp,1,50"));
    EXPECT_EQ(hero.reinforceStatSystem.value.attack_damage, 2);
    EXPECT_EQ(Levels().hp_recover_rate.Level(), 0u);
}

TEST_F(TrainingTest, TheNextValueHasTheBonusToo) {
    Levels().hp.LevelUp();
    hero.CachedValue.training_hp_per = 2;
    Open(PopupType::Reinforce);
    // The next level is the second, worth 20, and a bonus of 2 on it makes 40.
    EXPECT_THAT(TextOf("nextText", 2), testing::HasSubstr("+40"));
}

TEST_F(TrainingTest, PermanentLevelsNeedEveryRelicAndAResetTakesTheirStatsAway) {
    TestTables::SetOption("PERMANENT_TRAINING_RESET_COST", 10);
    Player::SetCurrency(CurrencyType::GEM, 10);
    Player::SetCurrency(CurrencyType::REINFORCE_STONE, 2);
    Open(PopupType::Reinforce);
    Tap("tabRelic");
    Settle();
    EXPECT_EQ(Toast(), "alert_relic_reinforce_locked");

    // With no relics in the table none can be missing, so the tab opens.
    TestTables::Change([](GameSpec& spec) { spec.spec_relics.clear(); });
    Play("tap tabRelic\ntap relicButton\nrun 1");
    EXPECT_EQ(hero.reinforceStatSystem.value.attack_damage, 1);
    Play("tap buttonReset\nrun 1\ntap buttonPositive");
    EXPECT_EQ(hero.reinforceStatSystem.value.attack_damage, 0);
    // The first level cost both stones, and the reset returns them.
    EXPECT_EQ(Player::GetCurrency(CurrencyType::REINFORCE_STONE), 2u);
}

TEST_F(TrainingTest, TheRedDotFollowsTheGoldWhileTheTrainingIsOpenAndItIsRegistered) {
    const auto lit = [] { return GameHost::GetNotification("reinforce")->Value(); };
    Training::RegisterNotificationEvent();
    Player::SetGold(50);
    EXPECT_FALSE(lit());
    Player::GetOption().reinforceOpened = true;
    // Setting the option lights nothing by itself; the gain of gold makes the dot look again.
    // After the registration ends it stays dark although the gold would still do.
    Player::AddGold(1);
    EXPECT_TRUE(lit());
    Training::UnregisterNotificationEvent();
    Player::AddGold(1);
    EXPECT_FALSE(lit());
}
