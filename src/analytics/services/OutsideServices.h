// The services of the phone that analytics reports to or asks. They queue and deliver by themselves, tell of no
// failure, and call back on the main thread.
#pragma once

#include <functional>
#include <optional>
#include <string>

#include "analytics/Parameters.h"
#include "engine/base/Fields.h"

// Analytics and crash reports.
class MobileAnalyticsService : public Component {
public:
    virtual void Start() = 0;
    // The values are texts, 64-bit signed integers and doubles.
    virtual void LogEvent(Analytics::Text name, const Analytics::Parameters& parameters) = 0;
    virtual void SetCustomKey(Analytics::Text key, Analytics::Text value) = 0;  // stands in every crash report
    virtual void RecordError(Analytics::Text userId, Analytics::Text logLine, Analytics::Text error) = 0;
};

// Tells which campaign brought a player, and what the player is worth.
class AttributionTracker : public Component {
public:
    using Text = Analytics::Text;

    // For production, without logs or buffering; it opens a deep link that was tapped before the installation.
    virtual void Start(Text appToken, Text appSecret, Text userId) = 0;
    virtual void Track(Text eventToken) = 0;
    virtual void TrackAdRevenue(double amount, Text currency, Text network, Text unit, Text placement) = 0;
    virtual void TrackPurchase(double amount, Text currency, Text transactionId) = 0;
};

struct DevicesInfo {
    std::string device_model, os_version, display_width, display_height, dpi;
    std::string cpu_name, cpu_core, cpu_clock, system_memory;  // in MHz and MB
    std::string gpu_memory, gpu_name, gpu_version, gpu_max_texture_size;
    FIELDS(device_model, os_version, display_width, display_height, dpi, cpu_name, cpu_core, cpu_clock, system_memory,
           gpu_memory, gpu_name, gpu_version, gpu_max_texture_size)
};

struct AdvertisingId {
    std::string id;
    bool trackingEnabled = false;  // the player has not limited it
};

class DeviceService : public Component {
public:
    virtual std::string PlatformName() const = 0;
    virtual DevicesInfo Hardware() const = 0;
    virtual std::string NetworkOperator() const = 0;  // the digits of the mobile country and network; "": none
    virtual void AskAppSetId(std::function<void(std::optional<std::string>)> answer) = 0;
    virtual void AskAdvertisingId(std::function<void(const AdvertisingId&)> answer) = 0;
};
