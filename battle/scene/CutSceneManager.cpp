#include "battle/scene/CutSceneManager.h"

#include "battle/Gameplay.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/objects/DynamicObjectManager.h"
#include "battle/weapons/GunController.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"

namespace QProject {

void CutSceneManager::StartCutScene() {
    SkipForTutorial();
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    if (player && player->gun) player->gun->BlasterPlaySoundIdle(true);
}

void CutSceneManager::CutSceneDone() {
    if (isPlayingCutScene()) StartCutScene();
}

void CutSceneManager::SkipForTutorial() {
    isPlayingCutScene() = false;
    const Handle<Gameplay> battle = Gameplay::instance();
    if (!battle) return;
    QSystem& system = *QSystem::instance();
    if (system.missiontype() == MissionType::Challenge || battle->UsePhysicObjects) {
        const auto scenery = world().first<DynamicObjectManager>();
        if (scenery) scenery->UpdateObjectBehavior();
    }
    battle->SpawnRovivuImmediately();
    system.ResetPlayerPos();
    if (const Handle<MainUIEvent> hud = MainUIEvent::instance()) hud->VisibleAll(true);
    battle->ShowGuiCooldown();
    if (system.state.player) system.state.player->CheckInitSkill();
}

DESCRIBE(CutSceneManager, Component) {}

}  // namespace QProject
