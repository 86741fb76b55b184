// From wherever the player is to the bare map.

#include <cstdio>

#include "app/WhoIsLeft.h"
#include "app/days/Hand.h"
#include "battle/bot/PlayerAutoPlay.h"
#include "core/definitions/GameState.h"
#include "core/loading/LoadingManager.h"
#include "core/loading/TransitionManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Error.h"
#include "engine/base/Format.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "flow/battle/ControlResult.h"
#include "flow/map/ControlMapView.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "tutorial/BattleHint.h"
#include "tutorial/QV2TutorialController.h"
#include "tutorial/QuickTutorial.h"
#include "tutorial/Tutorials.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/PopupController.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/framework/View.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

/// Screens that belong to something that he has begun, and what leads him on. All others are left by the back
/// key, unless they offer something new.
constexpr struct {
    // Greet tries the rows from top to bottom and stops at the first button that can be pressed,
    // so the order counts: in Popup_Revive the ad comes before giving up.
    std::string_view screen, button;
} kAnswers[] = {{"Popup_BoxGacha", "Opening/Anywhere"},
                {"Popup_BoxGacha", "AllCards/List"},
                {"Popup_IncreasePower", "Start"},
                {"Popup_Revive", "Panel/Ad"},
                {"Popup_Revive", "GiveUp"},
                {"Popup_EST_Exit", "Leave"},
                {"Popup_GoldenFortuneReward", "Take"},
                {"Popup_ELO_LuckyWheelReward", "Take"},
                {"Screen_ELO_ExchangeSpin", "Won/Take"},
                {"Screen_ELO_ExchangeSpin", "Won/Done"},
                {"Screen_ELO_GachaBoxClaimReward", "View/Open"},
                {"Screen_ELO_GachaBoxClaimReward", "Buttons/Claim"},
                {"Screen_ELO_GachaBoxClaimReward", "Several/ClaimAll"}};

std::string NameOf(const SceneObject& screen) {
    // Without a bracket find gives npos, and the whole name is kept.
    return screen.name().substr(0, screen.name().find('('));  // without "(Clone)"
}

/// An older panel that covers the map.
Handle<SceneObject> PanelOverMap() {
    for (const Handle<SceneObject>& panel : GuiManager::Instance()->panelsOverMap) {
        if (panel && panel->isActive()) return panel;
    }
    return nullptr;
}

}  // namespace

std::string Hand::WhatShows() {
    using Wrenkit::UI::ViewLayerType;
    // Asks from the top layer down, so the answer is what lies over everything else: a message, a
    // popup, then the panel or screen on the map.
    const Handle<QSystem> system = QSystem::instance();
    if (!system) return "no game";
    if (QMessageBox::isMessageBoxShowing())
        return format("the message \"{0}\"", QMessageBox::instance()->txtCaption->text());
    const auto views = Wrenkit::UI::ViewManager::GetInstance();
    if (const auto popup = views->GetCurrentView(ViewLayerType::Topmost)) return NameOf(popup->object());
    // Away from the map the name of the state stands in for a screen. Greet compares with the same
    // text to see that there is nothing to answer.
    if (system->gameCurState() != GameState::GAME_STATE_MAP) return format("{0}", system->gameCurState());
    if (const auto panel = PanelOverMap()) return NameOf(*panel);
    const auto screen = views->GetCurrentView(ViewLayerType::Main);
    return screen ? NameOf(screen->object()) : "nothing";
}

std::string Hand::WhatHolds() {
    // An empty answer means that the map is free, and GoToMap ends on it. System and loading come
    // first, as the later questions need a game that has started.
    const Handle<QSystem> system = QSystem::instance();
    const Handle<LoadingManager> loading = LoadingManager::instance();
    if (!system || !loading || loading->CurrentLoading()) return "a loading";
    if (system->gameCurState() != GameState::GAME_STATE_MAP || !GuiManager::CheckOnWorldMap())
        return WhatShows();
    if (IsAdPlaying()) return "an ad";
    if (EventShortTimeController::IsInSpecialSpace()) return "the special space";
    if (QV2TutorialController::IsRunning()) return "the first tutorial";
    if (!QuickTutorial::currentStream().empty()) return "a lesson";
    if (PopupController::Instance()->HaveAnyPopup()) return "a popup that waits";
    // Comes last because it can't name a cause: the map takes no clicks, or its Deploy button
    // can't be found.
    if (!ControlMapView::TakesClicks() || !Button("Deploy")) return "something that covers the map";
    return "";
}

namespace {

/// For the message that somebody reads who looks for the fault.
std::string WhatIsTaught() {
    return QuickTutorial::currentStream().empty() ? "" : " and the lesson " + QuickTutorial::Log();
}

}  // namespace

void Hand::StartGame() {
    constexpr float kLongestStart = 20;
    Tutorials::areOn() = true;
    scenes().load("Splash");
    // The game's system appears only some time after the scene is loaded, so its instance is asked
    // for before its state.
    const auto isLoaded = [] { return QSystem::instance() && QSystem::instance()->state.isDataLoadOK; };
    Await("the player's data", isLoaded, kLongestStart);
    // Has to wait for the player's data; from here on the battles are fought without the hand.
    PlayerAutoPlay::ofMainPlayer()->isAutoPlayBattle = true;
}

void Hand::StartHastily() {
    // Set before the way to the map begins, on which Greet then leaves out the swipe through the
    // pages.
    isHasty = true;
    StartGame();
    GoToMap();
}

void Hand::GoToMap() {
    constexpr int kMostPresses = 200;
    constexpr float kBetween = 0.7f;
    for (int presses = 0; presses < kMostPresses; ++presses) {
        // Waits before it looks, so that the last press has had time to take effect. 200 rounds of
        // 0.7 make at least 140 in all before it gives up.
        Wait(kBetween);
        if (WhatHolds().empty()) return;
        GoOn();
    }
    throw Error(
        format("the way to the map is never free: it is held by {0}{1}", WhatHolds(), WhatIsTaught()));
}

/// One press.
void Hand::GoOn() {
    const Handle<LoadingManager> loading = LoadingManager::instance();
    // While an ad plays or the game isn't up yet nothing is pressed, but the round still counts in
    // GoToMap.
    if (!loading || !QSystem::instance() || IsAdPlaying()) return;
    // The order is that of what blocks most: the title, a loading, a battle, a lesson. Greet gets
    // what none of them has claimed.
    if (const auto title = TransitionManager::Instance(); title && title->WaitsForPlay()) {
        canvases().tap(title->BtnPlay->object());
    } else if (loading->CurrentLoading()) {
        canvases().tap(loading->touchToPlay);
    } else if (QSystem::instance()->gameCurState() == GameState::GAME_STATE_ACTION_PHRASE) {
        GoOnInBattle();
    } else if (!PlayerAutoPlay::FollowTutorial()) {
        Greet();
    }
}

/// The bot fights. It may need a hand when the battle teaches something, or is over.
void Hand::GoOnInBattle() {
    constexpr float kLongestBattle = 900;
    // Reasons to stop watching: the battle is left, its result is there, or a hint, a narrator or
    // a message waits for an answer.
    const auto calls = [] {
        return QSystem::instance()->gameCurState() != GameState::GAME_STATE_ACTION_PHRASE ||
               ControlResult::Instance() || BattleHint::Current() || QuickTutorial::IsNarratorShown() ||
               QMessageBox::isMessageBoxShowing();
    };
    if (!WaitUntil(calls, kLongestBattle)) {
        const QSystem& system = *QSystem::instance();
        throw Error(format("the end of mission {0} ({1}) never came:\n{2}", system.state.curBattleIDSelect,
                           system.missiontype(), whoIsLeft()));
    }
    if (const auto result = ControlResult::Instance()) {
        // GoOn may come here several times for the same result, so it is remembered and the battle
        // is counted once.
        if (result != lastResult) {
            lastResult = result;
            ++battles;
            wins += QSystem::instance()->state.isWin;
            // The quit button may come up late; the wait also ends when the result itself goes
            // away.
            WaitUntil([&] { return !result || result->goBtnQuit->isActive(); }, kLongestBattle);
            if (greeted) greeted("Result");
        }
        if (!canvases().tap(result->goBtnQuit)) Greet();  // a box may lie over it
    } else if (QMessageBox::isMessageBoxShowing()) {
        PressBack();
    } else {
        PlayerAutoPlay::FollowTutorial();
    }
}

void Hand::Greet() {
    const std::string screen = WhatShows();
    const GameState state = QSystem::instance()->gameCurState();
    // Relies on the order of the enum: states that come before the map count as loading.
    const bool isLoading = state < GameState::GAME_STATE_MAP || state == GameState::GAME_STATE_LOADING_SENCE;
    const bool isHome = screen == "Screen_WorldMap" && !EventShortTimeController::IsInSpecialSpace();
    // The bare map needs no answer, and a screen named like the state means that no message or
    // popup is up. The special space shows the same map screen but has to be left, so it isn't
    // home.
    if (isLoading || isHome || screen == format("{0}", state)) return;  // it passes
    constexpr float kMoment = 0.5f;
    constexpr int kMostMoments = 10;  // until it has come up, and nothing covers it any more
    // Waits at most 10 times 0.5 for a first button; after that it goes on without one.
    for (int i = 0; i < kMostMoments && Buttons().empty(); ++i) Wait(kMoment);
    // A message lies over the screens, so it is answered first; with neither button the search
    // goes on below.
    if (QMessageBox::isMessageBoxShowing()) {
        if (Press("BtnYes") || Press("BtnOk")) return;
    }
    for (const auto& [name, button] : kAnswers) {
        if (name == screen && Press(button)) return;
    }
    // Whoever listens may deal with the screen himself; a true answer keeps it from being closed
    // here.
    if (greeted && greeted(screen)) return;
    if (!isHasty) Swipe();  // it may have several pages
    PressBack();
}

// --- The backup -------------------------------------------------------------------------------------------

void Hand::OpenBackups() {
    GoToMap();
    // Each button appears on what the one before has opened, so the order is fixed, and the way
    // has to start from the free map.
    for (const char* button : {"Bar/Settings", "Account", "SavedEntry/Backup"}) MustPress(button);
}

void Hand::BackUp() {
    constexpr float kUntilAnswer = 3;
    OpenBackups();
    // Allows more time than a plain press, as this button has to wait for an answer.
    MustPress("Upload", kUntilAnswer);
    GoToMap();
}

void Hand::Restore() {
    constexpr float kLongestDownload = 20;
    OpenBackups();
    MustPress("Download");
    // Asked again and again: each time it confirms whatever box has an Ok, until the game asks to
    // quit. So a restore ends with the run and not on the map, and the next start finds what was
    // loaded.
    const auto isClosed = [this] {
        Press("BtnOk");
        return Session::current().isQuitAsked();
    };
    Await("the backup", isClosed, kLongestDownload);
}

}  // namespace QProject
