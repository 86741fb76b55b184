/*
 * Puts pieces of the battle's interface behind GuiController, so that they can be made, shown and
 * hidden in one common way. Most of the Init methods only pass the controller's own handle to
 * InitWith. Where a piece needs more, Show and Hide add their step around the call to the base
 * class. The pause differs: it opens a view by name and looks its screen up in the world.
 */
#include "battle/hud/screens/BattleScreenControllers.h"

#include "battle/gifts/Gift.h"
#include "battle/hud/aim/Rada.h"
#include "battle/hud/feedback/PlayerBehit.h"
#include "battle/hud/feedback/ShotPopup.h"
#include "battle/hud/screens/GuiMovingSettingEvent.h"
#include "battle/hud/screens/GuiSpawnRovivuEvent.h"
#include "battle/hud/screens/GuiWaveCompletedEvent.h"
#include "battle/hud/screens/UIBattleCountdown.h"
#include "battle/scene/CutSceneUIEvent.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "flow/battle/PauseGameUI.h"
#include "tutorial/QV2TutorialController.h"
#include "ui/dialogs/GuiController.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

Handle<SceneObject> ShotPopupController::Init() {
    return InitWith(shotPopup);
}
Handle<SceneObject> RadaController::Init() {
    return InitWith(rada);
}
Handle<SceneObject> PlayerBehitController::Init() {
    return InitWith(playerBehit);
}
Handle<SceneObject> GiftController::Init() {
    return InitWith(gift);
}
Handle<SceneObject> GuiSpawnRovivuController::Init() {
    return InitWith(guiEvent);
}
Handle<SceneObject> GuiMovingSettingController::Init() {
    return InitWith(guiEvent);
}
Handle<SceneObject> GuiWaveCompletedController::Init() {
    return InitWith(guiEvent);
}

void GuiWaveCompletedController::Show(const Parameters& parameters) {
    // The wave number is expected as the first parameter, as an int. Without it the event isn't
    // told to show, but the base class still is.
    if (const int* wave = Wrenkit::UI::ParameterAs<int>(parameters, 0)) guiEvent->Show(*wave);
    GuiController::Show(parameters);
}

Handle<SceneObject> CutSceneUIController::Init() {
    // The event is started only if InitWith gave an object. The caller gets guiObject in either
    // case.
    if (InitWith(cutsceneUIEvent)) cutsceneUIEvent->Init();
    return guiObject;
}

// --- The count-down ---------------------------------------------------------------------------------------

Handle<SceneObject> UIBattleCountdownController::Init() {
    return InitWith(raidbossCountdown);
}

void UIBattleCountdownController::Show(const Parameters& parameters) {
    raidbossCountdown->Show();
    // Set before the base class shows the object, so code run from there already finds the
    // count-down active.
    IsActive = true;
    GuiController::Show(parameters);
}

void UIBattleCountdownController::Hide(const Parameters& parameters) {
    // Undoes Show step by step in reverse: first the base class, then the flag, then the
    // count-down itself.
    GuiController::Hide(parameters);
    IsActive = false;
    raidbossCountdown->Hide();
}

// --- The pause --------------------------------------------------------------------------------------------

Handle<PauseGameUI> PauseGameUIController::pauseGameUI() const {
    // Looked up at each call, so there is no stored handle to keep up to date. It can be null when
    // no such screen exists, which Hide allows for.
    return world().first<PauseGameUI>();
}

Handle<SceneObject> PauseGameUIController::Init() {
    return guiObject = create("Pause", object());
}

void PauseGameUIController::Show(const Parameters& parameters) {
    // During the tutorial a pause leaves only a warning in the log: neither the view nor the base
    // class is shown.
    if (QV2TutorialController::IsRunning()) return log::warning("Tutorial Running");
    GUIManager::ShowView("Popup_PauseGameView");
    GuiController::Show(parameters);
}

void PauseGameUIController::Hide(const Parameters& parameters) {
    GuiController::Hide(parameters);
    // Hiding takes the same way as a press on the resume button, so whatever that button does
    // happens here too.
    if (const Handle<PauseGameUI> screen = pauseGameUI()) screen->OnButtonResumeClick();
}

// The braces are empty because these controllers list no fields or operations of their own.
DESCRIBE(ShotPopupController, GuiController) {}
DESCRIBE(RadaController, GuiController) {}
DESCRIBE(PlayerBehitController, GuiController) {}
DESCRIBE(GiftController, GuiController) {}
DESCRIBE(GuiSpawnRovivuController, GuiController) {}
DESCRIBE(GuiMovingSettingController, GuiController) {}
DESCRIBE(GuiWaveCompletedController, GuiController) {}
DESCRIBE(CutSceneUIController, GuiController) {}
DESCRIBE(UIBattleCountdownController, GuiController) {}
DESCRIBE(PauseGameUIController, GuiController) {}

}  // namespace QProject
