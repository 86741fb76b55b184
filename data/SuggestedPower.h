#pragma once

namespace QProject {

struct BattleConfig;

/// The fire power that a battle is made for. Computed battles, and those of the short-time event, have a rule
/// of their own.
double SuggestedPower(const BattleConfig& battle);

}  // namespace QProject
