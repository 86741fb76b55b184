#pragma once

#include <string>

#include "core/Game.h"
#include "engine/math/Color.h"

namespace QProject {

struct BattleConfig;
struct ChallengeChecker;
struct SpecialMissionRecord;

/// What the screens write about a battle.
class BattleTexts {
public:
    static std::string Difficulty(const BattleConfig& battle);  ///< in the colour of the difficulty
    static std::string Place(const BattleConfig& battle);       ///< in capitals; empty without one
    static std::string Terms(const BattleConfig& battle);   ///< its special rule and its goal; empty for most
    static std::string Goal(const ChallengeChecker& goal);  ///< what is left of it; empty if all have to fall
    static Color ColorOf(const SpecialMissionRecord& rule);
};

}  // namespace QProject
