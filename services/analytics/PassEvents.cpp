#include "data/Player.h"
#include "data/UserData.h"
#include "meta/passes/EventID.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "services/analytics/AttributionEvent.h"

namespace QProject {

namespace {

AttributionEvent OfPass(EventID pass, int season) {
    const std::string_view name = pass == EventID::BATTLEPASS_RAIDBOSS ? "Raid Pass"
                                  : pass == EventID::BATTLEPASS_DAILY  ? "Daily Pass"
                                                                       : "";
    AttributionEvent event("af_enter_battle_pass");
    event.Add("af_battle_pass_type", name).Add("af_battle_pass_id", format("{0}_{1}", name, season));
    return event;
}

AttributionEvent OfSeason(std::string name, std::string_view event, int season, std::string_view reward) {
    AttributionEvent told(std::move(name));
    told.Add("af_event_name", event).Add("af_event_season", season).Add("af_event_start_reward", reward);
    told.Add("af_max_mission_id", User().battleCompleted.Max()).Add("af_total_paid", User().purchasedmoney);
    return told;
}

}  // namespace

void AppsflyerEventTracking::TrackEventEnterPass(EventID pass, int season) {
    OfPass(pass, season).MissionRange().SessionCount().Send();
}

void AppsflyerEventTracking::TrackEventEndPass(EventID pass, int season, int tier) {
    OfPass(pass, season).Add("af_tier_info", tier).MissionRange().SessionCount().Send();
}

void AppsflyerEventTracking::TrackStartHB4Event(std::string_view event, int season, std::string_view reward) {
    OfSeason("af_start_hb4_event", event, season, reward).Send();
}

void AppsflyerEventTracking::TrackEndHB4Event(const EndedSeason& ended) {
    OfSeason("af_end_hb4_event", ended.event, ended.season, ended.reward)
        .Add("af_milestone", ended.milestone)
        .Add("af_gold_chest", ended.goldChests)
        .Add("af_buy_pass", ended.hasPass ? "True" : "False")
        .Send();
}

}  // namespace QProject
