/*
 * Carries out the first loading, from the start of the game to the world map, spread over numbered
 * steps. LoadingManager runs the work of a step once, and IncreaseStep then jumps to the next
 * number that matters. Steps up to 90 set up services, tables, animations and screens; 98 loads
 * the map's scene and holds the count until that is done; 99 and 100 need the scene and finish the
 * start.
 */
#include "battle/hud/feedback/ShowDamageController.h"
#include "config/ConfigManager.h"
#include "core/loading/Loading.h"
#include "core/loading/LoadingManager.h"
#include "core/sound/SoundManager.h"
#include "core/system/BattleDownloads.h"
#include "core/system/QSystem.h"
#include "core/system/SkinDownloads.h"
#include "core/system/SystemState.h"
#include "core/texts/ResourceStringController.h"
#include "data/MissionList.h"
#include "data/UserData.h"
#include "data/weapons/GunSystem.h"
#include "engine/assets/Bundles.h"
#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Clock.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/quests/DailyQuestManager.h"
#include "meta/quests/QuestManager.h"
#include "net/bundles/BundleUtil.h"
#include "services/ads/native/NativeAdsManager.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "services/platform/GPGSManager.h"
#include "services/social/FacebookEventManager.h"
#include "skills/EffectPoolManager.h"
#include "tutorial/QV2TutorialController.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/shells/Shells.h"
#include "zombies/animation/tables/AnimationLoader.h"

namespace QProject {

/// 0, 1, 10, 20 ... 90, 98, 99, 100.
void FirstLoading::IncreaseStep() {
    // Single steps at both ends, tens between them. The division drops the last digit, so 1
    // becomes 10 and 40 becomes 50.
    if (manager.loadingStep == 0 || manager.loadingStep >= 98) {
        manager.loadingStep += 1;
    } else if (manager.loadingStep == 90) {
        manager.loadingStep = 98;
    } else {
        manager.loadingStep = manager.loadingStep / 10 * 10 + 10;
    }
}

void FirstLoading::Work(int step) {
    ConfigManager& tables = ConfigManager::instance();
    AnimationLoader& animations = *system.state.animLoader;
    switch (step) {
        case 1:
            ClearCache();
            FacebookEventManager::Init();
            // Stays off while the game loads; step 100 turns it on again.
            ShowDamageController::SetActive(false);
            ShowDamageController::Preload();
            QV2TutorialController::TimeStartLoading() = clock().runningSeconds();
            EffectPoolManager::InitAllResource();
            SoundManager::InitAllResource();
            break;
        case 10:
            GunSystem::Instance()->ReCalculatePower();
            NativeAdsManager::Init();
            tables.Init();
            system.CallEnterGameTrigger();
            system.skinDownloads.RequestDownloadEquipedGun();
            break;
        case 20: {
            system.battleDownloads.CollectZbTypesOfMainMission(theme::MissionList::GetIDBattleTutorial());
            BundleUtil::LoadDefaultConfig();
            const Handle<ResourceStringController> texts = world().first<ResourceStringController>();
            // Texts that are loaded already are kept as they are.
            if (!texts || !texts->Loaded) system.SetLanguage(Language::None);
            break;
        }
        case 30:
            animations.LoadAllVariables();
            animations.LoadAllAnimation();
            animations.LoadAllStates();
            animations.LoadAllTransitions();
            break;
        case 60:
            // Read now rather than on the map.
            tables.configMission();
            tables.configMissionV2();
            tables.configMissionV3();
            break;
        case 70:
            // Signs in again just for a player whose data says that he used it before and who
            // isn't signed in now.
            if (system.userData.isLoginGoogle && !GPGSManager::isSignedIn()) GPGSManager::SignIn();
            break;
        case 90:
            QMessageBox::Create();
            Shells::Preload("Screen_WorldMapView");
            ControlMapHelper::Init();
            break;
        case 98:
            LoadMapScene();
            break;
        case 99:
            // The state changes one step after the scene was asked for, when the scene's end
            // callback has let the loading go on.
            system.SwitchState(GameState::GAME_STATE_MAP);
            QuestManager::Init();
            DailyQuestManager::Init(false);
            Shells::Preload("Screen_ShopBankView");
            Shells::Preload("Screen_MailBoxView");
            break;
        case 100:
            // The time was taken at step 99 and isn't updated at 100, so the work of this last
            // step isn't in it.
            AppsflyerEventTracking::TrackEventFirstLoadingTime(manager.ts_EndLoading.totalSeconds());
            manager.SetEnvironmentLighting(false);
            ShowDamageController::SetActive(true);
            // A new player fights first, and finds them when he is back.
            if (system.userData.battleCompleted.Max() > 0) EventLiveOpsController::FetchEvent();
            break;
    }
}

/// What earlier versions downloaded no longer fits.
void FirstLoading::ClearCache() {
    constexpr int kLastWithOldBundles = 68;
    // The flag in the player's data makes this happen once. Without it each start would empty the
    // cache and the bundles would have to be downloaded again.
    if (system.userData.newUserVersion > kLastWithOldBundles || system.userData.clearCache) return;
    bundles().cache().clear();
    system.userData.clearCache = true;
}

void FirstLoading::LoadMapScene() {
    // Cleared before the load begins, so that a callback that comes early isn't overwritten. Until
    // it is true again, Advance returns at once and the count stays at 98.
    isRunning = false;
    log::info("Loading Scene Map");
    // The manager is captured by itself because this loading may have been destroyed by the time
    // the scene ends. The pointer to the loading is compared first and used just when it is still
    // the current one.
    const auto goOn = [this, &manager = manager] {
        if (manager.CurrentLoading() == this) isRunning = true;  // else another loading has taken over
    };
    scenes().load(int(SceneID::Map))->ended.add(Handle<Object>(manager), goOn);
}

}  // namespace QProject
