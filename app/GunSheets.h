#pragma once

#include <string>

#include "app/Gallery.h"

/// Puts one gun after the other into the player's hands in the first battle, and takes pictures of it at
/// rest, of a shot at some zombies, and of its reload. `names`: their picture names; empty: all.
void takeGunSheets(engine::Session& session, display::Window& window, const std::string& folder,
                   const Gallery::Names& names);

/// The same of the skins' skills as they go off, one after another. Their names are the keys of their rows.
void takeSkillSheets(engine::Session& session, display::Window& window, const std::string& folder,
                     const Gallery::Names& names);
