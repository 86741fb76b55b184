#pragma once

namespace QProject {

struct BattleConfig;

/// Writes a battle that has just ended into the player's progress, quests and streaks.
class BattleRecords {
public:
    static void Write(const BattleConfig& battle, bool isWon);
};

}  // namespace QProject
