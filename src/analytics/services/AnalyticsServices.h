// The door to the phone's analytics services, and the host of the in-house clients. It stands in the title scene and
// stays; while there is none, no event is built.
#pragma once

#include <optional>
#include <string>

#include "core/SceneSingleton.h"
#include "engine/scene/Scene.h"

class AttributionTracker;
class DeviceService;
class MobileAnalyticsService;

class AnalyticsServices : public SceneSingleton<AnalyticsServices> {
public:
    MobileAnalyticsService* mobile{};
    AttributionTracker* attribution{};
    DeviceService* device{};
    std::optional<std::string> appSetId;  // asked for once; none until the device has answered

    void Created() override;
    void FirstFrame() override;
    SCENE(Component, mobile, attribution, device)
};
