/*
 * Asks CombinedAdvertisementsService for ads as the game would, with sources of different weights:
 * some that decline, a mock-up that succeeds, and the cross-promotion client on the local service.
 * A test adds its sources, registers an ad type and asks for shows; the outcomes become lines in
 * one list, in the order they arrive. With the client, UseClient has to run before a show can
 * succeed, because it initializes, registers and leaves time for the first load. The tests then
 * pass time with Run to reach retries, refreshes and the moment an ad may be closed.
 */
#include "PromoTest.h"
#include "promo/layer/CombinedAdvertisementsService.h"
#include "promo/layer/MockUpAdvertisementService.h"
#include "promo/layer/QCrossPromotionAdvertisementsService.h"

using namespace Quarix::Ads;
using namespace Quarix::GameEvent;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Writes its name and falls back at once, inside Show, so the names stand in the order of the
// attempts and before the final answer. It never calls the result callback. The log is a reference
// and has to outlive the service.
struct DecliningService : MockUpAdvertisementService {
    DecliningService(std::string its, Lines& into) : name(std::move(its)), log(into) {}
    void Show(AdType, ResultCallback, FallbackCallback fallback, const AdEventData&) override {
        log.push_back(name);
        fallback();
    }
    const std::string name;
    Lines& log;
};

class AdLayer : public PromoTest {
protected:
    void UseClient(AdType type) {
        ads.AddService(10, std::make_shared<QCrossPromotionAdvertisementsService>(kKey, true, host, table, nullptr));
        ads.Initialize();
        ads.Register(type, "unit");
        // Time for the first load to end; a show asked for earlier finds no ad.
        Run(0.2);
    }
    void Ask(AdType type, const std::string& who = "") {
        // The label is copied into the callback, because an answer may come long after Ask has
        // returned, such as when the player closes the ad.
        ads.Show(type, [=, this](bool success, bool canceled, AdType) {
            results.push_back(who + (success ? "success" : "failure") + (canceled ? ", canceled" : ""));
        });
    }
    Lines TakeResults() { return std::exchange(results, {}); }
    // Takes the recorded requests with it, so a second call counts just those made since the
    // first.
    int AdRequests() { return int(std::ranges::count(TakeSteps(), "request")); }

    Component* host = Make<Component>();
    Quarix::GameEvent::GameEventManager table;
    CombinedAdvertisementsService ads;
    Lines results;
};

}  // namespace

TEST_F(AdLayer, TriesItsSourcesFromTheHeaviestDownAndAnswersOnce) {
    for (const int weight : {5, 10, 1})
        ads.AddService(weight, std::make_shared<DecliningService>(std::to_string(weight), results));
    ads.Register(AdType::MREC, "");
    Ask(AdType::MREC);
    // No name comes before the failure: none of the three sources was asked to show this type.
    EXPECT_THAT(TakeResults(), ElementsAre("failure"));

    // Weight 3 lies between 5 and 1, so 10 and 5 decline, the mock-up answers, and 1 is not
    // reached.
    ads.AddService(3, std::make_shared<MockUpAdvertisementService>());
    ads.Register(AdType::Reward, "unit");
    Ask(AdType::Reward);
    Ask(AdType::Reward);
    EXPECT_THAT(TakeResults(), ElementsAre("10", "5", "success", "10", "5", "success"));

    // Both shows have their answer by now, so a stray fallback must not produce another.
    Client::CrossPromotionCallbacks.Reward.OnFallbackEvent();
    EXPECT_THAT(TakeResults(), IsEmpty());
}

TEST_F(AdLayer, ARewardIsPaidToItsOwnShowWhateverIsAskedForMeanwhile) {
    UseClient(AdType::Reward);
    Ask(AdType::Reward, "first ");
    Run(1);
    Ask(AdType::Reward, "while it plays ");
    Run(5);
    Ask(AdType::Reward, "before its close ");
    Tap("closeObject");
    // The two later requests fail at once while the first stays open; its success arrives with the
    // tap on the close button, and so comes last.
    EXPECT_THAT(TakeResults(), ElementsAre("while it plays failure", "before its close failure", "first success"));

    Run(0.2);
    Ask(AdType::Reward);
    // Closed right after it opened, before the reward was earned: a failure that is also marked as
    // canceled.
    Sdk::Close(Client::AdType::Reward);
    EXPECT_THAT(TakeResults(), ElementsAre("failure, canceled"));
}

TEST_F(AdLayer, OnlyThePlayerClosesAnInterstitial) {
    UseClient(AdType::Interstitial);
    // Without an ad on screen this passes quietly; the same call during the show throws.
    ads.CloseAds(AdType::Interstitial);
    Ask(AdType::Interstitial);
    Ask(AdType::Interstitial, "second ");
    EXPECT_THROW(ads.CloseAds(AdType::Interstitial), std::logic_error);
    Run(15.1);
    Tap("closeObject");
    EXPECT_THAT(TakeResults(), ElementsAre("second failure", "success, canceled"));
}

TEST_F(AdLayer, AFullScreenAdIsLoadedThreeTimesAndItsShowGoesToTheNextSource) {
    answers["request"] = Answer("{}");
    // Below the client's weight of 10, so the mock-up gets the show when the client has no ad to
    // offer.
    ads.AddService(1, std::make_shared<MockUpAdvertisementService>());
    UseClient(AdType::Reward);
    Ask(AdType::Reward);
    EXPECT_THAT(TakeResults(), ElementsAre("success"));
    Run(3);
    // The first load and one retry. The long run below brings the third and shows that no fourth
    // follows.
    EXPECT_EQ(AdRequests(), 2);
    Run(60);
    EXPECT_EQ(AdRequests(), 1);
    EXPECT_THAT(TakeResults(), IsEmpty());
}

TEST_F(AdLayer, ABannerStaysAndCanBeClosedWhenTheServiceNamesAVideoForTheNext) {
    UseClient(AdType::Banner);
    Ask(AdType::Banner);
    Offer(9, "banner", "video", "clip.mp4");
    TakeSteps();
    Run(31);
    // Two refreshes fit into the 31 seconds, and both fetch the video, yet the picture already on
    // screen stays.
    EXPECT_THAT(TakeSteps(), ElementsAre("request", "clip.mp4", "loaded", "request", "clip.mp4", "loaded"));
    EXPECT_TRUE(Visible("bannerImage") && ads.IsAdsShowing(AdType::Banner));
    ads.CloseAds(AdType::Banner);
    EXPECT_FALSE(Visible("bannerImage"));
    Ask(AdType::Banner);
    EXPECT_TRUE(Visible("bannerImage"));

    Offer(10, "banner", "image", "picture.jpg");
    Run(16);
    // A stored name joins the ad's id and its file: 10 and picture.jpg give 10_picture.jpg. The
    // picture of ad 1 has to go once the new one has taken its place.
    EXPECT_THAT(StoredFiles(),
                testing::AllOf(testing::Contains("10_picture.jpg"), testing::Not(testing::Contains("1_banner.png"))));
}

TEST_F(AdLayer, ABannerIsLoadedFourTimesAndAgainOnRequestAndIsAnnouncedOnlyWhenItShows) {
    // Registered twice for the same host, yet "shown" is expected once below.
    for (int i = 0; i < 2; i++)
        table.RegisterEvent<ShowBannerEvent>(host, [this](const auto&) { results.push_back("shown"); });
    table.RegisterEvent<HideBannerEvent>(host, [this](const auto&) { results.push_back("hidden"); });
    answers["request"] = Answer("{}");
    UseClient(AdType::Banner);
    Run(11);
    // Three loads so far and one in the next minute make four, after which the client stops by
    // itself.
    EXPECT_EQ(AdRequests(), 3);
    Run(60);
    EXPECT_EQ(AdRequests(), 1);

    answers.clear();
    // This request fails, but it starts a new load, so the one after 0.2 seconds succeeds.
    Ask(AdType::Banner);
    EXPECT_THAT(TakeResults(), ElementsAre("failure"));
    Run(0.2);
    Ask(AdType::Banner);
    EXPECT_EQ(ads.GetBannerSize(), (Rect{0, 175 - 360, 320, 175}));
    ads.CloseAds(AdType::Banner);
    EXPECT_THAT(TakeResults(), ElementsAre("shown", "success", "hidden"));
    EXPECT_EQ(ads.GetBannerSize(), Rect());
}
