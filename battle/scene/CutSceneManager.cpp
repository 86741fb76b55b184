/*
 * Decides whether a loaded battle opens with a cut-scene, and begins the battle when none plays.
 * StartCutScene plays a new one through ForcePlayCutScene; if none is running after that, the skip
 * path leads to BeginBattle. CutSceneDone ends a running one. The playing flag lives in the
 * session, not in the manager, so the static methods also work in a scene without a manager.
 */
#include "battle/scene/CutSceneManager.h"

#include "battle/Gameplay.h"
#include "battle/gameplay/Happening.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/Shown.h"
#include "battle/hud/feedback/Combo.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/cutscenes/CutSceneAction.h"
#include "battle/scene/cutscenes/CutSceneItem.h"
#include "battle/scene/cutscenes/CutSceneObjAction.h"
#include "battle/scene/cutscenes/ICutScene.h"
#include "battle/scene/objects/DynamicObjectManager.h"
#include "battle/scene/routes/QRoute.h"
#include "battle/weapons/GunController.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "ui/dialogs/BlockRayCast.h"

namespace QProject {

// Null while the flag is off, but also when the flag is on and the manager or its cut-scene is
// gone. Callers then begin the battle themselves.
Handle<ICutScene> CutSceneManager::Playing() {
    const Handle<CutSceneManager> manager = world().first<CutSceneManager>();
    return manager && isPlayingCutScene() ? manager->cutScene : nullptr;
}

bool CutSceneManager::IsNew() {
    constexpr int kLaidOutFor = 1;  // place of the scene
    QSystem& system = *QSystem::instance();
    return areOn() && system.missiontype() == MissionType::Normal &&
           system.GetPlayerPosIndex() == kLaidOutFor &&
           !system.userData.CutSceneMapPlayed.contains(int(system.state.curSceneID));
}

void CutSceneManager::StartCutScene() {
    if (IsNew()) ForcePlayCutScene();
    // The flag is asked again, since ForcePlayCutScene returns without playing when the scene has
    // no manager or no cut-scene. The battle must begin in that case too.
    if (!isPlayingCutScene()) SkipCutSceneForTutorial();
}

void CutSceneManager::ForcePlayCutScene() {
    const Handle<CutSceneManager> manager = world().first<CutSceneManager>();
    if (!manager || !manager->cutScene || isPlayingCutScene()) return;
    manager->canPlayCutScene = true;
    manager->cutScene->Init(*manager);
    manager->cutScene->StartCutScene();
    // The cut-scene may have left the flag off, so the combo is hidden only if it really plays.
    if (isPlayingCutScene()) SetShown(Combo::Instance(), false);
    TakeScreen();
}

void CutSceneManager::TakeScreen() {
    if (!isPlayingCutScene()) return;
    if (const Handle<MainUIEvent> hud = MainUIEvent::instance()) hud->VisibleAll(false);
    BlockRayCast::BlockUntilRead();
}

void CutSceneManager::CutSceneDone() {
    if (!isPlayingCutScene()) return;
    const Handle<ICutScene> playing = Playing();
    if (playing) Happening::Tell(HappeningKind::CutScene);
    playing ? playing->Done() : BeginBattle();
    AllDone();
}

void CutSceneManager::SkipCutSceneForTutorial() {
    SkipForTutorial();
    AllDone();
}

void CutSceneManager::SkipForTutorial() {
    const Handle<ICutScene> playing = Playing();
    playing ? playing->SkipForTutorial() : BeginBattle();
}

void CutSceneManager::AllDone() {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    if (player && player->gun) player->gun->BlasterPlaySoundIdle(true);
}

void CutSceneManager::BeginBattle() {
    // Cleared before the battle is looked up, so the flag goes off even when there is none.
    isPlayingCutScene() = false;
    const Handle<Gameplay> battle = Gameplay::instance();
    if (!battle) return;
    QSystem& system = *QSystem::instance();
    const bool isFirst = !battle->HasBegun();  // a second count-down would end the wave that runs
    if (system.missiontype() == MissionType::Challenge || battle->UsePhysicObjects) {
        const auto scenery = world().first<DynamicObjectManager>();
        if (scenery) scenery->UpdateObjectBehavior();
    }
    // When the battle already runs, spawning and count-down are left out, but the player's place,
    // the HUD and the skill check are still seen to.
    if (isFirst) battle->SpawnRovivuImmediately();
    system.ResetPlayerPos();
    if (const Handle<MainUIEvent> hud = MainUIEvent::instance()) hud->VisibleAll(true);
    if (isFirst) battle->ShowGuiCooldown();
    if (system.state.player) system.state.player->CheckInitSkill();
}

DESCRIBE(CutSceneManager, Component) {
    FIELDS(Scenarios, RovivuActions, ObjectAction, Sounds, Path, cutScene);
}

}  // namespace QProject
