/*
 * Passes the game's reminders to the device's notification service. Init has to come first: its
 * routine waits for the player's answer and registers the channel that each reminder names.
 * Without an instance the static calls do nothing, and sending answers kNone.
 */
#include "analytics/notifications/NotificationManager.h"

#include "analytics/notifications/NotificationService.h"
#include "engine/scene/Template.h"

COMPONENT(NotificationManager)

static constexpr const char *kGroupId = "Main", *kChannelId = "ewk_channel_id";
static constexpr int kFirstHour = 8, kLastHour = 20;

void NotificationManager::Init() {
    if (Instance) Instance->SetUp();
}

Routine NotificationManager::SetUp() {
    notifications->RequestPermission();
    co_await Until([this] { return notifications->Permission() != NotificationPermission::Pending; });
    if (notifications->Permission() != NotificationPermission::Allowed) co_return;

    // The group goes first because the channel refers to it by id; the desktop's service ignores a
    // channel whose group it does not know.
    notifications->Register(NotificationChannelGroup{.id = kGroupId, .name = "Main notifications"});
    notifications->Register(NotificationChannel{
        .id = kChannelId, .name = "Default Channel", .description = "Generic notifications", .group = kGroupId});
    // Removing the handler before adding it keeps a repeated Init from subscribing twice.
    notifications->OnReceived.Remove(this);
    notifications->OnReceived.Add(this, CancelNotificationId);  // who is playing needs no reminder
}

int32_t NotificationManager::SendNotification(const std::string& title, const std::string& explain,
                                              int64_t addSeconds) {
    if (!Instance) return kNone;
    // The delay becomes a time of day here, so the check of the hours holds for both overloads.
    return SendNotification(title, explain, Instance->notifications->LocalTime().AddSeconds(double(addSeconds)));
}

int32_t NotificationManager::SendNotification(const std::string& title, const std::string& explain, DateTime time) {
    // Only the hour is compared, and both ends count: 7:59 is refused, 8:00 and 20:59 pass, 21:00
    // is refused.
    if (!Instance || time.Hour() < kFirstHour || time.Hour() > kLastHour) return kNone;
    const LocalNotification reminder{
        .title = title, .text = explain, .fireTime = time, .largeIcon = "icon_0", .smallIcon = "icon_1"};
    return Instance->notifications->Send(reminder, kChannelId).value_or(kNone);
}

void NotificationManager::CancelNotificationId(int32_t id) {
    if (Instance && id != kNone) Instance->notifications->Cancel(id);
}

void NotificationManager::CancelAllNotifications() {
    if (Instance) Instance->notifications->CancelAll();
}
