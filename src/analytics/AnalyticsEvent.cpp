/*
 * Passes the name and values of each raised event to OnRaised before anything else happens.
 */
#include "analytics/AnalyticsEvent.h"

#include "engine/scene/Resources.h"

void Analytics::Raise(std::string_view name, const std::vector<std::string>& values) {
    OnRaised(name, values);
    NotBuilt("analytics: send events");
}

void Analytics::StartServices() { NotBuilt("analytics: start crash reports and attribution"); }
