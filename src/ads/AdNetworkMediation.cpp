/*
 * Follows the notices of the mediation service and stores what they say until the manager polls
 * for it. The state of the last showing sits in one record that the poll empties, while earned
 * rewards queue by number, since they may arrive after a later showing has begun. Apart from this,
 * a unit that failed or was hidden is loaded again after a growing delay.
 */
#include "ads/AdNetworkMediation.h"

#include <utility>

#include "analytics/Revenue.h"
#include "core/ServiceSettings.h"
#include "engine/base/Clock.h"
#include "engine/scene/Tween.h"

static constexpr double kLatestRewardSeconds = 1;  // after the close

AdNetworkMediation::AdNetworkMediation(Component* host, MediationService* service)
    : host(host),
      service(service),
      SdkKey(ServiceSettings::Get().adSdkKey),
      RewardedAdUnitId(ServiceSettings::Get().adRewardedUnit),
      InterstitialAdUnitId(ServiceSettings::Get().adInterstitialUnit) {}

// Listens before it starts the service, so that the notice cannot be missed. Only the rewarded
// unit is loaded right away; for the interstitial just the reloading is set up.
void AdNetworkMediation::Init() {
    service->OnInitialized.Add(host, [this] {
        IsSdkInitialized = true;
        InitializeRewardedAds();
        LoadAgainWhenGone(InterstitialAdUnitId, interstitialRetryAttempt);
    });
    service->Start(SdkKey);
}

// The listeners keep references to both arguments, so these must be members that live as long as
// the host, not temporaries.
void AdNetworkMediation::LoadAgainWhenGone(const std::string& unit, int& retryAttempt) {
    service->OnLoaded.Add(host, [&](const std::string& loaded) {
        if (loaded == unit) retryAttempt = 0;
    });
    for (auto* gone : {&service->OnLoadFailed, &service->OnDisplayFailed, &service->OnHidden})
        gone->Add(host, [this, &unit, &retryAttempt](const std::string& lost) {
            if (lost == unit) ReloadLater(unit, retryAttempt);
        });
}

// After 2, 4, … 128 seconds of game time, and then from 2 again.
void AdNetworkMediation::ReloadLater(const std::string& unit, int& retryAttempt) {
    constexpr int kLastAttempt = 7;
    // A successful load sets the count back to 0, which gives 0 % 7 + 1 = 1 and a wait of 1 << 1 =
    // 2 seconds. After attempt 7 the remainder is 0 again, so the count never passes 7.
    retryAttempt = retryAttempt % kLastAttempt + 1;
    After(1 << retryAttempt, [this, &unit] { service->Load(unit); }).For(host);
}

// ---- Rewarded advertisements

void AdNetworkMediation::InitializeRewardedAds() {
    LoadAgainWhenGone(RewardedAdUnitId, rewardedRetryAttempt);
    service->OnDisplayFailed.Add(host, [this](const std::string& unit) {
        // Replacing the whole record also clears onScreen, which lets the next poll report the
        // failure.
        if (unit == RewardedAdUnitId) showing = {.failed = true};
    });
    service->OnHidden.Add(host, [this](const std::string& unit) {
        if (unit != RewardedAdUnitId) return;
        showing.onScreen = false;
        showing.closed = true;
        // A close at 100 without a reward holds back the next showing until 101, unless the reward
        // comes sooner and sets this to 0.
        if (!showing.rewarded) rewardAwaitedUntil = Clock::real + kLatestRewardSeconds;
    });
    service->OnReward.Add(host,
                          [this](const AdImpression& impression) { OnRewardedAdReceivedRewardEvent(impression); });
    RequestRewardedVideo();
}

void AdNetworkMediation::OnRewardedAdReceivedRewardEvent(const AdImpression& impression) {
    earned.push_back(impression.showing);
    // A reward for an earlier showing is still queued, but must not mark the current one as
    // rewarded or end its wait.
    if (impression.showing == lastShown) {
        showing.rewarded = true;
        rewardAwaitedUntil = 0;
    }
    AttributionService::TrackAdRevenue(impression.revenue, "USD", impression.network, impression.unit,
                                       impression.placement);
}

// The next one waits a moment for a late reward, or the player might watch twice for the same offer. It does not wait
// for the close of the last one: the service has none ready while one plays, and may fail to tell that it has ended.
bool AdNetworkMediation::IsRewardedVideoReady() const {
    return Clock::real >= rewardAwaitedUntil && service->IsReady(RewardedAdUnitId);
}

void AdNetworkMediation::ShowRewardedVideo(std::string_view, int number) {
    if (!IsRewardedVideoReady()) return;
    // Set before the call, because the service may report a display failure from inside Show. Set
    // afterwards, it would overwrite that failure and leave onScreen true with nothing playing.
    showing = {.onScreen = true};
    lastShown = number;
    service->Show(RewardedAdUnitId, number);
}

// Says nothing while an advertisement is on screen, so a reward earned during play is told after
// the close. One call gives one outcome: a failure goes first and leaves the queue for later
// frames, and a reward takes the place of the Closed of the same frame. The next load is requested
// on a close in either case.
AdOutcome AdNetworkMediation::UpdateCheckState() {
    if (showing.onScreen) return {};
    const Showing news = std::exchange(showing, {});
    if (news.closed) RequestRewardedVideo();
    if (news.failed) return {AdNetworkState::Failed};
    if (earned.empty()) return {news.closed ? AdNetworkState::Closed : AdNetworkState::None};
    const AdOutcome reward{AdNetworkState::Rewarded, earned.front()};
    earned.pop_front();
    return reward;
}

// ---- Interstitials and banners

void AdNetworkMediation::ShowInterstitial() {
    if (IsInterstitialReady()) service->Show(InterstitialAdUnitId, 0);
    else RequestInterstitial();
}

void AdNetworkMediation::CreateBanner() {
    if (!IsSdkInitialized) return;
    DestroyBanner();
    service->CreateBanner(BannerAdUnitId, Color{0, 0, 0});
    ShowBanner();
}

void AdNetworkMediation::DestroyBanner() {
    if (service) service->DestroyBanner(BannerAdUnitId);  // when the game ends, the service may have gone first
}
