/*
 * Turns events into the JSON texts that the collector is sent. CustomParams melts the fixed
 * parameters and an event's own into one object; Envelope puts such a finished object beside the
 * token, the ids and the app's data. Nothing is kept between calls but the app version, which is
 * read at the first envelope.
 */
#include "analytics/maker/WrenEventJson.h"

#include <strings.h>

#include "analytics/AnalyticsSettings.h"
#include "engine/io/Storage.h"
#include "engine/scene/Resources.h"
#include "net/protocol/WrenAuth.h"

namespace {

using Analytics::Parameter;
using Table = std::vector<const Parameter*>;

struct ReqBase {
    std::string event_name, token, device_id;
    int64_t custom_user_id = 0;
    std::string bundle_id, app_version, platform;
    RawJson event_params;
    FIELDS(event_name, token, device_id, custom_user_id, bundle_id, app_version, platform, event_params)
};

bool Same(std::string_view a, std::string_view b) { return a == b; }
// The sizes are compared first because a string_view need not end in a zero: strncasecmp then
// stays within both texts.
bool SameInAnyCase(std::string_view a, std::string_view b) {
    return a.size() == b.size() && strncasecmp(a.data(), b.data(), a.size()) == 0;
}

bool IsIgnored(std::string_view key) {
    constexpr std::string_view kOfTheEnvelope[] = {"device_id", "bundle_id", "app_version", "platform"};
    return key.empty() ||
           std::ranges::any_of(kOfTheEnvelope, [key](std::string_view name) { return SameInAnyCase(key, name); });
}

// A later parameter takes over the place of the one it matches, so the order is that of first
// appearance. The table holds pointers, so the parameter lists must outlive it.
void Put(Table& table, const Parameter& parameter, bool (*same)(std::string_view, std::string_view)) {
    for (const Parameter*& entry : table)
        if (same(entry->name, parameter.name)) return void(entry = &parameter);
    table.push_back(&parameter);
}

}  // namespace

std::string WrenEventJson::Envelope(std::string_view eventName, int64_t uid, const std::string& paramsJson) {
    static const std::string version = Resources::Device().appVersion;
    return ToJson(ReqBase{.event_name = std::string(eventName),
                          .token = WrenAuth::Token(),
                          .device_id = Files::DeviceId(),
                          .custom_user_id = uid,
                          .bundle_id = AnalyticsSettings::Get().bundleId,
                          .app_version = version,
                          .platform = "android",
                          .event_params = {paramsJson}});
}

std::string WrenEventJson::CustomParams(const Analytics::Parameters& fixed, const Analytics::Parameters& own) {
    // Own keys are matched among themselves in any case, but against the fixed ones exactly. With
    // a fixed level=1 and the own Level=2 and LEVEL=3, `assigned` keeps LEVEL=3, and the object
    // gets both level=1 and LEVEL=3. An own level=3 would take the place of the 1.
    Table assigned, all;
    for (const Parameter& parameter : own)
        if (!IsIgnored(parameter.name)) Put(assigned, parameter, SameInAnyCase);
    for (const Parameter& parameter : fixed) Put(all, parameter, SameInAnyCase);
    for (const Parameter* parameter : assigned) Put(all, *parameter, Same);

    JsonWriter out;
    out.StartObject();
    for (const Parameter* parameter : all) {
        out.Key(parameter->name);
        out.Value(std::string_view(parameter->ValueText()));
    }
    out.EndObject();
    return std::string(out.Text());
}
