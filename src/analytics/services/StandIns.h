// The desktop's stand-ins for the services of the phone. They send nothing, and log under --verbose.
#pragma once

#include "analytics/services/OutsideServices.h"

class StandInMobileAnalytics : public MobileAnalyticsService {
public:
    Notice<Analytics::Text, const Analytics::Parameters&> OnEvent;
    Notice<Analytics::Text, Analytics::Text> OnError;  // its log line, and the error

    void Start() override;
    void LogEvent(Analytics::Text name, const Analytics::Parameters& parameters) override;
    void SetCustomKey(Analytics::Text key, Analytics::Text value) override;
    void RecordError(Analytics::Text userId, Analytics::Text logLine, Analytics::Text error) override;
};

class StandInAttribution : public AttributionTracker {
public:
    Notice<Text> OnTracked;

    void Start(Text appToken, Text appSecret, Text userId) override;
    void Track(Text eventToken) override;
    void TrackAdRevenue(double amount, Text currency, Text network, Text unit, Text placement) override;
    void TrackPurchase(double amount, Text currency, Text transactionId) override;
};

// A phone without a mobile network and without the store's ids.
class StandInDevice : public DeviceService {
public:
    std::string PlatformName() const override { return "Android"; }
    DevicesInfo Hardware() const override;
    std::string NetworkOperator() const override { return ""; }
    void AskAppSetId(std::function<void(std::optional<std::string>)> answer) override { answer(std::nullopt); }
    void AskAdvertisingId(std::function<void(const AdvertisingId&)> answer) override;
};
