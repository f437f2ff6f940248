// What the game earns, as the attribution service and the maker's collector are told.
#pragma once

#include "analytics/AnalyticsEvent.h"

namespace AttributionService {

using Analytics::Text;

inline void TrackAdRevenue(double amount, Text currency, Text network, Text unit, Text placement) {
    Analytics::Report("ad_revenue", amount, currency, network, unit, placement);
}

inline void TrackPurchase(float amount, Text currency, Text transactionId) {
    Analytics::Report("purchase_revenue", amount, currency, transactionId);
}

}  // namespace AttributionService

ENUM(EnumAdType, rewarded, interstitial)

namespace WrenEvent {
inline void ReportAdImpression(EnumAdType type) { Analytics::Report("ad_impression", type); }
}  // namespace WrenEvent
