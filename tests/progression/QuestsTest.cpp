#include "BonusTable.h"
#include "PlayerTest.h"
#include "StageTest.h"
#include "core/Timer.h"
#include "data/Announce.h"
#include "data/GameHost.h"
#include "data/NotificationSystem.h"
#include "data/spec/GameSpec.h"
#include "progression/model/QuestSystem.h"
#include "ui/stack/PopupManager.h"

namespace {

using enum eQuestGroup;

Quest& Daily1() { return *PlayerDataManager::GetDailyQuestAll().at(0); }
Quest& Weekly1() { return *PlayerDataManager::GetWeeklyQuestAll().at(0); }

void FinishDailyQuests() {
    QuestSystem::OnNormalMonsterKillCountAdded(140);
    QuestSystem::OnBossMonsterKillCountAdded(5);
    QuestSystem::OnReinforceValueAdded(10);
}

class Quests : public PlayerTest {
protected:
    Quests() {
        Record().option.questOpened = true;
        QuestSystem::InitializeSystem();
        Announce::OnReward.Add(&root, [this](const RewardShowing& showing) { shown.push_back(showing.rewards); });
    }

    std::vector<std::vector<RewardData>> shown;
};

TEST_F(Quests, NothingCountsBeforeTheyOpen) {
    Record().option.questOpened = false;
    QuestSystem::OnNormalMonsterKillCountAdded(12);
    Record().option.questOpened = true;
    QuestSystem::OnNormalMonsterKillCountAdded(1);
    EXPECT_EQ(Daily1().currentValue, 1);
}

TEST_F(Quests, MidnightRenewsTheDayAndOnlyMondayTheWeek) {
    const auto killAfter = [](double seconds) {
        Clock::Sleep(seconds);
        QuestSystem::UpdateSystem();
        QuestSystem::OnNormalMonsterKillCountAdded(1);
        return std::pair(Daily1().currentValue, Weekly1().currentValue);
    };
    EXPECT_EQ(killAfter(0), std::pair(1, 1));
    EXPECT_EQ(killAfter(12 * 3600 - 5), std::pair(2, 2));
    EXPECT_EQ(killAfter(10), std::pair(1, 3));
    EXPECT_EQ(killAfter(5 * 86'400), std::pair(1, 4));
    EXPECT_EQ(killAfter(86'400), std::pair(1, 1));
}

TEST_F(Quests, ClaimAllTakesTheGoalThatItFillsAndShowsOnce) {
    const uint64_t gems = Player::GetCurrency(CurrencyType::GEM);
    FinishDailyQuests();
    QuestSystem::ClaimAll(Daily);
    QuestSystem::ClaimAll(Daily);
    EXPECT_EQ(Player::GetCurrency(CurrencyType::GEM), gems + 60);
    ASSERT_EQ(shown.size(), 1u);
    EXPECT_EQ(std::pair(shown[0].size(), shown[0][0].cnt), std::pair(size_t(3), 60));
    EXPECT_EQ(TakeReports("QUEST_COMPLETED").size(), 3u) << "a goal is not reported";
}

TEST_F(Quests, TheMultiplierIsWholeAndNeverTouchesAnId) {
    BonusTable bonuses;
    QuestSpecData row = *Daily1().Spec();
    for (const auto& [stat, gems] : {std::pair(0.f, 10), {1.9f, 10}, {2.f, 20}}) {
        bonuses.cached.daily_quest_reward = stat;
        EXPECT_EQ(QuestSystem::GetRewardData(row).cnt, gems);
    }
    EXPECT_EQ(QuestSystem::GetRewardData(*Weekly1().Spec()).cnt, 100);
    row.reward_type = "equipment";
    EXPECT_EQ(QuestSystem::GetRewardData(row).itemIdx, 10);
}

class QuestWindow : public StageTest {};

TEST_F(QuestWindow, FollowsTheCountsClaimsAndTurnsOverAtMidnight) {
    Saved().gamePlayData.currentMission.step = 6;
    BootAt(1);
    Disarm();
    Play("tap menuButton\nrun 0.5\ntap buttonQuest\nrun 0.5");
    QuestSystem::OnNormalMonsterKillCountAdded(140);
    EXPECT_EQ(TextOf("Quest/progress"), "100/100");
    EXPECT_TRUE(GameHost::GetNotification("MainMenu/quest")->Value());

    Tap("questElementUI/buttonClaim");
    EXPECT_TRUE(PopupManager::IsOpened(PopupType::PopupReward));
    EXPECT_FALSE(GameHost::GetNotification("MainMenu/quest")->Value());
    EXPECT_EQ(TextOf("Quest/progress", 3), "100/100") << "the claimed quest goes to the end";

    Clock::Sleep(12 * 3600);
    Run(1.5);
    EXPECT_EQ(TextOf("Quest/progress"), "0/100");
}

}  // namespace
