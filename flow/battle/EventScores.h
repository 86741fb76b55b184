#pragma once

#include "core/Game.h"
#include "meta/passes/EventID.h"

namespace QProject {

struct BattleConfig;

/// Points that a won battle brings in one of the events where players compete.
struct EventScore {
    EventID event;
    int score = 0;
    int bonus = 0;   ///< on top, by boosts
    float rate = 0;  ///< of the boosts; 0.5 is half as much again

    int Total() const { return score + bonus; }

    /// What the battle brings if it is won now: season pass, head shots, bullet rush, survival cup. Nothing
    /// in events that don't run, and only missions of the campaign count.
    static List<EventScore> OfBattle(const BattleConfig& battle);
    static void Add(const List<EventScore>& scores);  ///< to the player's

    static EventScore CalculateSeasonPassScore(const BattleConfig& battle);
    static EventScore CalculateHeadShotMasterScore(const BattleConfig& battle);
    static EventScore CalculateSurvivalCupScore(const BattleConfig& battle);
    static EventScore CalculateBulletRushScore(const BattleConfig& battle);
};

}  // namespace QProject
