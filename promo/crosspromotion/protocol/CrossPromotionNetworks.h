// Every exchange of the cross-promotion client with the outside. Once it is destroyed, answers that are still on their
// way reach nobody and write nothing.
#pragma once

#include <map>

#include "engine/base/Ref.h"
#include "promo/crosspromotion/AdInfo.h"
#include "promo/crosspromotion/protocol/ServerNetwork.h"

namespace Quarix::CrossPromotion {

// Who asks the service, and how long it waits.
struct BaseRequestData {
    std::string Url, Key, UserId;
    int TimeOut = 0;  // seconds

    Parameters ToDictionary() const;  // the facts of the device as they were at the first request, the key, the user
};

class CrossPromotionNetworks : public Mortal {
public:
    using Ads = std::map<AdType, AdInfo>;
    using ErrorCallback = std::function<void(AdErrorType, const std::string& message)>;

    CrossPromotionNetworks() {}

    // Each ends in exactly one of its callbacks.
    void SendSessionProtocol(const BaseRequestData& sender, std::function<void(AdPlacementRatio)> successCallback,
                             ErrorCallback errorCallback);
    void SendRequestProtocol(const BaseRequestData& sender, AdType adType, std::function<void(Ads)> successCallback,
                             ErrorCallback errorCallback);
    // The file appears whole or not at all.
    void SendDownloadProtocol(const std::string& url, const std::string& fileNameWithPath, int timeOut,
                              Action successCallback, ErrorCallback errorCallback);

    // These tell nobody how they ended: an event report, and an impression postback.
    void SendAnalyticsProtocol(const BaseRequestData& sender, const std::string& logType, const std::string& adId,
                               const Parameters& parameters);
    void SendAnalyticsProtocol(const std::string& url, int timeOut);

private:
    template <class Result>
    void Ask(const std::string& protocol, const std::string& url, const Parameters& parameters, int timeOut,
             Result (*read)(std::string_view), std::function<void(Result)> successCallback,
             ErrorCallback errorCallback);
    ServerNetwork::Callbacks WhileAlive(ServerNetwork::Callbacks callbacks);
};

}  // namespace Quarix::CrossPromotion
