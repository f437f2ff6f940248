// What one client knows and holds: the service's address, the app's key and user, its settings and its layouts.
#pragma once

#include <memory>

#include "analytics/brand/UserInformation.h"
#include "engine/scene/Node.h"
#include "promo/crosspromotion/CrossPromotionConfig.h"
#include "promo/crosspromotion/protocol/CrossPromotionNetworks.h"

namespace Quarix::CrossPromotion {

class CrossPromotionAnalytics;
class CrossPromotionController;
class CrossPromotionUI;

using User = std::shared_ptr<const UserInformation>;

class CrossPromotionDataController {
public:
    // `debugMode` chooses the test service. Without a user it makes one up. Throws when the settings are missing.
    CrossPromotionDataController(std::string adKey, bool debugMode, User userInformation);
    ~CrossPromotionDataController();  // destroys its layouts

    const std::string& GetUrl() const { return _url; }
    const std::string& GetAdKey() const { return _adKey; }
    const CrossPromotionConfig& GetConfig() const { return _config; }
    BaseRequestData Sender() const;  // with the user's id of this moment

    void CreateUI(CrossPromotionController& controller, CrossPromotionAnalytics& analytics);
    CrossPromotionUI& GetUI() const;
    void OpenDebugger(const std::string& devKey, const std::string& liveKey);

    Color GetBannerBackgroundColor() const { return _bannerBackgroundColor; }
    void SetBannerBackgroundColor(Color color) { _bannerBackgroundColor = color; }

private:
    const std::string _url, _adKey;
    const User _userInformation;
    CrossPromotionConfig _config;
    Ref<Node> _crossPromotionUI, _debuggerUI;
    Color _bannerBackgroundColor;
};

}  // namespace Quarix::CrossPromotion
