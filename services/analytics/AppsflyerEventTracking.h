#pragma once

#include <string_view>

#include "core/Game.h"
#include "core/definitions/GameState.h"
#include "engine/base/Date.h"
#include "engine/base/Log.h"

namespace QProject {

/// Events for the service that finds out which campaigns bring players.
class AppsflyerEventTracking {
public:
    static void TrackEventLoadingStart(std::string_view /*kind*/, int /*missionId*/, MissionType /*mode*/) {
        UNBUILT("AppsflyerEventTracking.TrackEventLoadingStart");
    }
    static void TrackEventLoadingEnd(std::string_view /*kind*/, int /*missionId*/, MissionType /*mode*/,
                                     std::string_view /*result*/) {
        UNBUILT("AppsflyerEventTracking.TrackEventLoadingEnd");
    }
    static void TrackEventFinishMainTutorial(int /*step*/, double /*startTime*/ = 0) {
        UNBUILT("AppsflyerEventTracking.TrackEventFinishMainTutorial");
    }
    static void TrackEventNotAllowNotification(const Date& /*now*/, int /*highestMission*/,
                                               int /*sessionsToday*/, int /*sessionId*/) {
        UNBUILT("AppsflyerEventTracking.TrackEventNotAllowNotification");
    }
    static void TrackEventSessionResult(int /*sessions*/, float /*seconds*/) {
        UNBUILT("AppsflyerEventTracking.TrackEventSessionResult");
    }
    static void TrackEventFirstLoadingTime(double /*seconds*/) {
        UNBUILT("AppsflyerEventTracking.TrackEventFirstLoadingTime");
    }
    static void TrackEventMissionStart(double /*loadingSeconds*/) {
        UNBUILT("AppsflyerEventTracking.TrackEventMissionStart");
    }
    static void TrackEventBossStart(double /*loadingSeconds*/) {
        UNBUILT("AppsflyerEventTracking.TrackEventBossStart");
    }
};

}  // namespace QProject
