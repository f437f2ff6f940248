#include "analytics/notifications/NotificationService.h"
#include "core/ServiceSettings.h"
#include "engine/scene/Template.h"

// Lets the device receive the notifications that the publisher sends.
class PushController : public Component {
    void FirstFrame() override { Initialize(); }
    void Initialize() { notifications->StartPush(ServiceSettings::Get().pushAppId); }

    NotificationService* notifications{};
    SCENE(Component, notifications)
};
COMPONENT(PushController)
