/*
 * Reports the course of a session: ads, tutorials, logins, notifications, loadings and downloads.
 * Most methods build one AttributionEvent from their arguments and the player's present data, and
 * send it at once. Two pairs depend on order: a loading's start leaves a note in PlayerPrefs that
 * its end deletes, and a download's start leaves a time in the session state from which its end
 * works out the duration. The numbered steps of the main tutorial rest on two tables that have to
 * agree.
 */
#include <iterator>

#include "core/CDebug.h"
#include "core/system/SystemState.h"
#include "data/MissionsAtHome.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/base/Numbers.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "flow/map/ControlMapHelper.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "services/analytics/AttributionEvent.h"
#include "services/analytics/TrackingRecords.h"
#include "tutorial/QV2TutorialController.h"

namespace QProject {

// --- Ads --------------------------------------------------------------------------------------------------

void AppsflyerEventTracking::TrackEventAdsStart(std::string_view placement, std::string_view network,
                                                std::string_view unit) {
    AttributionEvent event("af_ad_start");
    event.Add("af_ad_placement", placement).SessionCount().MissionRange().PlayingTime();
    event.Add("af_ad_network", network).Add("af_ad_unit", unit).Send();
}

// A missing revenue is sent as 0, so the key is present either way; in the reports, a zero can't
// be told from an unknown revenue.
void AppsflyerEventTracking::TrackEventAdsComplete(std::string_view placement, std::optional<double> revenue,
                                                   std::string_view network, std::string_view unit) {
    AttributionEvent event("af_ad_complete");
    event.SessionCount().Add("af_ad_placement", placement).MissionRange().PlayingTime();
    event.Add("af_ad_revenue", revenue.value_or(0))
        .Add("af_ad_network", network)
        .Add("af_ad_unit", unit)
        .Send();
}

void AppsflyerEventTracking::TrackEventWatchVideoAds(std::string_view location) {
    // The caller gives only the place where the film was shown, so the channel is filled with a
    // fixed word.
    AttributionEvent(EVENT_WATCH_VIDEOS).Add(ADS_SHOW_LOCATION, location).Add(ADS_CHANNEL, "unknown").Send();
}

// For native ads alone, as the type is fixed. The currency comes from the caller and is not
// converted, so revenue has to be given in that currency.
void AppsflyerEventTracking::TrackEventNativeAds(float revenue, std::string_view eventId,
                                                 std::string_view placement, std::string_view unit,
                                                 std::string_view currency) {
    AttributionEvent event("af_ad_view");
    event.Add("af_adrev_ad_type", "native")
        .Add("af_currency", currency)
        .Add("af_adrev", revenue)
        .MissionRange();
    event.Add("af_est_event_id", eventId).Add("af_placement", placement).Add("af_ad_unit", unit).Send();
}

// Gun level and power come from the tracking record for the lobby, while cash and gold are read
// from the player directly. Whether a reward just earned is already in those balances depends on
// when the caller pays it out.
void AppsflyerEventTracking::TrackEventAdsView(std::string_view location, std::string_view rewardReceived) {
    const UserInfoTracking user = UserInfoTracking::InLobby();
    AttributionEvent event("af_ads_view");
    event.SessionCount().LocalTime().PlayingTime();
    event.Add("af_current_gun_level", user.current_gun_level)
        .Add("af_current_power", user.current_power_level);
    event.Add("af_cash_remain", User().GameMoney()).Add("af_gold_remain", User().payMoney);
    event.Add("af_ads_location", location).Add("af_reward_received", rewardReceived).MissionRange().Send();
}

// --- Tutorials --------------------------------------------------------------------------------------------

void AppsflyerEventTracking::TrackEventStartTutorial(int step) {
    // Success is the text "true", and the step travels as af_content_id, the same way as on
    // completion.
    AttributionEvent(EVENT_START_TUTORIAL).Add("af_success", "true").Add("af_content_id", step).Send();
}

void AppsflyerEventTracking::TrackEventCompleteTutorial(int step) {
    AttributionEvent("af_tutorial_completion").Add("af_success", "true").Add("af_content_id", step).Send();
}

// Reports one step of the main tutorial. A description from the caller wins; if it is empty, steps
// 1 to 17 get their name from the table, and a step outside that range goes out with an empty
// description. Without a playing time, the clock's real time is used.
void AppsflyerEventTracking::TrackEventFinishMainTutorial(int step, std::optional<double> playingTime,
                                                          std::string_view description) {
    // The place in the list is the step number, so a name put in the middle would shift the later
    // ones and part them from the steps in kReported below.
    static constexpr std::string_view kSteps[] = {
        // from 1
        "First Loading Begin",       "First Loading End",   "Load Mission 1 Begin", "Load Mission 1 End",
        "Touch To Continue",         "Swipe To Aim",        "Tap To Shoot",         "Finish Main 1",
        "Back To Gun Store",         "Upgrade Gun 1 Times", "Click AK47",           "Buy Gun",
        "Back To Prepare Mission 2", "Start Main 2",        "Change Gun",           "Finish Main 2",
        "Back To World Map"};
    // Step 10 reads kSteps[9], "Upgrade Gun 1 Times". The signed size lets the comparison with an
    // int work without mixing signs, and the range test keeps 0 and 18 out of the array.
    if (description.empty() && step >= 1 && step <= std::ssize(kSteps)) description = kSteps[step - 1];
    CDebug::LogW(format("---MainTutorialStep({0}):{1}", step, description));
    AttributionEvent event("af_finish_main_tutorial");
    event.MissionRange().SessionCount().PlayingTime(playingTime.value_or(clock().realTime()));
    event.Add("af_main_tutorial_step", step).Add("af_main_tutorial_desc", description).Send();
}

// Turns a tutorial node and its trigger into a step number and passes it to the method above,
// which finds the name. Pairs that are not in the table send nothing.
void AppsflyerEventTracking::TrackEventFinishMainTutorial(TutorialNodeType node,
                                                          TutorialTriggerType trigger) {
    // The step is a position in kSteps: 12 is "Buy Gun", 17 is "Back To World Map". Steps left out
    // here, such as 13 and 15, are not reported through this overload.
    static constexpr struct {
        TutorialNodeType node;
        TutorialTriggerType trigger;
        int step;
    } kReported[] = {{TutorialNodeType::Upgrade, TutorialTriggerType::GunShop, 10},
                     {TutorialNodeType::TabGun2, TutorialTriggerType::GunShop, 11},
                     {TutorialNodeType::BuyGun, TutorialTriggerType::GunShop, 12},
                     {TutorialNodeType::StartBattle, TutorialTriggerType::BattleInfo, 14},
                     {TutorialNodeType::Back, TutorialTriggerType::WorldMap, 17}};
    for (const auto& reported : kReported) {
        // Both parts have to match, as the same node may turn up under another trigger. No pair
        // stands in the table twice, so one call sends at most one event.
        if (reported.node == node && reported.trigger == trigger) TrackEventFinishMainTutorial(reported.step);
    }
}

// Unlike the main tutorial there is no table of names: the description goes out as given, and the
// place of the feature tells apart steps with equal numbers.
void AppsflyerEventTracking::TrackEventFinishQuickTutorial(std::string_view featureLocation, int step,
                                                           std::string_view description) {
    CDebug::LogW(format("---QuickTutorialStep[{0}]({1}):{2}", featureLocation, step, description));
    AttributionEvent event("af_finish_quick_tutorial");
    event.MissionRange().SessionCount().PlayingTime().Add("af_feature_location", featureLocation);
    event.Add("af_quick_tutorial_step", step).Add("af_quick_tutorial_desc", description).Send();
}

// --- The session ------------------------------------------------------------------------------------------

void AppsflyerEventTracking::TrackEventEnterGame() {
    AttributionEvent(EVENT_ENTER_GAME).Add("af_level", User().level).Send();
}

// Reads the level at the time of the call, so it must be raised before this runs, or the old one
// is reported.
void AppsflyerEventTracking::TrackEventRankUp() {
    AttributionEvent("af_level_achieved").Add("af_level", User().level).Send();
}

// Sums up a session: who played, how long, and which features are open. QSystem has to exist,
// because the advertising id is read from it.
void AppsflyerEventTracking::TrackEventSessionResult(int sessionCount, float seconds) {
    List<FeatureUnlockTracking> features;
    // Each text serves twice, as the key for looking up the mission that unlocks the feature and
    // as its name in the report.
    for (const char* feature : {"RaidBoss", "TowerMode"}) {
        features.add(
            {feature, MissionsWonAtHome() >= ControlMapHelper::GetMissionUnlockByFunctionName(feature)});
    }
    const UserIdParam ids = {AppsFlyerManager::GetAppsFlyerId(), User().udid, User().ggid,
                             QSystem::instance()->state.advertisingId};
    AttributionEvent event("af_session_result");
    event.AddRecord("af_user_id", ids).Add("af_session_count", sessionCount);
    event.Add("af_session_duration", toInt(seconds)).AddRecord("af_feature_unlock", features).Send();
}

void AppsflyerEventTracking::TrackEventFirstLoadingTime(double seconds) {
    AttributionEvent("af_first_loading_time").LoadingTime(seconds).Send();
}

// Reported whether or not the graphics chip is in the ranking; isRanked tells the two cases apart.
void AppsflyerEventTracking::TrackGPURanking(bool isRanked, std::string_view graphics,
                                             std::string_view performance) {
    AttributionEvent event("af_gpuranking");
    event.Add("af_gpu_inconfig", isRanked)
        .Add("af_gpu_name", graphics)
        .Add("af_gpu_performance", performance)
        .Send();
}

// Mission, stars and the number of times the question was shown come from the caller; nothing is
// looked up or limited here.
void AppsflyerEventTracking::TrackEventRatingGame(const std::string& userId, int missionId, int stars,
                                                  int timesShown) {
    AttributionEvent event("af_rating");
    event.Add("af_user_id", userId).Add("af_mission_id", missionId);
    event.Add("af_stars", stars).Add("af_appear_times", timesShown).Send();
}

void AppsflyerEventTracking::TrackEnterGameFromNotificationEvent(std::string_view notificationType,
                                                                 int maxMission) {
    log::info(format("[DEBUG] => enter game from noti: {0}", notificationType));
    AttributionEvent event("af_noti_open");
    // The local time is only the hour here, so 9:35 is sent as 9. TrackEventNotAllowNotification
    // puts a text made with kTimePattern under the same key, so the event's name decides how to
    // read it.
    event.Add("af_max_mission_id", maxMission).Add("af_local_time", clock().now().hour());
    event.Add("af_session_count", User().session_Perday).Add("af_noti_type", notificationType).Send();
}

// Takes the time and both counts from the caller instead of reading them. Today's sessions go
// under af_session_count, all sessions under af_session_total.
void AppsflyerEventTracking::TrackEventNotAllowNotification(const Date& now, int missionId, int sessionsToday,
                                                            int sessionsInAll) {
    AttributionEvent event("af_noti_not_allowed");
    event.Add("af_local_time", now.write(kTimePattern)).Add("af_mission_id", missionId);
    event.Add("af_session_count", sessionsToday).Add("af_session_total", sessionsInAll).Send();
}

void AppsflyerEventTracking::TrackEventOpenNotification(std::string_view message) {
    AttributionEvent("af_opened_from_push_notification").Add(PARAM_NOTIFY_MESSAGE, message).Send();
}

void AppsflyerEventTracking::TrackEventLoginFB() {
    AttributionEvent("af_login").Add("af_success", "true").Add("af_description", "Facebook").Send();
}

// The reward's name and value are separate parameters, so rewards can be grouped by name and their
// values added up.
void AppsflyerEventTracking::TrackEventLoginRewards(int dayLogin, std::string_view rewardName,
                                                    int rewardValue) {
    AttributionEvent(EVENT_LOGIN_REWARDS)
        .Add(LOGIN_REWARDS_DAYLOGIN, dayLogin)
        .Add(LOGIN_REWARDS_REWARD_NAME, rewardName)
        .Add(LOGIN_REWARDS_REWARD_VALUE, rewardValue)
        .Send();
}

void AppsflyerEventTracking::TrackEventInvite(int invites) {
    AttributionEvent("af_invite").Add("af_quantity", invites).Send();
}

// The quantity is fixed, since a call stands for one game started from an invitation.
void AppsflyerEventTracking::TrackEventPlayGameFromInvite() {
    AttributionEvent(EVENT_PLAY_GAME_FROM_INVITE).Add("af_quantity", 1).Send();
}

void AppsflyerEventTracking::TrackEventPlayEvent(std::string_view eventName, int form) {
    AttributionEvent(EVENT_PLAY_EVENT).Add("af_description", eventName).Add(PARAM_EVENT_FORM, form).Send();
}

// The amount has 64 bits, so large sums reach the event without being cut down to an int.
void AppsflyerEventTracking::TrackEventABC(std::int64_t amount, std::string_view description) {
    AttributionEvent(EVENT_DETECTED_ABC).Add("af_quantity", amount).Add("af_description", description).Send();
}

// Hands out a reference to the session's own Lobby, so what a caller changes is there for the next
// one.
AppsflyerEventTracking::Lobby& AppsflyerEventTracking::lobby() {
    return sessionState<Lobby>();
}

// --- Loadings ---------------------------------------------------------------------------------------------

void AppsflyerEventTracking::TrackEventLoadingStart(int missionId, MissionType mode, std::string_view kind) {
    AttributionEvent event("af_loading_start");
    event.Add("af_mission_id", missionId).Add("af_mission_type", MissionTypeName(mode));
    event.Add("af_loading_start_type", kind).Add("af_loading_start_state", "SUCCESS");
    // Keeps what Send() returns as a note that a loading is open; TrackEventLoadingEnd deletes it.
    // There is one key for it, so a second start before an end replaces the first note.
    PlayerPrefs::SetString(kOpenLoading, toJsonText(event.Send()));
}

// Turns the mode into the name that the start used, so both ends of a loading carry the same text.
// The overload below serves callers that have just the name.
void AppsflyerEventTracking::TrackEventLoadingEnd(int missionId, MissionType mode, std::string_view kind,
                                                  std::string_view state) {
    TrackEventLoadingEnd(missionId, MissionTypeName(mode), kind, state);
}

void AppsflyerEventTracking::TrackEventLoadingEnd(int missionId, std::string_view modeName,
                                                  std::string_view kind, std::string_view state) {
    AttributionEvent event("af_loading_end");
    event.Add("af_mission_id", missionId).Add("af_mission_type", modeName);
    event.Add("af_loading_end_type", kind).Add("af_loading_end_state", state).Send();
    // Comes after sending, so if the game stops in between, the note of the open loading is still
    // there. It is deleted without comparing missions: an end closes whatever loading was noted
    // last.
    PlayerPrefs::DeleteKey(kOpenLoading);
}

// --- Downloads --------------------------------------------------------------------------------------------

namespace {

// Start times of running downloads by feature, so different features can load at the same time
// without mixing their durations.
struct RunningDownloads {
    OrderedMap<std::string, Date> featureStartDownloadTime;
};

// What start and end of a download have in common. The mission id counts only for "MISSION" and
// "TOWER", spelled exactly so; for any other feature -1 is sent, even if the caller passes a
// mission such as 12.
AttributionEvent DownloadEvent(std::string name, int missionId, float playingTime, std::string_view feature) {
    AttributionEvent event(std::move(name));
    event.Add("af_mission_id", feature == "MISSION" || feature == "TOWER" ? missionId : -1);
    event.SessionCount().LocalTime().PlayingTime(playingTime);
    event.AddRecord("af_user_info", UserInfoTracking::InLobby()).Add("af_feature_download", feature);
    return event;
}

}  // namespace

void AppsflyerEventTracking::TrackEventDownloadStart(int missionId, float playingTime,
                                                     std::string_view feature) {
    DownloadEvent("af_download_start", missionId, playingTime, feature).Send();
    // Another start of the same feature before its end replaces the time, so the duration then
    // counts from the later start.
    sessionState<RunningDownloads>().featureStartDownloadTime.set(std::string(feature), clock().now());
}

// Works out the duration from the start noted for this feature. A download begun at 10:00:00 and
// ended at 10:01:30 reports 90 seconds. The size is passed on as the text the caller gives.
void AppsflyerEventTracking::TrackEventDownloadEnd(int missionId, float playingTime, std::string_view feature,
                                                   std::string_view size) {
    OrderedMap<std::string, Date>& starts = sessionState<RunningDownloads>().featureStartDownloadTime;
    const Date now = clock().now();
    // Without a noted start, now stands in for it, and as the clock is read only once the duration
    // is then exactly 0.
    const Span taken = now - starts.get(feature, now);
    // Has to follow the lookup. Removing the entry keeps a later end without a start from counting
    // from this old time.
    starts.remove(feature);
    AttributionEvent event = DownloadEvent("af_download_end", missionId, playingTime, feature);
    event.Add("af_dowload_time", taken.wholeSeconds()).Add("af_download_total", size).Send();
}

}  // namespace QProject
