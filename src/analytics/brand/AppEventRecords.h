// What the platform brand's collector is sent, and what the back-up file holds. Null and empty are not the same to it.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "analytics/Parameters.h"
#include "engine/base/Fields.h"

namespace Quarix {

struct EventParam {
    EventParam() = default;
    EventParam(const Analytics::Parameter& parameter);  // a fraction is rounded to six places

    std::string key;
    std::optional<std::string> string_value;  // one of these two
    std::optional<double> numeric_value;
    FIELDS(key, string_value, numeric_value)
};

using EventParams = std::optional<std::vector<EventParam>>;

struct Sender {
    std::optional<std::string> user_id;
    std::string p_user_id, app_version;
    std::string device_model;  // the platform's name, not the phone's
    std::string os_version;
    std::optional<std::string> vendor_identifier;
};

// The body of a request for one event.
struct AppEventData : Sender {
    std::string ev_name;
    EventParams params;
    FIELDS(ev_name, user_id, p_user_id, app_version, device_model, os_version, vendor_identifier, params)
};

// An event in the queue.
struct AppEventSend {
    AppEventData EventData;
    EventParams EventParam;      // the file holds them twice
    int64_t EventSaveTicks = 0;  // the device's date at its making
    int32_t Index = 0;
    FIELDS(EventData, EventParam, EventSaveTicks, Index)
};

struct AppEventMultiData {
    std::string ev_name;
    float time_offset = 0;  // its age in seconds
    EventParams params;
    FIELDS(ev_name, time_offset, params)
};

// The body of a request for a batch.
struct AppEventMultiSend : Sender {
    bool batch = true;
    std::vector<AppEventMultiData> data;
    int32_t Index = 0;
    FIELDS(batch, user_id, p_user_id, app_version, device_model, os_version, vendor_identifier, data, Index)
};

}  // namespace Quarix
