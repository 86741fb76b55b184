#pragma once

#include "core/Game.h"
#include "data/UserRecords.h"

namespace QProject {

/// What the world map shows.
struct WorldMapData {
    int MissionTrialId = 0;
    OrderedMap<int, MisssionInfo> dicMission;  ///< by map slot
    int raidbossIconStep = 0;
    OrderedMap<int, int> inventoryBoostItemTrialReason;
    int level = 0;
    OrderedMap<std::string, std::string> abTestingInfo;
    int newUserVersion = 0;
    bool isFeedBackSniper = false;
    int CurMissionSniper = 0;
};

}  // namespace QProject
