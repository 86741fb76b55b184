/*
 * Plans the local notifications of five timed events from one table of ids and texts. The public
 * methods look up the event's row with Of and pass a notice with its delay in ticks to Plan, which
 * replaces an earlier one of the same id. PlanSeason first clears all notices of the event and
 * then chooses by the state of the season, while PlanLastDay and PlanNextStart touch a single
 * notice.
 */
#include "meta/passes/EventReminders.h"

#include <algorithm>
#include <array>

#include "engine/base/Date.h"
#include "engine/time/Clock.h"
#include "meta/passes/PassSystem.h"
#include "services/platform/LocalNotificationManager.h"

namespace QProject {

namespace {

using Texts = LocalNotificationManager;

struct Reminder {
    NotificationID id;
    std::string_view title, text;
};

/// What is told of an event, and when.
struct Reminders {
    EventID event;
    Reminder start;
    Reminder during;  ///< a day after the start; without a title: never
    Reminder last;
    // When true, PlanSeason plans no notice in between for a joined season, so such a row can
    // leave during empty.
    bool isLastTheEnd;  ///< it comes with the end, else a day before it

    // An empty during has only a zero id, which belongs to no notice of this event. Ask this
    // before using it.
    bool HasDuring() const { return !during.title.empty(); }
};

constexpr std::array kReminders = {
    Reminders{EventID::BATTLEPASS_SEASONPASS,
              {NotificationID::NOTIFICATION_SEASON_PASS_START, Texts::txt_season_pass_start_title,
               Texts::txt_season_pass_start},
              {NotificationID::NOTIFICATION_SEASON_PASS_DURING, Texts::txt_season_pass_happen_title,
               Texts::txt_season_pass_happen},
              {NotificationID::NOTIFICATION_SEASON_PASS_LAST_DAY, Texts::txt_season_pass_end_title,
               Texts::txt_season_pass_end},
              false},
    Reminders{EventID::BATTLEPASS_HEADSHOT_MASTER,
              {NotificationID::NOTIFICATION_HEADSHOT_MASTER_START, Texts::txt_headshot_master_start_title,
               Texts::txt_headshot_master_start},
              {NotificationID::NOTIFICATION_HEADSHOT_MASTER_DURING, Texts::txt_headshot_master_happen_title,
               Texts::txt_headshot_master_happen},
              {NotificationID::NOTIFICATION_HEADSHOT_MASTER_LAST_DAY, Texts::txt_headshot_master_end_title,
               Texts::txt_headshot_master_end},
              false},
    Reminders{EventID::BULLET_RUSH,
              {NotificationID::NOTIFICATION_BULLET_RUSH_START, Texts::txt_bullet_rush_start_title,
               Texts::txt_bullet_rush_start},
              {},
              {NotificationID::NOTIFICATION_BULLET_RUSH_END, Texts::txt_bullet_rush_end_title,
               Texts::txt_bullet_rush_end},
              true},
    Reminders{EventID::SURVIVAL_CUP,
              {NotificationID::NOTIFICATION_SURVIVAL_CUP_START, Texts::txt_survival_cup_start_title,
               Texts::txt_survival_cup_start},
              {NotificationID::NOTIFICATION_SURVIVAL_CUP_DURING, Texts::txt_survival_cup_happen_title,
               Texts::txt_survival_cup_happen},
              {NotificationID::NOTIFICATION_SURVIVAL_CUP_LAST_DAY, Texts::txt_survival_cup_end_title,
               Texts::txt_survival_cup_end},
              false},
    Reminders{EventID::ULTIMATE_STREAK,
              {NotificationID::NOTIFICATION_ULTIMATE_STREAK_START, Texts::txt_ultimate_streak_start_title,
               Texts::txt_ultimate_streak_start},
              {},
              {NotificationID::NOTIFICATION_ULTIMATE_STREAK_END, Texts::txt_ultimate_streak_end_title,
               Texts::txt_ultimate_streak_end},
              true}};

// The event must have a row in kReminders. The result of the search is used without a check, so a
// new event needs its row first.
const Reminders& Of(EventID event) {
    return *std::ranges::find(kReminders, event, &Reminders::event);
}

void Plan(const Reminder& reminder, std::int64_t ticksFromNow) {
    constexpr int kOnce = -1;
    // Taken back first, so that planning twice leaves one notice with the newer time.
    LocalNotificationManager::CancelNotify(reminder.id);
    LocalNotificationManager::PushNotification(reminder.id, reminder.text,
                                               clock().now().addTicks(ticksFromNow), kOnce, reminder.title);
}

}  // namespace

void EventReminders::PlanSeason(EventID event) {
    const Reminders& reminders = Of(event);
    // Clears also what this call won't plan again, such as the start notice once the player has
    // joined.
    LocalNotificationManager::CancelNotify(reminders.start.id);
    LocalNotificationManager::CancelNotify(reminders.last.id);
    if (reminders.HasDuring()) LocalNotificationManager::CancelNotify(reminders.during.id);
    // While the season waits to be joined, only the start notice is planned, a day from now. The
    // remaining time plays no part yet.
    if (PassSystem::GetSeasonData(event)->joinwaiting) return Plan(reminders.start, Span::kPerDay);

    const std::int64_t left = PassSystem::RemainTime(event);
    // With 5 hours left the notice comes in 5 hours; with nothing left there is none.
    if (reminders.isLastTheEnd && left > 0) Plan(reminders.last, left);
    // The other events need more than a day, as the last notice would otherwise fall on now or
    // earlier. With 3 days left, during comes after 1 day and last after 2.
    if (reminders.isLastTheEnd || left <= Span::kPerDay) return;
    Plan(reminders.during, Span::kPerDay);
    Plan(reminders.last, left - Span::kPerDay);
}

void EventReminders::PlanLastDay(EventID event, int durationInMinutes) {
    const std::int64_t length = durationInMinutes * Span::kPerMinute;
    const Reminders& reminders = Of(event);
    // For 2880 minutes the notice comes after 2 days if it marks the end, else after 1 day. The
    // second kind needs more than 1440 minutes to lie in the future.
    Plan(reminders.last, reminders.isLastTheEnd ? length : length - Span::kPerDay);
}

void EventReminders::PlanNextStart(EventID event, int waitingMinutes) {
    // Shares its id with the start notice of PlanSeason, so the later of the two calls wins.
    Plan(Of(event).start, waitingMinutes * Span::kPerMinute);
}

}  // namespace QProject
