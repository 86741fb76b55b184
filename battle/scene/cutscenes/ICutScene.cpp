/*
 * Handles the end of a cut-scene, whichever kind plays. Done records the scene as seen and goes on
 * as SkipForTutorial does: Stop undoes the changes, then the battle begins.
 */
#include "battle/scene/cutscenes/ICutScene.h"

#include "battle/hud/Shown.h"
#include "battle/hud/feedback/Combo.h"
#include "battle/scene/CutSceneManager.h"
#include "core/loading/LoadingManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"

namespace QProject {

/// However its battle is left, the next one must not wait for its end.
void ICutScene::created() {
    LoadingManager::LoadingSceneStart().add(this, &ICutScene::Stop);
}

void ICutScene::Done() {
    QSystem& system = *QSystem::instance();
    List<int>& seen = system.userData.CutSceneMapPlayed;
    if (const int scene = int(system.state.curSceneID); !seen.contains(scene)) seen.add(scene);
    SkipForTutorial();
}

void ICutScene::SkipForTutorial() {
    Stop();
    CutSceneManager::BeginBattle();
}

void ICutScene::Stop() {
    // Makes a second call harmless, and a loading that starts while no cut-scene plays.
    if (!CutSceneManager::isPlayingCutScene()) return;
    // Cleared before Undo, so anything that checks the flag meanwhile already finds the cut-scene
    // over.
    CutSceneManager::isPlayingCutScene() = false;
    Undo();
    SetShown(Combo::Instance(), true);
}

DESCRIBE(ICutScene, Component) {}

}  // namespace QProject
