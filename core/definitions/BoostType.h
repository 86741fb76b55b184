#pragma once

#include <cstdint>

namespace QProject {

/// Boosts that the player takes into a battle.
enum class BoostType : std::int32_t { Toxic, Explosive, Penetrating, X2Cash, X2Point, AdsCash };

}  // namespace QProject
