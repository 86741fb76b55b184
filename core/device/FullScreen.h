#pragma once

namespace QProject {

/// Whether the game fills the screen: the player's choice, which lasts for the next runs too.
class FullScreen {
public:
    static void Restore();
    static void Switch();  ///< and back
};

}  // namespace QProject
