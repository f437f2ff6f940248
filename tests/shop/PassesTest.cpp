/*
 * Checks the season pass, the stage pass and the VIP rewards, partly through their rules and
 * partly by tapping in their windows. The fixture fixes the stage, empties the gems and settles
 * the season, so that each test starts from a known record. Tests then add points, move the clock
 * or edit the record, for instance setting the last season back by one to act as if a season had
 * ended. Claims are checked by the record, the notification dots and the reports sent.
 */
#include "../ui/FrameTest.h"
#include "core/Timer.h"
#include "data/GameHost.h"
#include "data/NotificationSystem.h"
#include "data/spec/GameSpec.h"
#include "dungeons/model/DungeonEntry.h"
#include "events/model/PassLadder.h"
#include "pets/model/CageOpening.h"
#include "progression/model/Rebirth.h"
#include "rules/Rewards.h"
#include "shop/model/PassReward.h"
#include "shop/model/ProductBuy.h"
#include "shop/model/SeasonPass.h"
#include "shop/model/SeasonPassRules.h"
#include "shop/model/StagePassRules.h"
#include "shop/model/VipRules.h"
#include "shop/model/VipStatSystem.h"
#include "shop/passes/ShopPassUI.h"

namespace {

class Passes : public FrameTest {
protected:
    Passes() {
        Player::SetStageCheat(100);
        Player::SetCurrency(CurrencyType::GEM, 0);
        // Brings the record up to the current season first. A later step back by one then means
        // that exactly one season has passed.
        SeasonPassRules::SeasonEndCheck();
    }
    static uint64_t Gems() { return Player::GetCurrency(CurrencyType::GEM); }
    static bool Dot(std::string_view path) { return GameHost::GetNotification(path)->Value(); }
    // Writes to the season record directly, so the number given is the number of points added.
    // Utils::AddSeasonPoint converts deeds instead: 15 Rush deeds are worth 30 points.
    static void AddPoints(int32_t points) { Record().seasonPassInfo.AddCnt(points, int(eSeasonQuestType::Rush), 1, 0); }
    void CloseRewards() {
        Run(3);
        PopupManager::Close(PopupType::PopupReward);
        Settle();
    }
};

}  // namespace

TEST_F(Passes, ASeasonCellIsClaimedOnceWhenReachedAndALockedOneLeadsToThePurchase) {
    Open(PopupType::PopupSeasonPass);
    Play("tap freeCell 2");
    EXPECT_EQ(NewToast(), "season_pass_temporary_0016");
    AddPoints(150);
    // A step takes 100 points, so 150 leave one step done and 50 towards the next.
    EXPECT_EQ(TextOf("txtMyCnt"), "50/100");
    Play("tap freeCell 2");
    CloseRewards();
    Play("tap freeCell 2");
    // Cells are tapped counting from 1 but recorded from 0, so cell 2 appears as 1. It stands
    // there once in spite of the second tap.
    EXPECT_EQ(Record().seasonPassInfo._freeRewarded, std::vector{1});
    EXPECT_EQ(TakeReports("SEASON_PASS_REWARD_EARNED").size(), 1u);
    // The first free cell is still unclaimed, so the dot has to stay.
    EXPECT_TRUE(Dot("SeasonPass"));

    Tap("buttonAllClaim");
    CloseRewards();
    EXPECT_FALSE(Dot("SeasonPass"));
    EXPECT_FALSE(Visible("buttonAllClaim"));
    Play("tap paidCell 1");
    EXPECT_TRUE(PopupManager::IsOpened(PopupType::PopupSeasonPassBuy));
    EXPECT_EQ(Gems(), 0u);
}

TEST_F(Passes, ClaimingAllMergesLikeRewardsAndGrantsVipPointsInOneUnshownSum) {
    TestTables::Change([](GameSpec& spec) {
        for (auto& row : spec.spec_season_pass) row.free_reward = "vipPoint", row.free_reward_cnt = 10;
    });
    Utils::BuySeasonPass();
    const auto cells = ClaimableCells(SeasonPassRules::Steps());
    const auto shown = SeasonPassRules::Claim(cells);
    ASSERT_TRUE(shown && shown->size() == 1);
    // Gems from several cells arrive as one entry of 1500. The VIP points are granted too, five
    // times 10 in a single report, but are missing from what is shown.
    EXPECT_EQ(shown->front().cnt, 1500);
    EXPECT_EQ(Player::GetVipPoint(), 50);
    EXPECT_EQ(TakeReports("VIP_POINT_EARNED").size(), 1u);
    // The same list of cells is offered again. It must bring nothing, so the gems stay at 1500.
    EXPECT_FALSE(SeasonPassRules::Claim(cells));
    EXPECT_EQ(Gems(), 1500u);
}

TEST_F(Passes, EachDeedBringsItsPointsForTheSeason) {
    const struct {
        const char* deed;
        int32_t points;
        void (*act)();
    } deeds[] = {
        {"a rebirth", 20, Rebirth::Perform},
        {"a dungeon", 10, [] { Dungeons::ReportEntry({eDungeon::Gold}, true); }},
        {"a cage", 20, [] { Utils::OpenPurifiedCage(Player::AddPetBox(1001, "")); }},
    };
    for (const auto& [deed, points, act] : deeds) {
        // Points remain from one deed to the next, so only the difference belongs to the deed at
        // hand.
        const int32_t before = Record().seasonPassInfo._obscuredCnt;
        act();
        EXPECT_EQ(Record().seasonPassInfo._obscuredCnt - before, points) << deed;
    }
}

TEST_F(Passes, WhatComesAfterTheSeasonEndedBelongsToTheNewOne) {
    Record().seasonPassInfo._lastSeason--;
    // The record still names the old season here. The points must open the new one first, or they
    // would be lost when the season changes.
    Utils::AddSeasonPoint(eSeasonQuestType::Rush, 15, 0);
    Open(PopupType::PopupSeasonPass);
    EXPECT_EQ(TextOf("txtMyCnt"), "30/100");

    Record().seasonPassInfo._lastSeason--;
    Utils::BuySeasonPass();
    Open(PopupType::PopupSeasonPass);
    EXPECT_TRUE(SeasonPassRules::IsPaid());

    // From any date, 31 days lead into another calendar month, so the pass ends while its window
    // is open and the window has to follow.
    Clock::Sleep(31 * 86400);
    Run(2);
    EXPECT_FALSE(SeasonPassRules::IsPaid());
    EXPECT_EQ(TextOf("txtMyStep"), "1");
}

TEST_F(Passes, ANewSeasonPostsTheChestOnlyToWhoHeldThePassAndLightsItsFirstReward) {
    for (const bool paid : {false, true}) {
        SCOPED_TRACE(paid);
        if (paid) Utils::BuySeasonPass();
        // Far more points than the steps need, so the rest goes into the chest, with or without
        // the pass.
        AddPoints(100'000);
        SeasonPassRules::Claim(ClaimableCells(SeasonPassRules::Steps()));
        ASSERT_TRUE(Record().seasonPassInfo._jewelChest > 0 && !Dot("SeasonPass"));
        Record().localPostList.clear();

        Record().seasonPassInfo._lastSeason--;
        SeasonPassRules::SeasonEndCheck();
        // The chest is emptied either way, but only the holder of the pass gets it as a post.
        EXPECT_EQ(Record().localPostList.size(), size_t(paid));
        EXPECT_EQ(Record().seasonPassInfo._jewelChest, 0);
        EXPECT_TRUE(Dot("SeasonPass"));
    }
}

TEST_F(Passes, AChestThatAWrongDateHasPostedIsFullAgainUnlessItWasClaimed) {
    Utils::BuySeasonPass();
    AddPoints(100'000);
    const int32_t gems = Record().seasonPassInfo._jewelChest;
    const DateTime today = Timer::Time();
    Record().localPostList.clear();
    // The unclaimed case comes first because it leaves the chest full again, which the second case
    // needs to have something to post.
    for (const bool claimed : {false, true}) {
        Timer::Start(today.AddMonths(1));
        SeasonPassRules::SeasonEndCheck();
        ASSERT_EQ(Record().localPostList.size(), 1u);
        // Clearing the list stands for a claimed post. Refilling the chest after that would give
        // the gems twice.
        if (claimed) Record().localPostList.clear();
        Timer::Start(today);
        // Back on the right date, an unclaimed post is taken back and its gems return to the
        // chest.
        SeasonPassRules::SeasonEndCheck();
        EXPECT_EQ(Record().seasonPassInfo._jewelChest, claimed ? 0 : gems);
        EXPECT_TRUE(Record().localPostList.empty());
    }
}

TEST_F(Passes, AStagePassThatWasWithdrawnDuringItsPaymentComesBack) {
    // Stage 401 is outside the range in which the pass is offered, so only the purchase can make
    // it visible again.
    Player::SetStageCheat(401);
    StagePassRules::Withdraw();
    const ShopSpecData product{.key_name = "stage_pass_premium"};
    Utils::ProductBuy(&product, "order 1");
    EXPECT_TRUE(StagePassRules::CanShow() && StagePassRules::IsPaid());
}

TEST_F(Passes, TheStagePassIsOfferedWithinItsStagesAndThenStays) {
    for (const auto& [stage, shown] : {std::pair{19u, false}, {20u, true}, {400u, true}, {401u, false}}) {
        // A pass that was activated once stays visible, so the data is renewed for each stage.
        // Otherwise the result of 20 would still hold at 401.
        Record().stagePassDataSet = {};
        Player::SetStageCheat(stage);
        EXPECT_EQ(StagePassRules::CanShow(), shown) << stage;
    }
    Record().stagePassDataSet.isActivated = true;
    EXPECT_TRUE(StagePassRules::CanShow());
}

TEST_F(Passes, TheLastFreeRewardStartsTheOfferAndItsEndWithdrawsTheStagePass) {
    Player::SetStageCheat(250);
    ASSERT_TRUE(StagePassRules::CanShow());
    Open(PopupType::StagePass);
    Tap("buttonAllClaim");
    CloseRewards();
    EXPECT_EQ(Gems(), 0u);
    EXPECT_FALSE(Visible("buttonAllClaim"));
    ASSERT_TRUE(Visible("offerRoot"));

    PopupManager::Close(PopupType::StagePassBuy);
    Clock::Sleep(86401);
    Run(2);
    // One second more than a day has passed, yet the offer still counts as running. Trying to open
    // the purchase window is what withdraws the pass, closes both windows and shows the toast.
    EXPECT_TRUE(StagePassRules::IsOfferRunning());
    Open(PopupType::StagePassBuy);
    EXPECT_FALSE(PopupManager::IsOpened(PopupType::StagePassBuy) || PopupManager::IsOpened(PopupType::StagePass));
    EXPECT_EQ(NewToast(), "shop_notLiveProduct");
    EXPECT_FALSE(Record().stagePassDataSet.isActivated);
}

TEST_F(Passes, TheShopNoLongerSellsAWithdrawnStagePass) {
    TestTables::Change([](GameSpec& spec) { spec.spec_shop.emplace_back().pid = "stage_pass_premium"; });
    Record().stagePassDataSet.isActivated = true;
    Player::SetStageCheat(500);
    Show("shop/PassRows")->Get<ShopPassUI>()->UpdateView();
    EXPECT_TRUE(Visible("stagePass"));
    // The row has to disappear by itself, as UpdateView is not called again.
    StagePassRules::Withdraw();
    EXPECT_FALSE(Visible("stagePass"));
}

TEST_F(Passes, VipPerksAreSummedAndFractionsAreShownInPercentButCountAsFractions) {
    TestTables::Change([](GameSpec& spec) {
        for (auto& row : spec.spec_vip) row.stat_2 = "attack_damage_per", row.stat_value_2 = 0.25;
    });
    Record().vipInfo._obscuredVip = 3;
    const auto [general, tail] = VipRules::PerksUpTo(4);
    ASSERT_TRUE(general.size() == 2 && tail.size() == 1);
    EXPECT_TRUE(general[0].value == 100 && general[0].isNew);
    // Three levels of 0.25 are shown as 75 percent, and the fourth is listed in the tail as a new
    // 25.
    EXPECT_TRUE(general[1].value == 75 && !general[1].isNew);
    EXPECT_TRUE(tail[0].value == 25 && tail[0].isNew);

    VipStatSystem source;
    source.UpdateValue();
    // The stat itself keeps fractions: four times 0.25 makes 1. At stage 49 the same VIP level
    // counts for nothing.
    EXPECT_EQ(source.Value().attack_damage_per, 1);
    Player::SetStageCheat(49);
    source.UpdateValue();
    EXPECT_EQ(source.Value().attack_damage_per, 0);
}

TEST_F(Passes, TheVipWindowBeginsWithWhatIsToComeAndFollowsALevelThatIsBoughtAboveIt) {
    Open(PopupType::PopupVip);
    EXPECT_EQ(TextOf("PopupVip/cellDesc/txtDesc"), "vip_desc_preview_ad");
    const std::string before = TextOf("PopupVip/txtMyVip");
    // Adds just what the next level needs, so the open window must change its text without being
    // opened again.
    Record().vipInfo.AddPoint(VipRules::Need(VipRules::Level()), "", "", true);
    EXPECT_NE(TextOf("PopupVip/txtMyVip"), before);
}

TEST_F(Passes, TheBackKeyLeadsFromTheVipWindowsExplanationToTheWindow) {
    Open(PopupType::PopupVip);
    Play("tap PopupVip/buttonInfo");
    EXPECT_TRUE(Visible("PopupVip/info"));
    PopupManager::TopPopupClose();
    EXPECT_FALSE(Visible("PopupVip/info"));
    EXPECT_TRUE(PopupManager::IsOpened(PopupType::PopupVip));
}

TEST_F(Passes, AVipRewardIsClaimedOnceAndOnlyOfAReachedLevel) {
    Open(PopupType::PopupVip);
    // The repeated tap on cell 1 must not pay again. The third cell stays unclaimed, which keeps
    // the dot of this level lit.
    for (const char* cell : {"1", "1", "2"}) {
        Play(std::string("tap PopupVip/cellReward ") + cell);
        CloseRewards();
    }
    EXPECT_EQ(Gems(), 100u);
    EXPECT_TRUE(Dot("Vip/VipButton1"));
    Play("tap levelButton 2\ntap PopupVip/cellReward 1");
    EXPECT_EQ(NewToast(), "vip_temporary_0014");
    // An entry joins level and cell, so 12 is cell 2 of level 1. The refused tap on level 2 leaves
    // no entry.
    EXPECT_EQ(Record().vipInfo._rewardedList, (std::vector{11, 12}));
    Play("tap levelButton 1\ntap PopupVip/cellReward 3");
    EXPECT_EQ(Record().vipInfo._rewardedList, (std::vector{11, 12, 13}));
    EXPECT_FALSE(Dot("Vip"));
}

TEST_F(Passes, AGaugeRunsThroughEachGradeAndHides) {
    AddPoints(250);
    Run(0.9);
    // The gauge fills one grade after another, so the first is seen full before it moves on. 250
    // points end at grade 3 with 50 of 100.
    EXPECT_EQ(TextOf("seasonPassPointUI/pointValueText"), "100/100");
    Run(1.2);
    EXPECT_EQ(TextOf("seasonPassPointUI/increasedText"), "+250");
    EXPECT_EQ(TextOf("seasonPassPointUI/fromText"), "3");
    EXPECT_EQ(TextOf("seasonPassPointUI/pointValueText"), "50/100");
    Run(2);
    EXPECT_FALSE(Visible("seasonPassPointUI"));

    Record().seasonPassInfo.ResetSeason(9);  // a loss is no gain
    EXPECT_FALSE(Visible("seasonPassPointUI"));

    AddPoints(450);
    Run(0.65);
    // A tap skips the rest of the run and shows the end result at once: 450 points are four full
    // grades and 50.
    Tap("seasonPassPointUI");
    EXPECT_EQ(TextOf("seasonPassPointUI/pointValueText"), "50/100");
    Run(1.1);
    EXPECT_FALSE(Visible("seasonPassPointUI"));
}

TEST_F(Passes, AnEventStepNeedsThePointsOfItsOwnRowAndTheLastOneThoseOfTheChest) {
    const struct Row {
        int32_t id, point;
    } first{1, 5}, second{2, 15}, last{3, 99};
    const Rows<Row> steps{&first, &second, &last};
    // Step 0 needs nothing. The last row's own 99 is ignored in favour of the chest's 40, and a
    // step past the end, such as 7, is treated like the last.
    for (const auto& [step, need] : {std::pair{0, 0}, {1, 5}, {2, 15}, {3, 40}, {7, 40}})
        EXPECT_EQ(PassStepNeed(steps, step, 40), need) << step;
}
