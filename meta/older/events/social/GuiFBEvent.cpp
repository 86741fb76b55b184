/*
 * Runs the friends screen: it labels the reward steps, fits the layout to the device and switches
 * between tabs. Init does the one-time work, while ShowMe and HideMe take and give back the map
 * cover, so they have to come in pairs. Leaving goes through OnBtnExitClick, which either hides
 * the screen or loads the map, depending on the current scene.
 */
#include "meta/older/events/social/GuiFBEvent.h"

#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "flow/battle/ReviveUI.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/older/NarrowScreen.h"
#include "services/social/FacebookEventManager.h"
#include "tutorial/QTutorialManager.h"

namespace QProject {

void GuiFBEvent::ShowMe(const Parameters&) {
    cover.Take();
    SetActiveBtnBack();
    TabMyFriend_Click();
}

void GuiFBEvent::HideMe() {
    cover.GiveBack();
}

void GuiFBEvent::Init() {
    constexpr int kTextFriends = 5350;
    for (int i = 0; i < friendMarker.size(); ++i) {
        // `at` throws if the template holds more markers than the table has entries, which is
        // four.
        const int friends = INVITE_FRIEND_MARKER.at(std::size_t(i)).friends;
        friendMarker[i]->find("Friends")->component<Label>()->setText(
            format(QUtil::GetString(kTextFriends), friends));
    }
    if (IsNarrowScreen()) AutoScale34();
    const Handle<ManualScale>& shape = GuiManager::Instance()->manualScale;
    if (shape && shape->isIphoneX) AutoScaleIphoneX();
}

void GuiFBEvent::Hide() {
    ControlMapHelper::SetWaitingbackfromquest(false);
    GuiManager::Hide(OlderController<GuiFBEventController>());
}

void GuiFBEvent::SetActiveBtnBack() {
    btnBackGO->setActiveOfAll(true);
}

// The open tab's button is disabled, so it can't be pressed again. Needs at least two entries in
// tabs.
void GuiFBEvent::TabMyFriend_Click() {
    myFriendBoard->setActive(true);
    invitableFriendBoard->setActive(false);
    tabs[0]->interactable = false;
    tabs[1]->interactable = true;
}

// Opens the app request instead of a board, so the boards and tab buttons stay as
// TabMyFriend_Click left them.
void GuiFBEvent::TabInvitableFriend_Click() {
    FacebookEventManager::OpenAppRequest();
}

void GuiFBEvent::OnBtnExitClick() {
    QSystem& system = *QSystem::instance();
    if (system.state.curSceneID == SceneID::Map) {
        Hide();
    } else {
        system.SwitchState(GameState::GAME_STATE_LOADING_MAP);
        ReviveUI::isNeedPauseZB() = false;
    }
    // Reached from both branches: leaving the screen also completes the second tutorial if it is
    // active, and only then is the game saved.
    if (!QTutorialManager::isActiveTutorial2()) return;
    QTutorialManager::CompleteTutorial2();
    system.SaveGame();
}

// Shifts from the current position, so a second call would move the button another 50 units.
// AutoScale34 sets fixed values and can be repeated.
void GuiFBEvent::AutoScaleIphoneX() {
    btnExitFB->setLocalPosition(btnExitFB->localPosition() + Vector3{50, 0, 0});
}

void GuiFBEvent::AutoScale34() {
    infoPanelFB->setLocalScale({0.85f, 0.85f, 1});
    for (const Handle<SceneObject>& board : {myFriendBoard, invitableFriendBoard}) {
        board->setLocalScale({0.8f, 0.8f, 1});
    }
    tagGroupFB->setLocalPosition({7, 253, tagGroupFB->localPosition().z});
}

DESCRIBE(GuiFBEvent, Component) {
    FIELDS(friendMarker, tabs, myFriendBoard, invitableFriendBoard, btnBackGO, btnExitFB, infoPanelFB,
           tagGroupFB);
    OPERATIONS(TabMyFriend_Click, TabInvitableFriend_Click, OnBtnExitClick);
}
DESCRIBE(GuiFBEventController, GuiController) {}

}  // namespace QProject
