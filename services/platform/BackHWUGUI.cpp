#include "services/platform/BackHWUGUI.h"

#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "meta/shop/PaymentController.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "services/platform/BackHWMine.h"
#include "tutorial/QV2TutorialController.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {
struct Switch {
    bool isOn = true;
};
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
    if (PaymentController::IsWaitingPurchasePopup()) return;
    // A button that takes the key comes first, even if it has been there for longer.
    if (const Handle<SceneObject> taker = BackHWMine::lastBackActive()) {
        if (const Handle<BackHWMine> handler = taker->component<BackHWMine>()) handler->backKeyReleased();
    } else if (!BackHWMine::RefusedByTutorial(QV2TutorialController::IsRunning())) {
        BackUGUI();
    }
}

DESCRIBE(BackHWUGUI, BackKeyHandler) {
    FIELDS(viewLayerType);
}

}  // namespace QProject
