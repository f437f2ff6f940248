/*
 * Drives the time-bound and point-bound parts of the player's record through their edge cases. The
 * tests set the clock with Timer::Start or move it with Clock::Sleep, call a record method, then
 * read the fields and the reports that TakeReports hands over. Some work on a local struct, others
 * on the one inside Record(), which the rest of the game state sees as well. The ladder tests at
 * the end share a fixture whose options fix every number they expect.
 */
#include <gmock/gmock.h>

#include "PlayerTest.h"
#include "core/Timer.h"

using testing::ElementsAre;
using testing::SizeIs;
using PlayerRecordsTest = PlayerTest;

// A day counts when the calendar date differs, however little time has passed: 23:59 to midnight
// is one minute and yields 1 and 1. A row needs the date right before. 5 January to 6 March looks
// adjacent by day number alone, and 1 April a year later has the same day and month, so both count
// as a day but break the row. An empty last day counts nothing.
TEST_F(PlayerRecordsTest, DaysOfPlayAreCountedByTheCalendar) {
    const struct {
        const char* lastDay;
        DateTime now;
        int days, inARow;
    } cases[] = {
        {"", {2024, 4, 1}, 0, 0},
        {"2024/04/01 00:00:00", {2024, 4, 1, 23, 59}, 0, 0},
        {"2024/03/31 23:59:00", {2024, 4, 1}, 1, 1},
        {"2024/01/05 10:00:00", {2024, 3, 6}, 1, 0},
        {"2023/04/01 10:00:00", {2024, 4, 1}, 1, 0},
    };
    for (const auto& [lastDay, now, days, inARow] : cases) {
        Timer::Start(now);
        Profile profile;
        profile.lastDay = lastDay;
        profile.RefreshDayCount();
        // The second call falls on the same date and must change nothing, otherwise the expected 1
        // would become 2.
        profile.RefreshDayCount();
        EXPECT_EQ(std::pair(profile.dayCount, profile.royalDayCount), std::pair(days, inARow)) << lastDay;
    }
}

TEST_F(PlayerRecordsTest, OnlyTheFifthDayInARowIsAMilestone) {
    for (int day = 0; day < 8; day++) {
        Record().profile.RefreshDayCount();
        // Day 5 is the sixth call, after five changes of date. Days 6 and 7 expect no report, so
        // TakeReports has to remove what it returns.
        EXPECT_THAT(TakeReports("loyal_5d"), SizeIs(day == 5)) << day;
        Clock::Sleep(86400);
    }
}

TEST_F(PlayerRecordsTest, TheDailyRewardComesOnceForEachDate) {
    DailyReward reward;
    EXPECT_TRUE(reward.IsReward());
    reward.RenewalEndTime();
    EXPECT_FALSE(reward.IsReward());
    // Blanks the parsed time, so that IsReward has to answer from the text and still finds the
    // reward claimed.
    reward._rewardEndDateTime = {};
    EXPECT_FALSE(reward.IsReward()) << "a record that only has the text";
    Timer::Start(DateTime(2027, 1, 5, 12));
    EXPECT_TRUE(reward.IsReward());
}

TEST_F(PlayerRecordsTest, TheTimedPacksChangeWhenTheirTimeIsUpAndNeverBothHoldACostume) {
    TestTables::SetOption("SHOP_PACK_TIMER", 100000);
    TestTables::Change([](GameSpec& spec) {
        // With a costume in every row but 11, two packs drawn without row 11 would both hold one.
        // A valid pair therefore has row 11 exactly once, which the EXPECT_NE below checks. The
        // draw is repeated 20 times because one good pair could be luck.
        for (ShopSpecData& row : spec.spec_shop)
            if (row.id != 11) row.item_1 = "costume";
    });
    ShopProduct& shop = Record().shopProduct;
    EXPECT_GT(shop.GetRandPackEndTime(true), Timer::Time());
    for (int i = 0; i < 20; i++) {
        // One second more than the timer, so each pass finds the offer expired and the call with
        // true has to draw a new one that ends 100000 seconds from now.
        Clock::Sleep(100001);
        EXPECT_EQ(shop.GetRandPackEndTime(true).Text(), Timer::TextAfter(100000));
        EXPECT_NE(shop._randPackId1 == 11, shop._randPackId2 == 11);
    }
}

TEST_F(PlayerRecordsTest, WithoutTimedPacksInTheTablesTheOfferStays) {
    // Leaves a single row and thus nothing to draw from; the reset must then keep both ids.
    TestTables::Change([](GameSpec& spec) { spec.spec_shop.resize(1); });
    ShopProduct& shop = Record().shopProduct;
    const std::pair offer(shop._randPackId1, shop._randPackId2);
    shop.ResetPackTime();
    EXPECT_EQ(std::pair(shop._randPackId1, shop._randPackId2), offer);
}

TEST_F(PlayerRecordsTest, TimeWithoutAdvertisementsAddsUpButNeverStartsInThePast) {
    ShopProduct& shop = Record().shopProduct;
    shop.AddFreeAdsTime(100);
    shop.AddFreeAdsTime(100);
    // The two hundreds make 200 seconds, so 199 is the last second that is surely free.
    Clock::Sleep(199);
    EXPECT_TRUE(Record().IsFreeAds());
    Clock::Sleep(1000);
    EXPECT_FALSE(Record().IsFreeAds());
    // By now 1199 seconds have passed. Added to the old end, the new time would stop at 300 and
    // already be over, so it has to start from the present.
    shop.AddFreeAdsTime(100);
    EXPECT_TRUE(Record().IsFreeAds());
}

TEST_F(PlayerRecordsTest, EachPackageKeepsItsOwnCollectedSteps) {
    ShopProduct shop;
    // Type 2 comes twice with the same step, which must be stored once. Type 3 must not land in
    // the list of type 2, and type 1 stays empty.
    for (const int packType : {2, 2, 3}) {
        shop.LevelPackReceive(7, packType);
        shop.CardPackReceive(7, packType);
    }
    EXPECT_THAT(shop._levelPackStep2, ElementsAre(7));
    EXPECT_FALSE(shop.IsLevelPackReceived(7, 1));
    EXPECT_FALSE(shop.IsCardPackReceived(7, 1));
    EXPECT_TRUE(shop.IsLevelPackReceived(8, 3));
}

class LadderTest : public PlayerTest {
protected:
    LadderTest() {
        TestTables::SetOption("SEASONPASS_OPEN_STAGE", 50);
        TestTables::SetOption("SEASON_PASS_JEWEL_NEED_EXP", 40);
        TestTables::SetOption("SEASON_PASS_JEWEL_REWARD_AMOUNT", 25);
        TestTables::SetOption("SEASON_PASS_JEWEL_CHEST_MAX_LEVEL", 3);
        pass.ResetSeason(1);
        Record()._bestStageObscured = 50;
    }
    // Both members are references into the record, bound before the constructor body uses them.
    // Assigning a whole struct to vip or pass therefore overwrites the player's own data.
    VipInfo& vip = Record().vipInfo;
    SeasonPassInfo& pass = Record().seasonPassInfo;
};

TEST_F(LadderTest, NeitherMovesBeforeItsStage) {
    Record()._bestStageObscured = 49;
    // Below the stage the points are only added up in _accumulatedPoint, and the report is still
    // sent; level and points stay at 0. Pass points are not kept at all.
    vip.AddPoint(500, "shop", "gem1", true);
    pass.AddCnt(500, 0, 0, 0);
    EXPECT_EQ(std::tuple(vip._obscuredVip, vip._obscuredPoint, vip._accumulatedPoint), std::tuple(0, 0, 500));
    EXPECT_THAT(TakeReports("VIP_POINT_EARNED"), ElementsAre("500,shop,gem1"));
    EXPECT_EQ(pass._obscuredCnt, 0);
}

TEST_F(LadderTest, VipPointsFromBeforeItsStageAreCreditedOnceWhenItIsReached) {
    Record()._bestStageObscured = 49;
    vip.AddPoint(350, "shop", "gem1", false);
    Player::SetStage(50);
    // The first levels cost 100 and 200, so 350 points give level 2 with 50 left.
    EXPECT_EQ(std::pair(vip._obscuredVip, vip._obscuredPoint), std::pair(2, 50));
    vip.AddPoint(10, "", "", false);
    vip.CreditHeldBack();
    EXPECT_EQ(std::pair(vip._obscuredVip, vip._obscuredPoint), std::pair(2, 60));

    vip = {
        ._obscuredVip = 1, ._obscuredPoint = 30, ._accumulatedPoint = 330};  // of an earlier version: 200 have waited
    // What is owed is the accumulated sum less what level and points already account for: 330 -
    // (100 + 30) = 200. Credited to the 30, that makes 230, which pays the 200 for level 2 and
    // leaves 30.
    vip.CreditHeldBack();
    EXPECT_EQ(std::pair(vip._obscuredVip, vip._obscuredPoint), std::pair(2, 30));
}

TEST_F(LadderTest, VipPointsThatTheCheckOfAnOlderRecordClearsAreNotHandedBack) {
    // The added rows keep level 19 below the top, so points wrongly handed back would show up.
    TestTables::Change([](GameSpec& spec) { spec.spec_vip.resize(30, spec.spec_vip.back()); });
    vip = {._obscuredVip = 19, ._obscuredPoint = 70, ._accumulatedPoint = 1'000'000, ._obscuredVipCheck = 1};
    vip.CheckPointReset();
    vip.CreditHeldBack();
    EXPECT_EQ(std::pair(vip._obscuredVip, vip._obscuredPoint), std::pair(19, 0));
}

TEST_F(LadderTest, VipPointsRaiseSeveralLevelsAtOnceUpToTheLast) {
    vip.AddPoint(350, "", "", false);
    EXPECT_EQ(std::pair(vip._obscuredVip, vip._obscuredPoint), std::pair(2, 50));
    vip.AddPoint(5000, "", "", false);
    vip.AddPoint(1, "", "", false);
    // Levels 3 and 4 cost 700 together, so 50 + 5000 leaves 4350. At the last level the extra
    // point only reaches the accumulated sum and sends no report.
    EXPECT_EQ(std::tuple(vip._obscuredVip, vip._obscuredPoint, vip._accumulatedPoint), std::tuple(4, 4350, 5351));
    EXPECT_THAT(TakeReports("vip_levelup"), SizeIs(4));
    EXPECT_THAT(TakeReports("VIP_POINT_EARNED"), SizeIs(2));
}

TEST_F(LadderTest, PassPointsClimbTheStepsAndThenFillTheJewelChest) {
    pass.AddCnt(499, 0, 0, 0);
    EXPECT_EQ(std::tuple(pass.Step(), pass._obscuredCnt, pass._jewelChest), std::tuple(4, 99, 0));
    pass.AddCnt(46, 0, 0, 0);
    // Five steps of 100 end at 500. Of the 545 points 45 remain, 40 of them buy one chest level
    // worth 25 jewels, and Step() counts that level as the sixth.
    EXPECT_EQ(std::tuple(pass.Step(), pass._obscuredCnt, pass._jewelChest), std::tuple(6, 5, 25));
    pass.AddCnt(1000, 0, 0, 0);
    pass.AddCnt(1000, 0, 0, 0);
    // Two more levels take 80 of 1005 and reach the limit of three. The second 1000 is dropped, so
    // 925 stays.
    EXPECT_EQ(std::tuple(pass.Step(), pass._obscuredCnt, pass._jewelChest), std::tuple(8, 925, 75));
    pass.AddCnt(100, int(eSeasonQuestType::SeasonBuy), 1, 0);  // two and a half levels, though there are no more
    // Bought points are turned into jewels past the limit: 100 / 40 * 25 = 62.5, and 75 + 62.5 is
    // cut to 137.
    EXPECT_EQ(std::tuple(pass.Step(), pass._obscuredCnt, pass._jewelChest), std::tuple(8, 0, 137));
}

TEST_F(LadderTest, APassThatWasBoughtBeforeAllSeasonsIsForTheFirst) {
    pass = {};
    pass._obscuredPayed = 1;
    for (const int season : {1, 2}) {
        pass.ResetSeason(season);
        EXPECT_EQ(pass._obscuredPayed, season == 1);
    }
}

TEST_F(LadderTest, ANewSeasonPaysTheJewelChestOnlyOnThePaidTrack) {
    for (const int paid : {0, 1}) {
        Record().localPostList.clear();
        // 580 points are the 500 of the steps and two chest levels, hence the 50 jewels expected
        // in the post.
        pass.AddCnt(580, 0, 0, 0);
        pass._obscuredPayed = paid;
        pass._freeRewarded = {0};
        pass.ResetSeason(2 + paid);
        SeasonPassInfo fresh;
        fresh._lastSeason = 2 + paid;
        fresh._obscuredConvertCheck = 1;
        EXPECT_TRUE(pass == fresh);
        // Must be an ASSERT, since the line after the loop reads the first post.
        ASSERT_THAT(Record().localPostList, SizeIs(paid));
    }
    EXPECT_EQ(Record().localPostList[0]->item_count, 50);
}
