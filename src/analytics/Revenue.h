// What the game earns, as the attribution service is told.
#pragma once

#include "analytics/AnalyticsEvent.h"

namespace AttributionService {

using Analytics::Text;

void TrackAdRevenue(double amount, Text currency, Text network, Text unit, Text placement);
void TrackPurchase(float amount, Text currency, Text transactionId);

}  // namespace AttributionService
