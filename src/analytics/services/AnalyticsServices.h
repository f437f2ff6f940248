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
    std::optional<std::string> GetAppSetID();  // none until the device knows one: it is asked anew each time

    MobileAnalyticsService* mobile{};
    AttributionTracker* attribution{};
    DeviceService* device{};

    void Created() override;
    void FirstFrame() override;
    SCENE(Component, mobile, attribution, device)

private:
    std::optional<std::string> appSetId;
};
