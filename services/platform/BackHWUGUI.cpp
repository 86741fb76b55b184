#include "services/platform/BackHWUGUI.h"

#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "tutorial/QTutorialManager.h"
#include "tutorial/QV2TutorialController.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {
struct Switch {
    bool isOn = true;
};
constexpr int kTextFinishLesson = 101916;
}  // namespace

bool& BackHWUGUI::isEnabled() {
    return sessionState<Switch>().isOn;
}

void BackHWUGUI::started() {
    isEnabled() = true;  // a screen that was closed in the middle can't switch it on again
}

void BackHWUGUI::BackUGUI() {
    if (!isEnabled()) return;
    const Handle<EventShortTimeController> event = EventShortTimeController::Instance();
    if (event && event->IsHaveBackkey()) {
        event->OnBackUGUI(viewLayerType);
    } else {
        GUIManager::BackHandle(viewLayerType);
    }
}

void BackHWUGUI::backKeyReleased() {
    const bool isLesson = QTutorialManager::isTutorialPlay() || QTutorialManager::isActiveTutorial2() ||
                          QV2TutorialController::IsRunning();
    if (isLesson) {
        QSystem::instance()->ShowNotify(QUtil::GetString(kTextFinishLesson));
    } else {
        BackUGUI();
    }
}

DESCRIBE(BackHWUGUI, BackKeyHandler) {
    FIELDS(viewLayerType);
}

}  // namespace QProject
