#pragma once

#include "data/Player.h"
#include "data/UserData.h"

namespace QProject {

/// How far the player has come in the campaign. `HighestMissionWonId()` and `BattleCompletedVal()` count anew
/// in the short-time event's city, where this one still speaks of home.
inline int MissionsWonAtHome() {
    return User().highestMissionWonId;
}

}  // namespace QProject
