// The way of the newer catalogue's events to the platform brand.
#pragma once

#include "analytics/Parameters.h"

namespace QuarixAnalyticsManagerWrapper {

// The brand's common parameters follow the given ones. Before `Init` the event is dropped.
void LogEvent(Analytics::Text key, const Analytics::Parameters& parameters);

}  // namespace QuarixAnalyticsManagerWrapper
