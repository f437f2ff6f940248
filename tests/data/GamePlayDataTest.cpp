/*
 * Checks the part of a player's record that gathers play history: kills, logs, dungeon
 * difficulties, offers, daily packs, the grow-up package and the current mission. Tests act on the
 * record directly and move time on with Clock::Sleep. Packs do nothing by themselves when time
 * passes; the test calls UpdateCardDailyPack or CheckGrowUpPackageTime to bring the record up to
 * date. Posts from daily packs land in the record's local post list, which the fixture empties
 * first.
 */
#include <gmock/gmock.h>

#include "PlayerTest.h"
#include "core/GameEventManager.h"
#include "core/NumberText.h"
#include "core/Timer.h"
#include "progression/model/MissionSystem.h"
#include "shop/model/GrowUp.h"
#include "shop/model/OfferSpecs.h"

using testing::SizeIs;

class GamePlayDataTest : public PlayerTest {
protected:
    static constexpr double kDay = 86400;

    // A new record already holds a welcome gift, which would upset the counts of posts. The
    // references below are bound before this body runs, although they are declared after it.
    GamePlayDataTest() { posts.clear(); }
    GamePlayData& play = Record().gamePlayData;
    std::vector<std::shared_ptr<ResPacketGetPostData>>& posts = Record().localPostList;
};

TEST_F(GamePlayDataTest, KillsAreCountedForEachMonsterAndInAll) {
    int heard = 0;
    // A monster never killed has no counter, so one kill is needed before a listener can be added.
    // The listener then hears two of the three kills in the loop.
    play.AddKillCount(7);
    play.GetKillCount(7)->OnUpdateKillCount.Add(Player::Instance.Get(), [&] { heard++; });
    for (const int id : {3, 7, 7}) play.AddKillCount(id);
    EXPECT_EQ(std::tuple(play.GetKillCount(7)->value, play.totalKillCount, heard), std::tuple(3, 4, 2));
    EXPECT_EQ(play.GetKillCount(5), nullptr);
}

TEST_F(GamePlayDataTest, AFullLogStillGuardsTheNewestRankingReward) {
    play.playLogs.clear();
    // The log is full with 11 entries, so note_12 is not taken in. The entries 3 and 5 are
    // rankings, one to be given up and one to be kept.
    for (int i = 1; i <= 12; i++) play.Log(i == 3 || i == 5 ? Format("rank_{0}", i) : Format("note_{0}", i));
    EXPECT_TRUE(play.CheckLog("note_11"));
    EXPECT_FALSE(play.CheckLog("note_12"));
    // A ranking still gets into a full log: the oldest one, rank_3, makes room and the size stays
    // 11.
    play.Log("rank_13");
    EXPECT_EQ(std::tuple(play.CheckLog("rank_3"), play.CheckLog("rank_5"), play.CheckLog("rank_13")),
              std::tuple(false, true, true));
    EXPECT_THAT(play.playLogs, SizeIs(11));

    // With no older ranking to give up, the new one must get in all the same.
    play.playLogs.assign(11, {"note", ""});
    play.Log("rank_1");
    EXPECT_TRUE(play.CheckLog("rank_1"));
}

TEST_F(GamePlayDataTest, AHigherClearedDifficultyIsNewExceptInTheScrollDungeon) {
    play.SetClearDiff(0, 5);
    play.SetClearDiff(1, 0);
    play.SetClearDiff(3, 5);
    // Dungeon 1 is not new because 0 is no rise. Dungeon 3 is never marked as new, though its
    // difficulty is stored like the others.
    EXPECT_EQ(std::tuple(play.IsNew(0), play.IsNew(1), play.IsNew(3)), std::tuple(true, false, false));
    EXPECT_EQ(play.GetClearDiff(3), 5);
    EXPECT_THROW(play.GetDiff(4), std::out_of_range);

    play.dungeonInfos[1].index = -1;  // a damaged record
    // The dungeon with the damaged index falls back to 0, and the entry for dungeon 0 is not
    // disturbed.
    EXPECT_EQ(std::pair(play.GetDiff(1), play.GetClearDiff(0)), std::pair(0, 5));
}

TEST_F(GamePlayDataTest, AnOfferIsStartedOnlyOnce) {
    // The second offer has the same name and must not prolong the first: after 61 seconds the 60
    // are over, while 3600 would still be running.
    for (const int seconds : {60, 3600})
        play.AddSpecialPackageHistory(
            std::make_shared<SpecialPackageHistory>("special_pack_gem_1", Timer::Time(), seconds));
    Clock::Sleep(61);
    // Removing an offer that was never started must leave the other one in place.
    play.RemoveSpecialPackageHistory("special_pack_gem_2");
    EXPECT_TRUE(play.GetSpecialPackageHistory(SpecialPackageType::Gem1)->IsExpired());
    play.RemoveSpecialPackageHistory("special_pack_gem_1");
    EXPECT_EQ(play.GetSpecialPackageHistory(SpecialPackageType::Gem1), nullptr);
}

TEST_F(GamePlayDataTest, ADailyPackPostsAtOnceAndThenForEachDayUntilItsEnd) {
    play.SetCardDailyPackStart(1, Timer::Time(), Timer::Time().AddDays(6));
    ASSERT_THAT(posts, SizeIs(1));
    EXPECT_EQ(std::tuple(posts[0]->item_type, posts[0]->item_count, posts[0]->message),
              std::tuple("cardPoint3", 20, "card_daily_pack_reward_2"));
    // The first day and the last both count, so six days ahead make seven posts. Days run from the
    // moment of purchase: one second before 24 hours there is still one post, at 24 hours two, at
    // 3.5 days four, and after a long absence the rest up to seven.
    for (const auto& [away, postsSoFar] : {std::pair(kDay - 1, 1), {1, 2}, {2.5 * kDay, 4}, {100 * kDay, 7}}) {
        EXPECT_TRUE(play.CardDailyPackageInUse(1));
        Clock::Sleep(away);
        play.UpdateCardDailyPack();
        EXPECT_THAT(posts, SizeIs(postsSoFar));
        EXPECT_EQ(play.GetRemainedDays(1), 7 - postsSoFar);
    }
    EXPECT_FALSE(play.CardDailyPackageInUse(1));
}

TEST_F(GamePlayDataTest, ADailyPackPostsAtMostItsOwnDays) {
    play.SetCardDailyPackStart(0, Timer::Time(), Timer::Time().AddDays(6));
    posts.clear();
    // Counted from the year 1 there would be a huge number of days to catch up on. Only six posts
    // may come, since the seventh, for the day of purchase, was made at the start and cleared
    // above.
    play.cardDailyPackDateLastReceivedTimeStrings[0] = "0001/01/01 00:00:00";
    Clock::Sleep(100 * kDay);
    play.UpdateCardDailyPack();
    EXPECT_THAT(posts, SizeIs(6));
}

TEST_F(GamePlayDataTest, ADailyPackWithADamagedDateEnds) {
    const std::string today = Timer::TimeString(), soon = Timer::TextAfter(6 * kDay), never = "0001/01/01 00:00:00";
    // One date is wrong in three of the rows: an unreadable purchase, an unreadable last post, or
    // an end far in the future. In the other row both purchase and last post lie in the year 1. In
    // each case the pack posts nothing and its end is emptied.
    const std::array<std::string, 3> cases[] = {
        {"soon", today, soon}, {today, "soon", soon}, {never, never, soon}, {today, today, "9999/12/31 00:00:00"}};
    for (const auto& [bought, lastPost, end] : cases) {
        play.cardDailyPackDatePurchasedTimeStrings[0] = bought;
        play.cardDailyPackDateLastReceivedTimeStrings[0] = lastPost;
        play.cardDailyPackDateExpireTimeStrings[0] = end;
        play.UpdateCardDailyPack();
        EXPECT_THAT(posts, SizeIs(0));
        EXPECT_EQ(play.cardDailyPackDateExpireTimeStrings[0], "");
    }
}

TEST_F(GamePlayDataTest, TheGrowUpPackageRaisesGoldAndExperienceWhileItRuns) {
    for (const auto& [key, percent] : {std::pair("GOLD_INCREASE_NORMAL", 50),
                                       {"EXP_INCREASE_NORMAL", 100},
                                       {"GOLD_INCREASE_MAX", 200},
                                       {"EXP_INCREASE_MAX", 0}})
        TestTables::SetOption(std::string("GROW_UP_PACK_") + key, percent);
    // The figures are static members of PlayerData, so the check has to run before they are read.
    const auto figures = [&] {
        play.CheckGrowUpPackageTime();
        return std::pair(KZ::PlayerData::GoldFigure, KZ::PlayerData::ExpFigure);
    };
    play.SetGrowUpPackageTime(Timer::TextAfter(100));
    // The added time extends what is left, 100 + 100 seconds. At 199 the package still runs, and
    // the one second slept at the end of the test finishes it.
    play.AddGrowUpPackageTime(100);
    Clock::Sleep(199);
    EXPECT_EQ(figures(), std::pair(1.5f, 2.f));
    EXPECT_EQ(Utils::GrowUpGoldGain(), 200) << "half more, on twice the gold";
    // At the highest level the MAX options replace the NORMAL ones: 200 percent more gold makes 3,
    // and 0 percent more experience makes 1.
    Record().obscuredlevel = SpecDataManager::GetOptionValue("MAX_HERO_LEVEL");
    EXPECT_EQ(figures(), std::pair(3.f, 1.f));
    Clock::Sleep(1);
    EXPECT_EQ(figures(), std::pair(1.f, 1.f));
    EXPECT_FALSE(play.GrowUpPackageEnabled());
}

TEST_F(GamePlayDataTest, ClaimingAMissionLeavesItsSuccessorRunning) {
    int kills = 0, updates = 0;
    GameEventManager::RegisterEventHandler(GameEventManager::UIEvent::UpdateMission, Player::Instance.Get(),
                                           [&](auto&) { updates++; });
    MissionSystem::update = true;
    // The handler puts mission 2 into the record while ProcessReward of mission 1 is still at work
    // on the same object. Whatever ProcessReward does after the call must not stop or complete the
    // newcomer.
    MissionSystem::OnRewarded = [&] {
        MissionSystem::OnRewarded = nullptr;
        play.currentMission = Mission(2);
        play.currentMission.StartListen([] { return 0; }, 1);
    };
    Mission& mission = play.currentMission;
    mission.StartListen([&] { return kills; }, 4);
    for (const int count : {1, 4}) {
        kills = count;
        mission.OnUpdateCurrentValue();
        EXPECT_EQ(std::pair(mission.Progress(), mission.IsCompleted), std::pair(float(count) / 4, count == 4));
    }
    mission.ProcessReward();
    // mission is a reference to the record's current mission, so it shows the successor here.
    EXPECT_EQ(std::tuple(mission.step, mission.isValid, mission.IsCompleted, updates), std::tuple(2, true, false, 4));
}
