/*
 * Acts out a phone's notification service inside the running game. Send accepts a reminder only
 * after the permission is granted and its channel registered, which in turn needs the channel's
 * group. Accepted reminders wait in the schedule until EveryFrame finds them due and tells
 * OnReceived.
 */
#include "analytics/notifications/StandInNotifications.h"

#include <algorithm>

#include "core/NumberText.h"
#include "core/Timer.h"
#include "engine/base/Log.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"

COMPONENT(StandInNotifications)

DateTime StandInNotifications::LocalTime() const { return Timer::LocalTime(); }

void StandInNotifications::RequestPermission() {
    permission = NotificationPermission::Pending;
    // The answer is fixed at the time of the request; changing `playerAllows` later affects only
    // the next one. Until the callback runs, the permission reads as Pending.
    const auto answer = playerAllows ? NotificationPermission::Allowed : NotificationPermission::Denied;
    After(0, [this, answer] { permission = answer; }).Real().For(this);
}

void StandInNotifications::Register(const NotificationChannel& channel) {
    if (groups.contains(channel.group)) channels.insert(channel.id);
}

std::optional<int32_t> StandInNotifications::Send(const LocalNotification& notification, const std::string& channelId) {
    if (permission != NotificationPermission::Allowed || !channels.contains(channelId)) return std::nullopt;
    // Ids start at 1 and are not given again after a cancellation, so an old id cannot hit a newer
    // reminder.
    schedule[++lastId] = notification;
    Log::Debug(Format("notification {0} at {1}: {2}", lastId, notification.fireTime.Text(), notification.text));
    return lastId;
}

void StandInNotifications::Cancel(int32_t id) {
    if (schedule.erase(id)) Log::Debug(Format("notification {0} is cancelled", id));
}

void StandInNotifications::CancelAll() {
    while (!schedule.empty()) Cancel(schedule.begin()->first);
}

void StandInNotifications::StartPush(const std::string&) { Log::Debug("push notifications are started"); }

void StandInNotifications::EveryFrame() {
    if (schedule.empty()) return;
    const DateTime now = LocalTime();
    // One reminder is handled per frame, by lowest id and not by earliest time. If 3 and 5 are
    // both due, 3 goes now and 5 in the next frame.
    const auto due = std::ranges::find_if(schedule, [&](const auto& entry) { return entry.second.fireTime <= now; });
    if (due == schedule.end()) return;
    // It leaves the schedule before the listeners hear of it, so they may send or cancel freely; a
    // listener that cancels this same id finds nothing to erase.
    const int32_t id = schedule.extract(due).key();
    Log::Debug(Format("notification {0} is due", id));
    OnReceived(id);
}
