/*
 * Lets the older dialog system open and close the login gifts by passing its calls on to the gift
 * screen. The screen's handle may be unset, so it is checked before use, and the base behaviour is
 * kept where there is none. Init must come before Show, as it sets the guiObject that Show scales
 * and places.
 */
#include "meta/daily/DailyBonusControllers.h"

#include "engine/base/Log.h"
#include "engine/math/Vector3.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/routine/Routine.h"
#include "meta/daily/DailyBonusGui.h"
#include "meta/gifts/DailyBonusManager.h"
#include "tutorial/QuickTutorial.h"
#include "ui/dialogs/GuiController.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/framework/Parameters.h"

namespace QProject {

bool DailyBonusGuiController::HasScreen() const {
    if (!dailyBonusGui) log::warning("Null UI daily login");
    return bool(dailyBonusGui);
}

Handle<SceneObject> DailyBonusGuiController::Init() {
    IsInit = true;
    if (!HasScreen()) return GuiController::Init();
    dailyBonusGui->Init();
    guiObject = dailyBonusGui->object();
    // Hidden twice, by zero scale and by being inactive; ShowOnBareMap sets the scale back to one.
    guiObject->setLocalScale({});
    guiObject->setActive(false);
    return guiObject;
}

void DailyBonusGuiController::Show(const Parameters& parameters) {
    start(ShowOnBareMap(parameters));
}

// Takes the parameters by value, because the routine can outlive the call to Show that passed
// them.
Routine DailyBonusGuiController::ShowOnBareMap(Parameters parameters) {
    while (!QuickTutorial::currentStream().empty() || !GuiManager::CheckOnWorldMap()) co_await nextFrame();
    if (!HasScreen()) co_return;
    dailyBonusGui->ShowMe(DailyBonusManager::Instance().realDateTime);
    guiObject->setLocalScale(Vector3::one());
    guiObject->setLocalPosition({});
    GuiController::Show(parameters);
}

void DailyBonusGuiController::Hide(const Parameters& parameters) {
    GuiController::Hide(parameters);
    if (HasScreen()) dailyBonusGui->HideMe();
}

void DailyBonusGuiController::Reset(const Parameters&) {
    DailyBonusManager::Instance().Reset();
    GuiController::Reset({});
}

DESCRIBE(DailyBonusGuiController, GuiController) {
    FIELDS(dailyBonusGui);
}

}  // namespace QProject
