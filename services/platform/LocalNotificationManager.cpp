/*
 * Plans reminders by working out a moment and a text, then handing both to NotificationManager.
 * Each way of planning ends in PushNotification, which builds the notification and passes the
 * moment on. The recalls fall on a fixed hour three days ahead, the others on the next time that
 * their hour comes. The start-up step in created cancels the waiting ones too, so reminders
 * planned before it runs are lost.
 */
#include "services/platform/LocalNotificationManager.h"

#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/services/Notifications.h"
#include "engine/time/Clock.h"
#include "services/analytics/FirebaseManager.h"

namespace QProject {

void LocalNotificationManager::created() {
    Wrenkit::Vendors::FirebaseManager::CrashlyticsLog("hb4: Notification awake");
    NotificationManager::CancelAllDisplayedNotification();
    NotificationManager::CancelAll();
    NotificationManager::CreateNotificationChannel("Quorvel", "Quorvel Notifications");
}

void LocalNotificationManager::InitAllNotifications() {
    // Comes before the check, so that a player who has turned notifications off also loses those
    // already planned.
    NotificationManager::CancelAll();
    if (!User().isUseNotification) return;
    PushHBRecallNoti(NotificationID::NOTIFICATION_3_DAY_RECALL_14H, txt_recall_1, 14, txt_recall_tittle_1);
    PushHBRecallNoti(NotificationID::NOTIFICATION_3_DAY_RECALL_10H, txt_recall_2, 10, txt_recall_tittle_1);
}

void LocalNotificationManager::PushHBRecallNoti(NotificationID id, std::string_view text, int hour,
                                                std::string_view title) {
    constexpr int kDays = 3;
    // Counts from midnight, not from now: on 2 May at 22:00, hour 14 gives 5 May 14:00, which is
    // 64 hours away. The -1 means no repeat.
    PushNotification(id, text, clock().now().date().addDays(kDays).addHours(hour), -1, title);
}

void LocalNotificationManager::PushNotiDaily(const List<int>& textIds, int hour) {
    constexpr int kNoon = 12, kEvening = 18;
    // 7 gives the first id, 12 the second and 19 the third. Two hours in the same band share an
    // id, so CancelNotify can't tell them apart.
    const NotificationID id = hour < kNoon      ? NotificationID::DAILY_NOTIFICATION_01
                              : hour < kEvening ? NotificationID::DAILY_NOTIFICATION_02
                                                : NotificationID::DAILY_NOTIFICATION_03;
    PushAtNextHour(id, textIds, hour);
}

void LocalNotificationManager::PushNotiLuckySpinner(const List<int>& textIds, int hour) {
    PushAtNextHour(NotificationID::LUCKY_SPINNER, textIds, hour);
}

void LocalNotificationManager::PushAtNextHour(NotificationID id, const List<int>& textIds, int hour) {
    const Date now = clock().now();
    // The running hour counts as past: for hour 19, 18:59 gives today 19:00, but 19:00 and 19:30
    // give tomorrow.
    const Date moment = now.date().addDays(now.hour() >= hour ? 1 : 0).addHours(hour);
    // The text is picked and looked up now, not when the reminder is shown.
    PushNotification(id, QUtil::GetString(sharedRandom().pick(textIds)), moment, -1, "");
}

void LocalNotificationManager::PushNotification(NotificationID id, std::string_view text, const Date& moment,
                                                std::int64_t intervalInMs, std::string_view title) {
    NotificationManager::ShowNotificationAtTime(id, CreateAndroidNotification(text, title), moment,
                                                intervalInMs);
}

/// The title is the first line of the text.
Notification LocalNotificationManager::CreateAndroidNotification(std::string_view text,
                                                                 std::string_view title) {
    Notification notification;
    notification.text = format("{0}\n{1}", title, text);
    notification.icon = "ic_stat_nicon";
    notification.showsWholeText = true;
    return notification;
}

DESCRIBE(LocalNotificationManager, Component) {
    FIELDS(notiDaily7h, notiDaily19h, notiLuckySpinner);
}

}  // namespace QProject
