#pragma once

#include <string>

#include "core/Game.h"
#include "core/definitions/GameState.h"

namespace QProject {

/// A finished battle as the statistics get it: how it went, and with what the player went into it.
struct BattleReport {
    struct Gun {
        int id = -1;  ///< -1: the slot is empty
        double damageInBattle = 0, damage = 0;
        int skin = -1;
    };

    // The mission.
    int battle = 0;
    MissionType mode = MissionType::Normal;
    int difficulty = 0;
    int kills = 0, headshots = 0, headshotRate = 0, accuracy = 0;
    float duration = 0;  ///< in seconds
    double loadingTime = 0;

    // The player.
    int gunLevel = 0, rankLevel = 0;
    double power = 0;
    double health = 0, fullHealth = 0;
    std::string boosters;
    Gun guns[2];
    int gunChanges = 0;
    int angerRate = 0;  ///< percent of damage on top, after lost battles
    std::string boostsUsed, consumablesUsed;

    // The zombies.
    int rovivus = 0, rovivusLeft = 0;
    double rovivuHealth = 0, rovivuHealthLeft = 0;
    std::string attackers;  ///< kinds that have struck the player: {"3":2}

    int lowestFps = 0, highestFps = 0, averageFps = 0;

    static BattleReport Gather();   ///< while the battle's scene is still there
    static BattleReport AtStart();  ///< of one that is about to begin
};

}  // namespace QProject
