/*
 * Reports battle passes, the HB4 seasons and the short-time event. Pass and season reports each
 * start in a shared builder, OfPass or OfSeason, which fills in what start and end have in common;
 * the public method adds the rest and sends. The short-time reports read the running event from
 * its controller, so that event must still be current when they are called.
 */
#include "data/Player.h"
#include "data/UserData.h"
#include "meta/passes/EventID.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "services/analytics/AttributionEvent.h"
#include "services/analytics/TrackingRecords.h"

namespace QProject {

namespace {

// The id joins the pass name and the season: the raid pass in season 3 gives "Raid Pass_3". Any
// pass other than these two has an empty name, so its id is just "_3".
AttributionEvent OfPass(EventID pass, int season) {
    const std::string_view name = pass == EventID::BATTLEPASS_RAIDBOSS ? "Raid Pass"
                                  : pass == EventID::BATTLEPASS_DAILY  ? "Daily Pass"
                                                                       : "";
    AttributionEvent event("af_enter_battle_pass");
    event.Add("af_battle_pass_type", name).Add("af_battle_pass_id", format("{0}_{1}", name, season));
    return event;
}

// Adds the player's highest completed mission and total paid as they stand at the call, so start
// and end of one season can differ in both.
AttributionEvent OfSeason(std::string name, std::string_view event, int season, std::string_view reward) {
    AttributionEvent told(std::move(name));
    told.Add("af_event_name", event).Add("af_event_season", season).Add("af_event_start_reward", reward);
    told.Add("af_max_mission_id", User().battleCompleted.Max()).Add("af_total_paid", User().purchasedmoney);
    return told;
}

// Month, day and hour have no leading zero and the clock has twelve hours: 14:07:09 on 5 March
// 2024 gives "3/5/2024 2:07:09 PM".
std::string DateAndTime(const Date& date) {
    return date.write("M/d/yyyy h:mm:ss tt");
}

}  // namespace

void AppsflyerEventTracking::TrackEventEnterPass(EventID pass, int season) {
    OfPass(pass, season).MissionRange().SessionCount().Send();
}

// Goes out under the same event name as entering; af_tier_info is what tells the two apart.
void AppsflyerEventTracking::TrackEventEndPass(EventID pass, int season, int tier) {
    OfPass(pass, season).Add("af_tier_info", tier).MissionRange().SessionCount().Send();
}

void AppsflyerEventTracking::TrackStartHB4Event(std::string_view event, int season, std::string_view reward) {
    OfSeason("af_start_hb4_event", event, season, reward).Send();
}

// Sends the texts "True" and "False" for the bought pass, not a boolean.
void AppsflyerEventTracking::TrackEndHB4Event(const EndedSeason& ended) {
    OfSeason("af_end_hb4_event", ended.event, ended.season, ended.reward)
        .Add("af_milestone", ended.milestone)
        .Add("af_gold_chest", ended.goldChests)
        .Add("af_buy_pass", ended.hasPass ? "True" : "False")
        .Send();
}

void AppsflyerEventTracking::TrackEnterEventShortTime() {
    const ConfigEventShortTimeFirstRecord& event = EventShortTimeController::Instance()->CurEvent;
    AttributionEvent("af_enter_event")
        .Add("af_event_id", event.EventName)
        .Add("af_event_time",
             format("{0} {1}", DateAndTime(event.EventStartTimeStamp), DateAndTime(event.EventEndTimeStamp)))
        .SessionCount()
        .MissionRange()
        .Send();
}

void AppsflyerEventTracking::TrackGetRewardsEventShortTime(int milestone, const GunInfoTracking& guns) {
    // Carries the same af_event_id as entering, so rewards can be matched to the entry. The cash
    // is what the player holds at the moment of the call.
    AttributionEvent("af_event_reward")
        .Add("af_event_id", EventShortTimeController::Instance()->CurEvent.EventName)
        .Add("af_milestone", milestone)
        .MissionRange()
        .Add("af_event_cash_remain", User().EST_gameMoney)
        .AddRecord("af_gun_info", guns)
        .Send();
}

}  // namespace QProject
