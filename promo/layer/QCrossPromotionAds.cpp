/*
 * Turns the layer's calls into calls of the cross-promotion client, and the client's events back
 * into flags and results. Initialize listens to the events first and then starts the first load. A
 * full-screen ad keeps the caller's callback until an event ends the show, and every such end goes
 * through EndShow. A banner has its result as soon as the client has taken the show.
 */
#include "promo/layer/QCrossPromotionAds.h"

#include "promo/crosspromotion/CrossPromotionSdk.h"

namespace Quarix::Ads {

namespace CrossPromotionSdk = CrossPromotion::CrossPromotionSdk;
using CrossPromotion::CrossPromotionCallbacks;

static constexpr auto kBanner = CrossPromotion::AdType::Banner;
// A banner counts only its repeats against this, which makes four loads; a full-screen ad counts
// the first load too, which makes three.
static constexpr int kMostAttempts = 3;
static constexpr double kRetrySeconds = 2;

// `ad` has to be the object that `call` works on: `call` holds a bare pointer to it, and the Ref
// is what tells after the wait whether it still exists.
static Routine CallLater(Component*, Ref<IAdvertisement> ad, double seconds, std::function<void()> call) {
    co_await Seconds(seconds);
    if (ad) call();
}

CrossPromotion::AdType ToQCrossPromotionAdType(AdType adType) {
    switch (adType) {
        case AdType::Interstitial:
            return CrossPromotion::AdType::Interstitial;
        case AdType::Reward:
            return CrossPromotion::AdType::Reward;
        case AdType::Banner:
            return kBanner;
        default:
            return CrossPromotion::AdType::None;
    }
}

// ---- Banners

void QCrossPromotionBannerAds::Initialize(AdType adType, const std::string& adUnit) {
    IAdvertisement::Initialize(adType, adUnit);
    CrossPromotion::AdEvents& events = CrossPromotionCallbacks.Banner;
    events.OnLoadedEvent.Add(this, [this](const auto&) {
        _retryAttempt = 0;
        _isLoading = false;
        _isLoaded = true;
    });
    events.OnLoadFailedEvent.Add(this, [this](const auto&) { OnBannerFailedEvent(); });
    events.OnFallbackEvent.Add(this, [this] { _isShowing = false; });
    LoadAd();
}

void QCrossPromotionBannerAds::LoadAd() {
    // One request at a time: a call while a load is on its way is dropped.
    if (!std::exchange(_isLoading, true)) CrossPromotionSdk::Load(kBanner);
}

void QCrossPromotionBannerAds::OnBannerFailedEvent() {
    _isLoading = false;
    // The count goes up before it is multiplied: the first failure waits 2 * 1 seconds, the third
    // 2 * 3. The fourth finds 3, plans nothing and sets the count to 0, so a later LoadAd has all
    // its repeats again.
    if (_retryAttempt == kMostAttempts) _retryAttempt = 0;
    else CallLater(&*_coroutineManager, this, kRetrySeconds * ++_retryAttempt, [this] { LoadAd(); });
}

void QCrossPromotionBannerAds::Show(ResultCallback resultCallback, const AdEventData&) {
    if (_isShowing) return;
    if (!CrossPromotionSdk::IsLoaded(kBanner)) LoadAd();
    // Raised before the client is called, because a fallback from inside its Show lowers it again,
    // and the test below relies on that.
    _isShowing = true;
    CrossPromotionSdk::Show(kBanner);
    if (!_isShowing) return;  // the client fell back: the result is the next source's
    _gameEventManager.Fire(GameEvent::ShowBannerEvent());
    if (resultCallback) resultCallback(true, false, Type);
}

void QCrossPromotionBannerAds::Close() {
    _isShowing = false;
    CrossPromotionSdk::Close(kBanner);
    _gameEventManager.Fire(GameEvent::HideBannerEvent());
}

// ---- Interstitial and reward ads

void QCrossPromotionFullScreenAds::Initialize(AdType adType, const std::string& adUnit) {
    IAdvertisement::Initialize(adType, adUnit);
    _watchedTime = LocalNow();
    CrossPromotion::AdEvents& events = CrossPromotionCallbacks.Of(ClientType());
    events.OnLoadedEvent.Add(this, [this](const auto&) { OnLoaded(); });
    events.OnLoadFailedEvent.Add(this, [this](const auto&) { OnLoadFailed(); });
    if (adType == AdType::Reward) events.OnDisplayFinishedEvent.Add(this, [this](const auto&) { OnRewardFinished(); });
    events.OnDisplayClosedEvent.Add(this, [this](const auto&) { OnClosed(); });
    events.OnFallbackEvent.Add(this, [this] { EndShow(); });  // the combined service hears it too, and answers
    LoadAd();
}

void QCrossPromotionFullScreenAds::LoadAd() {
    if (std::exchange(_isLoading, true)) return;
    _retryAttempt++;
    CrossPromotionSdk::Load(ClientType());
}

bool QCrossPromotionFullScreenAds::IsAdReady() const { return CrossPromotionSdk::IsLoaded(ClientType()); }

void QCrossPromotionFullScreenAds::OnLoaded() {
    _isLoading = false;
    _retryAttempt = 0;
    // A show that was asked for before its ad had loaded starts now; one already on the screen is
    // left alone.
    if (_isRunning && !CrossPromotionSdk::IsShowing(ClientType())) ShowAd();
}

void QCrossPromotionFullScreenAds::OnLoadFailed() {
    // LoadAd has made the count 1. Failures at 1 and 2 plan another load, and the flag stays up
    // during the wait to keep other loads out. The failure at 3 gives up and ends a show that was
    // waiting.
    _isLoading = _retryAttempt < kMostAttempts;
    if (!_isLoading) {
        _retryAttempt = 0;
        return ReportFailure(EndShow(), Type);
    }
    _retryAttempt++;
    // Asks the client directly: LoadAd would return at once, as the flag is still up.
    CallLater(&*_coroutineManager, this, kRetrySeconds, [this] { CrossPromotionSdk::Load(ClientType()); });
}

void QCrossPromotionFullScreenAds::Show(ResultCallback resultCallback, const AdEventData&) {
    // Between the finish of a reward ad and its close _isRunning is already down, but the first
    // caller's callback still waits; a new show would overwrite it.
    if (_isRunning || _rewarded) return ReportFailure(resultCallback, Type);
    if (!IsAdReady()) LoadAd();
    // Callback and flag are in place before the client is called, so an event from inside its Show
    // finds them.
    _resultEvent = std::move(resultCallback);
    _isRunning = true;
    ShowAd();
}

void QCrossPromotionFullScreenAds::ShowAd() {
    _isShowing = true;
    _watchedTime = LocalNow();
    CrossPromotionSdk::Show(ClientType());
}

void QCrossPromotionFullScreenAds::Close() { throw std::logic_error("Trying to close a wrong method."); }

void QCrossPromotionFullScreenAds::OnRewardFinished() {
    _isRunning = _isShowing = false;
    _rewarded = true;
}

void QCrossPromotionFullScreenAds::OnClosed() {
    // Copied first, as EndShow clears it. A finished reward ad gives (true, false), one closed
    // early (false, true), an interstitial (true, true).
    const bool rewarded = _rewarded;
    if (const ResultCallback result = EndShow()) result(rewarded || Type == AdType::Interstitial, !rewarded, Type);
}

// All is reset before the caller runs the callback, so the callback may start the next show, and a
// second ending event finds no callback to run again.
ResultCallback QCrossPromotionFullScreenAds::EndShow() {
    _isRunning = _isShowing = _rewarded = false;
    return std::exchange(_resultEvent, nullptr);
}

}  // namespace Quarix::Ads
