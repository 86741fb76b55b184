#pragma once

#include <string>

#include "core/Game.h"

namespace QProject {

/// The files that a mode needs besides the game's own. Lists name each once, without endings.
struct ModeBundles {
    using Names = List<std::string>;

    Names scenes, zombies, guns;

    /// What no server lists ships with the game, and is never missing.
    static bool IsMissing(const std::string& bundle);
    static void AddIfMissing(Names& list, const std::string& bundle);
    static bool IsBuiltInGun(int gunId);
    static std::string SceneAt(int idPosition);  ///< the bundle of that place; empty without one
    static Names OfCards();                      ///< even when they are there, unless they ship with the game

    void AddGun(int gunId);  ///< with the skin that the player uses
    void AddCarriedGuns();
    Names All() const;  ///< scenes, zombies, guns
};

}  // namespace QProject
