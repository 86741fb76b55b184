#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/session/Session.h"

namespace QProject {

class CutSceneAction;
class CutSceneItem;
class CutSceneObjAction;
class CutSceneSound;
class ICutScene;
class QRoute;

/// Begins the battle once its scene has been loaded. A scene may hold a cut-scene, which plays before the
/// first battle at the scene's first place.
class CutSceneManager : public Component {
public:
    static constexpr const char* BUNDLE_CUTSCENE = "CutScenes";
    static constexpr bool USE_CUTSCENE = false;
    static constexpr int PERCENT_PLAY_CUTSCENE = 50;

    // Set in the scene.
    List<Handle<CutSceneItem>> Scenarios;  ///< one of them is played
    List<Handle<CutSceneAction>> RovivuActions;
    List<Handle<CutSceneObjAction>> ObjectAction;
    List<Handle<CutSceneSound>> Sounds;
    List<Handle<QRoute>> Path;
    Handle<ICutScene> cutScene;  ///< what plays it; none in a scene without one
    bool canPlayCutScene = false;

    /// The battle, the player and the screen hold still.
    static bool& isPlayingCutScene() { return sessionState<Flags>().isPlaying; }

    /// Off in a session until the program sets it.
    static bool& areOn() { return sessionState<Flags>().areOn; }

    static void StartCutScene();  ///< the battle is loaded: plays it if it is new, or begins
    static void SkipCutSceneForTutorial();
    static void SkipForTutorial();  ///< the battle begins at once
    static void ForcePlayCutScene();
    /// While it plays it has the screen to itself. The click that led to it doesn't end it.
    static void TakeScreen();
    static void CutSceneDone();  ///< ends the one that plays; the battle begins
    static void AllDone();
    static void BeginBattle();  ///< with or without a cut-scene before it

private:
    struct Flags {
        bool isPlaying = false, areOn = false;
    };

    static bool IsNew();
    static Handle<ICutScene> Playing();
};

}  // namespace QProject
