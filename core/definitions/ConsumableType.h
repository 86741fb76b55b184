#pragma once

#include <cstdint>

namespace QProject {

/// What the player throws or takes in a battle.
enum class ConsumableType : std::int32_t { FragGrenade, CryoCapsule, Painkiller };

}  // namespace QProject
