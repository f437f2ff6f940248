// The ads of the cross-promotion source. They turn the client's events into the layer's results, and try a failed load
// again. Their waits are game time, on the routines of the host's component.
#pragma once

#include "engine/scene/Routine.h"
#include "promo/crosspromotion/AdInfo.h"
#include "promo/layer/Advertisements.h"
#include "promo/layer/GameEventManager.h"

namespace Quarix::Ads {

CrossPromotion::AdType ToQCrossPromotionAdType(AdType adType);

// One load, and three more after 2, 4 and 6 seconds.
class QCrossPromotionBannerAds : public IAdvertisement {
public:
    QCrossPromotionBannerAds(Component* coroutineManager, GameEvent::GameEventManager& gameEventManager)
        : _coroutineManager(coroutineManager), _gameEventManager(gameEventManager) {}

    void Initialize(AdType adType, const std::string& adUnit) override;
    void LoadAd() override;
    bool IsAdReady() const override { return _isLoaded; }
    void Show(ResultCallback resultCallback, const AdEventData&) override;
    void Close() override;
    bool IsRunning() const override { return _isShowing; }
    bool IsShowing() const override { return _isShowing; }

private:
    void OnBannerFailedEvent();

    const Ref<Component> _coroutineManager;
    GameEvent::GameEventManager& _gameEventManager;
    int _retryAttempt = 0;
    bool _isLoaded = false, _isLoading = false, _isShowing = false;
};

// An interstitial or a reward ad. At most three loads, two seconds apart. The result comes when the player closes it:
// an interstitial succeeds and counts as canceled; a reward ad succeeds when its display has finished.
class QCrossPromotionFullScreenAds : public IAdvertisement {
public:
    explicit QCrossPromotionFullScreenAds(Component* coroutineManager) : _coroutineManager(coroutineManager) {}

    void Initialize(AdType adType, const std::string& adUnit) override;
    void LoadAd() override;
    bool IsAdReady() const override;
    void Show(ResultCallback resultCallback, const AdEventData&) override;
    void Close() override;  // throws: only the player closes it
    bool IsRunning() const override { return _isRunning; }
    bool IsShowing() const override { return _isShowing; }
    DateTime GetWatchedTime() const override { return _watchedTime; }

private:
    CrossPromotion::AdType ClientType() const { return ToQCrossPromotionAdType(Type); }
    void ShowAd();
    void OnLoaded();
    void OnLoadFailed();
    void OnRewardFinished();
    void OnClosed();
    ResultCallback EndShow();  // hands over the callback that waits for its result

    const Ref<Component> _coroutineManager;
    int _retryAttempt = 0;
    bool _isLoading = false, _isRunning = false, _isShowing = false;
    bool _rewarded = false;  // from the finish of a reward ad until its close
    DateTime _watchedTime;
    ResultCallback _resultEvent;
};

}  // namespace Quarix::Ads
