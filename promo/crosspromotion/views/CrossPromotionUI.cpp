/*
 * Routes each request for an ad to the view of its type, and holds the banner view itself.
 * Preload, Show, Close and IsShowing look the view up by ad type and pass the call on, callbacks
 * included. Initialize has to run first, because it gives the views the analytics that their taps
 * report to.
 */
#include "promo/crosspromotion/views/CrossPromotionUI.h"

#include "engine/scene/Template.h"
#include "engine/world/Camera.h"
#include "promo/crosspromotion/CrossPromotionSdk.h"
#include "promo/crosspromotion/views/CrossPromotionFullScreenUI.h"

namespace Quarix::CrossPromotion {

COMPONENT(CrossPromotionBannerUI)
COMPONENT(CrossPromotionUI)

void CrossPromotionBannerUI::Created() {
    // The banner height is given for a density of 160 dpi. A height of 50 on a 320 dpi screen
    // makes 50 * 320 / 160 = 100 pixels, and at 2 pixels per unit the strip becomes 50 units high.
    constexpr double kDpiOfBannerSize = 160;
    const double pixels = CrossPromotionSdk::GetBannerSize().y * Display::OfDevice().dpi / kDpiOfBannerSize;
    uiObject->SetHeight(pixels / Screen::PixelsPerUnit());
    touchArea->onClick += [this](Vec2 tap) { OnScreenClicked(tap); };
}

void CrossPromotionBannerUI::ShowAd(const AdInfo& adInfo, const AdResource& resourceObject, Action successCallback,
                                    Action fallbackCallback) {
    // Without a picture the strip and the ad it holds stay as they were.
    if (!resourceObject.sprite) return fallbackCallback();
    _adInfo = adInfo;
    uiObject->SetActive(true);
    bannerImage->texture = resourceObject.sprite;
    // Follows the change of texture, whose proportions decide the size. The room is the full
    // canvas width by the strip height set in Created.
    bannerImage->FitInto({Screen::CanvasSize().x, uiObject->Size().y});
    bannerBackground->color = bannerSafeAreaBackground->color = CrossPromotionSdk::GetBannerBackgroundColor();
    // A banner has no end to wait for, so success is reported as soon as it is up; it stays until
    // CloseAd.
    successCallback();
}

void CrossPromotionBannerUI::OnScreenClicked(Vec2 tap) {
    // There is no ad before the first show. A banner has no playback, hence the time 0.
    if (_adInfo) FollowClick(*_crossPromotionAnalytics, *_adInfo, tap, bannerImage->node->Bounds(), 0);
}

void CrossPromotionUI::Initialize(CrossPromotionController& controller, CrossPromotionAnalytics& analytics,
                                  const CrossPromotionConfig& config) {
    bannerUI->Initialize(analytics);
    interstitialUI->Initialize(controller, analytics, config);
    rewardUI->Initialize(controller, analytics, config);
}

CrossPromotionFullScreenUI* CrossPromotionUI::FullScreenViewOf(AdType adType) const {
    return adType == AdType::Interstitial ? interstitialUI : adType == AdType::Reward ? rewardUI : nullptr;
}

CrossPromotionAdUI* CrossPromotionUI::ViewOf(AdType adType) const {
    if (adType == AdType::Banner) return bannerUI;
    return FullScreenViewOf(adType);
}

void CrossPromotionUI::Preload(const AdInfo& adInfo, const AdResource& preloadData, ResourceCallback preparedCallback,
                               AdErrorCallback timeOutCallback) {
    // Banners have no full-screen view and need no preparation, so their data is handed back at
    // once.
    CrossPromotionFullScreenUI* view = FullScreenViewOf(adInfo.PlacementType);
    if (view) view->PreloadAd(adInfo, preloadData, std::move(preparedCallback), std::move(timeOutCallback));
    else preparedCallback(preloadData);
}

void CrossPromotionUI::Show(const AdInfo& adInfo, const AdResource& resourceObject, Action successCallback,
                            Action fallbackCallback) {
    if (CrossPromotionAdUI* view = ViewOf(adInfo.PlacementType))
        view->ShowAd(adInfo, resourceObject, std::move(successCallback), std::move(fallbackCallback));
}

void CrossPromotionUI::Close(AdType adType) {
    if (CrossPromotionAdUI* view = ViewOf(adType)) view->CloseAd();
}

bool CrossPromotionUI::IsShowing(const AdInfo& adInfo) const {
    const CrossPromotionAdUI* view = ViewOf(adInfo.PlacementType);
    return view && view->IsShowing(adInfo);
}

}  // namespace Quarix::CrossPromotion
