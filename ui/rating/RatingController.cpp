/*
 * Decides when to ask for a rating, as a small state machine stepped by frame. Checking waits for
 * enough play time and wins, Show waits until the player is free on the map, and Waiting puts a
 * short pause between two such looks. Ask then queues the popup and goes to None. The popup itself
 * stores the answer, which created reads in the next run.
 */
#include "ui/rating/RatingController.h"

#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "data/PlayerPrefs.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "tutorial/QV2TutorialController.h"
#include "tutorial/QuickTutorial.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/PopupController.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

int RatingController::Rating() {
    return PlayerPrefs::GetInt("Rating", 0);
}

void RatingController::SetRating(int value) {
    PlayerPrefs::SetInt("Rating", value);
}

void RatingController::created() {
    PersistentSingleton::created();
    rating = Rating();
    // Stored values 0 to 2 leave a question open; 3 or more keep the controller idle.
    myState = rating < kRated ? MyState::Checking : MyState::None;
}

void RatingController::ShowRatingPopup() {
    rating = 0;
    // Lowers the limits to what is already reached, so that IsDue can pass without further play:
    // 93.7 seconds become a limit of 93.
    TimeplaySec = int(counterTime);
    NumberWinMission = CounterWinMission;
    myState = MyState::Checking;
}

void RatingController::frame() {
    switch (myState) {
        case MyState::None:
            break;
        case MyState::Checking:
            if (IsDue()) myState = MyState::Show;
            break;
        case MyState::Waiting:
            counterTime -= clock().deltaTime();
            if (counterTime <= 0) myState = MyState::Show;
            break;
        case MyState::Show:
            if (IsPlayerFree()) Ask();
            break;
    }
}

bool RatingController::IsDue() {
    // After an earlier refusal only wins count, 3 by default; the first question needs 420 seconds
    // and 7 wins together.
    if (rating > 0) return CounterWinMission >= NumberLaterWinMission;
    counterTime += clock().deltaTime();
    return counterTime >= float(TimeplaySec) && CounterWinMission >= NumberWinMission;
}

bool RatingController::IsPlayerFree() {
    return QSystem::instance()->gameCurState() == GameState::GAME_STATE_MAP &&
           !EventShortTimeController::IsInSpecialSpace() && !QV2TutorialController::IsRunning() &&
           QuickTutorial::currentStream().empty() && GuiManager::CheckOnWorldMap();
}

/// A tutorial may begin right after the map has appeared, so it looks twice.
void RatingController::Ask() {
    constexpr float kPause = 0.5f;
    // The first call only starts the pause; Show then tests IsPlayerFree afresh before the second
    // call gets past this point.
    if (!hasWaited) {
        hasWaited = true;
        counterTime = kPause;
        myState = MyState::Waiting;
        return;
    }
    PopupController::Instance()->Push([] { GUIManager::ShowView("Popup_RatingView", Wrenkit::UI::With()); },
                                      POPUP_NAME::GAMERATING, PopupController::POPUP_TYPE::CONTROLLER,
                                      PopupController::DISPLAY_TYPE::WORLDMAP);
    myState = MyState::None;
}

DESCRIBE(RatingController, Component) {
    FIELDS(TimeplaySec, NumberWinMission, NumberLaterWinMission);
}

}  // namespace QProject
