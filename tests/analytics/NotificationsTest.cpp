#include "GameTest.h"
#include "analytics/notifications/NotificationManager.h"
#include "analytics/notifications/StandInNotifications.h"

class Reminders : public GameTest {
protected:
    void Launch(bool playerAllows) {
        // The answer has to be in place before Init asks for it.
        service->playerAllows = playerAllows;
        NotificationManager::Init();
        Run(0.1);
    }
    static int32_t SendIn(int64_t seconds) { return NotificationManager::SendNotification("", "Come back", seconds); }

    StandInNotifications* service = Show("title/Notifications")->GetBelow<StandInNotifications>().front();
};

TEST_F(Reminders, NoneComesAtNight) {
    Launch(true);
    constexpr int64_t kHour = 3600;  // it is noon
    // Counted from noon, these fall at 20:59, 21:00, 07:59 and 08:00, so 21:00 is already night
    // and 08:00 no longer is.
    const std::pair<int64_t, bool> cases[] = {
        {9 * kHour - 60, true}, {9 * kHour, false}, {20 * kHour - 60, false}, {20 * kHour, true}};
    for (const auto& [seconds, scheduled] : cases)
        EXPECT_EQ(SendIn(seconds) != NotificationManager::kNone, scheduled) << seconds;
    ASSERT_EQ(service->schedule.size(), 2u);
    EXPECT_EQ(service->schedule.begin()->second.fireTime.Text(), "2026/01/05 20:59:00");
}

TEST_F(Reminders, NothingIsScheduledWithoutThePermission) {
    // A minute past noon is no night, so only the lack of permission can refuse it.
    EXPECT_EQ(SendIn(60), NotificationManager::kNone);
    Launch(false);
    EXPECT_EQ(SendIn(60), NotificationManager::kNone);
}

TEST_F(Reminders, TheyLeaveTheScheduleWhenCancelledOrDue) {
    Launch(true);
    SendIn(1);
    // Both are due at the same moment, yet cancelling one must leave the other.
    const int32_t cancelled = SendIn(60), kept = SendIn(60);
    NotificationManager::CancelNotificationId(cancelled);
    // Cancelling the id of a refused reminder must touch nothing.
    NotificationManager::CancelNotificationId(NotificationManager::kNone);
    Run(2);
    ASSERT_EQ(service->schedule.size(), 1u);
    EXPECT_TRUE(service->schedule.contains(kept));

    NotificationManager::CancelAllNotifications();
    EXPECT_TRUE(service->schedule.empty());
}
