// The settings of the cross-promotion client, from assets/resources.
#pragma once

#include <string>

#include "engine/base/Fields.h"

class Node;

namespace Quarix::CrossPromotion {

// Makes the layouts of assets/promo known. They stand apart from the game's templates, because the game has not their
// components.
void DefineTemplates();

struct CrossPromotionConfig {
    static constexpr std::string_view SdkVersion = "1.2.0";
    // Of the test and the live service, from services.json. Both end in "/v1".
    static std::string DevUrl();
    static std::string LiveUrl();

    static Node* InstantiateTemplate(const std::string& name);  // shown, and kept across scenes

    int32_t NetworkTimeOut = 0, VideoLoadingTimeOut = 0;  // seconds
    std::string UITemplate, DebuggerUITemplate;
    FIELDS(NetworkTimeOut, VideoLoadingTimeOut, UITemplate, DebuggerUITemplate)
};

struct QCPBaseSetting {
    std::string androidKey, iosKey, amazonKey;
    FIELDS(androidKey, iosKey, amazonKey)
};

// The app's keys for each service and store.
struct CrossPromotionKey {
    static const CrossPromotionKey* GetAssetInstance();  // null: there is none
    const std::string& GetKey() const;                   // of the live service, for the platform that this build is for

    QCPBaseSetting live, dev;
    FIELDS(live, dev)
};

}  // namespace Quarix::CrossPromotion
