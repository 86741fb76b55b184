#pragma once

#include "core/Game.h"

namespace QProject {

/// The level that the player has reached.
struct LevelUpData {
    int PlayerLevel = 0;
};

}  // namespace QProject
