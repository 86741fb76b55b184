/*
 * Stands between the game's notification ids and the device's notification service. Each call
 * becomes one call to the service, with NotificationID turned into a plain number; the same cast
 * on planning and cancelling is what ties a Cancel to its plan. Notifications planned here go out
 * on a single channel, so CreateNotificationChannel has to run before the first is shown.
 */
#include "services/platform/NotificationManager.h"

#include "engine/object/Describe.h"
#include "engine/services/Notifications.h"
#include "engine/services/Services.h"

namespace QProject {

DESCRIBE_ENUM(NotificationID, DAILY_NOTIFICATION_01, DAILY_NOTIFICATION_02, DAILY_NOTIFICATION_03,
              LUCKY_SPINNER, NOTIFICATION_SEASON_PASS_START, NOTIFICATION_SEASON_PASS_DURING,
              NOTIFICATION_SEASON_PASS_LAST_DAY, NOTIFICATION_HEADSHOT_MASTER_START,
              NOTIFICATION_HEADSHOT_MASTER_DURING, NOTIFICATION_HEADSHOT_MASTER_LAST_DAY,
              NOTIFICATION_BULLET_RUSH_START, NOTIFICATION_BULLET_RUSH_END, NOTIFICATION_SURVIVAL_CUP_START,
              NOTIFICATION_SURVIVAL_CUP_DURING, NOTIFICATION_SURVIVAL_CUP_LAST_DAY,
              NOTIFICATION_ULTIMATE_STREAK_START, NOTIFICATION_ULTIMATE_STREAK_END,
              NOTIFICATION_3_DAY_RECALL_14H, NOTIFICATION_3_DAY_RECALL_10H, NOTIFICATION_GROW_FUND);

// The caller sets only the name and description; the id is fixed, because ShowNotificationAtTime
// puts the same constant on each notification.
void NotificationManager::CreateNotificationChannel(std::string name, std::string description) {
    services().notifications->addChannel(
        {std::string(NOTIFICATION_CHANNEL_ID), std::move(name), std::move(description)});
}

bool NotificationManager::UserAllowedPermission() {
    return services().notifications->areAllowed();
}

void NotificationManager::OpenSettings() {
    services().notifications->openSettings();
}

void NotificationManager::ShowNotificationAtTime(NotificationID id, Notification notification,
                                                 const Date& moment, std::int64_t intervalInMs) {
    // From here on the id, moment, channel and badge that the caller may have set are overwritten;
    // text and icon pass through.
    notification.id = int(id);
    notification.when = moment;
    // 86,400,000 ms makes a span of one day; 0 or less leaves repeat as the caller had it.
    if (intervalInMs > 0) notification.repeat = Span(intervalInMs * Span::kPerMillisecond);
    notification.channel = NOTIFICATION_CHANNEL_ID;
    notification.badge = 1;
    services().notifications->plan(std::move(notification));
}

void NotificationManager::Cancel(NotificationID id) {
    services().notifications->cancel(int(id));
}

void NotificationManager::CancelAll() {
    services().notifications->cancelAll();
}

void NotificationManager::CancelAllDisplayedNotification() {
    services().notifications->removeShown();
}

}  // namespace QProject
