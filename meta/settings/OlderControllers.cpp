/*
 * Connects the older screen controllers to the components that do the work. Each Show prepares its
 * component before the base class shows the screen, so the player doesn't see stale contents. The
 * two that pass themselves to ShowMe do so because those components close through their
 * controller.
 */
#include "meta/settings/OlderControllers.h"

#include "engine/object/Describe.h"
#include "meta/settings/CompareDataEvent.h"
#include "meta/settings/GuiSyncDataEvent_Obsolete.h"
#include "meta/settings/OptionController.h"
#include "meta/settings/SyncDataGui.h"

namespace QProject {

Handle<SceneObject> HighScreenController::Init() {
    constexpr Vector3 kPlace{0, 1000, -1.753647f};
    // When the base makes no screen, guiObject must not be touched.
    if (!GuiController::Init()) return nullptr;
    guiObject->setParent(nullptr);  // a canvas of its own fills the window wherever it stands
    guiObject->setPosition(kPlace);
    return guiObject;
}

void OptionControllerController::Show(const Parameters& parameters) {
    // The options may still be inactive at this point, and a search without Include::Inactive
    // would miss them.
    const auto options = guiObject->componentBelow<OptionController>(Include::Inactive);
    options->ShowMe();
    options->SetActive(true);
    GuiController::Show(parameters);
}

void OptionControllerController::Hide(const Parameters& parameters) {
    GuiController::Hide(parameters);
    // The reverse of Show: the base hides the screen first, then the options clean up. They may be
    // inactive by then, hence the same search.
    guiObject->componentBelow<OptionController>(Include::Inactive)->HideMe();
}

void SyncDataController::Show(const Parameters& parameters) {
    guiObject->component<SyncDataGui>()->ShowMe();
    GuiController::Show(parameters);
}

void CompareDataController::Show(const Parameters& parameters) {
    guiObject->component<CompareDataEvent>()->ShowMe(this);
    GuiController::Show(parameters);
}

void GuiSyncDataController_Obsolete::Show(const Parameters& parameters) {
    // A parameter left out gives null, so it falls back to saving, and to not being called from
    // the main menu.
    const auto* type = Wrenkit::UI::ParameterAs<SaveLoadType>(parameters, 0);
    const bool* isFromMainMenu = Wrenkit::UI::ParameterAs<bool>(parameters, 1);
    guiObject->component<GuiSyncDataEvent_Obsolete>()->ShowMe(this, type ? *type : SaveLoadType::SaveData,
                                                              isFromMainMenu && *isFromMainMenu);
    GuiController::Show(parameters);
}

DESCRIBE(HighScreenController, GuiController) {}
DESCRIBE(OptionControllerController, HighScreenController) {}
DESCRIBE(SyncDataController, HighScreenController) {}
DESCRIBE(CompareDataController, HighScreenController) {}
DESCRIBE(GuiSyncDataController_Obsolete, HighScreenController) {}

}  // namespace QProject
