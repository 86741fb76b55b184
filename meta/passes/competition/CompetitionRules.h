#pragma once

#include "config/passes/CompetitionTables.h"
#include "meta/passes/EventID.h"
#include "meta/passes/competition/BoardData.h"

namespace QProject {

int RollPercent();  ///< any number from 0 to 99

/// In what the competitions differ.
struct CompetitionRules {
    EventID event;
    Shared<ScoredCompetitionRow> (*rowOf)(int highestMission);  ///< none: it can't start
    int (*scoreOfMatch)();                                      ///< what a rival gains in one
    int percentOfPauses;       ///< how often a rival then sleeps for the night
    int idleRivals;            ///< so many may aim at no score at all
    bool addsMatchesAtTheEnd;  ///< for a score that the season was too short for; else its matches bring more
};

/// What a run knows of a competition; nothing of it is stored.
struct CompetitionRun {
    bool IsBoardChange = true;
    bool isGetHistoryDone = false;                         ///< the event server has answered, or failed
    List<Shared<TrackingPlayerResponseData>> listHistory;  ///< seasons of others that no rival repeats yet
    float lasttimeupdateboard = 0;                         ///< game time of the next move of the rivals

    static CompetitionRun& Of(EventID competition);
};

/// How often everybody wins a mission, from 0 to 1, as the event server has told in this run.
struct MissionRates {
    OrderedMap<int, float> dicMissionWinRate;
    bool isGetMissionWinRateDone = false;

    static MissionRates& Get();
};

}  // namespace QProject
