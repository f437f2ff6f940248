// One whole client. Making it empties the cache folder and builds its ad layout; it may load at once, and may show once
// the service has answered its session request.
#pragma once

#include "promo/crosspromotion/AdControllers.h"

namespace Quarix::CrossPromotion {

class CrossPromotionController {
public:
    CrossPromotionController(std::string adKey, bool debugMode, User userInformation,
                             CrossPromotionInternalCallbacks& callbacks);

    void Initialize();  // sends the session request, unless one is on its way or has succeeded
    bool IsInitialized() const { return _adPlacementRatio.has_value(); }
    const std::optional<AdPlacementRatio>& GetAdPlacementRatio() const { return _adPlacementRatio; }

    void Load(AdType adType) { Of(adType).Load(); }
    bool IsLoaded(AdType adType) const { return Of(adType).IsLoaded(); }
    // Before the session's answer all ratios are 0, so it ends in the fallback event.
    void Show(AdType adType) { Of(adType).Show(_adPlacementRatio.value_or(AdPlacementRatio())); }
    bool IsShowing(AdType adType) const { return Of(adType).IsShowing(); }
    void Close(AdType adType) { Of(adType).Close(); }

    CrossPromotionDataController& DataController() { return _services.DataController; }

private:
    ICrossPromotionAdController& Of(AdType adType) const;

    InitializationContainer _services;
    std::map<AdType, std::unique_ptr<ICrossPromotionAdController>> _adControllers;
    std::optional<AdPlacementRatio> _adPlacementRatio;
    bool _isSendingSession = false;
};

}  // namespace Quarix::CrossPromotion
