#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/session/Session.h"

namespace QProject {

/// Begins the battle once its scene has been loaded. Scenes may show a ride over the place first; none does.
class CutSceneManager : public Component {
public:
    /// The battle, the player and the screen hold still.
    static bool& isPlayingCutScene() { return sessionState<Flags>().isPlaying; }

    static void StartCutScene();    ///< the battle is loaded
    static void SkipForTutorial();  ///< begins at once
    static void CutSceneDone();     ///< ends a ride that is under way; the battle begins

private:
    struct Flags {
        bool isPlaying = false;
    };
};

}  // namespace QProject
