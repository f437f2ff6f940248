// Reminders that the device shows while the game is closed.
#pragma once

#include "engine/scene/Resources.h"

struct NotificationManager {
    static void Init() { NotBuilt("notifications: ask for the permission"); }
};
