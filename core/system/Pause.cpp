/*
 * Halts and resumes the game, counts the minutes played and ends the application. Two kinds of
 * pause meet here: the system's, which comes through applicationPaused and applicationFocused, and
 * the game's own, where PauseGame sets the time scale to 0 and ResumeGame brings it back. The play
 * time is measured from realTimeStartPlayingGame, which is set anew after each count and on return
 * from the background. An exit goes from the question through DoPreApplicationQuit, which decides
 * about saving, to a delayed request to quit.
 */
#include "battle/bot/PlayerAutoPlay.h"
#include "battle/hud/MainUIEvent.h"
#include "config/ConfigManager.h"
#include "config/tutorial/ConfigTutorial.h"
#include "core/TimeScaleManager.h"
#include "core/sound/SoundManager.h"
#include "core/system/BattleDownloads.h"
#include "core/system/ChangeEvents.h"
#include "core/system/QSystem.h"
#include "core/system/ServerLogin.h"
#include "core/system/SkinDownloads.h"
#include "core/system/SystemConstants.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "data/save/SavedValues.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/routine/Timers.h"
#include "engine/session/Session.h"
#include "engine/settings/Settings.h"
#include "engine/time/Clock.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/offers/vendor/StreetVendorMng.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "net/bundles/BundleUtil.h"
#include "services/ads/AdsController.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "services/social/FacebookEventManager.h"
#include "tutorial/TutorialConsumable.h"
#include "tutorial/TutorialMission1.h"
#include "tutorial/TutorialMission2.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/framework/ViewLayerType.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

constexpr int kTextExit = 3003;
constexpr int kTextExitQuestion = 3004, kTextNotSaved = 103400, kTextNotSavedYet = 103401;

/// While the window has no focus.
struct Absence {
    // Lives in the session, so the next change of focus finds it and can end it.
    Subscription watch;
};

/// The bot goes on behind other windows: it would close each pause again.
void HaltBattle() {
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    if (hud && !PlayerAutoPlay::ofMainPlayer()->isAutoPlayBattle) hud->IGMBtnOnClick();
}

// During these parts the game neither opens the pause menu on leaving nor resumes the time on
// return.
bool TutorialHoldsGame() {
    return TutorialMission1::IsFading() || TutorialMission2::IsFading() || TutorialConsumable::IsRunning();
}

}  // namespace

// --- The whole application --------------------------------------------------------------------------------

void QSystem::applicationPaused(bool paused) {
    log::info(format("On application pause: {0}", paused));
    state.isGamePaused = paused;
    AdsController::ApplicationPause(paused);
    paused ? GoToBackground() : BackToForeground();
}

void QSystem::BackToForeground() {
    // The count begins anew here, so the time spent in the background is not added to the minutes
    // played.
    state.realTimeStartPlayingGame = clock().realTime();
    if (ServerConfigManager::HaveServerTime()) login.GetServerTimeOnly();

    // The wish counts as much as the state reached: if the menu is due in the next frame, resuming
    // now would let the battle run on for a moment.
    const bool isInMenu =
        gameCurState() == GameState::GAME_STATE_IGM || state.gameNextState == GameState::GAME_STATE_IGM;
    // A battle that is loaded but not begun stays halted behind the loading screen.
    const bool waitsForStart = gameCurState() == GameState::GAME_STATE_ACTION_PHRASE && !state.isGameStarted;
    if (!isInMenu && !waitsForStart && !TutorialHoldsGame()) ResumeGame();
    login.QuickCheckNetworkShell();
}

void QSystem::GoToBackground() {
    state.realTimePausingGame = clock().realTime();
    // Halting through the menu makes sense just for a battle that has begun, has not ended and is
    // not on its way into the menu already.
    const bool isInBattle = gameCurState() == GameState::GAME_STATE_ACTION_PHRASE &&
                            state.gameNextState != GameState::GAME_STATE_IGM && state.isGameStarted &&
                            !state.isGameEnded && !state.isHoldPauseButton;
    if (isInBattle && !TutorialHoldsGame()) {
        log::info("The battle is halted while the game is in the background");
        GuiManager::HideMainControls();
        GUIManager::ShowView("Popup_PauseGameView");
        // Without a frame between them: nobody is told of a new state, and nothing is done on entering it.
        state.gameNextState = GameState::GAME_STATE_IGM;
        // Has to be noted before the next line overwrites the current state.
        state.gameOldState = gameCurState();
        SetGameCurState(GameState::GAME_STATE_IGM);
    }
    AddPlayedMinutes();
    // Written at once, because a mobile system may end an application in the background without
    // telling it.
    PlayerPrefs::SetLong("playingTimeInMin", state.playingTimeInMin);
    PauseGame();
}

void QSystem::applicationFocused(bool focused) {
    log::info(format("On application focus: {0}", focused));
    // Relies on the order of the GameState values: nothing is reported up to and including the
    // splash screen.
    if (!focused && gameCurState() > GameState::GAME_STATE_SPLASH) {
        AppsflyerEventTracking::TrackEventSessionResult(userData.totalSession_Count, state.sessionTimeCount);
    }
    // The player who comes back finds the battle in its menu, even if it began or went on without him.
    Subscription& watch = sessionState<Absence>().watch;
    // Ended on each change, so two losses of focus in a row leave one watch and not two.
    watch.dispose();
    if (!focused) watch = each(this, Moment::Frame, HaltBattle);
}

// --- The game itself --------------------------------------------------------------------------------------

void QSystem::PauseGame() {
    if (gameCurState() == GameState::GAME_STATE_NONE) return;
    changes.OnGamePause.raise();
    // A scale of 0 is not stored. If the game runs at 2 and is halted twice, the second call finds
    // 0 and curTimeScale keeps the 2.
    if (TimeScaleManager::TimeScale() > 0) state.curTimeScale = TimeScaleManager::TimeScale();
    TimeScaleManager::SetTimeScale(0);
}

void QSystem::ResumeGame() {
    if (gameCurState() == GameState::GAME_STATE_NONE) return;
    changes.OnGameResume.raise();
    TimeScaleManager::instance()->ResumeTimeScale();
}

void QSystem::AddPlayedMinutes() {
    const float played = clock().realTime() - state.realTimeStartPlayingGame;
    // Rounded to whole minutes, halves to the even one: 89 seconds add 1, 90 add 2 and 150 add 2
    // as well. The count starts again from now, so the difference is not carried over.
    state.playingTimeInMin += toLong(roundEven(played / 60));
    state.realTimeStartPlayingGame = clock().realTime();
}

void QSystem::CheckUpdateTimePlayingGame() {
    // Called in each frame that gets as far as CountPlayTime, so it normally adds 1 as soon as the
    // minute is full.
    if (clock().realTime() - state.realTimeStartPlayingGame >= 60) AddPlayedMinutes();
}

// A soft pause: it quiets the sounds and sets a flag, but leaves the time scale alone, unlike
// PauseGame.
void QSystem::ShowGamePausedBox() {
    state.isPauseGameBoxShowing = true;
    SoundManager::PauseSoundBack();
    SoundManager::PauseAllRovivuMoveSound();
    SoundManager::PauseAllToxicSound();
    state.isSoftPauseGame = true;
    QMessageBox::Show(QMessageType::Information, QUtil::GetString(kTextNotice), "Game paused",
                      [this] { HideGamePausedBox(); });
}

void QSystem::HideGamePausedBox() {
    // Without this test, a call when the box is not up would hide some other message and switch
    // the sound on.
    if (!state.isPauseGameBoxShowing) return;
    state.isPauseGameBoxShowing = false;
    QMessageBox::Hide();
    SoundManager::DelaySetEnableSoundBG();
    state.isSoftPauseGame = false;
}

// --- The end ----------------------------------------------------------------------------------------------

void QSystem::AskToExitGame() {
    const Handle<EventShortTimeController> event = EventShortTimeController::Instance();
    // An event screen that wants the back key gets it first, and then no question is asked.
    if (event && event->IsHaveBackkey()) return event->OnBackUGUI(Wrenkit::UI::ViewLayerType::Main);
    // Whether saving is possible at all is settled first; the progress is compared only if it is.
    // So the player is told either that nothing can be saved, that all is saved, or that something
    // is still open.
    const bool canSave = settings().secure() && state.isDataLoadOK;
    const int question = !canSave                 ? kTextNotSaved
                         : IsProgressSaved(*this) ? kTextExitQuestion
                                                  : kTextNotSavedYet;
    QMessageBox::ShowCustom(
        QMessageType::ExitGame, QUtil::GetString(kTextExit), QUtil::GetString(question),
        [this] { DoPreApplicationQuit(); }, QMessageBox::Hide, "EXIT", "STAY");
}

void QSystem::DoPreApplicationQuit() {
    bool mustSave = true;
    if (isShowFirstPlay) {
        const Shared<ConfigTutorial> tutorial = ConfigManager::instance().configTutorial();
        // With isShowFirstPlay set, a player at step 3 of a tutorial that ends at 10 leaves
        // without a save.
        if (tutorial && userData.tutorialStep < tutorial->GetEndTuto()) {
            log::warning("Should not save this time : undone tutorial.");
            mustSave = false;
        }
    }
    // Up to the splash screen the state is too early for a save.
    if (gameCurState() <= GameState::GAME_STATE_SPLASH) {
        log::warning(format("Should not save this time : {0}", gameCurState()));
        mustSave = false;
    }
    AddPlayedMinutes();
    if (mustSave) SaveGameLocal();
    FacebookEventManager::LogEvent(FBEvent::STOP_EVENT);
    ApplicationQuitWithoutSaveData(1);
}

void QSystem::ApplicationQuitWithoutSaveData(float delay) {
    // Must come before the start below, or it would stop the new wait as well. It also drops an
    // earlier wait, so a second request begins the delay again.
    stopRoutines();
    start(WaitForApplicationQuit(delay));
}

void QSystem::RestartGame(float waitingTime) {
    start(WaitForRestart(waitingTime));
}

// In real time: the game may be halted.

Routine QSystem::WaitForApplicationQuit(float delay) {
    co_await realSeconds(delay);
    Session::current().askToQuit();
}

Routine QSystem::WaitForRestart(float waitingTime) {
    co_await realSeconds(waitingTime);
    // The two waits add up: RestartGame(3) reaches askToQuit after 3 + 1 = 4 seconds.
    co_await WaitForApplicationQuit(1);
}

void QSystem::DestroyedGame() {
    BundleUtil::ClearCache();
    BundleUtil::cdnSceneInRam().clear();
    skinDownloads.ClearUtilBundles();
    battleDownloads.ClearMiscBundle();
    StreetVendorMng::Instance().UnloadAtlas();
}

}  // namespace QProject
