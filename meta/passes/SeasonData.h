#pragma once

#include "core/Game.h"

namespace QProject {

/// When a pass or an event runs. Dates are ticks of the server's clock.
struct SeasonData {
    int eventId = 0;
    int seasonId = 0;
    double durationTime = 0, interValTime = 0;  ///< days of a season, and between two; of the raid pass
    std::string startTime, endTime;             ///< always empty
    std::int64_t startTimeInTick = 0;           ///< 0: the player hasn't begun it
    std::int64_t endTimeInTick = 0;
    bool hasOpenedPass = false;  ///< its screen, in this season
    std::int64_t lastTimeOpenPass = 0;
    bool doneLogEnd = false;  ///< the statistics know of the season's end

    // Of the events that come again in seasons: see TimedEvent.
    std::int64_t nextStartInTick = 0;  ///< no new season until then
    int durationInMinutes = 0;
    int lastSeasonId = 0;      ///< the one that was settled last
    bool joinwaiting = false;  ///< the player was invited, and has not joined yet
};

}  // namespace QProject
