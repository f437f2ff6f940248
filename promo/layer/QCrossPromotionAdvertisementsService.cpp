/*
 * Makes the cross-promotion client one source of the ad layer. Initialize passes the client's
 * start on to this service's listeners, Register makes an ad object for a type, and the other
 * calls look that object up and hand over to it. A type without an object is never ready or
 * showing, and its Show goes on to the next choice.
 */
#include "promo/layer/QCrossPromotionAdvertisementsService.h"

#include "promo/crosspromotion/Utils.h"

namespace Quarix::Ads {

QCrossPromotionAdvertisementsService::QCrossPromotionAdvertisementsService(
    std::string sdkKey, bool debugMode, Component* coroutineManager, GameEvent::GameEventManager& gameEventManager,
    CrossPromotion::User userInformation)
    : _sdkKey(std::move(sdkKey)),
      _debugMode(debugMode),
      _coroutineManager(coroutineManager),
      _gameEventManager(gameEventManager),
      _userInformation(std::move(userInformation)) {}

void QCrossPromotionAdvertisementsService::Initialize() {
    Notice<>& initialized = CrossPromotion::CrossPromotionCallbacks.OnInitializedEvent;
    // Taken off first, so that a second Initialize leaves one listener and not two. It is added
    // before the client starts, so a start that is announced at once is heard too.
    initialized.Remove(this);
    initialized.Add(this, [this] { OnInitializedEvent(); });
    CrossPromotion::CrossPromotionSdk::Initialize(_sdkKey, _debugMode, _userInformation);
}

void QCrossPromotionAdvertisementsService::Register(AdType adType, const std::string&) {
    if (_adsTable.Find(adType)) return;
    // Any other type gets no object, so Show later answers it with the fallback or a failure.
    if (adType == AdType::Banner)
        _adsTable.Add(std::make_unique<QCrossPromotionBannerAds>(_coroutineManager.Get(), _gameEventManager), adType,
                      "");
    else if (adType == AdType::Interstitial || adType == AdType::Reward)
        _adsTable.Add(std::make_unique<QCrossPromotionFullScreenAds>(_coroutineManager.Get()), adType, "");
}

void QCrossPromotionAdvertisementsService::LoadAd(AdType adType) {
    if (IAdvertisement* ad = _adsTable.Find(adType)) ad->LoadAd();
}

bool QCrossPromotionAdvertisementsService::IsAdReady(AdType adType) const {
    const IAdvertisement* ad = _adsTable.Find(adType);
    return ad && ad->IsAdReady();
}

void QCrossPromotionAdvertisementsService::Show(AdType adType, ResultCallback resultCallback,
                                                FallbackCallback fallbackCallback, const AdEventData& adEventData) {
    IAdvertisement* ad = _adsTable.Find(adType);
    // One of the three answers. The fallback comes before the failure: while another source can be
    // asked, the result is that source's to give.
    if (ad && IsAvailable()) ad->Show(std::move(resultCallback), adEventData);
    else if (fallbackCallback) fallbackCallback();
    else ReportFailure(resultCallback, adType);
}

void QCrossPromotionAdvertisementsService::CloseAds(AdType adType) {
    // The test matters for full-screen ads, whose Close throws: one that is not running is passed
    // over, one that is running lets the exception out to the caller.
    if (IAdvertisement* ad = _adsTable.Find(adType); ad && ad->IsRunning()) ad->Close();
}

bool QCrossPromotionAdvertisementsService::IsAdsShowing(AdType adType) const {
    const IAdvertisement* ad = _adsTable.Find(adType);
    return ad && ad->IsShowing();
}

Rect QCrossPromotionAdvertisementsService::GetBannerSize() const {
    constexpr double kTabletScale = 1.2, kLeastScale = 2.5, kMostScale = 3.5;
    const auto display = CrossPromotion::Display::OfDevice();
    const Vec2 banner = CrossPromotion::CrossPromotionSdk::GetBannerSize();
    // Off a tablet the scale is the screen's width in inches, within its bounds. With 1080 by 2400
    // pixels at 400 dpi it is 2.7, so a banner 50 high becomes 135 and its second value 135 - 1200
    // = -1065. At 480 dpi the 2.25 is raised to 2.5.
    const double scale = CrossPromotion::DeviceDetectingUtils::IsTablet(display)
                             ? kTabletScale
                             : std::clamp(display.pixels.x / display.dpi, kLeastScale, kMostScale);
    const double height = banner.y * scale;
    return {0, height - display.pixels.y / 2, banner.x, height};
}

DateTime QCrossPromotionAdvertisementsService::GetWatchedTime(AdType adType) const {
    const IAdvertisement* ad = _adsTable.Find(adType);
    return ad ? ad->GetWatchedTime() : LocalNow();
}

}  // namespace Quarix::Ads
