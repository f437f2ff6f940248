/*
 * Moves a driven clock to check how game time runs and how dungeon tokens refill. The token tests
 * bring a counter into some state, let time pass with Sleep, Run or a Save and Restart, and then
 * read the count or the due time. Saving must come before Restart, which goes on from the saved
 * record.
 */
#include "PlayerTest.h"
#include "core/Timer.h"
#include "rules/TimerController.h"

class GameClock : public PlayerTest {
protected:
    static PeriodicItem& Tokens() { return *Player::GetDungeonToken("GOLD_DUNGEON"); }
};

TEST_F(GameClock, CountsFromTheServersTimeThroughSleepAndIgnoresTheDevicesDate) {
    Timer::Start(DateTime(2030, 6, 1, 8));
    Run(2.5);
    Clock::Drive(kStartDate + 86'400);
    Clock::Sleep(3600);
    // 08:00:00 plus 2.5 seconds of running and 3600 of sleep; the day added to the date leaves no
    // trace.
    EXPECT_EQ(Timer::TimeString(), "2030/06/01 09:00:02");
}

TEST(DeviceClock, ShowsTheTimeOfItsZone) {
    // POSIX zones count westward, so KST-9 lies nine hours ahead of UTC.
    setenv("TZ", "KST-9", 1);
    EXPECT_NEAR((Timer::LocalTime() - Timer::Time()).TotalSeconds(), 9 * 3600, 60);
}

TEST_F(GameClock, TheFirstTokenUsedStartsTheRefillAndEachDueTimeBringsOne) {
    EXPECT_TRUE(Tokens().Use());
    Clock::Sleep(1800);
    EXPECT_TRUE(Tokens().Use() && Tokens().Use());
    EXPECT_FALSE(Tokens().Use());
    // Only the first use, at 12:00, sets the due time; those at 12:30 leave it alone.
    EXPECT_EQ(Tokens().targetTimeStr, "2026/01/05 13:00:00");
    Clock::Sleep(1795);
    Run(4);
    // 1800 + 1795 + 4 seconds is one short of the hour.
    EXPECT_EQ(Tokens().Count(), 0);
    Run(10);
    EXPECT_EQ(Tokens().Count(), 1);
    EXPECT_EQ(Tokens().targetTimeStr, "2026/01/05 14:00:00");
}

TEST_F(GameClock, TokensOfTheTimeAwayComeBackOneASecond) {
    while (Tokens().Use()) {
    }
    Player::Save();
    Restart(5 * 3600);
    Run(0.5);
    // Three tokens are owed after five hours but arrive singly, and the repeated 3 shows that the
    // refill stops at the maximum.
    for (const int count : {0, 1, 2, 3, 3}) {
        EXPECT_EQ(Tokens().Count(), count);
        Run(1);
    }
    EXPECT_TRUE(TimerController::periodicItems.empty());
}

TEST_F(GameClock, TwoDungeonsRefillSideBySide) {
    PeriodicItem& gems = *Player::GetDungeonToken("JEWEL_DUNGEON");
    EXPECT_TRUE(Tokens().Use() && gems.Use() && Tokens().Use() && gems.Use());
    Player::Save();
    Restart(5 * 3600);
    Run(8);
    EXPECT_TRUE(Tokens().IsFull() && Player::GetDungeonToken("JEWEL_DUNGEON")->IsFull());
}

TEST_F(GameClock, AnUnreadableDueTimeStartsTheRefillAnew) {
    Tokens().Use();
    Tokens().targetTimeStr = "soon";
    Player::Save();
    Restart(60);
    // A full hour counted from the restart at 12:01.
    EXPECT_EQ(Tokens().targetTimeStr, "2026/01/05 13:01:00");
}

TEST_F(GameClock, ACounterThatWasNeverUsedFillsUpToARaisedMaximumAtOnce) {
    // Lowering the count directly, without Use, leaves a counter short of its maximum with no
    // refill started.
    Tokens().count = Tokens().Max() - 2;
    Player::Save();
    Restart();
    Run(2.5);
    EXPECT_TRUE(Tokens().IsFull());
}
