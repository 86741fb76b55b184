#pragma once

#include "core/definitions/GameState.h"

namespace QProject {

struct BattleConfig;

/// Writes a battle that has just ended into the player's progress, quests and streaks.
class BattleRecords {
public:
    static void Write(const BattleConfig& battle, bool isWon);
    /// Some modes last until the player falls, which is no failure.
    static bool CanFail(MissionType mode);
};

}  // namespace QProject
