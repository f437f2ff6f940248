// The ad layout: a banner strip along the lower edge, and a full-screen view each for interstitial and reward ads.
#pragma once

#include <optional>

#include "promo/crosspromotion/CrossPromotionConfig.h"
#include "promo/crosspromotion/views/AdWidgets.h"

namespace Quarix::CrossPromotion {

class CrossPromotionController;
class CrossPromotionFullScreenUI;

// The view of one type of ad.
class CrossPromotionAdUI : public Component {
public:
    // Calls `successCallback` when the display has finished, or `fallbackCallback` at once when it cannot show this.
    virtual void ShowAd(const AdInfo& adInfo, const AdResource& resourceObject, Action successCallback,
                        Action fallbackCallback) = 0;
    virtual void CloseAd() = 0;
    bool IsShowing(const AdInfo& adInfo) const { return _adInfo && _adInfo->Id == adInfo.Id && uiObject->Active(); }

protected:
    Node* uiObject{};
    AdTouchArea* touchArea{};
    SCENE(Component, uiObject, touchArea)

    std::optional<AdInfo> _adInfo;
    CrossPromotionAnalytics* _crossPromotionAnalytics = nullptr;
};

class CrossPromotionBannerUI : public CrossPromotionAdUI {
public:
    void Initialize(CrossPromotionAnalytics& analytics) { _crossPromotionAnalytics = &analytics; }
    void ShowAd(const AdInfo& adInfo, const AdResource& resourceObject, Action successCallback,
                Action fallbackCallback) override;
    void CloseAd() override { uiObject->SetActive(false); }
    void Created() override;

private:
    void OnScreenClicked(Vec2 tap);

    Image *bannerBackground{}, *bannerSafeAreaBackground{};
    RawImage* bannerImage{};
    SCENE(CrossPromotionAdUI, bannerBackground, bannerSafeAreaBackground, bannerImage)
};

class CrossPromotionUI : public Component {
public:
    void Initialize(CrossPromotionController& controller, CrossPromotionAnalytics& analytics,
                    const CrossPromotionConfig& config);
    void Preload(const AdInfo& adInfo, const AdResource& preloadData, ResourceCallback preparedCallback,
                 AdErrorCallback timeOutCallback);
    void Show(const AdInfo& adInfo, const AdResource& resourceObject, Action successCallback, Action fallbackCallback);
    void Close(AdType adType);
    bool IsShowing(const AdInfo& adInfo) const;

private:
    CrossPromotionAdUI* ViewOf(AdType adType) const;  // both: null when there is none
    CrossPromotionFullScreenUI* FullScreenViewOf(AdType adType) const;

    CrossPromotionBannerUI* bannerUI{};
    CrossPromotionFullScreenUI *interstitialUI{}, *rewardUI{};
    SCENE(Component, bannerUI, interstitialUI, rewardUI)
};

}  // namespace Quarix::CrossPromotion
