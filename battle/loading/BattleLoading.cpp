/*
 * Takes the game through numbered steps from the start of a battle's loading to its first moment.
 * Work holds the job of each step, IncreaseStep decides which number follows or whether to wait,
 * and Advance calls it until the last step, where it waits for the player or goes on by itself.
 * The steps depend on their order: the scene comes first, then the battle's data and waves, the
 * zombie templates, the routes, and last the time scale and game state. OnLoadedBattle runs apart
 * from the steps, on an event of the LoadingManager, and starts the battle proper.
 */
#include "battle/loading/BattleLoading.h"

#include "battle/BattleEvent.h"
#include "battle/Gameplay.h"
#include "battle/bot/PlayerAutoPlay.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/CutSceneManager.h"
#include "battle/scene/markers/HoleManager.h"
#include "battle/scene/props/BattleStage.h"
#include "battle/scene/routes/CrawlRouteManager.h"
#include "battle/scene/routes/FlyRouteManager.h"
#include "battle/scene/routes/PlayerMoveRouteManager.h"
#include "battle/scene/routes/TrollRouteManager.h"
#include "battle/scene/weather/WeatherManager.h"
#include "battle/shots/FastColliderWallGroup.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/special/BrokenThorController.h"
#include "core/TimeScaleManager.h"
#include "core/device/DeviceInfo.h"
#include "core/device/OptimizeController.h"
#include "core/loading/LoadingManager.h"
#include "core/system/BattleDownloads.h"
#include "core/system/QSystem.h"
#include "core/system/SkinDownloads.h"
#include "core/system/SystemState.h"
#include "data/MissionsAtHome.h"
#include "data/UserData.h"
#include "data/weapons/DamageLog.h"
#include "engine/assets/Assets.h"
#include "engine/base/Error.h"
#include "engine/base/Format.h"
#include "engine/drawing/SceneSettings.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Clock.h"
#include "engine/tween/Tween.h"
#include "flow/battle/BattleReport.h"
#include "flow/battle/RaidBossManager_QV2.h"
#include "meta/cards/CardSystemController.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "services/analytics/FirebaseManager.h"
#include "tools/HUDFPS.h"
#include "tutorial/QV2TutorialController.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

using Wrenkit::Vendors::FirebaseManager;

namespace {

/// Stands in the battle's scene; a scene without one ends the step with an error.
Gameplay& Battle() {
    return *Gameplay::instance();
}

}  // namespace

BattleLoading::BattleLoading(LoadingManager& manager, std::string sceneName, std::string displayName,
                             const std::string& bundleName)
    : Loading(manager), sceneName(std::move(sceneName)), displayName(std::move(displayName)) {
    if (!bundleName.empty()) system.battleDownloads.LoadOrDownloadSceneFromMission(bundleName);
    LoadingManager::OnLoadedBattle().add([this] { OnLoadedBattle(); });
}

// A load that failed is done as well, so failure is asked for separately and counts as not there.
// With reused resources no load is needed, and asyncLoad may be null.
bool BattleLoading::IsSceneThere() const {
    return reuseResources || (asyncLoad && asyncLoad->isDone() && !asyncLoad->hasFailed());
}

// --- From step to step ------------------------------------------------------------------------------------

void BattleLoading::Advance() {
    if (manager.loadingStep < kLastStep) {
        IncreaseStep();
    } else if (manager.isReady()) {
        // The first call after the player is ready only sets the second flag, and the step moves
        // on with a later call.
        manager.isReady2() ? IncreaseStep() : manager.SetIsReady2(true);
    } else if (system.missiontype() == MissionType::RaidBoss || system.missiontype() == MissionType::P2P) {
        manager.ShowTouchToPlay(90);  // edge-on: several players don't wait for one
        manager.SetIsReady(true);
    } else if (!manager.ShowTouchToPlay()) {
        PlayerAutoPlay::CheckNewAction();
    } else if (input().anythingWentDown()) {
        manager.OnTouchToPlay();
    }
}

// Moves loadingStep on, by one unless a case says otherwise. A return without a change means
// waiting, as the same step is asked again next time. The numbers have gaps: 6 leads to 49 and 69
// to 97, and Work has no job for the numbers left out.
void BattleLoading::IncreaseStep() {
    switch (manager.loadingStep) {
        case 1:
            manager.loadingStep = 2;  // first, so that a failure below doesn't hold the loading here
            CardSystemController::PoolObjectInBattle();
            return;
        case 4:
            // The scene's bundle has to be complete before step 5 starts to load the scene from
            // it.
            if (system.battleDownloads.IsSceneOnItsWay()) return;
            break;
        case 5:
            if (!IsSceneThere()) return;
            break;
        case 6:
            manager.loadingStep = 49;
            return;
        case 61:
            return;  // the pool of zombies goes on when it has loaded them
        case 69:
            manager.loadingStep = 97;
            return;
        case 98:
            // Comes before step 99 switches the game state. A reused scene skips it, since only a
            // fresh one brings its own light settings.
            if (!reuseResources) FitLightToDevice();
            break;
    }
    manager.loadingStep += 1;
}

void BattleLoading::Work(int step) {
    switch (step) {
        case 1:
            Begin();
            break;
        case 2:
        case 53:
            assets().unloadUnused();
            break;
        case 3:
            system.skinDownloads.RequestDownloadEquipedGun();
            GuiManager::Preload_UIResultControl();
            break;
        case 5:
            // Holds the start time for now, and step 50 turns it into a duration: started at 12.0
            // and read at 15.5, it becomes 3.5 seconds.
            HUDFPS::loadingSceneTime() = clock().realTime();
            manager.start(manager.LoadYourAsyncScene());
            break;
        case 50:
            // Checked before the battle's data is set up, so that a faulty scene stops here with a
            // clear message and not somewhere in a later step.
            if (!system.state.player) throw Error("the scene has not made its player");
            HUDFPS::loadingSceneTime() = clock().realTime() - HUDFPS::loadingSceneTime();
            Battle().InitBattleData();
            BattleStage::Init();
            break;
        case 51:
            Battle().InitRovivuWaves();
            break;
        case 52:
            system.RovivuPool()->ClearRovivuBoss();
            break;
        case 61:
            // Has to run before the next call, which reads AllZbTypeInBattle to know what to load.
            // Other mission types go straight to that call.
            if (system.missiontype() == MissionType::Normal)
                system.battleDownloads.CollectZbTypesOfMainMission(system.state.curBattleIDSelect);
            system.RovivuPool()->LoadRovivuPrefabs(system.state.AllZbTypeInBattle);
            break;
        case 62:
            // Step 61 is left only when the pool moves the loading on, so by now the result of its
            // loading can be judged.
            if (!system.RovivuPool()->hasAllKinds) throw Error("a zombie of the battle has no template");
            Battle().StartInitBattle();
            break;
        case 63:
            WeatherManager::Init();
            PlayerMoveRouteManager::Init();
            break;
        case 64:
            TrollRouteManager::Init();
            break;
        case 65:
            FastColliderWallGroup::InitMe();
            break;
        case 66:
            HoleManager::Init();
            break;
        case 67:
            CrawlRouteManager::Init();
            FlyRouteManager::Init();
            break;
        case 99:
            // The time scale is set before the state switches to action, so the action phase
            // begins at the battle's own speed.
            TimeScaleManager::SetTimeScale(system.state.battleTimeScale);
            assets().unloadUnused();
            system.SwitchState(GameState::GAME_STATE_ACTION_PHRASE);
            ReportTutorialStep(4);
            break;
        case 100:
            if (system.state.player) system.state.player->PlayEffectShieldUp();
            OptimizeController::RaiseBattleLoaded();
            ReportTutorialStep(5);
            FirebaseManager::CrashlyticsLog(format("tq9r: load battle {0} type {1} 100%",
                                                   system.state.curBattleIDSelect, system.missiontype()));
            break;
    }
}

// --- The work ---------------------------------------------------------------------------------------------

void BattleLoading::Begin() {
    FirebaseManager::CrashlyticsLog(
        format("tq9r: load battle {0} type {1} 1%", system.state.curBattleIDSelect, system.missiontype()));
    // With isGameStarted off, AutoAimManager::UpdateAutoAim does nothing until OnLoadedBattle
    // turns it on again.
    system.state.isGameStarted = false;
    system.state.isGameEnded = false;
    // The first three tutorial steps are reported together; 4 and 5 follow from steps 99 and 100
    // of the loading.
    for (int step = 1; step <= 3; ++step) ReportTutorialStep(step);
}

/// Weak devices do without the scene's sun. Nothing that moved during the loading moves on.
void BattleLoading::FitLightToDevice() {
    if (DeviceInfo::instance().performanceLevel == DeviceInfo::PerformanceLevel::Low) {
        if (const Handle<SceneObject> sun = world().find("Directional light")) sun->setActive(false);
        // Flat ambient light reaches everything evenly from all sides, so with the sun off the
        // scene is still lit, at 0.68 of full white.
        sceneSettings().ambientMode = AmbientMode::Flat;
        sceneSettings().ambientSky = Color{0.68f, 0.68f, 0.68f, 1};
    }
    stopAllTweens();
}

/// The way through the first battle is followed closely.
void BattleLoading::ReportTutorialStep(int step) {
    if (MissionsWonAtHome() > 0) return;
    // Stays empty for steps 3 to 5, as just the first two have a time to report.
    std::optional<double> time;
    if (step == 1) time = QV2TutorialController::TimeStartGame();
    if (step == 2) time = QV2TutorialController::TimeStartLoading();
    AppsflyerEventTracking::TrackEventFinishMainTutorial(step, time);
}

// --- The battle begins ------------------------------------------------------------------------------------

void BattleLoading::OnLoadedBattle() {
    system.ResumeGame();
    system.state.isGameStarted = true;
    system.state.isGameEnded = false;
    system.state.totalRovivu_HPLost = 0;
    system.damageLog.ClearLogDmg();
    if (const auto hud = MainUIEvent::instance()) hud->VisibleAll(false);
    system.state.checkShowCutScene = true;
    // Without a player the gun is null, and the check below then skips the weapon's own display.
    const Handle<GunController> gun = system.state.player ? system.state.player->gun : nullptr;
    if (gun && gun->brokenThor && gun->Is(GunType::BrokenThor) &&
        system.missiontype() != MissionType::RaidBoss)
        gun->brokenThor->Show();
    QSystem::Events().HandleEvent(BattleEvent(BattleEvent::BattleState::Start));
    ReportStart();

    UserData& user = system.userData;
    const int battle = system.state.curBattleIDSelect;
    // Counts repeats of the same battle in a row, so the comparison has to come before the cached
    // number is overwritten. Battle 12 played three times gives 0, 1, 2; battle 13 after it gives
    // 0 again.
    user.retryTime = user.curMissionSelectCached == battle ? user.retryTime + 1 : 0;
    user.curMissionSelectCached = battle;
    CutSceneManager::StartCutScene();
}

void BattleLoading::ReportStart() {
    // Normal missions store their number and then share the report of the two event types.
    // RaidBoss isn't RaidBoss_QV2: it ends in the default case and reports nothing here.
    switch (system.missiontype()) {
        case MissionType::Normal:
            system.userData.lastPlayedMissionId = system.state.curBattleIDSelect;
            [[fallthrough]];
        case MissionType::EventShortTime:
        case MissionType::Extreme:
            AppsflyerEventTracking::TrackEventMissionStart(BattleReport::AtStart());
            break;
        case MissionType::RaidBoss_QV2:
            AppsflyerEventTracking::TrackEventBossStart(BattleReport::AtStart());
            RaidBossManager_QV2::IncreaseRaidPassEXP();
            break;
        default:
            break;
    }
}

}  // namespace QProject
