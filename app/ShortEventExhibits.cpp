/*
 * Brings the short-time event into its special space and opens screens of the game there.
 * enterEvent drives the event's controller through its states by running frames itself, so an open
 * function returns only when that is done. leaveEvent closes the views and takes the states back
 * down. Each open function here calls enterEvent first, and its close function must end with
 * leaveEvent, because the event's state and the player's tokens are shared with the rest of the
 * game.
 */
#include "app/ShortEventExhibits.h"

#include "core/Game.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/ui/Label.h"
#include "flow/battle/BattleReward.h"
#include "flow/battle/ControlResult.h"
#include "flow/battle/MissionInfoView.h"
#include "flow/battle/RewardEndBattleUI.h"
#include "meta/shop/ShopBankView.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "net/RealTimeController.h"
#include "ui/dialogs/GuiController.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/PopupController.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"

using namespace QProject;

namespace {

using EventState = EventShortTimeController::MyState;
constexpr const char* kEnergy = "Popup_EST_EnergyView";

void runFrames(int count) {
    for (int i = 0; i < count; ++i) Session::current().frame(false);
}

/// The present event, or the next one as if it ran already.
void enterEvent() {
    constexpr int kMissionsWon = 40, kMostFrames = 900, kFramesToOpen = 60, kDaysLeft = 5;
    EventShortTimeController& event = *EventShortTimeController::Instance();
    // Gives the player won missions before the controller is waited for; leaveEvent empties this
    // again.
    User().battleCompleted.Init({1, kMissionsWon});
    const auto isKnown = [&] {
        return event.CurMyState == EventState::WatingToNextEvent ||
               event.CurMyState == EventState::InNormalSpaceEvent;
    };
    // Waits until the controller has settled in one of the two known states. The limit keeps a
    // state that never comes from blocking: both waits and the opening take at most 900 + 900 + 60
    // = 1860 frames.
    for (int i = 0; i < kMostFrames && !isKnown(); ++i) runFrames(1);
    // The state is set before the click, since the loop below waits for the controller to leave
    // it.
    event.SetMyState(EventState::WaitingDownloadBundle);
    event.OnEventIconClick();  // loads its tables and pictures
    for (int i = 0; i < kMostFrames && event.CurMyState == EventState::WaitingDownloadBundle; ++i)
        runFrames(1);
    // CurEvent is changed after the loading wait. An end five days from now keeps the event
    // running whatever its real dates are.
    event.CurEvent.EventEndTimeStamp = RealTimeController::Instance()->Now().addDays(kDaysLeft);
    EventShortTimeController::EST_THEME() = event.CurEvent.Theme;
    User().EST_currentToken = User().EST_totalToken = 128;
    User().EST_coin = 34;
    User().EST_gameMoney = 86'400;
    // The special space is entered by hand, after theme, end and tokens are in place.
    event.SetMyState(EventState::InSpecialSpaceEvent);
    event.OnCloseEventFirstShow();
    runFrames(kFramesToOpen);
    // Clears away what opened by itself during those frames, so that the wanted screen is not
    // covered.
    PopupController::Instance()->ClearPopup();
    Wrenkit::UI::ViewManager::GetInstance()->PopAllView(ViewLayerType::Topmost);
}

// Views are closed while the event's data still exists. The state then steps back to the normal
// space, the data is cleared, and None comes last.
void leaveEvent() {
    EventShortTimeController& event = *EventShortTimeController::Instance();
    GUIManager::CloseAllHistory();
    event.SetMyState(EventState::InNormalSpaceEvent);
    event.ClearDataEvent();
    event.SetMyState(EventState::None);
    User().battleCompleted.Init({});
}

Handle<SceneObject> openEventMission() {
    constexpr int kMission = 3;
    enterEvent();
    // The mission screen takes its mission from the UI state, so this must be written before
    // ShowView.
    GUIManager::UIState()->UpdateMissionInfoData(MissionType::EventShortTime, kMission);
    GUIManager::ShowView("Screen_MissionInfoView");
    return MissionInfoView::instance()->object();
}

Handle<SceneObject> openEventShop() {
    enterEvent();
    GUIManager::ShowView("Screen_ShopBankView");
    return ShopBankView::Instance()->object().parent();
}

// The result screen comes from uiResultControl and not from GUIManager. For that reason
// closeEventResult destroys it separately before it leaves the event.
Handle<SceneObject> openEventResult() {
    enterEvent();
    const Handle<SceneObject> screen = GuiManager::Instance()->uiResultControl->Init();
    const Handle<ControlResult> result = screen->component<ControlResult>();
    result->goMain->setActive(true);
    result->goBtnQuit->setActive(true);
    result->lbtitle->setText("AREA CLEARED");
    BattleReward reward;
    reward.cash = 27'800;
    result->rewardEndBattleUI->ShowReward(reward, {});
    result->rewardEndBattleUI->ShowTokenReward(
        27, 5,
        EventShortTimeController::SpecialSprite(EventShortTimeController::EST_TOKEN_SPRITE_NAME_THEME()));
    return screen;
}

void closeEventResult() {
    GuiManager::Instance()->uiResultControl->DestroyThisUI();
    leaveEvent();
}

}  // namespace

// Compares the text of the name; for other shells nothing happens. leaveEventAfter must get the
// same name, or the event stays entered.
void enterEventFor(std::string_view shell) {
    if (shell == kEnergy) enterEvent();
}
void leaveEventAfter(std::string_view shell) {
    if (shell == kEnergy) leaveEvent();
}

std::vector<WidgetExhibit> shortEventExhibits() {
    return {{"ShortEventMission", openEventMission, leaveEvent},
            {"ShortEventShop", openEventShop, leaveEvent},
            {"ShortEventResult", openEventResult, closeEventResult}};
}
