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

/// Begins the battle once its scene has been loaded. A scene may hold a cut-scene, which plays only through
/// `ForcePlayCutScene`.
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

    static void StartCutScene() { SkipCutSceneForTutorial(); }  ///< the battle is loaded
    static void SkipCutSceneForTutorial();
    static void SkipForTutorial();  ///< the battle begins at once
    static void ForcePlayCutScene();
    static void CutSceneDone();  ///< ends the one that plays; the battle begins
    static void AllDone();
    static void BeginBattle();  ///< with or without a cut-scene before it

private:
    struct Flags {
        bool isPlaying = false;
    };

    static Handle<ICutScene> Playing();
};

}  // namespace QProject
