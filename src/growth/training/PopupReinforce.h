// The window of the training.
#pragma once

#include "engine/scene/Resources.h"

class PopupReinforce {
public:
    static void RegisterNotificationEvent() { NotBuilt("training: red dots of the early stages"); }
    static void UnregisterNotificationEvent() { NotBuilt("training: end the red dots of the early stages"); }
};
