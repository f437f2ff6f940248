/*
 * Checks two shop records of the player, the stage pass and the sister product's coupon, by
 * claiming rewards and by moving the clock.
 */
#include "PlayerTest.h"
#include "TestServer.h"
#include "core/Timer.h"
#include "net/protocol/NetworkManager.h"

using ShopRecordsTest = PlayerTest;

TEST_F(ShopRecordsTest, TheLastFreeRewardOfTheStagePassStartsTheOfferOfThePaidTrack) {
    StagePassDataSet pass;
    Record()._bestStageObscured = 100;
    EXPECT_EQ(std::pair(pass.IsRewardable(2, true), pass.IsRewardable(3, true)), std::pair(true, false));
    // The offer stands before each of the five claims, and after the fifth the claim date is set.
    // The flag picks the track, so reward 2 is used up on one and still open on the other.
    for (int step = 1; step <= 5; step++) {
        EXPECT_TRUE(pass.CanOffer());
        pass.SetRewarded(step, true);
    }
    EXPECT_EQ(pass.GetDateClaimedAllFree().Text(), Timer::TimeString());
    EXPECT_EQ(std::pair(pass.IsRewardable(2, true), pass.IsRewardable(2, false)), std::pair(false, true));
}

TEST_F(ShopRecordsTest, TheSisterProductsCouponKeepsItsFirstVipLevelAndShowsForThirtyDays) {
    TestTables::SetOption("VESK_REWARD_ON", 1);
    TestTables::SetOption("VESK_REWARD_VALID_DATE", 20260101);
    TestTables::SetOption("VESK_REWARD_ONE_MONTH_OFF_OPTION_ON", 0);
    TestServer server;
    Make<NetworkManager>();
    server.SignIn();
    Player::signUpDate = DateTime(2025, 12, 31, 23);
    VeskRewardData& coupon = Record().veskRewardData;
    coupon.InitializeData();
    Run(0.1);
    EXPECT_NE(coupon.couponCode, "");
    EXPECT_TRUE(VeskRewardData::IsGeneratedCouponCode);

    Record().vipInfo._obscuredVip = 3;
    EXPECT_TRUE(coupon.IsOpened());
    // In seconds, so the clock moves on by 30 days. The VIP level rose to 3 after the coupon was
    // made, yet the coupon keeps 1.
    Clock::Sleep(30 * 86400);
    EXPECT_FALSE(coupon.IsOpened());
    EXPECT_EQ(coupon.vipLevel, 1);
}
