/*
 * Takes the ad of one type from request to screen and reports the outcome through events. Load
 * asks the service, keeps the answer in _adInfo and has its resource prepared; Show rolls against
 * the ratio and passes a loaded ad to Display, which copies it to _displayingAdInfo and hands it
 * to the view. _isSendingRequest spans the whole load, so every way out of it has to clear the
 * flag, or later loads would be swallowed. Banners add a routine that asks for a successor, while
 * full-screen ads are discarded on close.
 */
#include "promo/crosspromotion/AdControllers.h"

#include "engine/base/Random.h"
#include "promo/crosspromotion/Utils.h"
#include "promo/crosspromotion/views/CrossPromotionUI.h"

namespace Quarix::CrossPromotion {

static void Trace(const std::string& step, AdType adType, const std::string& more = "") {
    CrossPromotionLog::Debug("[QCrossPromotion.Controller] " + step + " / AdType: " + std::string(NameOf(adType)) +
                             more);
}

void CrossPromotionDefaultController::Load() { Trace("Load", AdType::None); }
void CrossPromotionDefaultController::Show(const AdPlacementRatio&) { Trace("Show", AdType::None); }
void CrossPromotionDefaultController::Close() { Trace("Close", AdType::None); }

// ---- Loading

void CrossPromotionAdController::Load() {
    if (IsLoaded()) InvokeAdLoadedEvent();
    else SendRequestProtocol();
}

void CrossPromotionAdController::SendRequestProtocol() {
    if (std::exchange(_isSendingRequest, true)) return;
    const auto answered = [this](const CrossPromotionNetworks::Ads& ads) {
        // An answer without this type leaves the earlier ad in place, and LoadAdResource then
        // prepares that one again; with no earlier ad it fails with NoAdData.
        if (ads.contains(_adType)) _adInfo = ads.at(_adType);
        LoadAdResource();
    };
    const auto failed = [this](AdErrorType type, const std::string& message) {
        InvokeAdLoadFailedEvent({_adType, type, message});
    };
    _services.Networks.SendRequestProtocol(_services.DataController.Sender(), _adType, answered, failed);
}

void CrossPromotionAdController::LoadAdResource() {
    if (!_adInfo) return InvokeAdLoadFailedEvent({_adType, AdErrorType::NoAdData, "No advertisement data."});
    const auto loaded = [this, ad = *_adInfo] {
        if (!IsLoaded()) {  // it was closed meanwhile
            _services.Resources.RemoveResource(ad);
            return InvokeAdLoadFailedEvent({_adType, AdErrorType::NoAdResource, "No advertisement resource data."});
        }
        _isSendingRequest = false;
        _services.Analytics.LogAdLoaded(ad.IdText());
        InvokeAdLoadedEvent();
    };
    const auto failed = [this, ad = *_adInfo](const AdErrorInfo& error) {
        _services.Resources.RemoveResource(ad);
        _adInfo.reset();
        InvokeAdLoadFailedEvent(error);
    };
    // A copy goes in because a failure may be reported before LoadResource returns, and that
    // callback resets _adInfo.
    _services.Resources.LoadResource(AdInfo(*_adInfo), loaded, failed);
}

// ---- Showing

bool CrossPromotionAdController::RollDiceToShow(int ratio) const {
    const int dice = Random::Below(0, 100);
    Trace("RollDiceToShow", _adType, " / Dice result: " + std::to_string(dice) + " < " + std::to_string(ratio));
    // With a dice of 0 to 99, a ratio of 30 passes for 0 to 29, a ratio of 0 for none and 100 for
    // all.
    return dice < ratio;
}

void CrossPromotionAdController::Show(const AdPlacementRatio& adPlacementRatio) {
    if (RollDiceToShow(adPlacementRatio.Of(_adType)) && IsLoaded()) Display();
    else InvokeAdFallbackEvent();
}

bool CrossPromotionAdController::IsShowing() const { return _displayingAdInfo && UI().IsShowing(*_displayingAdInfo); }

bool CrossPromotionAdController::Display() {
    const AdInfo ad = *_adInfo;
    if (UI().IsShowing(ad)) return false;
    const std::optional<AdInfo> replaced = std::exchange(_displayingAdInfo, ad);
    // The cache is keyed by id: if ad 7 follows ad 7, removing the old entry would take away the
    // resource about to be shown; if 8 follows 7, the entry of 7 can go.
    if (replaced && replaced->Id != ad.Id) _services.Resources.RemoveResource(*replaced);
    if (!ad.ImpressionPostbackUrl.empty()) _services.Analytics.LogAdImpressionPostback(ad.ImpressionPostbackUrl);
    _services.Analytics.LogAdImpression(ad.IdText());
    UI().Show(
        ad, _services.Resources.GetResource(ad), [this] { InvokeAdDisplayFinishedEvent(); },
        [this] { InvokeAdFallbackEvent(); });
    return true;
}

// ---- Events. A listener may load or close, so it gets a copy of the ad.

void CrossPromotionAdController::InvokeAdLoadedEvent() {
    Trace("InvokeAdLoadedEvent", _adType);
    Events().OnLoadedEvent(AdInfo(*_adInfo));
}

void CrossPromotionAdController::InvokeAdLoadFailedEvent(const AdErrorInfo& error) {
    // Cleared before the event, so a listener can call Load again from inside it.
    _isSendingRequest = false;
    Trace("InvokeAdLoadFailedEvent", _adType,
          " / ErrorType: " + std::string(NameOf(error.ErrorType)) + " / ErrorMessage: " + error.Message);
    Events().OnLoadFailedEvent(error);
}

void CrossPromotionAdController::InvokeAdDisplayFinishedEvent() {
    Trace("InvokeAdDisplayFinishedEvent", _adType);
    Events().OnDisplayFinishedEvent(AdInfo(*_displayingAdInfo));
}

void CrossPromotionAdController::InvokeAdDisplayClosedEvent(AdInfo closed) {
    Trace("InvokeAdDisplayClosedEvent", _adType);
    Events().OnDisplayClosedEvent(closed);
}

void CrossPromotionAdController::InvokeAdFallbackEvent() {
    Trace("InvokeAdFallbackEvent", _adType);
    Events().OnFallbackEvent();
}

// ---- Banners

void CrossPromotionBannerController::Show(const AdPlacementRatio& adPlacementRatio) {
    DropVideo();
    CrossPromotionAdController::Show(adPlacementRatio);
}

void CrossPromotionBannerController::DropVideo() {
    if (!IsLoaded() || _services.Resources.GetResource(*_adInfo).sprite) return;
    _services.Resources.RemoveResource(*_adInfo);
    // Falls back to the banner displayed last, which may still be cached; if there was none,
    // _adInfo becomes empty and a show ends in the fallback event.
    _adInfo = _displayingAdInfo;
}

void CrossPromotionBannerController::Close() {
    if (!_displayingAdInfo) return;
    UI().Close(AdType::Banner);
    _refreshBannerCoroutine.Stop();
    InvokeAdDisplayClosedEvent(*_displayingAdInfo);
}

// The refresh starts before the event, so that a listener who closes the banner stops it.
void CrossPromotionBannerController::InvokeAdDisplayFinishedEvent() {
    _refreshBannerCoroutine.Stop();
    _refreshBannerCoroutine = RefreshBanner(&UI(), this);
    CrossPromotionAdController::InvokeAdDisplayFinishedEvent();
}

double CrossPromotionBannerController::RefreshPeriod() const {
    constexpr double kUsualPeriod = 15;
    // A time of 30 gives 30 seconds; 0 or less gives 15, since otherwise the waiting loop would
    // end at once and requests would follow one another without that pause.
    return _displayingAdInfo->SkippableTime >= 1 ? _displayingAdInfo->RefreshTime() : kUsualPeriod;
}

Routine CrossPromotionBannerController::RefreshBanner(Component*, CrossPromotionBannerController* self) {
    do {
        while (self->_refreshBannerTimer < self->RefreshPeriod()) {
            self->_refreshBannerTimer += TimeScale::DeltaTime();
            co_await NextFrame;
        }
        self->_refreshBannerTimer = 0;
        // Load would not do here: with the current banner still loaded it would raise the loaded
        // event and request nothing.
        self->SendRequestProtocol();
        // The flag also falls when the load fails. Then, or when the answer is the ad already on
        // display, the loop waits another full period.
        co_await Until([self] { return !self->_isSendingRequest; });
        self->DropVideo();
    } while (!self->IsLoaded() || !self->Display());  // a new banner starts its own refresh
}

// ---- Interstitial and reward ads

void CrossPromotionFullScreenController::Close() {
    if (!_adInfo) return;
    // Closing the view would also stop the preparation of a video, and that load would never end.
    if (IsShowing() || !_isSendingRequest) UI().Close(_adType);
    const AdInfo closed = *std::exchange(_adInfo, std::nullopt);
    _displayingAdInfo.reset();
    _services.Resources.RemoveResource(closed);
    InvokeAdDisplayClosedEvent(closed);
    // If a listener has already started a load in the closed event, the _isSendingRequest guard
    // absorbs this one.
    Load();
}

}  // namespace Quarix::CrossPromotion
