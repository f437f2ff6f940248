/*
 * Builds one client and routes calls to the controller of the right ad type. The constructor makes
 * the controllers on the shared services before the layout, which receives this object. Initialize
 * asks for the session, whose answer supplies the ratios that shows roll against.
 */
#include "promo/crosspromotion/CrossPromotionController.h"

#include "promo/crosspromotion/Utils.h"

namespace Quarix::CrossPromotion {

CrossPromotionController::CrossPromotionController(std::string adKey, bool debugMode, User userInformation,
                                                   CrossPromotionInternalCallbacks& callbacks)
    : _services{{std::move(adKey), debugMode, std::move(userInformation)}, callbacks} {
    // The map of loaded resources starts empty, so files from an earlier run have no entry through
    // which RemoveResource could delete them.
    _services.Resources.ClearAllResources();
    _adControllers[AdType::None] = std::make_unique<CrossPromotionDefaultController>();
    _adControllers[AdType::Banner] = std::make_unique<CrossPromotionBannerController>(_services);
    for (const AdType type : {AdType::Interstitial, AdType::Reward})
        _adControllers[type] = std::make_unique<CrossPromotionFullScreenController>(_services, type);
    _services.DataController.CreateUI(*this, _services.Analytics);
}

void CrossPromotionController::Initialize() {
    if (IsInitialized()) return CrossPromotionLog::Debug("[QCrossPromotion.Controller] Already initialized");
    if (std::exchange(_isSendingSession, true)) return;
    const auto answered = [this](AdPlacementRatio ratio) {
        _isSendingSession = false;
        // Stored before the event, so a listener that shows an ad at once rolls against the real
        // ratios instead of zeros.
        _adPlacementRatio = ratio;
        _services.InternalCallbacks.OnInitializedEvent();
    };
    const auto failed = [this](AdErrorType type, const std::string& message) {
        _isSendingSession = false;
        _services.InternalCallbacks.OnInitializeFailedEvent({type, message});
    };
    _services.Networks.SendSessionProtocol(_services.DataController.Sender(), answered, failed);
}

ICrossPromotionAdController& CrossPromotionController::Of(AdType adType) const {
    // The None entry exists from construction on, so a type without a controller lands on the one
    // that logs.
    return *_adControllers.at(_adControllers.contains(adType) ? adType : AdType::None);
}

}  // namespace Quarix::CrossPromotion
