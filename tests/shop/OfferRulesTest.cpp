/*
 * Checks when timed shop offers start, end and come back, together with the sale periods and VIP
 * perks they depend on. The fixture adds a shop row for each kind it needs and starts the offer
 * system. Tests then change the player's state and ask MadeAfter which offers a check has started.
 * Running and expired offers live in static lists that the fixture clears at the end. After a
 * Restart, Launch has to be called again before the offers are looked at.
 */
#include <gmock/gmock.h>

#include "PlayerTest.h"
#include "core/Lists.h"
#include "core/NumberText.h"
#include "core/Timer.h"
#include "data/GameSession.h"
#include "rules/SavedTimes.h"
#include "shop/model/OfferRules.h"
#include "shop/model/Offers.h"
#include "shop/model/ProductBuy.h"
#include "shop/model/ShopRecords.h"
#include "shop/model/SpecialPackageSystem.h"
#include "shop/model/VipRules.h"

namespace {

using enum SpecialPackageType;
using Kinds = std::vector<SpecialPackageType>;
using System = SpecialPackageSystem;

constexpr int kHour = 3600, kDay = 24 * kHour;

// Every offer runs for an hour. That of gems is due between the stages 100 and 200, that of no ads from 1000 on.
class OfferRule : public PlayerTest {
protected:
    // The rows must be in the tables before Launch, since the offer system starts from them.
    OfferRule() {
        TestTables::Change([](GameSpec& spec) {
            for (const auto type :
                 {Vip4, Vip6, Vip11, Vip12New, Vip13, NoAd, SeasonPass, Equipment1, Equipment2, Pet1, Pet2,
                  StarterPack1, StarterPack2, StarterPack3, StarterPack4, StarterPack5, GoogleSummerPromotion}) {
                ShopSpecData& row = spec.spec_shop.emplace_back();
                // Ids from 200 up follow the enum value, so each added kind gets an id of its own.
                row.id = 200 + int(type);
                row.key_name = row.pid = ShopSpecData::GetPID(type);
                row.live = 1;
                row.ad_timer = kHour;
            }
            // The last row is GoogleSummerPromotion only because that kind ends the list above. A
            // kind added after it would receive these sale dates instead.
            spec.spec_shop.back().start_date = "2027/07/01 00:00:00";
            spec.spec_shop.back().end_date = "2027/08/01 00:00:00";
            for (auto& option : spec.spec_option)
                if (option.option_id == "PACKAGE_NO_AD_OFFER_STAGE_THRESHOLD" ||
                    option.option_id == "STARTER_PACK_MAX_STAGE")
                    option.option_value = 1000;
        });
        Launch();
    }
    // The lists and the time of the last starter pack are static, so without this an offer of one
    // test would still be running in the next.
    ~OfferRule() override {
        System::CurrentActivated = System::Expired = {};
        GameSession::lastStarterPackBuyTime.clear();
    }

    void Launch() {
        System::InitializeSystem(&root);
        Frame();
    }
    // Those that a check starts so many seconds from now.
    Kinds MadeAfter(int seconds = 0) {
        // The time away passes before the checks, so that they judge the offers by the later time.
        if (seconds > 0) Play(Format("away {0}", seconds));
        // The expiry check comes before the copy. What it changes is therefore not counted among
        // the offers that CheckPackageShow makes, and an offer that ended and starts again in the
        // same call is reported.
        System::ActiveExpiredCheck();
        const auto before = System::CurrentActivated;
        OfferRules::CheckPackageShow();
        Kinds made;
        for (const auto& offer : System::CurrentActivated)
            if (!Contains(before, offer)) made.push_back(Offers::KindOf(offer->_id));
        return made;
    }
    // The order id stands for a real payment, which ends the offer, unlike the reward from a post.
    static void Buy(SpecialPackageType type) { Utils::ProductBuy(Offers::ProductOf(type), "order"); }
};

TEST_F(OfferRule, EachIsMadeOnceWhenItsConditionHolds) {
    GamePlayData& play = Player::GetGamePlayData();
    // The steps build on each other and nothing is reset between them. Limits are tried from both
    // sides: stage 100 makes nothing and 101 makes Gem1, season step 19 nothing and 20 the
    // SeasonPass. Stage 1000 does not bring NoAd at VIP 11 or 10, only once the level is 9. An
    // offer that was already made must not appear again in a later step.
    const std::pair<std::function<void()>, Kinds> steps[] = {
        {[] { Player::SetStage(100); }, {}},
        {[] { Player::SetStage(101); }, {Gem1}},
        {[] { Player::GetVipInfo()._obscuredVip = 2; }, {Vip4}},
        {[] { Player::GetVipInfo()._obscuredVip = 4; }, {}},
        {[] { Player::GetVipInfo()._obscuredVip = 3; }, {Vip6}},
        {[&] { play.petOpenCnt = 3; }, {}},
        {[&] { play.petOpenCnt = 8; }, {Pet1}},
        {[&] { play.petOpenCnt = 9; }, {Pet2}},
        {[&] { play.equipmentMileageRewardedCountNew = 2; }, {Equipment1, Equipment2}},
        {[] { Player::GetSeasonPassInfo()._obscuredStep = 33, Player::GetSeasonPassInfo()._lastSeason--; }, {}},
        {[] { Player::GetSeasonPassInfo()._obscuredStep = 19; }, {}},
        {[] { Player::GetSeasonPassInfo()._obscuredStep = 20; }, {SeasonPass}},
        {[] { Player::GetVipInfo()._obscuredVip = 11, Player::SetStage(1000); }, {Vip13}},
        {[] { Player::GetVipInfo()._obscuredVip = 10; }, {Vip12New}},
        {[] { Player::GetVipInfo()._obscuredVip = 9; }, {Vip11, NoAd}},
    };
    for (int step = 0; const auto& [change, made] : steps) {
        change();
        EXPECT_EQ(MadeAfter(), made) << "step " << step++;
    }
}

TEST_F(OfferRule, ALeapToAVipLevelEndsWhenThePlayerGetsThereWithoutIt) {
    VipInfo& vip = Player::GetVipInfo();
    vip._obscuredVip = 2;
    MadeAfter();
    // Untold names a running offer whose window has not been shown yet, so it must fall back to
    // None as soon as the level makes Vip4 pointless.
    EXPECT_EQ(System::Untold(), Vip4);
    vip._obscuredVip = 3;
    EXPECT_FALSE(System::IsRunning(Vip4));
    EXPECT_EQ(System::Untold(), None);
    EXPECT_EQ(MadeAfter(), Kinds{Vip6});
    Player::Save();
    Restart();
    Launch();
    // The restart restores the running Vip6 and must not bring back Vip4, which had already ended.
    EXPECT_THAT(System::CurrentActivated, testing::ElementsAre(Offers::HistoryOf(Vip6)));

    // Vip6 started at level 3 and its leap counts up to 5, so level 4 still leaves something to
    // gain and the offer runs on.
    Player::GetVipInfo()._obscuredVip = 4;  // half of the way
    EXPECT_TRUE(System::IsRunning(Vip6));
    EXPECT_EQ(Offers::LeapOf(Vip6).before, 5);
}

TEST_F(OfferRule, ItRunsOnOverARestartAndOnlyAPurchaseEndsItEarly) {
    Player::SetStage(150);
    MadeAfter();
    Player::Save();
    // Half of the hour passes while the game is closed. The offer keeps its original end instead
    // of starting over, so about 1800 seconds remain.
    Restart(kHour / 2);
    Launch();
    EXPECT_EQ(System::Untold(), Gem1) << "its window has not opened yet";
    // A reward from a post gives the same product without a payment, so the offer must keep
    // running with its time unchanged.
    Utils::ProductBuy(Offers::ProductOf(Gem1), "post_reward");
    EXPECT_NEAR(Offers::TimeLeft(Gem1).TotalSeconds(), kHour / 2, 2);
    Buy(Gem1);
    EXPECT_FALSE(System::IsRunning(Gem1));
}

TEST_F(OfferRule, StartsWithWrongDatesDoNotEndIt) {
    Player::SetStage(150);
    MadeAfter();
    const DateTime today = Timer::Time();
    // The clock goes two days back, returns, goes forty days ahead and returns. Going back would
    // leave 49 hours without a limit, and going ahead would end the offer. The last start is on
    // the right date, so the final check sees an hour again.
    for (const int days : {-2, 40})
        for (const DateTime date : {today.AddDays(days), today}) {
            Player::Save();
            Timer::Start(date);
            Restart();
            Launch();
            SavedTimes::LimitAll(Record());
            MadeAfter();
            EXPECT_LE(Offers::TimeLeft(Gem1).TotalSeconds(), kHour);
        }
    EXPECT_NEAR(Offers::TimeLeft(Gem1).TotalSeconds(), kHour, 5);
}

TEST_F(OfferRule, AnUnboughtPetOfferComesBackThreeTimes) {
    Player::GetGamePlayData().petOpenCnt = 4;
    EXPECT_EQ(MadeAfter(), Kinds{Pet1});
    // The pause counts from the start of the last run: 71 hours bring nothing and one more hour
    // brings the offer. After the first run and three returns even nine days bring no more.
    for (int round = 0; round < 3; round++) {
        EXPECT_EQ(MadeAfter(3 * kDay - kHour), Kinds{});
        EXPECT_EQ(MadeAfter(kHour), Kinds{Pet1});
    }
    EXPECT_EQ(MadeAfter(9 * kDay), Kinds{});
}

TEST_F(OfferRule, TwoOfASortComeBackOneAtATimeAndABoughtOneIsGone) {
    Player::GetGamePlayData().equipmentMileageRewardedCountNew = 2;
    MadeAfter();
    // One offer alone would be back after three days. With two of a sort the wait is four, and
    // then only the first of them returns.
    EXPECT_EQ(MadeAfter(3 * kDay), Kinds{});
    EXPECT_EQ(MadeAfter(kDay), Kinds{Equipment1});
    Buy(Equipment1);
    EXPECT_FALSE(System::IsRunning(Equipment1));
    // The purchase removes Equipment1 for good and frees the place at once, so Equipment2 needs no
    // further wait. Five days later it is again the only candidate.
    EXPECT_EQ(MadeAfter(), Kinds{Equipment2});
    EXPECT_EQ(MadeAfter(5 * kDay), Kinds{Equipment2});
}

TEST_F(OfferRule, NoAdsIsMadeAgainWhenTheBoughtDaysAreOver) {
    Player::SetStage(1000);
    Player::GetShopProduct().AddFreeAdsTime(kHour);
    MadeAfter();
    MadeAfter();
    EXPECT_TRUE(System::IsRunning(NoAd)) << "more days add up";
    // The hour of the offer has run out unbought, and a single day is too short for it to return.
    EXPECT_EQ(MadeAfter(kDay), Kinds{});
    Buy(NoAd);
    Player::GetShopProduct().AddFreeAdsTime(2 * kDay);
    // One of the two added days has passed here, so there is nothing to offer. The next line goes
    // two days further, three in all, which is past their end.
    EXPECT_EQ(MadeAfter(kDay), Kinds{});
    EXPECT_EQ(MadeAfter(2 * kDay), Kinds{NoAd});
}

TEST_F(OfferRule, StarterPacksLeadDownWhenTheyRunOutAndUpWhenBought) {
    Player::SetStage(150);
    EXPECT_EQ(MadeAfter(), Kinds{Gem1});
    // The first starter pack waits until Gem1 has run out, hence the extra second beyond its hour.
    EXPECT_EQ(MadeAfter(kHour + 1), Kinds{StarterPack3});
    EXPECT_EQ(MadeAfter(kHour + 1), Kinds{StarterPack2});
    Buy(StarterPack2);
    // After a purchase there is a pause: five minutes are too few, eleven are enough. The path is
    // 3, then 2 when 3 runs out, then 4 because 2 was bought, and finally 1 when 4 runs out too.
    EXPECT_EQ(MadeAfter(5 * 60), Kinds{});
    EXPECT_EQ(MadeAfter(6 * 60), Kinds{StarterPack4});
    EXPECT_EQ(MadeAfter(kHour + 1), Kinds{StarterPack1});
    EXPECT_EQ(MadeAfter(kHour + 1), Kinds{});
}

TEST_F(OfferRule, ASaleIncludesItsStartButNotItsEnd) {
    const std::string past = "2020/01/01 00:00:00", future = "2030/01/01 00:00:00", now = Timer::TimeString();
    // The first two rows put the present moment on either edge: a sale starting now is open and
    // one ending now is over. An end that cannot be read as a date keeps the sale closed instead
    // of letting it run forever.
    const std::tuple<std::string, std::string, bool> cases[] = {
        {now, future, true}, {past, now, false}, {past, "", true}, {"", future, false}, {past, "soon", false}};
    for (const auto& [start, end, open] : cases) {
        ShopSpecData product;
        product.start_date = start;
        product.end_date = end;
        EXPECT_EQ(Offers::SalePeriod::Of(&product).IsOpen(), open) << start << " to " << end;
    }
}

TEST_F(OfferRule, AnIncompleteChoiceLeavesTheSavedOneForAPaymentUnderWay) {
    EXPECT_TRUE(Offers::ChooseGear({9, 9}));
    // A zero means that a piece has not been picked. The call must refuse without writing the 1,
    // because a purchase reads the saved pair when it grants the gear.
    EXPECT_FALSE(Offers::ChooseGear({1, 0}));
    EXPECT_THAT(Player::GetShopProduct().eqSpPack2, testing::ElementsAre(9, 9));
}

TEST_F(OfferRule, AVipLeapListsWhatRisesAndTheTailOnlyWhileItIsBetter) {
    TestTables::Change([](GameSpec& spec) {
        spec.spec_vip[0].stat_1 = "hp_per";
        spec.spec_vip[3].stat_1 = "attack_damage";
    });
    const auto [general, tail] = VipRules::PerksGained(3, 5);
    ASSERT_EQ(general.size(), 1u);
    // The values of the levels from 3 to 5 are summed into a single perk of 100 and not listed one
    // by one.
    EXPECT_EQ(general[0].value, 20 + 30 + 50);
    EXPECT_EQ(tail.size(), 1u);
    // The arguments stay the same, so only the player's own level decides that the tail is no
    // longer an improvement.
    Player::GetVipInfo()._obscuredVip = 3;
    EXPECT_TRUE(VipRules::PerksGained(3, 5).tail.empty());
}

}  // namespace
