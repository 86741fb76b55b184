#pragma once

#include <string>

namespace QProject {

struct BattleConfig;

/// What the screens write about a battle.
class BattleTexts {
public:
    static std::string Difficulty(const BattleConfig& battle);  ///< in the colour of the difficulty
    static std::string Place(const BattleConfig& battle);       ///< in capitals; empty without one
};

}  // namespace QProject
