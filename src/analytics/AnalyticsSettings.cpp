/*
 * Loads the analytics settings once, at first use, and joins service addresses with paths.
 */
#include "analytics/AnalyticsSettings.h"

#include "core/ServiceSettings.h"
#include "engine/scene/Resources.h"

AnalyticsSettings& AnalyticsSettings::Get() {
    static AnalyticsSettings settings = [] {
        AnalyticsSettings loaded;
        Resources::Load("services", loaded);
        return loaded;
    }();
    return settings;
}

std::string AnalyticsSettings::Address(const std::string& service, std::string_view path) {
    if (service.empty()) return "";
    std::string address = ServiceSettings::Get().Address(service);
    // A path brings its own slash, so "base/" and "/v1" give "base/v1" and not a double slash.
    if (!path.empty() && address.ends_with('/')) address.pop_back();
    return address.append(path);
}
