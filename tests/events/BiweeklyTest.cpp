/*
 * Plays the two-week event through its models and its window: the prize board, the daily gifts,
 * the pass with its chest, and the shop. The fixture makes the board pay gems by tier, so a
 * balance tells which prizes were granted. Tests then set the clock, call a model or tap through
 * the window, and compare the record, the reports, the toasts and the notification dots. Models
 * and window work on the same event record. After the clock is moved, time has to run or the
 * schedule has to be checked before the change shows.
 */
#include <gmock/gmock.h>

#include "../ui/FrameTest.h"
#include "core/Timer.h"
#include "data/GameHost.h"
#include "data/NotificationSystem.h"
#include "data/spec/GameSpec.h"
#include "events/model/Billboard.h"
#include "events/model/BiweeklyEvent.h"
#include "events/model/BiweeklyEventRewardBase.h"
#include "events/model/BiweeklyPass.h"
#include "events/model/BiweeklyShop.h"
#include "events/model/GrandRewards.h"
#include "rules/Rewards.h"
#include "shop/model/ProductBuy.h"

using testing::SizeIs;

namespace {

// The event runs from 29 December to 12 January: today is its eighth day.
class BiweeklyTest : public FrameTest {
protected:
    BiweeklyTest() {
        TestTables::SetOption("BIWEEKLY_EVENT_UNLOCK_STAGE", 1);
        TestTables::Change([](GameSpec& spec) {
            // A cell of tier 3 pays 3 gems and one of tier 1 pays 1, whatever the table held
            // before.
            for (auto& row : spec.spec_biweekly_event_minigame)
                row.reward_type = "gem", row.reward_count = row.reward_tier;
        });
        Player::SetCurrency(CurrencyType::GEM, 0);
        // These flags are static and outlive a test, so a roll left unfinished by one would block
        // the next.
        Billboard::isPlaying = Billboard::isRollImadiatelyForTest = false;
        event.InitializeData();
    }
    static uint64_t Gems() { return Player::GetCurrency(CurrencyType::GEM); }
    static bool Dot(std::string_view path) { return GameHost::GetNotification(path)->Value(); }
    static bool RewardShown() { return PopupManager::IsOpened(PopupType::PopupReward); }
    void AddPoints(int32_t points) {
        // Points without a source are not held to the day's allowance of the chest, so a test can
        // add as many as it needs.
        event._eventPass->AddPoint(points, 1, eBiweeklyEventPassPointRewardType::None, false);
    }
    // Adds one point with the display switched on and counts the calls to the listener. The
    // listener is removed before returning because it refers to a local counter.
    bool GaugeFollowsADeed() {
        int notices = 0;
        BiweeklyEventPassData::OnShowPoint.Add(&root, [&](auto, auto) { notices++; });
        event._eventPass->AddPoint(1, 1, eBiweeklyEventPassPointRewardType::DailyReward, true);
        BiweeklyEventPassData::OnShowPoint.Remove(&root);
        return notices == 2;  // from where, and to where
    }
    void OpenTab(const std::string& tab) {
        Open(PopupType::BiweeklyEvent);
        Tap(tab);
        Settle();
    }
    void CloseRewards() {
        // The wait covers the roll of the board, whose prize is shown only when the marker stops.
        // A window that never appears fails the test here.
        Run(3);
        EXPECT_TRUE(RewardShown());
        PopupManager::Close(PopupType::PopupReward);
        Settle();
    }
    void AddService(std::string_view name) {
        Add(name);
        Run(0.5);
    }
    void WatchAd() { Play("until closeAd 6\ntap closeAd\nrun 1"); }

    BiweeklyEventDataSet& event = Record().biweeklyEventDataset;
};

}  // namespace

TEST_F(BiweeklyTest, EveryPrizeOfABoardIsWonOnceAndPaidFor) {
    event.AddCurrency(400, "", "");
    std::set<int32_t> won;
    // No window is open to end the roll, so the loop clears the flag itself. It stops when the
    // board is empty, not when the tickets run out.
    while (const auto win = Billboard::Pick()) {
        won.insert(win->idx);
        Billboard::isPlaying = false;
    }
    EXPECT_THAT(won, SizeIs(35));
    // One cell of tier 3, four of tier 2 and thirty of tier 1 make 35 cells and 41 gems. At 10
    // tickets each they cost 350 of the 400.
    EXPECT_EQ(Gems(), 3 + 4 * 2 + 30u);
    EXPECT_EQ(event._obscuredCurrency, 50);
    EXPECT_EQ(NewToast(), "biweekly_billboard_alert_need_reset");
    EXPECT_THAT(TakeReports("EVENT_RANDOM_BOARD_GET_GIFT"), SizeIs(35));
}

TEST_F(BiweeklyTest, ThePickFollowsTheWeightsAndTakesAWeightlessCellLast) {
    TestTables::Change([](GameSpec& spec) {
        for (auto& row : spec.spec_biweekly_event_minigame) row.probability = row.reward_tier == 3 ? 0 : row.reward_id;
    });
    auto& cells = event._gameBillBoard->_boardList;
    for (auto& cell : cells) cell._isRewarded = cell._idx > 2;  // the weights 0, 1 and 2 are left
    std::map<int32_t, int> drawn;
    for (int i = 0; i < 3000; i++) drawn[Billboard::GetRandomIdx(-1, -1)]++;
    EXPECT_THAT(drawn, SizeIs(2));
    // Weight 2 out of 3 gives 2,000 of 3,000 draws on average. The standard deviation is about 26,
    // so a margin of 100 makes a chance failure rare.
    EXPECT_NEAR(drawn[2], 2000, 100);
    // The first argument leaves a cell out, and -1 leaves out none. Without cell 2 the draw falls
    // on the weight 1, not on the weightless cell 0.
    EXPECT_EQ(Billboard::GetRandomIdx(2, -1), 1);
    // Only the weightless cell remains now. It must still be returned, or the board could never be
    // emptied.
    cells[1]._isRewarded = cells[2]._isRewarded = 1;
    EXPECT_EQ(Billboard::GetRandomIdx(-1, -1), 0);
}

TEST_F(BiweeklyTest, APrizePickedAtRandomStaysAndIsTheOneGranted) {
    TestTables::Change([](GameSpec& spec) {
        for (auto& row : spec.spec_biweekly_event_minigame) row.reward_type = "randomPetA";
    });
    std::vector<int32_t> shown;
    // The prizes are read before any pick. If the pet were drawn again at the moment of granting,
    // the player would get another one than the board showed.
    for (int32_t idx = 0; idx < 35; idx++) shown.push_back(Billboard::PrizeOf(idx)->itemIdx);
    event.AddCurrency(100, "", "");
    while (const auto win = Billboard::Pick()) {
        EXPECT_EQ(win->granted.at(0).itemIdx, shown.at(size_t(win->idx)));
        Billboard::isPlaying = false;
    }
    EXPECT_EQ(Billboard::PrizesLeft(), 25);
}

TEST_F(BiweeklyTest, ARollLocksTheWindowAndTheBackKeyLosesNothing) {
    event.AddCurrency(19, "", "");
    Open(PopupType::BiweeklyEvent);
    Tap("buttonPick");
    // The gems are there right after the tap, while the marker is still moving, so closing the
    // window cannot lose them.
    const uint64_t prize = Gems();
    EXPECT_GT(prize, 0u);
    // None of the three taps may work during the roll: the tab stays, the window stays, and the
    // second pick brings only a toast.
    Play("tap tabPass\ntap BiweeklyEvent/close\ntap buttonPick");
    EXPECT_EQ(NewToast(), "biweekly_billboard_alert_rolling");
    PopupManager::TopPopupClose();
    Run(4);
    EXPECT_FALSE(Visible("buttonPick") || RewardShown());
    // The roll holds back the display of points. Leaving in the middle of it must release that
    // hold, or later deeds would show nothing.
    EXPECT_TRUE(GaugeFollowsADeed());

    Open(PopupType::BiweeklyEvent);
    // The prize that was granted but not yet shown is presented at the next opening, without being
    // paid again.
    CloseRewards();
    Tap("buttonPick");  // one ticket short
    EXPECT_EQ(std::tuple(Gems(), event._obscuredCurrency, Billboard::PrizesLeft()), std::tuple(prize, 9, 34));
    EXPECT_FALSE(Dot("BIWEEKLY_EVENT/BOARD"));
}

TEST_F(BiweeklyTest, AFullBoardIsRenewedForNothingAndAnyOtherForAnAdvertisement) {
    AddService("ads/AdNetwork");
    // Cell 7 is the only one left, so the single pick that 10 tickets buy empties the board.
    for (auto& cell : event._gameBillBoard->_boardList) cell._isRewarded = cell._idx != 7;
    event.AddCurrency(10, "", "");
    Open(PopupType::BiweeklyEvent);
    Tap("buttonPick");
    CloseRewards();
    Play("tap buttonResetFree\nrun 0.5");
    EXPECT_EQ(std::pair(Billboard::PrizesLeft(), event._accGameReset), std::pair(35, int64_t(1)));
    EXPECT_THAT(GrandRewards::CandidatesOf(GrandRewards::Kind::SS_PET_DESERT),
                testing::Contains(event._gameBillBoard->_grandId));

    // Closing the question must not renew the board. After the second tap the count is still 1,
    // since the renewal comes only once the advertisement has been watched.
    Play("tap buttonReset\nrun 0.5\ntap newBoard/close");
    EXPECT_FALSE(Visible("newBoard"));
    Play("tap buttonReset\nrun 0.5\ntap buttonResetAd");
    EXPECT_EQ(event._accGameReset, 1);
    WatchAd();
    EXPECT_EQ(event._accGameReset, 2);
    EXPECT_FALSE(Visible("newBoard"));
}

TEST_F(BiweeklyTest, TodaysGiftIsFreeAMissedOneCostsAnAdvertisementOfTheSameEvent) {
    AddService("ads/AdNetwork");
    OpenTab("tabDaily");
    // Day 9 lies in the future and gives nothing, so the 80 gems below are those of day 8 alone.
    Play("tap day 9\ntap day 8");
    CloseRewards();
    // The second tap on day 8 pays nothing, and day 2 pays nothing before its advertisement ends.
    // Then it brings 20 more gems.
    Play("tap day 8\ntap day 2");
    EXPECT_EQ(std::tuple(Gems(), event._obscuredCurrency, event._eventPass->_obscuredPoint), std::tuple(80u, 20, 20));
    WatchAd();
    CloseRewards();
    EXPECT_EQ(Gems(), 100u);

    Play("tap day 1\nrun 0.5");
    // The clock jumps into the next event while the advertisement runs. Its reward belongs to the
    // old event, so neither the gems nor day 1 of the new one may change.
    Timer::Start(DateTime(2026, 1, 25));
    WatchAd();
    EXPECT_EQ(std::pair(event._id, Gems()), std::pair(3, uint64_t(100)));
    EXPECT_FALSE(event._dailyReward->GetRewardCellByStep(1)->_isRewarded);
}

TEST_F(BiweeklyTest, ThePassPaysEachCellOnceAndOpensOneChestAPress) {
    AddService("shop/Store");
    OpenTab("tabPass");
    AddPoints(130);
    Settle();
    // 130 points complete the first step for 100 and leave 30 towards the next, which puts the
    // pass on step 2. Cell 3 is therefore still closed.
    EXPECT_EQ(TextOf("textCurPoint"), "30/100");
    Play("tap freeCell 3\ntap freeCell 2");
    CloseRewards();
    Play("tap freeCell 2\ntap paidCell 1\nrun 0.5\ntap buttonPurchase\nrun 0.5\ntap storeBuy\nrun 2");
    EXPECT_THAT(TakeReports("BIWEEKLY_PASS_REWARD_EARNED"), SizeIs(1));
    EXPECT_TRUE(Visible("buttonBenefit"));
    EXPECT_FALSE(Visible("PassBuy"));

    AddPoints(120);  // with the 200 of the purchase the chest holds 250
    Settle();
    Tap("buttonAllClaim");
    CloseRewards();
    // Claiming everything opens only one chest: 250 - 100 = 150. The next press takes another 100
    // and adds 20 tickets.
    EXPECT_EQ(std::tuple(Gems(), event._obscuredCurrency, event._eventPass->_obscuredChestPoint),
              std::tuple(300u, 20, 150));
    Tap("buttonOpen");
    CloseRewards();
    EXPECT_EQ(event._obscuredCurrency, 40);
    // The 50 points left are too few for a chest, so nothing calls for the player any more.
    EXPECT_FALSE(Dot("BIWEEKLY_EVENT/PASS") || Visible("buttonAllClaim"));

    // A new day gives back the three chest openings but keeps the points saved up.
    Timer::Start(DateTime(2026, 1, 6, 0, 0, 1));
    Run(1.5);
    EXPECT_EQ(TextOf("textLeftCount"), "3/3");
    EXPECT_EQ(TextOf("textPoints"), "50/100");
}

TEST_F(BiweeklyTest, TheShopsLimitsAndWaitingTimesLastForADay) {
    TestTables::Change([](GameSpec& spec) {
        for (auto& row : spec.spec_biweekly_event_shop) row.shop_id = row.id == 1 ? 81 : 80;
        auto& advertised = *FindBy(spec.spec_shop, &ShopSpecData::id, 80);
        advertised.price_type = "ad", advertised.ad_timer = 600, advertised.item_1 = "gem";
    });
    AddService("shop/Store");
    AddService("ads/AdNetwork");
    OpenTab("tabShop");
    Play("tap buttonIAP\nrun 0.5\ntap storeBuy\nrun 2");
    CloseRewards();
    Tap("buttonOffTimer");
    EXPECT_EQ(NewToast(), "biweekly_shop_alert_buy_count_limit");
    // The purchase is used up, but the offer for an advertisement is still open and keeps the dot
    // lit.
    EXPECT_TRUE(Dot("BIWEEKLY_EVENT/SHOP"));
    Tap("buttonAd");
    WatchAd();
    CloseRewards();
    EXPECT_EQ(std::pair(Gems(), event._obscuredCurrency), std::pair(uint64_t(1), 100));
    EXPECT_FALSE(Dot("BIWEEKLY_EVENT/SHOP") || Visible("buttonAd"));

    // By 23:00 the wait of 600 seconds is over, while the purchase limit holds until the date
    // changes.
    Timer::Start(DateTime(2026, 1, 5, 23));
    Run(1.5);
    EXPECT_TRUE(Visible("buttonAd"));
    EXPECT_FALSE(Visible("buttonIAP"));
    Timer::Start(DateTime(2026, 1, 6));
    Run(2.5);
    EXPECT_TRUE(Visible("buttonIAP"));
}

TEST_F(BiweeklyTest, TheDotsCallForWhatANewDayBringsBack) {
    TestTables::Change([](GameSpec& spec) {
        for (auto& row : spec.spec_biweekly_event_shop) row.shop_id = row.id == 1 ? 81 : 80;
        auto& advertised = *FindBy(spec.spec_shop, &ShopSpecData::id, 80);
        advertised.price_type = "ad", advertised.ad_timer = 86'400, advertised.item_1 = "gem";
    });
    // 200 points finish the steps and 400 stay in the chest, enough for four openings. With the
    // count at 3 the day's openings are used up, so those points wait.
    AddPoints(200 + 400);
    event._eventPass->_chestRewardCount = 3;
    BiweeklyPass::Get().ClaimEverything(BiweeklyPass::Get().Steps());
    BiweeklyShop::GrantForAd(BiweeklyShop::Entries().at(1));
    // Only the clock differs between the two rounds. The purchase not made does not light the
    // shop's dot on the first day.
    for (const bool isNewDay : {false, true}) {
        if (isNewDay) Timer::Start(DateTime(2026, 1, 6, 9));
        Biweekly::CheckNotification();
        for (const char* dot : {"BIWEEKLY_EVENT/PASS", "BIWEEKLY_EVENT/PASS_ALL_CLAIM", "BIWEEKLY_EVENT/SHOP"}) {
            EXPECT_EQ(Dot(dot), isNewDay) << dot;
        }
    }
}

TEST_F(BiweeklyTest, APurchaseThatComesWithoutTheWindowCountsForTheDayOfItsDeliveryAndAGiftDoesNot) {
    TestTables::Change([](GameSpec& spec) {
        for (auto& row : spec.spec_biweekly_event_shop) row.shop_id = row.id == 1 ? 81 : 2;
    });
    const BiweeklyShop::Entry limited = BiweeklyShop::Entries().at(0);
    // An order that comes from the mailbox is a gift and leaves the one purchase of the day
    // untouched.
    Utils::ProductBuy(limited.product, Utils::kPostOrderId);
    EXPECT_EQ(BiweeklyShop::PurchasesLeft(limited), 1);

    Timer::Start(DateTime(2026, 1, 6, 9));
    Utils::ProductBuy(limited.product, "paid yesterday");
    // The tab is opened before the check, so that a daily reset on opening would be noticed if it
    // wiped the purchase just counted.
    OpenTab("tabShop");
    EXPECT_EQ(BiweeklyShop::CheckCondition(limited), BiweeklyShop::eCellState::BuyCountLimit);
}

TEST_F(BiweeklyTest, APassThatIsPaidAfterItsEventsEndGoesToTheNextEvent) {
    Timer::Start(DateTime(2026, 1, 19));
    // The record still holds the old event when the order arrives. The pass must outlast the
    // change made by the check that follows.
    Utils::ProductBuy(BiweeklyPass::Get().Product(), "late");
    event.CheckNowOpenedEvent();
    EXPECT_EQ(event._id, 3);
    EXPECT_TRUE(event._eventPass->IsPayedUser());
}

TEST_F(BiweeklyTest, EquipmentThatAFullBagRefusesIsShownAndWaitsInTheMailbox) {
    TestTables::Change([](GameSpec& spec) {
        const int32_t piece = spec.spec_equipment.front().id;
        // For equipment the count column carries the id of the piece, not a quantity.
        for (auto& row : spec.spec_biweekly_event_minigame) row.reward_type = "equipment", row.reward_count = piece;
        for (auto& row : spec.spec_biweekly_daily_reward) row.reward_type = "equipment", row.reward_count = piece;
        for (auto& row : spec.spec_biweekly_event_pass)
            row.free_reward_type = "equipment", row.free_reward_count = piece;
    });
    while (Utils::GiveEquipment(1, 1, "", "")) continue;
    event.AddCurrency(10, "", "");
    const std::pair<const char*, const char*> claims[] = {
        {"tabBoard", "tap buttonPick"}, {"tabDaily", "tap day 8"}, {"tabPass", "tap freeCell 1"}};
    for (const auto& [tab, tap] : claims) {
        SCOPED_TRACE(tab);
        const size_t posts = Record().localPostList.size();
        OpenTab(tab);
        Play(tap);
        // The mail is there as soon as the claim is made, before the reward window opens. On the
        // board that is while the marker still moves.
        EXPECT_THAT(Record().localPostList, SizeIs(posts + 1));
        Run(4);
        CloseRewards();
    }
}

TEST_F(BiweeklyTest, PointsWonOnTheBoardAreCountedUpWhenTheMarkerStops) {
    TestTables::Change([](GameSpec& spec) {
        for (auto& row : spec.spec_biweekly_event_minigame)
            row.reward_type = "biweeklyEventPoint", row.reward_count = 7;
    });
    event.AddCurrency(10, "", "");
    Open(PopupType::BiweeklyEvent);
    Tap("buttonPick");
    Run(1);
    EXPECT_FALSE(Visible("biweeklyPointPassUI")) << "it tells the prize before the marker does";
    Run(4);
    EXPECT_EQ(TextOf("biweeklyPointPassUI/increasedText"), "+7");
}

TEST_F(BiweeklyTest, AnEventThatEndsInMidRollLeavesThePrizeGrantedOnce) {
    event.AddCurrency(10, "", "");
    Open(PopupType::BiweeklyEvent);
    Tap("buttonPick");
    const uint64_t prize = Gems();
    // The event ends before the prize is shown, and the next begins a week later. Opening then
    // shows the old prize, adds no gems and finds a full new board.
    Timer::Start(DateTime(2026, 1, 12));
    Run(4);
    Timer::Start(DateTime(2026, 1, 19));
    Open(PopupType::BiweeklyEvent);
    CloseRewards();
    EXPECT_EQ(std::tuple(Gems(), Billboard::PrizesLeft(), Billboard::isPlaying), std::tuple(prize, 35, false));
}

TEST_F(BiweeklyTest, TheWindowClosesWithItsEventAndDoesNotOpenBetweenTwo) {
    OpenTab("tabShop");
    Timer::Start(DateTime(2026, 1, 12));
    // The window notices the end only as time runs, so the test lets more than a second pass
    // before looking.
    Run(1.5);
    EXPECT_FALSE(PopupManager::IsOpened(PopupType::BiweeklyEvent));
    Open(PopupType::BiweeklyEvent);
    EXPECT_FALSE(PopupManager::IsOpened(PopupType::BiweeklyEvent));
    Timer::Start(DateTime(2026, 1, 19));
    Open(PopupType::BiweeklyEvent);
    EXPECT_TRUE(Visible("pageShop"));
    EXPECT_EQ(event._id, 3);
}
