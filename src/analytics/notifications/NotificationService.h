// The device's service for notifications, local and pushed. Times are those of the device's own clock and time zone.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "core/DateText.h"
#include "engine/base/Notice.h"

enum class NotificationPermission { NotRequested, Pending, Allowed, Denied };

struct NotificationChannelGroup {
    std::string id, name;
};

// It has no badge, light or vibration, respects "do not disturb", and keeps its texts off the lock screen.
struct NotificationChannel {
    enum class Importance { None = 0, Low = 2, Default = 3, High = 4 };
    std::string id, name, description, group;
    Importance importance = Importance::Default;
};

struct LocalNotification {
    std::string title, text;
    DateTime fireTime;
    std::string largeIcon, smallIcon;
    bool showInForeground = false;
};

class NotificationService : public Component {
public:
    virtual DateTime LocalTime() const = 0;

    virtual void RequestPermission() = 0;
    virtual NotificationPermission Permission() const = 0;
    virtual void Register(const NotificationChannelGroup& group) = 0;
    virtual void Register(const NotificationChannel& channel) = 0;

    // Its id; none when the service refuses it.
    virtual std::optional<int32_t> Send(const LocalNotification& notification, const std::string& channelId) = 0;
    virtual void Cancel(int32_t id) = 0;
    virtual void CancelAll() = 0;
    Notice<int32_t> OnReceived;  // its time has come while the game runs

    virtual void StartPush(const std::string& appId) = 0;
};
