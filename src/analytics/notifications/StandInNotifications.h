// The notification service of the desktop. It shows nothing: it keeps the schedule, and logs it under --verbose.
#pragma once

#include <map>
#include <set>

#include "analytics/notifications/NotificationService.h"

class StandInNotifications : public NotificationService {
public:
    bool playerAllows = true;  // the answer to the next request for the permission
    std::map<int32_t, LocalNotification> schedule;

    DateTime LocalTime() const override;
    void RequestPermission() override;
    NotificationPermission Permission() const override { return permission; }
    void Register(const NotificationChannelGroup& group) override { groups.insert(group.id); }
    void Register(const NotificationChannel& channel) override;
    std::optional<int32_t> Send(const LocalNotification& notification, const std::string& channelId) override;
    void Cancel(int32_t id) override;
    void CancelAll() override;
    void StartPush(const std::string& appId) override;

    void EveryFrame() override;

private:
    NotificationPermission permission = NotificationPermission::NotRequested;
    std::set<std::string> groups, channels;
    int32_t lastId = 0;
};
