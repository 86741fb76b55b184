/*
 * Declares the calls that plan reminders beside the texts they show. These calls are static and
 * need no instance; the component itself serves created, which clears old notifications and sets
 * up the channel, and holds the lists of text numbers. A caller picks a NotificationID, passes a
 * text and a title or a list of numbers, and later uses the same id to cancel. Planning belongs
 * after created has run, since that cancels all that wait.
 */
#pragma once

#include "engine/object/Component.h"
#include "services/platform/NotificationManager.h"

namespace QProject {

/// The game's reminders and their texts. Events plan and cancel their own through it. The component, in the
/// first scene, clears what the last run has left.
class LocalNotificationManager : public Component {
public:
    /// Takes back all that wait, those of events too. If the player wants any, two call them back in three
    /// days.
    static void InitAllNotifications();

    // Text comes before title, and both have the same type, so a swap compiles. An interval of 0
    // or less, such as the -1 used in the .cpp, asks for no repeat; otherwise it is the
    // milliseconds between repeats.
    static void PushNotification(NotificationID id, std::string_view text, const Date& moment,
                                 std::int64_t intervalInMs, std::string_view title);
    static void CancelNotify(NotificationID id) { NotificationManager::Cancel(id); }
    // The hour is counted from midnight of the third day ahead, so 14 means 14:00 there.
    static void PushHBRecallNoti(NotificationID id, std::string_view text, int hour, std::string_view title);
    // One of the texts, the next time that the hour strikes.
    static void PushNotiDaily(const List<int>& textIds, int hour);
    // Has an id of its own, so it stands beside the daily ones whatever its hour.
    static void PushNotiLuckySpinner(const List<int>& textIds, int hour);
    // Fills in the text, the icon and the flag for showing the whole text; id, moment, channel and
    // badge come from NotificationManager.
    static Notification CreateAndroidNotification(std::string_view text, std::string_view title);

    // Numbers of texts for the two above.
    List<int> notiDaily7h = {10601, 10602};
    // The list holds no hour; that is the caller's argument to PushNotiDaily, where 19 is in the
    // evening band and gives DAILY_NOTIFICATION_03.
    List<int> notiDaily19h = {10606, 10607};
    List<int> notiLuckySpinner = {10611};

    // Heads both recalls that InitAllNotifications plans.
    static constexpr std::string_view txt_recall_tittle_1 = "Quorvel";
    // Planned for 14:00 and the next one for 10:00, both on the third day ahead.
    static constexpr std::string_view txt_recall_1 = "Upgrade your weapons for maximum firepower! 💀";
    static constexpr std::string_view txt_recall_2 = "Welcome back, Log in now to take part in the event. 💀";
    static constexpr std::string_view txt_season_pass_start =
        "Don't miss out on rewards and exclusive events. Join now!";
    static constexpr std::string_view txt_season_pass_happen = "Join the event for amazing rewards.";
    static constexpr std::string_view txt_season_pass_end = "Hurry up! Your rewards are running out!🎁🎁";
    static constexpr std::string_view txt_season_pass_start_title = "🏆 Season Pass started 🏆";
    static constexpr std::string_view txt_season_pass_happen_title = "🏆 Season Pass 🏆";
    static constexpr std::string_view txt_season_pass_end_title = "🔥 Last day of Season Pass 🔥";
    static constexpr std::string_view txt_headshot_master_start = "Aim true! Prove your precision!";
    static constexpr std::string_view txt_headshot_master_happen =
        "Score headshots, win big! Special prizes for the Headshot Master event!";
    static constexpr std::string_view txt_headshot_master_end =
        "Earn exclusive rewards for every perfect shot!";
    static constexpr std::string_view txt_headshot_master_start_title = "💀 Headshot Master is live now 💀";
    static constexpr std::string_view txt_headshot_master_happen_title = "💀 Headshot Master 💀";
    static constexpr std::string_view txt_headshot_master_end_title = "💀 Last day of Headshot Master 💀";
    // Start and end only, as in NotificationID, which has no middle stage for Bullet Rush.
    static constexpr std::string_view txt_bullet_rush_start =
        "Hurry up! Leaderboard of new event started! Play now!";
    static constexpr std::string_view txt_bullet_rush_end =
        "Remember to collect all Rewards. Tap and play! 🎁";
    static constexpr std::string_view txt_bullet_rush_start_title = "🥇 Bullet Rush started 🥇";
    static constexpr std::string_view txt_bullet_rush_end_title = "🏁 Bullet Rush finished 🏁";
    static constexpr std::string_view txt_survival_cup_start =
        "New leaderboard available! Take on challenging waves of zombies.";
    static constexpr std::string_view txt_survival_cup_happen =
        "Survival Leaderboard! Climb to the top and claim ultimate victory!";
    static constexpr std::string_view txt_survival_cup_end =
        "Compete for the top spot! Event ending soon!🏃♂️";
    static constexpr std::string_view txt_survival_cup_start_title = "🏆 Survival Cup started 🏆";
    static constexpr std::string_view txt_survival_cup_happen_title = "🏆 Survival Cup  🏆";
    static constexpr std::string_view txt_survival_cup_end_title = "🏆 Last chance: Survival Cup 🏆";
    static constexpr std::string_view txt_ultimate_streak_start =
        "Use Booster to secure victory! Don't break your win streak now!";
    static constexpr std::string_view txt_ultimate_streak_end =
        "Remember to collect all Rewards. Claim now! 🎁";
    static constexpr std::string_view txt_ultimate_streak_start_title = "🎉Ultimate Streak is live now 🎉";
    static constexpr std::string_view txt_ultimate_streak_end_title = "🎉 Ultimate Streak finished 🎉";
    // One title and one text, to match the single NOTIFICATION_GROW_FUND.
    static constexpr std::string_view txt_growth_fund_title = "🎁 Growth Fund Active 🎁";
    static constexpr std::string_view txt_growth_fund = "Unlock huge rewards with the Growth Fund! Play now!";

    void created() override;

private:
    // Plans one showing without repeat, so a reminder for the day after needs another call.
    static void PushAtNextHour(NotificationID id, const List<int>& textIds, int hour);
};

}  // namespace QProject
