// The reward for the time away, the daily ladder and the novice's guide.
#include "BonusTable.h"
#include "PlayerTest.h"
#include "StageTest.h"
#include "analytics/notifications/NotificationManager.h"
#include "analytics/notifications/StandInNotifications.h"
#include "core/NumberText.h"
#include "core/Timer.h"
#include "data/GameHost.h"
#include "data/NotificationSystem.h"
#include "progression/model/DailyLadder.h"
#include "progression/model/OfflineRewardSystem.h"
#include "rules/MonsterFormulas.h"
#include "rules/RewardFormulas.h"
#include "rules/TimerController.h"
#include "ui/stack/PopupManager.h"

namespace {

using Offline = OfflineRewardSystem;

class TimeAway : public PlayerTest {
protected:
    TimeAway() {
        Player::SetCurrentMission(Mission(5));
        Offline::InitializeSystem();
        Player::SetStage(100);
        Player::SetStage(95);
    }

    void BeAway(double seconds) {
        Offline::OnLeave();
        Clock::Sleep(seconds);
        Offline::OnResume();
    }
};

TEST_F(TimeAway, IsPaidOnceFromTwoMinutesUpToEightHours) {
    BeAway(119);
    EXPECT_FALSE(Offline::Take(false));
    for (const auto& [seconds, paid] : {std::pair(7200, "02:00:00"), {3 * 86'400, "08:00:00"}}) {
        BeAway(seconds);
        const OfflineReward reward = Offline::Take(false).value();
        EXPECT_EQ(Utils::GetClockText(reward.elapsedTime), paid);
        EXPECT_EQ(reward.isMaxReached, seconds > 7200);
        Offline::OnResume();
        EXPECT_FALSE(Offline::Take(true));
    }
    Player::SetCurrentMission(Mission(4));
    BeAway(7200);
    EXPECT_FALSE(Offline::IsWaiting());
}

TEST_F(TimeAway, BeyondTheBestStageThereAreNoBossesAndNoMoreGold) {
    const BonusTable bonuses({.cached = {.offline_ad_add_reward_per = 50}});
    uint64_t gold = 0;
    int32_t exp = 0;
    for (uint64_t stage = 95; stage <= 114; stage++) {
        gold += Utils::GetWaveGold(std::min<uint64_t>(stage, 100)) * uint64_t(Utils::GetWaveMonsterCnt(stage));
        exp += stage == 95 || stage == 100 ? 50 : 5 * Utils::GetWaveMonsterCnt(stage);
    }
    const uint64_t stones = Utils::GetSkillPoint(95) + Utils::GetSkillPoint(100);
    Player::SetGold(0);
    BeAway(20 * 60 + 1);
    EXPECT_EQ(Offline::AdBonusFactor(), 3) << "the window promises what is paid";
    const OfflineReward paid = Offline::Take(true).value();
    EXPECT_EQ(std::tuple(Player::GetCurrency(CurrencyType::GOLD), paid.skillPoint, paid.exp, Player::GetStage()),
              std::tuple(2 * gold * 3 / 2, 2 * stones * 3 / 2, exp * 3 / 2, 100u));
}

TEST_F(TimeAway, AddsUpUntilItIsTakenButNotWhatIsPlayedInBetween) {
    BeAway(600);
    Clock::Sleep(3600);
    BeAway(3);
    Clock::Sleep(3600);
    Offline::UpdateSystem(false);  // as in every second
    Clock::Sleep(1200);            // the game has ended without a word
    Offline::InitializeSystem();
    EXPECT_EQ(Utils::GetClockText(Offline::Take(false)->elapsedTime), "00:30:03");
}

TEST_F(TimeAway, GoesOnWhileTheRewardIsOffered) {
    Offline::CanBeTaken = [] { return true; };
    BeAway(3600);
    for (int second = 0; second < 100; second++) {
        Clock::Sleep(1);
        Offline::UpdateSystem(false);
    }
    BeAway(3);
    Clock::Sleep(3600);  // the game has ended without a word
    Offline::InitializeSystem();
    EXPECT_EQ(Utils::GetClockText(Offline::Take(false)->elapsedTime), "02:01:43");
}

TEST_F(TimeAway, IsNotOfferedAnyMoreWhenAnAdvertisementHasPaidItInFlight) {
    int offers = 0;
    Offline::OnRewardReady.Add(&root, [&](const OfflineReward&) { offers++; });
    Offline::CanBeTaken = [] { return false; };
    BeAway(600);
    ASSERT_TRUE(Offline::Take(true));
    Offline::CanBeTaken = [] { return true; };
    Offline::UpdateSystem(false);
    EXPECT_EQ(offers, 0);
    BeAway(600);
    EXPECT_EQ(offers, 1);
}

TEST_F(TimeAway, RemindersAreSetOnLeavingAndTakenBack) {
    Show("title/Notifications");
    NotificationManager::Init();
    Run(2);
    const auto& schedule = root.GetBelow<StandInNotifications>().at(0)->schedule;
    Offline::OnLeave();
    Offline::OnLeave();
    EXPECT_EQ(schedule.size(), 2u);
    Offline::OnResume();
    Player::SetStage(99);
    Offline::OnLeave();
    EXPECT_TRUE(schedule.empty());
    Player::SetStage(10'000);
    Player::SetStage(1);  // too far from there for the longest time that is paid
    Offline::OnLeave();
    ASSERT_EQ(schedule.size(), 1u);
    EXPECT_EQ(schedule.begin()->second.text, "offline_progess_15");
}

class DailyLadderTest : public PlayerTest {};

TEST_F(DailyLadderTest, PaysARungForEachDayOfAVisitAndThenEnds) {
    const uint64_t gems = Player::GetCurrency(CurrencyType::GEM);
    for (const int hours : {0, 13, 96, 24, 24, 24, 24}) {
        Clock::Sleep(hours * 3600);
        EXPECT_TRUE(DailyLadder::Collect());
        EXPECT_FALSE(DailyLadder::Collect());
    }
    Clock::Sleep(86'400);
    EXPECT_FALSE(DailyLadder::Collect());
    EXPECT_EQ(Player::GetCurrency(CurrencyType::GEM), gems + 600);
}

class ComingBack : public StageTest {};

TEST_F(ComingBack, TheBootOffersTheTimeAwayAndTheGameWaitsForTheClaim) {
    Saved().gamePlayData.currentMission.step = 5;
    Saved().lastLoginTimeStr = "2026/01/05 10:00:00";
    Boot();
    RunUntil([] { return PopupManager::IsOpened(PopupType::OfflineProgress); });
    Play("tap normalRewardButton\nrun 2");  // too early to be meant for it
    EXPECT_THAT(TextOf("elapsedTimeText"), testing::StartsWith("02:00:0"));
    EXPECT_FALSE(Visible("skillPointRewardText"));  // at his best stage there is none
    EXPECT_TRUE(TimeScale::Held());
    Play("tap adRewardButton\nuntil closeAd 6\ntap closeAd\nrun 0.5");
    EXPECT_FALSE(PopupManager::IsOpened(PopupType::OfflineProgress));
    EXPECT_FALSE(TimeScale::Held());
    EXPECT_GT(Player::GetLevel(), 1);
}

TEST_F(ComingBack, ANightForWhichTheComputerSleptIsPaidOnceAndAChangedDateIsNot) {
    Make<TimerController>();
    Saved().gamePlayData.currentMission.step = 5;
    BootAt(1);
    Clock::Drive(Clock::Date() + 8 * 3600);
    Run(2);
    EXPECT_FALSE(Visible("normalRewardButton"));
    Play("asleep 28700\nuntil normalRewardButton 2\nrun 2");
    EXPECT_THAT(TextOf("elapsedTimeText"), testing::StartsWith("07:58:2"));
    Play("tap normalRewardButton\nrun 2\nasleep 100\nrun 2\naway 100\nrun 2");
    EXPECT_FALSE(Visible("normalRewardButton"));
    EXPECT_FALSE(OfflineRewardSystem::IsWaiting());
}

TEST_F(ComingBack, WhoeverPutsTheGameAwayAsTheComputerWakesIsPaidForTheNightToo) {
    Make<TimerController>();
    Saved().gamePlayData.currentMission.step = 5;
    BootAt(1);
    Clock::Sleep(7200);
    Play("away 600\nuntil normalRewardButton 2");
    EXPECT_THAT(TextOf("elapsedTimeText"), testing::StartsWith("02:10:0"));
}

TEST_F(ComingBack, TheTimeBehindTheWindowIsPaidTooAndWhateverClosesItPays) {
    Make<TimerController>();
    Saved().gamePlayData.currentMission.step = 5;
    Saved().lastLoginTimeStr = "2026/01/05 10:00:00";
    Boot();
    Run(40);
    EXPECT_THAT(TextOf("elapsedTimeText"), testing::StartsWith("02:00:4"));
    Play("tap toastPopupButton\nrun 1\nback");
    EXPECT_FALSE(Visible("toastPopup"));
    EXPECT_TRUE(PopupManager::IsOpened(PopupType::OfflineProgress)) << "that was meant for the explanation";
    for (void (*close)() : {Input::Back, PopupManager::CloseAll}) {
        Play("asleep 3600\nrun 2");
        const uint64_t gold = Player::GetCurrency(CurrencyType::GOLD);
        const std::string promised = TextOf("goldRewardText");
        close();
        Frame();
        EXPECT_EQ(NumberText(Player::GetCurrency(CurrencyType::GOLD) - gold, ","), promised);
        EXPECT_NE(promised, "0");
        EXPECT_FALSE(PopupManager::IsAnyOpened());
        EXPECT_FALSE(TimeScale::Held());
    }
}

TEST_F(ComingBack, ACageThatIsStillBeingCleansedKeepsItsReminder) {
    Show("title/Notifications");
    NotificationManager::Init();
    Run(0.1);
    NotificationManager::SendNotification("", "of the last visit", 60);
    const auto cage = std::make_shared<PetBoxItem>(1003);
    cage->slotIndex = 1;
    cage->targetDateTimeString = "2026/01/05 12:20:00";
    Saved().petDataSet.petBoxList = {cage};
    Boot();
    Run(2);
    const auto& schedule = root.GetBelow<StandInNotifications>().at(0)->schedule;
    EXPECT_EQ(schedule.size(), 1u);
    TestTables::SetText("purification_complete", "in another language");
    Run(1.1);
    ASSERT_EQ(schedule.size(), 1u);
    EXPECT_EQ(schedule.begin()->second.text, "in another language");
}

TEST_F(ComingBack, TheDailyWindowOffersTheNextRungAtMidnight) {
    Saved().obscuredlevel = 3;
    BootAt(1);
    Disarm();
    EXPECT_TRUE(GameHost::GetNotification("MainMenu/DailyReward")->Value());
    Play("tap menuButton\nrun 0.5\ntap buttonDailyReward\nrun 0.5\ntap _btnCollect");
    EXPECT_FALSE(GameHost::GetNotification("MainMenu/DailyReward")->Value());
    EXPECT_FALSE(Visible("_btnCollect"));
    Clock::Sleep(12 * 3600);
    Run(1.5);
    EXPECT_TRUE(Visible("_btnCollect"));
}

TEST_F(ComingBack, TheNovicesGuideStaysOnARefusalAndClosesByItself) {
    BootAt(1);
    Disarm();
    Play("open NoviceGuide\nrun 1\ntap shopGuideButton\nrun 8.5");
    EXPECT_TRUE(PopupManager::IsOpened(PopupType::NoviceGuide));
    Run(1);
    EXPECT_FALSE(PopupManager::IsOpened(PopupType::NoviceGuide));
}

}  // namespace
