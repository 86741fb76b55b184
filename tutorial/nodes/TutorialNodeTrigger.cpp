/*
 * Shows one-time hints on things in the game. A node enters itself by control id in a map kept in
 * session state; TriggerTutorial looks it up there and shows it. While it is up, session state
 * points to it as the shown one, and a click on it runs EndShow, which undoes the slowdown, gives
 * back the hint's UI and destroys the node.
 */
#include "tutorial/nodes/TutorialNodeTrigger.h"

#include "config/ConfigManager.h"
#include "config/tutorial/ConfigTutorial.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "tutorial/QTutorialManager.h"
#include "tutorial/nodes/TutorialNodeOB.h"

namespace QProject {

bool TutorialNodeTrigger::isShow() {
    return bool(sessionState<All>().shown);
}

void TutorialNodeTrigger::TriggerTutorial(int idControl) {
    if (!QSystem::IsFirebaseABTesting_NewTutorial() || User().TutorialNodeTriggered.contains(idControl))
        return;
    auto& nodes = sessionState<All>().nodes;
    if (const Handle<TutorialNodeTrigger> node = nodes.get(idControl)) node->ShowMe();
    // Taken out whether or not a node was found, so a second trigger with this id finds nothing
    // until another node has started.
    nodes.remove(idControl);
}

void TutorialNodeTrigger::started() {
    if (User().TutorialNodeTriggered.contains(idControl)) return destroy(Handle<Component>(this));
    auto& nodes = sessionState<All>().nodes;
    // The first node with an id keeps its place; a later one with the same id is not entered and
    // so cannot be triggered.
    if (!nodes.get(idControl)) nodes.set(idControl, this);
}

void TutorialNodeTrigger::ShowMe() {
    constexpr float kSlow = 0.01f;
    isShowing = true;
    if (!tutorialNodeUI) tutorialNodeUI = QTutorialManager::CreateTutorialNodeOB();
    if (!tutorialNodeUI) return;
    // Counted as seen from here on: started() destroys a node with this id the next time.
    User().TutorialNodeTriggered.add(idControl);
    myconfig = Tables().configTutorial()->GetConfigByIdControl(std::uint8_t(idControl));
    if (!myconfig) return;
    sessionState<All>().shown = this;
    tutorialNodeUI->PlaceAt(object(), format("tutorialNodeOB {0}", idControl));
    tutorialNodeUI->tutotrigged = this;
    tutorialNodeUI->LayOutByRow(*myconfig, object());
    // EndShow tests the same isPause value to resume, so the two conditions must stay alike.
    if (myconfig->isPause == 1) QTutorialManager::PauseAllRovivu(kSlow);
    tutorialNodeUI->PrepareNext(*myconfig);
    tutorialNodeUI->ShrinkTip();
    ShowDone();
}

void TutorialNodeTrigger::ShowDone() {
    // isTutorialPlay() hands out a reference, so this line sets both flags.
    isShowDone = QTutorialManager::isTutorialPlay() = true;
}

void TutorialNodeTrigger::OnClick() {
    if (isShow() && isShowing) EndShow();
}

void TutorialNodeTrigger::EndShow() {
    sessionState<All>().shown = nullptr;
    isShowing = QTutorialManager::isTutorialPlay() = false;
    if (myconfig && myconfig->isPause == 1) QTutorialManager::ResumeAllRovivu();
    QTutorialManager::FreeTutorialNodeOB(tutorialNodeUI);
    destroy(Handle<Component>(this));
}

DESCRIBE(TutorialNodeTrigger, Component) {
    FIELDS(idControl);
    OPERATIONS(OnClick, OnPress, OnRelease, OnDrag);
}

}  // namespace QProject
