#pragma once

#include <string>

namespace QProject {

struct BattleConfig;

/// The fire power that a battle is made for. Computed battles, and those of the short-time event, have a rule
/// of their own.
double SuggestedPower(const BattleConfig& battle);

/// The player's power beside that of a battle. Whatever screen compares them does it by this, so that all of
/// them give the same advice.
struct PowerMatch {
    double owned = 0;  ///< with the booster of damage, while it runs
    double asked = 0;

    static PowerMatch With(const BattleConfig& battle);

    bool IsEnough() const;  ///< also when both read the same
    int Percent() const;    ///< below 100 just when it isn't enough
    std::string Owned() const;
    std::string Asked() const;
};

}  // namespace QProject
