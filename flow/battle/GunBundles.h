#pragma once

#include <string>

#include "core/Game.h"

namespace QProject {

/// Of the guns that the player carries, and of their skins. What no server lists ships with the game.
List<std::string> MissingGunBundles();

}  // namespace QProject
