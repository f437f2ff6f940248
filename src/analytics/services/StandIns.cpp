/*
 * Takes the place of the phone's services where there are none, writing to the debug log what they
 * would be told. Events, errors and attribution tokens are also handed to OnEvent, OnError and
 * OnTracked, so that other code can follow them. The device answers with what the computer can
 * tell and fills the remaining facts with "0" or an empty text.
 */
#include "analytics/services/StandIns.h"

#include <thread>

#include "engine/base/Log.h"
#include "engine/io/Storage.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "engine/world/Camera.h"

COMPONENT(StandInMobileAnalytics)
COMPONENT(StandInAttribution)
COMPONENT(StandInDevice)

void StandInMobileAnalytics::Start() { Log::Debug("mobile analytics: started"); }

// A guest signs in with the device's id, so no log shows it.
void StandInMobileAnalytics::LogEvent(Analytics::Text name, const Analytics::Parameters& parameters) {
    // The listener is called before the test, so it gets each event even when the log is quiet;
    // only the building of the line is spared.
    OnEvent(name, parameters);
    if (!Log::verbose) return;
    std::string line = Format("mobile analytics: {0}", name);
    for (const Analytics::Parameter& parameter : parameters) {
        const std::string value = parameter.ValueText();
        // The id is recognised by its value and not by the parameter's name, so it is masked under
        // whichever key it comes.
        line += Format(" {0}={1}", parameter.name, value == Files::DeviceId() ? "(this device)" : value);
    }
    Log::Debug(line);
}

// Only the key is logged; the value is left unnamed because it is not used.
void StandInMobileAnalytics::SetCustomKey(Analytics::Text key, Analytics::Text) {
    Log::Debug(Format("crash reports: labelled with {0}", key));
}

// The user id is dropped here: ReportError passes the device's id in it, which must stay out of
// the log. Mind the order: the listener gets the log line first, while the log prints the error
// first.
void StandInMobileAnalytics::RecordError(Analytics::Text, Analytics::Text logLine, Analytics::Text error) {
    OnError(logLine, error);
    Log::Debug(Format("crash reports: {0}\n{1}", error, logLine));
}

void StandInAttribution::Start(Text, Text, Text) { Log::Debug("attribution: started"); }

void StandInAttribution::Track(Text eventToken) {
    OnTracked(eventToken);
    Log::Debug(Format("attribution: event {0}", eventToken));
}

void StandInAttribution::TrackAdRevenue(double amount, Text currency, Text network, Text unit, Text placement) {
    Log::Debug(Format("attribution: {0} {1} from {2}, unit {3}, at {4}", amount, currency, network, unit, placement));
}

void StandInAttribution::TrackPurchase(double amount, Text currency, Text transactionId) {
    Log::Debug(Format("attribution: {0} {1} from the order {2}", amount, currency, transactionId));
}

DevicesInfo StandInDevice::Hardware() const {
    constexpr const char* kUnknown = "0";
    const Resources::DeviceFacts facts = Resources::Device();
    // Designated initialisers must follow the order in which DevicesInfo declares its fields, or
    // this does not compile.
    return {.device_model = facts.model,
            .os_version = facts.system,
            .display_width = NumberText(int(Screen::Pixels().x)),
            .display_height = NumberText(int(Screen::Pixels().y)),
            .dpi = kUnknown,
            .cpu_name = "",
            .cpu_core = NumberText(std::thread::hardware_concurrency()),
            .cpu_clock = kUnknown,
            .system_memory = kUnknown,
            .gpu_memory = kUnknown,
            .gpu_name = "",
            .gpu_version = "",
            .gpu_max_texture_size = kUnknown};
}

// The answer comes within the call, before it returns, so a caller must have its state ready
// before asking. The id is the device's own, and tracking always counts as allowed.
void StandInDevice::AskAdvertisingId(std::function<void(const AdvertisingId&)> answer) {
    answer({Files::DeviceId(), true});
}
