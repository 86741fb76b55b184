/*
 * Decides which object the back key belongs to and when a press may act. Each enabled handler puts
 * its object on a list in the game system's state and takes it off when disabled, so the last
 * entry is the newest one still active. A released key then has to pass the purchase popup, a
 * short delay, the tutorials and isNeedBack before the base class handles it.
 */
#include "services/platform/BackHWMine.h"

#include "core/CDebug.h"
#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/shop/PaymentController.h"
#include "tutorial/QTutorialManager.h"
#include "tutorial/QuickTutorial.h"
#include "tutorial/Tutorials.h"
#include "ui/dialogs/QMessageBox.h"

namespace QProject {

// After A and B are enabled the answer is B, and once B is disabled it is A again. It is null when
// the list is empty or there is no game system.
Handle<SceneObject> BackHWMine::lastBackActive() {
    const Handle<QSystem> system = QSystem::instance();
    return system && !system->state.listBtnBack.empty() ? system->state.listBtnBack.last() : nullptr;
}

void BackHWMine::AddBack(Handle<SceneObject> object) {
    if (const Handle<QSystem> system = QSystem::instance()) system->state.listBtnBack.add(object);
}

void BackHWMine::SubBack(Handle<SceneObject> object) {
    if (const Handle<QSystem> system = QSystem::instance()) system->state.listBtnBack.remove(object);
}

// Not a pure question: when a lesson is running it also calls RefuseBackKey, so ask only in answer
// to a real key press.
bool BackHWMine::RefusedByTutorial(bool isOtherLesson) {
    // A message lies above the narrator, and lets no key through to what is below.
    const bool isNarrated = QuickTutorial::HoldsBackKey() && !QMessageBox::isMessageBoxShowing();
    const bool isLesson = isOtherLesson || QTutorialManager::isTutorialPlay() ||
                          QTutorialManager::isActiveTutorial2() || isNarrated;
    if (isLesson) Tutorials::RefuseBackKey();
    return isLesson;
}

void BackHWMine::enabled() {
    BackKeyHandler::enabled();
    // An object at the top of the scene has no parent, so the level above is only asked for when
    // there is one.
    const Handle<SceneObject> parent = object().parent(), above = parent ? parent->parent() : nullptr;
    if (ControlMapHelper::IsLog()) {
        CDebug::Log(format("[UGUI] | BackHWMine | {0} | {1} | {2}", object().name(),
                           parent ? parent->name() : "", above ? above->name() : ""));
    }
    // Unscaled time lets the delay run out while the game's time stands still. Enabled at 10.0
    // with a delay of 0.5, the handler ignores keys released before 10.5.
    timeDelay = TimeScaleManager::UnScaledTime() + delayTimeReceiveBackKey;
    AddBack(object());
}

void BackHWMine::disabled() {
    BackKeyHandler::disabled();
    SubBack(object());
}

void BackHWMine::backKeyReleased() {
    // These tests come before the tutorial's, so a key ignored here doesn't set off its refusal.
    if (PaymentController::IsWaitingPurchasePopup() || TimeScaleManager::UnScaledTime() < timeDelay) return;
    // The tutorial is asked first, so its refusal also occurs for a handler whose isNeedBack is
    // false.
    if (!RefusedByTutorial() && isNeedBack) BackKeyHandler::backKeyReleased();
}

DESCRIBE(BackHWMine, BackKeyHandler) {
    FIELDS(isNeedBack, delayTimeReceiveBackKey);
}

}  // namespace QProject
