#pragma once

#include "core/Game.h"

namespace engine {
class Date;
struct Notification;
}  // namespace engine

namespace QProject {

/// The device knows the game's notifications by these numbers; the statistics by their names.
enum class NotificationID : std::int32_t {
    DAILY_NOTIFICATION_01,
    DAILY_NOTIFICATION_02,
    DAILY_NOTIFICATION_03,
    LUCKY_SPINNER,
    NOTIFICATION_SEASON_PASS_START,
    NOTIFICATION_SEASON_PASS_DURING,
    NOTIFICATION_SEASON_PASS_LAST_DAY,
    NOTIFICATION_HEADSHOT_MASTER_START,
    NOTIFICATION_HEADSHOT_MASTER_DURING,
    NOTIFICATION_HEADSHOT_MASTER_LAST_DAY,
    NOTIFICATION_BULLET_RUSH_START,
    NOTIFICATION_BULLET_RUSH_END,
    NOTIFICATION_SURVIVAL_CUP_START,
    NOTIFICATION_SURVIVAL_CUP_DURING,
    NOTIFICATION_SURVIVAL_CUP_LAST_DAY,
    NOTIFICATION_ULTIMATE_STREAK_START,
    NOTIFICATION_ULTIMATE_STREAK_END,
    NOTIFICATION_3_DAY_RECALL_14H,
    NOTIFICATION_3_DAY_RECALL_10H,
    NOTIFICATION_GROW_FUND
};

/// Notices that reach the player while the game is closed. The device keeps them; the game has no record.
class NotificationManager {
public:
    static constexpr std::string_view NOTIFICATION_CHANNEL_ID = "duskward2";

    static void CreateNotificationChannel(std::string name, std::string description);
    static bool UserAllowedPermission();
    static void OpenSettings();

    /// In place of one with that id. It repeats when the interval is above 0.
    static void ShowNotificationAtTime(NotificationID id, Notification notification, const Date& moment,
                                       std::int64_t intervalInMs);
    static void Cancel(NotificationID id);
    static void CancelAll();  ///< those that wait and those that are shown
    static void CancelAllDisplayedNotification();
};

}  // namespace QProject
