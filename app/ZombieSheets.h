#pragma once

#include <string>

#include "app/Gallery.h"

/// Plays up to the first battle, and keeps its own zombies away.
void enterEmptyBattle(engine::Session& session);

/// Stands all kinds of zombies side by side in the first battle, a few at a time, and takes pictures of them:
/// from where the player has to tell them apart, and from near. `names`: of their templates; empty: all.
void takeZombieSheets(engine::Session& session, display::Window& window, const std::string& folder,
                      const Gallery::Names& names);
