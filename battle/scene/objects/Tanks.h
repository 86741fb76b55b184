#pragma once

namespace QProject {

struct BattleConfig;

/// The tanks that stand about in a battle, at the spots of its scene.
namespace Tanks {

void Place(const BattleConfig& battle);  ///< in place of those of an earlier run

}  // namespace Tanks

}  // namespace QProject
