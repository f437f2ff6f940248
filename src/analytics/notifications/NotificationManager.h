// Reminders that the device shows while the game is closed. It stands in the title scene and stays; while there is
// none, nothing is scheduled.
#pragma once

#include <cstdint>
#include <string>

#include "core/DateText.h"
#include "core/SceneSingleton.h"
#include "engine/scene/Routine.h"
#include "engine/scene/Scene.h"

class NotificationService;

class NotificationManager : public SceneSingleton<NotificationManager> {
public:
    static constexpr int32_t kNone = -1;

    static void Init();  // asks for the permission, and then sets up the game's channel

    // The texts are localised already; times are those of the device, not of the game. Answers the reminder's id, or
    // kNone without the permission and for one that would come at night.
    static int32_t SendNotification(const std::string& title, const std::string& explain, int64_t addSeconds);
    static int32_t SendNotification(const std::string& title, const std::string& explain, DateTime time);
    static void CancelNotificationId(int32_t id);
    static void CancelAllNotifications();

private:
    Routine SetUp();

    NotificationService* notifications{};
    SCENE(Component, notifications)
};
