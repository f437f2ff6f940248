// One controller for each type of ad: it asks for an ad, has it loaded, rolls whether it may be shown, hands it to the
// views and raises the events of its type.
#pragma once

#include <optional>

#include "engine/scene/Routine.h"
#include "promo/crosspromotion/InitializationContainer.h"

namespace Quarix::CrossPromotion {

class ICrossPromotionAdController {
public:
    virtual ~ICrossPromotionAdController() = default;
    virtual void Load() = 0;
    virtual bool IsLoaded() const = 0;
    virtual void Show(const AdPlacementRatio& adPlacementRatio) = 0;
    virtual bool IsShowing() const = 0;
    virtual void Close() = 0;
};

// For the type None: it only logs.
class CrossPromotionDefaultController : public ICrossPromotionAdController {
public:
    void Load() override;
    bool IsLoaded() const override { return false; }
    void Show(const AdPlacementRatio&) override;
    bool IsShowing() const override { return false; }
    void Close() override;
};

// What the controllers of the three types share.
class CrossPromotionAdController : public ICrossPromotionAdController {
public:
    CrossPromotionAdController(InitializationContainer& container, AdType adType)
        : _services(container), _adType(adType) {}

    void Load() override;
    bool IsLoaded() const override { return _adInfo && _services.Resources.IsLoaded(*_adInfo); }
    void Show(const AdPlacementRatio& adPlacementRatio) override;
    bool IsShowing() const override;

protected:
    void SendRequestProtocol();
    bool Display();  // the loaded ad, without a roll. False: it is on the screen already
    virtual void InvokeAdDisplayFinishedEvent();
    void InvokeAdDisplayClosedEvent(AdInfo closed);
    CrossPromotionUI& UI() const { return _services.DataController.GetUI(); }

    InitializationContainer& _services;
    const AdType _adType;
    std::optional<AdInfo> _adInfo;            // of the latest request: loading or loaded
    std::optional<AdInfo> _displayingAdInfo;  // the one that was put on the screen last
    bool _isSendingRequest = false;           // from the request until its resource is prepared

private:
    void LoadAdResource();
    bool RollDiceToShow(int ratio) const;
    void InvokeAdLoadedEvent();
    void InvokeAdLoadFailedEvent(const AdErrorInfo& error);
    void InvokeAdFallbackEvent();
    AdEvents& Events() const { return _services.InternalCallbacks.Of(_adType); }
};

// A banner on display is replaced by a new one now and then. A closed one stays loaded. The strip shows pictures only:
// a video that the service names for it is dropped.
class CrossPromotionBannerController : public CrossPromotionAdController {
public:
    explicit CrossPromotionBannerController(InitializationContainer& container)
        : CrossPromotionAdController(container, AdType::Banner) {}
    void Show(const AdPlacementRatio& adPlacementRatio) override;
    void Close() override;

private:
    void DropVideo();
    void InvokeAdDisplayFinishedEvent() override;
    static Routine RefreshBanner(Component* layout, CrossPromotionBannerController* self);
    double RefreshPeriod() const;

    Routine _refreshBannerCoroutine;
    double _refreshBannerTimer = 0;  // seconds on display; it goes on from there after a close
};

// For interstitial and reward ads. Each is shown once: its close discards it and asks for the next.
class CrossPromotionFullScreenController : public CrossPromotionAdController {
public:
    using CrossPromotionAdController::CrossPromotionAdController;
    void Close() override;
};

}  // namespace Quarix::CrossPromotion
