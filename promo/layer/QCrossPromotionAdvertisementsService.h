// The cross-promotion client as a source of the ad service layer. Initialise it before registering types.
#pragma once

#include "promo/crosspromotion/CrossPromotionSdk.h"
#include "promo/layer/QCrossPromotionAds.h"

namespace Quarix::Ads {

class QCrossPromotionAdvertisementsService : public IAdvertisementsService {
public:
    // The waits between loads are routines of `coroutineManager`.
    QCrossPromotionAdvertisementsService(std::string sdkKey, bool debugMode, Component* coroutineManager,
                                         GameEvent::GameEventManager& gameEventManager,
                                         CrossPromotion::User userInformation);

    void Initialize() override;
    bool IsAvailable() const override { return CrossPromotion::CrossPromotionSdk::IsInitialized(); }
    void Register(AdType adType, const std::string&) override;  // the client has no ad units, and no MREC
    void LoadAd(AdType adType) override;
    bool IsAdReady(AdType adType) const override;
    void Show(AdType adType, ResultCallback resultCallback, FallbackCallback fallbackCallback,
              const AdEventData& adEventData) override;
    void CloseAds(AdType adType) override;
    bool IsAdsShowing(AdType adType) const override;
    Rect GetBannerSize() const override;
    DateTime GetWatchedTime(AdType adType) const override;

private:
    const std::string _sdkKey;
    const bool _debugMode;
    const Ref<Component> _coroutineManager;
    GameEvent::GameEventManager& _gameEventManager;
    const CrossPromotion::User _userInformation;
    AdsTable _adsTable;
};

}  // namespace Quarix::Ads
