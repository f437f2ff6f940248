// The answers of the cross-promotion service.
#pragma once

#include <optional>
#include <string>

#include "engine/base/Fields.h"

namespace Quarix::CrossPromotion {

// Plain records that the service's JSON answers are read into, through the fields each one names
// in FIELDS. SessionResultData takes the session answer and RequestResultData the ad answer, whose
// data has a slot for each placement.
struct SessionData {
    int32_t banner_placement_ratio = 0, interstitial_placement_ratio = 0, reward_placement_ratio = 0;
    FIELDS(banner_placement_ratio, interstitial_placement_ratio, reward_placement_ratio)
};

struct SessionResultData {
    // Optional, so that an answer without data can be told from one whose ratios are all 0.
    std::optional<SessionData> data;
    FIELDS(data)
};

struct AdData {
    int32_t ad_id = 0;
    std::string destination_app_name, landing_type, landing_destination, impression_postback, placement_type;
    int32_t skippable_after = 0, start_as_muted = 0;
    std::string resource_type, resource_url;
    FIELDS(ad_id, destination_app_name, landing_type, landing_destination, impression_postback, placement_type,
           skippable_after, start_as_muted, resource_type, resource_url)

    bool IsEmpty() const { return resource_url.empty() && landing_destination.empty(); }
};

struct AdSlots {
    // A slot may be absent, or present but empty by IsEmpty; ReadAds skips both.
    std::optional<AdData> banner, interstitial, reward;
    FIELDS(banner, interstitial, reward)
};

struct RequestResultData {
    AdSlots data;
    FIELDS(data)
};

}  // namespace Quarix::CrossPromotion
