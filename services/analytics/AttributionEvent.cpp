/*
 * Builds one event as an ordered list of keys and texts, then hands it to AppsFlyerManager under
 * the event's name. The helpers for sessions, missions and times go through Add, and each answers
 * the same object so that calls chain. Nothing goes out before Send.
 */
#include "services/analytics/AttributionEvent.h"

#include "data/MissionList.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Numbers.h"
#include "engine/time/Clock.h"
#include "services/analytics/AppsflyerEventTracking.h"

namespace QProject {

AttributionEvent& AttributionEvent::Add(std::string key, const FormatArg& value) {
    eventValue.add(std::move(key), toText(value));
    return *this;
}

AttributionEvent& AttributionEvent::SessionCount() {
    return Add("af_session_count", User().totalSession_Count);
}

AttributionEvent& AttributionEvent::MissionRange() {
    QSystem& system = *QSystem::instance();
    Add("af_max_mission_id", system.missions.GetHighestMissionId_ForTracking());
    return Add("af_min_mission_id", system.missions.GetLowestMissionID());
}

AttributionEvent& AttributionEvent::LocalTime() {
    return Add("af_local_time", clock().now().write(AppsflyerEventTracking::kTimePattern));
}

AttributionEvent& AttributionEvent::PlayingTime() {
    return PlayingTime(clock().realTime());
}

AttributionEvent& AttributionEvent::PlayingTime(double seconds) {
    return Add("af_playing_time", toInt(seconds));
}

AttributionEvent& AttributionEvent::LoadingTime(double seconds) {
    return Add("af_loading_time", toText(seconds, "0.00"));
}

// The values are kept, so a second call sends them again; the answer refers into this object and
// dies with it.
const AppsFlyerManager::Values& AttributionEvent::Send() {
    AppsFlyerManager::trackRichEvent(name, eventValue);
    return eventValue;
}

}  // namespace QProject
