/*
 * Connects the error dialog to GuiManager: Init makes the screen and finds its DialogError, which
 * Show and Hide then drive before the base class raises OnShowUI.
 */
#include "ui/dialogs/DialogErrorController.h"

#include "engine/object/Describe.h"
#include "ui/dialogs/DialogError.h"

namespace QProject {

Handle<SceneObject> DialogErrorController::Init() {
    if (GuiController::Init()) dialog = guiObject->component<DialogError>();
    return guiObject;
}

void DialogErrorController::Show(const Parameters& parameters) {
    const auto text = [&](int index) {
        // A parameter that is missing or not a std::string becomes an empty text.
        const std::string* given = Wrenkit::UI::ParameterAs<std::string>(parameters, index);
        return given ? *given : std::string();
    };
    dialog->ShowMe(text(0), text(1));
    GuiController::Show(parameters);
}

void DialogErrorController::Hide(const Parameters& parameters) {
    dialog->HideMe();
    GuiController::Hide(parameters);
}

DESCRIBE(DialogErrorController, GuiController) {}

}  // namespace QProject
