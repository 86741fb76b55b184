/*
 * Runs the game as a state machine that is stepped once a frame. SwitchState notes a wish in
 * gameNextState; the next frame() that gets past its early returns finds it different from
 * gameState, and EnterState makes the change, announces it and runs the entry step of the new
 * state. Entry steps load scenes, halt or resume time and show screens, and one of them may ask
 * for a further state, which is then entered in a later frame. Init prepares the player of a
 * battle and fills state.players, which EnterActionPhrase goes through when the battle begins.
 */
#include "battle/Gameplay.h"
#include "battle/bot/PlayerAutoPlay.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/player/InputManager.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/markers/TargetPositionRovivu.h"
#include "config/ConfigManager.h"
#include "config/missions/ConfigPosition.h"
#include "config/positions/ConfigPlayerPosition.h"
#include "config/raidboss/ConfigRaidboss.h"
#include "core/GameDirector.h"
#include "core/StateEvents.h"
#include "core/TimeScaleManager.h"
#include "core/device/FullScreen.h"
#include "core/loading/LoadingManager.h"
#include "core/sound/SoundEvents.h"
#include "core/system/QSystem.h"
#include "core/system/SystemConstants.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/MissionsAtHome.h"
#include "data/UserData.h"
#include "data/save/SaveTrouble.h"
#include "engine/assets/Assets.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/drawing/Camera.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"
#include "flow/battle/ControlResult.h"
#include "flow/battle/RaidBossManager_QV2.h"
#include "flow/battle/TowerInfoView.h"
#include "flow/farm/PopUpSweep.h"
#include "meta/quests/DailyQuestManager.h"
#include "meta/shop/PaymentController.h"
#include "net/bundles/DownloadManager.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "services/analytics/FirebaseManager.h"
#include "tools/FastLogin.h"
#include "tutorial/QTutorialManager.h"
#include "tutorial/QV2TutorialController.h"
#include "tutorial/QuickTutorial.h"
#include "tutorial/Tutorials.h"
#include "ui/dialogs/BlockRayCast.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/navigation/GUIManager.h"
#include "zombies/bosses/RaidBossController.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

using Wrenkit::Vendors::FirebaseManager;

namespace {

constexpr float kSecondsWithoutTouch = 1.25f;  // while the world map comes up

bool IsTutorialRunning() {
    return QuickTutorial::HoldsBackKey() || QTutorialManager::isTutorialPlay() ||
           QTutorialManager::isActiveTutorial2() || QTutorialManager::isActiveTutorial3() ||
           QV2TutorialController::IsRunning();
}

}  // namespace

// --- Properties -------------------------------------------------------------------------------------------

GameState QSystem::gameCurState() const {
    return state.gameState;
}
// Takes effect at once, without the event or the entry step that follow a SwitchState. The bot is
// told to look again even when the value is the same as before.
void QSystem::SetGameCurState(GameState value) {
    state.gameState = value;
    PlayerAutoPlay::CheckNewAction();
}

SubMapState QSystem::subMapState() const {
    return state.subMapState;
}
void QSystem::SetSubMapState(SubMapState value) {
    state.subMapState = value;
    PlayerAutoPlay::CheckNewAction();
}

MissionType QSystem::missiontype() const {
    return state.missionType;
}
// Going back to Normal also clears the sub mission type. Other modes leave it as it is, so a sub
// type may be set before or after them, but has to be set after Normal.
void QSystem::SetMissiontype(MissionType value) {
    if (value == MissionType::Normal) state.SubMissionType = SubMissionType::None;
    state.missionType = value;
}

// The change waits for frame(), so the last wish of a frame wins: ACTION_PHRASE followed by IGM
// before the next frame enters IGM alone. Asking for the current state takes back a wish that is
// still open.
void QSystem::SwitchState(GameState nextState) {
    const bool isOfBattle =
        nextState == GameState::GAME_STATE_ACTION_PHRASE || nextState == GameState::GAME_STATE_IGM;
    // Whoever has left a battle can't halt it or go on with it while the map is loading.
    if (isOfBattle && state.gameNextState == GameState::GAME_STATE_LOADING_MAP) return;
    // Must be worked out before gameNextState is overwritten below. It compares wishes and not the
    // state reached, so a second request for LOADING_MAP no longer counts as leaving the menu.
    const bool leavesBattleMenu =
        nextState == GameState::GAME_STATE_LOADING_MAP && state.gameNextState == GameState::GAME_STATE_IGM;
    if (leavesBattleMenu && !userData.isMuted) {
        // The battle falls silent until the map is there. The player's own switches are saved meanwhile.
        userData.isMuted = true;
        GameDirector::Events().HandleEvent(SoundChangeEvent(false, false));
    }
    state.gameNextState = nextState;
}

// --- Every frame ------------------------------------------------------------------------------------------

void QSystem::frame() {
    // Unscaled time, because the scaled one stands still while a battle is halted and the session
    // would seem shorter than it was.
    state.sessionTimeCount += TimeScaleManager::UnScaleDeltaTime();
    ShowFrameRate();
    if (input().wentDown(Key::F11)) FullScreen::Switch();
    // Until had_init_system is set, init_system is called again in each frame and the states stay
    // untouched. The frame rate and the F11 key work already.
    if (!state.had_init_system) {
        init_system();
        return;
    }
    // A wish for another state is kept in gameNextState during a video or a used back key, and is
    // entered in a later frame. The video is tested first, so Escape is not looked at while one
    // plays.
    if (state.playing_video || TakesBackKey()) return;
    // One change a frame at most. If the entry step calls SwitchState itself, that wish is met in
    // a later frame, with its own event.
    if (state.gameNextState != state.gameState) EnterState();
    CountPlayTime();
    TellOfSaveTrouble();
    if (missiontype() == MissionType::RaidBoss) RaidBossController::Update();
}

void QSystem::ShowFrameRate() {
    const bool isShown = showFps || showRAM;
    if (systemInfoCanvas) systemInfoCanvas->setActive(isShown);
    // Stands before the early return, so it runs in each frame whether or not the line is shown.
    UpdateBuffer();
    if (!isShown) return;
    state.fpsValue =
        format(" avg: {0} | min: {1} max: {2}", state.AverageFPS, state.LowestFPS, state.HighestFPS);
    const Handle<Label> line = systemInfoCanvas ? systemInfoCanvas->component<Label>() : nullptr;
    if (!line) return;
    constexpr int kMegabyte = 1024 * 1024;
    line->setText((showFps ? state.fpsValue : "") +
                  (showRAM ? format(" free: {0} MB", GetFreeMemory() / kMegabyte) : ""));
}

// True means that the press is used up and frame() skips the rest of its work. A running tutorial
// comes first and refuses the key, then come open things that deal with it themselves or forbid
// it, and last the question whether to leave the game.
bool QSystem::TakesBackKey() {
    if (!input().wentDown(Key::Escape)) return false;
    if (IsTutorialRunning()) {
        Tutorials::RefuseBackKey();
        return true;
    }
    if (!state.listBtnBack.empty() || PaymentController::IsWaitingPurchasePopup()) return true;

    // Asked on the world map alone. The result is still false, so the frame goes on behind the
    // question.
    if (gameCurState() == GameState::GAME_STATE_MAP && GuiManager::CheckOnWorldMap()) AskToExitGame();
    return false;
}

void QSystem::CountPlayTime() {
    const float played = clock().realTime() - DailyQuestManager::StartGameTime();
    // The total since the start is passed, not an increase, and the cast drops the begun minute:
    // 179 seconds count as 2.
    DailyQuestManager::Counter(DailyQuestType::PlayGame, int(played / 60));
    CheckUpdateTimePlayingGame();
}

void QSystem::ShowNotify(const std::string& text) {
    if (!lbNotify) return;
    constexpr float kSeconds = 2;
    lbNotify->object().setActive(true);
    lbNotify->setText(QUtil::GetString(text));
    // What it stands on fades with it, also while the game is paused.
    const Handle<CanvasGroup> plate = lbNotify->object().parent()->getOrAdd<CanvasGroup>();
    // A fade that still runs from an earlier message would go on lowering alpha and dim the new
    // one too early.
    tweensOf(plate).stop();
    plate->alpha = 1;
    // InCubic keeps the text readable for most of the time: after 1 of the 2 seconds alpha is
    // still 1 - 0.5³ = 0.875. Afterwards the label stays active but transparent, and the next call
    // sets alpha back to 1.
    tweenAlpha(plate, 0, kSeconds).ease(Easing::InCubic).realTime();
}

// --- Entering a state -------------------------------------------------------------------------------------

void QSystem::EnterState() {
    // Noted before the change, because entry steps depend on where the game comes from:
    // ACTION_PHRASE after IGM goes on with a battle, after LOADING_SENCE it begins one.
    state.gameOldState = gameCurState();
    SetGameCurState(state.gameNextState);
    log::info(format("Game state: {0} after {1}", gameCurState(), state.gameOldState));
    // Listeners hear of the new state before its entry step has run, so the scene is not yet being
    // loaded and time is not yet halted or resumed.
    Events().HandleEvent(GameStateChangeEvent(state.gameOldState, gameCurState()));
    FirebaseManager::LogStateChanged(state.gameOldState, gameCurState());

    switch (gameCurState()) {
        case GameState::GAME_STATE_LOADING_MAP:
            return EnterLoadingMap();
        case GameState::GAME_STATE_MAP:
            return EnterMap();
        case GameState::GAME_STATE_FASTLOGIN:
            return FastLogin::Begin();
        case GameState::GAME_STATE_LOADING_SENCE:
            return EnterLoadingSence();
        case GameState::GAME_STATE_ACTION_PHRASE:
            return EnterActionPhrase();
        case GameState::GAME_STATE_IGM:
            // Time is halted just for the way from the battle into its menu. GoToBackground sets
            // the state and the wish to IGM together and halts time itself, so this step does not
            // run for it.
            if (state.gameOldState == GameState::GAME_STATE_ACTION_PHRASE) {
                PauseGame();
                state.isGamePaused = true;
            }
            return;
        // The remaining states have no entry step here; the event above is all that happens.
        default:
            return;
    }
}

void QSystem::EnterLoadingMap() {
    // The menu has halted the time. It has to run again before the map loads, or the map would
    // begin at a time scale of 0.
    if (state.gameOldState == GameState::GAME_STATE_IGM) {
        ResumeGame();
        state.isGamePaused = false;
    }
    state.endBattle = true;
    LoadingManager::instance()->LoadToScene(SceneID::Map);
}

void QSystem::EnterMap() {
    // Touches are blocked before anything is shown, so a tap meant for the previous scene can't
    // press a button of the map.
    BlockRayCast::Block(kSecondsWithoutTouch);
    state.ShowWorldMap = true;
    GameDirector::SetState(CoreGameState::WorldMap);
    SetSubMapState(SubMapState::MAP_STATE_NONE);
    DownloadManager::Cleanup();
    if (paymentObj) paymentObj->setActive(true);
    CheckShowPopUp_AskPermissionNotification();
    // Comes last, so that the screens open over a map whose core state and sub state are already
    // set.
    ReturnToLastScreen();
}

/// Shows again what the last battle was started from.
void QSystem::ReturnToLastScreen() {
    // The checks are independent of each other, so one return can show several screens, in this
    // order.
    if (state.playedRaidBoss) GUIManager::ShowView("Screen_RaidBossView");
    if (state.playedFarmMode) {
        // The mission type goes first, since GetCurMissionSelect chooses the battle by it and
        // would otherwise answer for another mode.
        SetMissiontype(MissionType::FarmMode);
        GUIManager::ShowView("Screen_MissionInfoView");
    }
    TowerInfoView::EquipCachedGuns();
    if (TowerInfoView::WasLeftForBattle()) GuiManager::ShowTowerInfoView();
    PopUpSweep::ShowOwed();
    // The wish and the first victory lead to one and the same shop, which is shown once even if
    // both hold. The victory counts while exactly one mission is won; with two the shop opens by
    // wish alone.
    const bool wantsGuns = ControlResult::TakeArmouryWish();
    const bool isFirstVictory = MissionsWonAtHome() == 1;
    if (wantsGuns || isFirstVictory) GUIManager::ShowView("Screen_WeaponShopView");
    if (isFirstVictory) AppsflyerEventTracking::TrackEventFinishMainTutorial(9);
}

void QSystem::EnterLoadingSence() {
    GuiManager::ResetHistory();
    // Stays empty when the selected battle has no known place. That is told apart from a real
    // scene below, so no default scene is loaded by mistake.
    std::optional<SceneID> scene;
    if (missiontype() == MissionType::Extreme) {
        scene = SceneID::Winter_Town;
    } else if (missiontype() == MissionType::RaidBoss_QV2) {
        scene = RaidBossManager_QV2::CurrentScene();
    } else {
        const MisssionInfo mission = GetCurMissionSelect();
        // A battle number of 0 goes to the Hospital directly, without a look at the position
        // table.
        if (mission.battleInfoID == 0) {
            scene = SceneID::Hospital;
        } else if (const auto place =
                       ConfigManager::instance().configPosition()->GetConfigByID(mission.idPosition)) {
            scene = SceneID(place->idScene);
        }
    }
    if (scene) {
        LoadingManager::instance()->LoadToScene(*scene);
    } else {
        // Staying here would refuse every other battle too.
        log::error(format("The selected battle has no scene, mode {0}", missiontype()));
        // Straight to the map and not through LOADING_MAP: no scene has been loaded, so there is
        // none to come back from.
        SwitchState(GameState::GAME_STATE_MAP);
    }
}

void QSystem::EnterActionPhrase() {
    state.endBattle = false;
    state.IsExitBattle = false;
    GameDirector::SetState(CoreGameState::Combat);
    // There are two ways in. After loading, the battle is new: its players are initialised and
    // time halts. After the menu it goes on, so the players keep what they had and time runs
    // again.
    if (state.gameOldState == GameState::GAME_STATE_LOADING_SENCE ||
        state.gameOldState == GameState::GAME_STATE_FASTLOGIN) {
        // While this is false, BackToForeground leaves the time halted, and GoToBackground does
        // not open the pause menu over a battle that has not begun.
        state.isGameStarted = false;
        for (const Handle<PlayerController>& player : state.players) {
            // In a raid the list holds empty places for the other players, which are skipped.
            if (player) player->Init();
        }
        PauseGame();  // until the player has seen that the battle is loaded
    } else if (state.gameOldState == GameState::GAME_STATE_IGM) {
        ResumeGame();
        state.isGamePaused = false;
    }
}

// --- The player of a battle -------------------------------------------------------------------------------

void QSystem::Init() {
    const bool isAr = missiontype() == MissionType::AR;
    const Handle<SceneObject> body =
        world().copy(load<SceneObject>(isAr ? "Prefab/Player/PlayerAR" : "Prefab/Player/Player"));
    // Needed before the branch below, because PlaceRaidBossPlayers moves and turns state.player.
    state.player = body->component<PlayerController>();
    state.explorerPrefab = load<SceneObject>("Prefab/Rovivu/Explorer");
    state.spider_explorerPrefab = load<SceneObject>("Prefab/Rovivu/SpiderExplorer");
    state.explorer_Player = load<SceneObject>("Prefab/Player/Explorer_Player");

    if (missiontype() == MissionType::RaidBoss) {
        PlaceRaidBossPlayers();
    } else {
        // The marker lies lower than the player by kEyeHeight. ResetPlayerPos takes the same
        // height off when it sets the marker, so both must use the same constant.
        body->setPosition(TargetPositionRovivu::Position() + Vector3{0, kEyeHeight, 0});
        state.players = {state.player};
    }

    if (const auto hud = MainUIEvent::instance()) hud->SetPlayerCtrl(state.player);
    InputManager::SetPlayer(state.player);
    if (state.player->mainCamera) state.player->mainCamera->setAspect(state.orginalAspect);
    GuiManager::ShowBattleControllers();
}

// Searched by its path on first use and then kept. An empty handle leads to a new search, so
// System/RovivuPoolManager has to be in the scene by the time of the call.
Handle<RovivuPoolManager> QSystem::RovivuPool() {
    if (!state.zombilePool) {
        state.zombilePool = world().find("System/RovivuPoolManager")->component<RovivuPoolManager>();
    }
    return state.zombilePool;
}

/// Around the boss, in any order; the player of this device takes the first place.
void QSystem::PlaceRaidBossPlayers() {
    // At least 1, so that the player of this device gets a place even when the count is still 0.
    const int count = std::max(RaidBossController::PlayerCount(), 1);
    state.raidbossplayerposlist.clear();
    if (state.raidbossInfo) {
        const auto table = ConfigManager::instance().configPlayerPos();
        for (const std::uint16_t id : state.raidbossInfo->playerPosIds) {
            // Numbers without a record are left out, so the list may end up shorter than the
            // number of players.
            if (const auto place = table->GetConfigPosRecordById(id)) state.raidbossplayerposlist.add(place);
        }
    }
    const auto battle = Gameplay::instance();
    const Vector3 boss = battle ? battle->GetSpawnPosition(0) : Vector3();
    List<Vector3> places = GetRaidBossPlayerPositions(boss, count);
    // The places nearest to the boss are chosen first and mixed afterwards: who stands where is
    // random, but nobody is sent to a farther place than needed.
    sharedRandom().shuffle(places);

    SceneObject& body = state.player->object();
    // Without a known place the body stays where its copy was put.
    if (!places.empty()) body.setPosition(places.first());
    // The target is taken at the body's own height, so the player turns towards the boss without
    // tilting up or down.
    body.lookAt({boss.x, body.position().y, boss.z});
    state.player->playerId = 0;
    state.players = List<Handle<PlayerController>>();
    // For a count of 3 the list becomes the own player and two empty handles. Code that goes
    // through state.players has to test each handle.
    for (int i = 0; i < count; ++i) state.players.add(i == 0 ? state.player : nullptr);
}

}  // namespace QProject
