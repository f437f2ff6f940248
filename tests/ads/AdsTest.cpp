/*
 * Plays rewarded ads, interstitials and banners against simulated ad services and checks who is
 * paid, when and how often. Most tests ask for an offer, let game time pass, leave the ad in some
 * way and then compare the list of paid offers. The trouble set on the service makes rewards late,
 * displays fail or loads find nothing. The last tests go through the windows and buttons that
 * depend on ads.
 */
#include <gmock/gmock.h>

#include "ads/AdNetworkManager.h"
#include "ads/AdNetworkMediation.h"
#include "ads/BuyForAd.h"
#include "ads/StandInMediation.h"
#include "core/ServiceSettings.h"
#include "engine/base/Log.h"
#include "rules/HeroStatSystem.h"
#include "ui/FrameTest.h"

using testing::ElementsAre, testing::IsEmpty;
using Trouble = StandInMediation::Trouble;

class Ads : public FrameTest {
protected:
    // Member initialisers run before this body, so the ad service is already in the scene and has
    // half a second to load its first ad.
    Ads() { Run(0.5); }

    void Ask(const std::string& offer) {
        // A callback without a reward would leave the word false in the list, so an empty list
        // proves that the callback did not pay and was not called with a refusal either.
        AdNetworkManager::ShowRewardAVIAd([this, offer](bool rewarded) { paid.push_back(rewarded ? offer : "false"); },
                                          offer);
        Frame();
    }
    void WatchToTheEnd() {
        Run(StandInMediation::kPlaySeconds + 0.1);
        Tap("closeAd");
        Frame();
    }

    StandInMediation* service = Add("ads/AdNetwork")->GetBelow<StandInMediation>().front();
    std::vector<std::string> paid;
};

TEST_F(Ads, AWatchedAdPaysOnceWhenItIsClosedAndIsReported) {
    Ask("clover");
    EXPECT_THAT(TakeReports("AD_START"), ElementsAre("clover"));
    Run(StandInMediation::kPlaySeconds + 0.1);
    // The game stands still while the ad is on the screen, and goes on at scale 1 once it is
    // closed.
    EXPECT_EQ(Clock::scale, 0);
    EXPECT_THAT(paid, IsEmpty());

    Tap("closeAd");
    Frame();
    // Tells the reward of the same showing a second time; the list must still hold one clover.
    service->OnReward({.showing = 1});
    Run(1);
    EXPECT_THAT(paid, ElementsAre("clover"));
    EXPECT_THAT(TakeReports("AD_REWARD"), ElementsAre("clover"));
    EXPECT_THAT(TakeReports("reward_ads_finished"), ElementsAre("clover"));
    EXPECT_EQ(Clock::scale, 1);
    EXPECT_FALSE(Visible("goLoading"));
}

TEST_F(Ads, AnAdThatIsLeftEarlyPaysNothingAndTheNextIsLoaded) {
    for (const char* leaving : {"tap skipAd", "back"}) {
        Ask("clover");
        Run(0.5);
        ASSERT_TRUE(Visible("adScreen")) << leaving;
        Play(leaving);
        Frame();
        EXPECT_FALSE(Visible("adScreen") || Visible("goLoading")) << leaving;
        // As long as a whole ad would have played: the next one gets loaded for the second round,
        // and a reward by mere passing of time would show up.
        Run(StandInMediation::kPlaySeconds);
    }
    EXPECT_THAT(paid, IsEmpty());
}

TEST_F(Ads, ARequestThatFindsNoAdDoesNotTakeTheRewardOfTheOneShown) {
    Ask("first");
    Ask("second");
    EXPECT_EQ(Toast(), "local_367");
    WatchToTheEnd();
    EXPECT_THAT(paid, ElementsAre("first"));
}

TEST_F(Ads, ALateRewardPaysItsOwnOfferAndNotTheNext) {
    service->trouble = Trouble::RewardsLate;
    Ask("first");
    WatchToTheEnd();
    Run(0.3);  // the next one is loaded, and the reward still on its way
    // Must neither show an ad nor pay, and must not take over the reward that is still due to the
    // first offer.
    Ask("too soon");
    EXPECT_FALSE(Visible("adScreen"));
    EXPECT_THAT(paid, IsEmpty());
    Run(1);
    Ask("second");
    // Leaving the second ad early earns nothing, so a reward credited to the wrong offer would
    // show as second in the list.
    Tap("skipAd");
    Run(1);
    EXPECT_THAT(paid, ElementsAre("first"));
}

TEST_F(Ads, ARewardThatComesDuringOrAfterTheNextAdStillPaysItsOwnOffer) {
    service->trouble = Trouble::RewardsLate;
    // Counted roughly from the end of the watched ad, the next one is on the screen from second 2
    // to 4. A reward 3 seconds late falls into that showing, one 6 seconds late comes after it,
    // within the last 3 seconds of waiting.
    for (const double late : {3, 6}) {
        service->lateSeconds = late;
        Ask("watched");
        WatchToTheEnd();
        Run(2);
        Ask("left early");
        Run(2);
        Tap("skipAd");
        Run(3);
        // The exchange empties the list for the next round.
        EXPECT_THAT(std::exchange(paid, {}), ElementsAre("watched")) << late;
    }
}

TEST_F(Ads, AnAdWhoseCloseIsNeverToldHoldsUpNeitherItsRewardNorTheNext) {
    Ask("first");
    Run(StandInMediation::kPlaySeconds + 0.1);
    // Switching the screen off directly goes past the close button, so the service is not told
    // that the ad is gone.
    Find("adScreen").SetActive(false);
    Ask("none is loaded yet");
    Run(1);
    Ask("second");
    WatchToTheEnd();
    Frame();
    EXPECT_THAT(paid, ElementsAre("first", "second"));
}

TEST_F(Ads, AnAdThatFailsToDisplayIsAlertedAndReloaded) {
    service->trouble = Trouble::FailsToDisplay;
    Ask("first");
    Settle();
    EXPECT_EQ(Toast(), "local_367");
    EXPECT_FALSE(Visible("goLoading"));

    service->trouble = Trouble::None;
    // Longer than the first wait of 2 seconds before a failed ad is loaded again.
    Run(2.5);
    Ask("second");
    WatchToTheEnd();
    EXPECT_THAT(paid, ElementsAre("second"));
}

TEST_F(Ads, FailedLoadsAreTriedAgainAfterGrowingWaits) {
    // The ad already loaded has to be used up first, by a display that fails; only then do loads
    // begin to find nothing.
    service->trouble = Trouble::FailsToDisplay;
    Ask("any");
    service->trouble = Trouble::NoFill;
    std::vector<int> waits;
    double last = Clock::game;
    // Notes the whole seconds since the failure before; the cast drops the fraction that the load
    // itself takes.
    service->OnLoadFailed.Add(
        service, [&](const std::string&) { waits.push_back(int(Clock::game - std::exchange(last, Clock::game))); });
    // The nine waits add up to 260 seconds: 254 from 2 to 128, then 6 more. The limit of 300
    // leaves room for the loads between them.
    RunUntil([&] { return waits.size() == 9; }, 300);
    // Each wait doubles until 128, after which the row starts again at 2.
    EXPECT_THAT(waits, ElementsAre(2, 4, 8, 16, 32, 64, 128, 2, 4));
}

TEST_F(Ads, AnAdFreePlayerIsPaidAtOnceWithoutAReport) {
    Player::GetShopProduct().AddFreeAdsTime(60);
    Ask("time");
    // One second more than was bought, so the second payment can only come from the stat.
    Clock::Sleep(61);
    EXPECT_FALSE(AdNetworkManager::IsAdFree());

    HeroStatSystem stats;
    stats.DebugStat.ad_remove = 1;
    Ask("stat");
    EXPECT_THAT(paid, ElementsAre("time", "stat"));
    EXPECT_THAT(TakeReports("AD_START"), IsEmpty());
}

TEST_F(Ads, AnAdFreePlayerReadsThatTheRewardIsFree) {
    const Button* before = Add("ads/WatchButton")->Get<Button>();
    EXPECT_EQ(before->text, "ad_watch");
    Open(PopupType::Exit);
    Player::GetShopProduct().AddFreeAdsTime(60);
    // The button that was there before has its new text as soon as the window closes, without a
    // frame in between.
    PopupManager::TopPopupClose();
    EXPECT_EQ(before->text, "shop_free");
    EXPECT_EQ(Add("ads/WatchButton")->Get<Button>()->text, "shop_free");
}

TEST_F(Ads, AnOfferThatHasEndedDuringTheAdIsNotGranted) {
    bool available = true;
    // Both functions hold references, so changing the flag below changes the answer of an offer
    // already made.
    const AdOffer offer{.available = [&] { return available; }, .grant = [&] { paid.push_back("granted"); }};
    BuyForAd(*SpecDataManager::GetShoptSpecData("gemAd"), offer);
    EXPECT_THAT(TakeReports("AD_START"), ElementsAre("buy_gemAd"));
    // Ends the offer between the start of the ad and its reward; the player then reads a toast
    // instead of being paid.
    available = false;
    WatchToTheEnd();
    EXPECT_THAT(paid, IsEmpty());
    EXPECT_EQ(Toast(), "shop_ad_time_wait");

    Run(1);
    BuyForAd("again", offer);
    EXPECT_FALSE(Visible("adScreen"));
}

TEST_F(Ads, ABannerReplacesTheOneBefore) {
    // The banner is judged by its log lines, which are captured from stderr while the log is
    // verbose.
    Log::verbose = true;
    testing::internal::CaptureStderr();
    AdNetworkManager::InitBanner();
    AdNetworkManager::HideBanner();
    AdNetworkManager::DestoryBanner();
    Log::verbose = false;
    // A destroy comes even before the first creation, as a new banner clears away the old one.
    EXPECT_THAT(testing::internal::GetCapturedStderr(),
                testing::ContainsRegex("destroyed.*created.*shown.*hidden.*destroyed"));
}

// Notes what it is asked for.
struct SilentMediation : MediationService {
    void Start(const std::string&) override {}
    void Load(const std::string& unit) override { calls.push_back("load " + unit); }
    // Ready as soon as anything has been asked for: the first ShowInterstitial therefore loads,
    // and the second one shows.
    bool IsReady(const std::string&) const override { return !calls.empty(); }
    void Show(const std::string& unit, int) override { calls.push_back("show " + unit); }
    void CreateBanner(const std::string&, Color) override { calls.push_back("banner"); }
    void SetBannerShown(const std::string&, bool) override {}
    void DestroyBanner(const std::string&) override {}
    std::vector<std::string> calls;
};

TEST_F(Ads, AnInterstitialIsLoadedWhenAskedForAndAgainWhenItIsGone) {
    ServiceSettings::Get().adInterstitialUnit = "page";
    auto* silent = Make<SilentMediation>();
    AdNetworkMediation network(silent, silent);
    network.Init();
    network.CreateBanner();  // too early: the service has not started
    network.ShowInterstitial();
    network.ShowInterstitial();
    EXPECT_THAT(std::exchange(silent->calls, {}), ElementsAre("load page", "show page"));

    silent->OnInitialized();
    // Starting up may ask for things of its own, which must not count among the reloads below.
    silent->calls.clear();
    // Closed, not loaded and not displayed are three ways to lose the ad, and each must lead to
    // one new load.
    for (auto* gone : {&silent->OnHidden, &silent->OnLoadFailed, &silent->OnDisplayFailed}) {
        (*gone)("page");
        EXPECT_EQ(network.UpdateCheckState().state, AdNetworkState::None);  // the rewarded one has no news
    }
    Run(15);
    EXPECT_THAT(silent->calls, ElementsAre("load page", "load page", "load page"));
}

TEST_F(Ads, TheRushWindowRechargesOnceInEachCoolDown) {
    Record().rushCnt = 1;
    Open(PopupType::RushAd);
    Tap("adButton");
    WatchToTheEnd();
    // One ad adds three to the single charge that was left.
    EXPECT_EQ(Record().rushCnt, 4);
    EXPECT_FALSE(PopupManager::IsOpened(PopupType::RushAd));

    Clock::Sleep(3000);
    Open(PopupType::RushAd);
    EXPECT_FALSE(Visible("adButton"));
    // The cool-down is an hour: 3000 of its 3600 seconds have gone, and the moments spent in the
    // window bring the rest just below ten minutes.
    EXPECT_THAT(TextOf("leftTimeText"), testing::StartsWith("00:09:5"));
    Clock::Sleep(600);
    Run(1);
    EXPECT_TRUE(Visible("adButton"));
    EXPECT_FALSE(Visible("waitButton"));

    Restart();
    EXPECT_EQ(Record().rushCnt, 4);
}

TEST_F(Ads, TheAdFreeButtonShowsWhileTheBoughtTimeRuns) {
    TestTables::SetOption("PACKAGE_NO_AD_OFFER_STAGE_THRESHOLD", 1);
    ShowXml(R"(<use template="ads/NoAdButton"/>)");
    EXPECT_FALSE(Visible("noAdButton"));

    Player::GetShopProduct().AddFreeAdsTime(5400);
    Frame();
    // 5400 seconds are an hour and a half, so the text begins with one hour.
    EXPECT_THAT(TextOf("textTime"), testing::StartsWith("1H "));
    Tap("noAdButton");
    Settle();
    EXPECT_EQ(Toast(), "ad_package_buff_activated_alert1");

    Clock::Sleep(3 * 86'400);
    Run(1.1);
    EXPECT_FALSE(Visible("noAdButton"));
}
