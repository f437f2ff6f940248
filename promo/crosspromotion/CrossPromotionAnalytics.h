// Tells the service what became of its ads. A report is sent once and forgotten.
#pragma once

#include "promo/crosspromotion/CrossPromotionDataController.h"

namespace Quarix::CrossPromotion {

// The log methods, except the postback, go through Report, which asks for the sender anew, so a
// changed user id counts from the next report. Both references are borrowed and must outlive this
// object.
class CrossPromotionAnalytics {
public:
    CrossPromotionAnalytics(CrossPromotionNetworks& networks, const CrossPromotionDataController& dataController)
        : _networks(networks), _dataController(dataController) {}

    void LogAdLoaded(const std::string& adId) { Report("loaded", adId); }
    void LogAdImpression(const std::string& adId) { Report("impression", adId); }
    void LogAdSkip(const std::string& adId) { Report("skip", adId); }
    void LogAdFinish(const std::string& adId) { Report("finish", adId); }
    void LogAdClick(const std::string& adId, const Parameters& parameters) { Report("click", adId, parameters); }
    // This one goes to the address that the ad itself names, so it carries no sender, event or id;
    // of the settings it needs just the time-out.
    void LogAdImpressionPostback(const std::string& url) {
        _networks.SendAnalyticsProtocol(url, _dataController.GetConfig().NetworkTimeOut);
    }

private:
    void Report(const std::string& event, const std::string& adId, const Parameters& parameters = {}) {
        _networks.SendAnalyticsProtocol(_dataController.Sender(), event, adId, parameters);
    }

    CrossPromotionNetworks& _networks;
    const CrossPromotionDataController& _dataController;
};

}  // namespace Quarix::CrossPromotion
