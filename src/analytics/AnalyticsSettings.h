// What assets/resources/services.json says about analytics, deep links and the support desk. A client whose address is
// empty stays silent.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/base/Fields.h"

struct AnalyticsSettings {
    static AnalyticsSettings& Get();
    // The whole address of a path at one of the services below; empty when the service has none.
    static std::string Address(const std::string& service, std::string_view path = "");

    std::string bundleId;
    std::string makerCollector, gameCollector, gameCollectorKey;
    std::string attributionAppToken, attributionAppSecret;
    std::map<std::string, std::string> attributionTokens;  // by the milestone's name
    std::string trackingStatusService, trackingConfigService;
    std::vector<std::string> trackingAppIndex;  // bundle ids; the first has the index 1
    std::string deepLinkKey, deepLinkIv;        // 16 characters each, shared with whoever makes the links
    int32_t deepLinkMostGems = 0;
    std::vector<std::string> supportDeskIssueTags;
    std::string supportDeskUserEmail;
    FIELDS(bundleId, makerCollector, gameCollector, gameCollectorKey, attributionAppToken, attributionAppSecret,
           attributionTokens, trackingStatusService, trackingConfigService, trackingAppIndex, deepLinkKey, deepLinkIv,
           deepLinkMostGems, supportDeskIssueTags, supportDeskUserEmail)
};
