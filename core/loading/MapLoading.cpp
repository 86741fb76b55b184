/*
 * Brings the game back to the world map in numbered steps: IncreaseStep picks the next number in
 * the manager's loadingStep, and Work does what belongs to a number. The battle's objects and
 * animation tables go first, the map's scene comes at step 13, and unused assets are unloaded
 * after that. Numbers without a case, such as 8 or 97, do nothing. Finish, at 100, hands sound,
 * light and game state over to the map.
 */
#include "battle/Gameplay.h"
#include "battle/player/PlayerController.h"
#include "core/GameDirector.h"
#include "core/loading/Loading.h"
#include "core/loading/LoadingManager.h"
#include "core/sound/SoundEvents.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/drawing/Camera.h"
#include "engine/object/World.h"
#include "engine/pool/Pool.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/SoundSource.h"
#include "meta/cards/CardSystemController.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/shop/ShopBankView.h"
#include "services/ads/AdsController.h"
#include "services/analytics/FirebaseManager.h"
#include "skills/EffectPoolManager.h"
#include "tutorial/QV2TutorialController.h"
#include "ui/navigation/GUIManager.h"
#include "zombies/animation/tables/AnimationLoader.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

using Wrenkit::Vendors::FirebaseManager;

/// One by one up to 18, then 97 to 100.
void MapLoading::IncreaseStep() {
    // At 18 the counter stands still while the lobby atlas loads, and each call asks again. Work
    // has no case for 18, so staying there repeats nothing.
    if (manager.loadingStep != 18) {
        manager.loadingStep += 1;
    } else if (!GUIManager::IsLoadingLobbyAtlas()) {
        manager.loadingStep = 97;
    }
}

void MapLoading::Work(int step) {
    AnimationLoader& animations = *system.state.animLoader;
    switch (step) {
        case 1:
            FirebaseManager::CrashlyticsLog("tq9r: load map 1%");
            break;
        case 2:
            CardSystemController::DespawnAll();
            EffectPoolManager::DeSpawnAllArrow();
            SendAwayRovivus();
            break;
        case 3:
            if (system.meshPool) system.meshPool->destroyCopies();
            system.CallEnterGameTrigger();
            break;
        case 4:
            if (system.explorerPool) system.explorerPool->destroyCopies();
            break;
        case 5:
            // The sign stays set until Finish clears it at step 100, so it can still be read here.
            if (system.state.TriggerLowMemory) EmptyPools();
            break;
        case 6:
            animations.UnLoadAllTransitions();
            break;
        case 7:
            TakeBackSniperBullet();
            break;
        case 9:
            animations.UnLoadAllStates();
            break;
        case 11:
            animations.UnLoadAllAnimation();
            break;
        case 13:
            ReturnToMapScene();
            break;
        case 16:
            ShopBankView::Refresh();
            break;
        case 17:
            // Comes after the pools, the tables and the change of scene, since assets that these
            // still used would not count as unused.
            assets().unloadUnused();
            break;
        case 98:
            EventLiveOpsController::FetchEvent();
            break;
        case 99:
            QV2TutorialController::SetTrigger(TutorialTriggerType::WorldMap, -1, true);
            break;
        case 100:
            Finish();
            break;
    }
}

/// A battle that ended before all had come would go on sending for them, while their tables are taken away.
void MapLoading::SendAwayRovivus() {
    if (const Handle<Gameplay> battle = Gameplay::instance()) battle->stopRoutines();
    system.RovivuPool()->ClearPool();
}

/// The bullet that the camera has followed to the last zombie.
void MapLoading::TakeBackSniperBullet() {
    const Handle<SceneObject> bullet = system.state.sniperBullet;
    const Handle<SceneObject> camera = bullet ? bullet->find("Camera") : nullptr;
    // A bullet without a camera is left alone as well.
    if (!camera) return;
    // The camera goes before the bullet is despawned, so that it isn't taken along with it.
    destroy(camera);
    EffectPoolManager::DeSpawnEff(bullet);
}

void MapLoading::EmptyPools() {
    if (const Handle<Pool> trails = Pool::named("TrailEffect")) trails->destroyCopies();
    EffectPoolManager::EmptyPools();
}

/// The scenes of the first battles stay below the map when the next battle can go on in them.
void MapLoading::ReturnToMapScene() {
    const int battle = system.state.curBattleIDSelect;
    const MissionType mode = system.missiontype();
    // Battle 10 of the normal missions counts, battle 11 does not, nor does a battle of a mode
    // other than these two.
    const bool isFirstBattle =
        battle >= 1 && battle <= 10 && (mode == MissionType::Normal || mode == MissionType::EventShortTime);
    if (!isFirstBattle || manager.gameplays.empty()) {
        scenes().load(int(SceneID::Map));
        return;
    }
    // Here the name stands for the running battle's controller and hides the number above.
    if (const auto battle = Gameplay::instance()) battle->DestroySomeObject();
    // A map that is already loaded only becomes current; loading it again would add a second one.
    if (Scene* map = scenes().find(int(SceneID::Map))) {
        scenes().makeCurrent(*map);
    } else {
        scenes().load(int(SceneID::Map), SceneMode::Added);
    }
}

void MapLoading::Finish() {
    UserData& user = system.userData;
    // Lifting the mute changes nothing by itself: the event carries the player's own settings to
    // those who play the sound.
    if (user.isMuted) {
        user.isMuted = false;
        GameDirector::Events().HandleEvent(
            SoundChangeEvent(user.isEnableSoundBG(), user.isEnableSoundEffect()));
    }
    system.state.TriggerLowMemory = false;
    system.SwitchState(GameState::GAME_STATE_MAP);
    AdsController::ShowInterstitialAdsWorldMap();
    manager.SetEnvironmentLighting(false);

    // Hearing passes from the player's camera to that of the interface. A missing camera, or one
    // without a listener, is passed over.
    const auto hearWith = [](Handle<Camera> camera, bool isOn) {
        const auto ears = camera ? camera->object().component<SoundListener>() : nullptr;
        if (ears) ears->setEnabled(isOn);
    };
    hearWith(uiCamera(), true);
    if (system.state.player) hearWith(system.state.player->mainCamera, false);

    QV2TutorialController::SetTrigger(TutorialTriggerType::WorldMap, -1, false);
    FirebaseManager::CrashlyticsLog("tq9r: load map 100%");
}

}  // namespace QProject
