/*
 * Registers two older prompts and their controllers; only the one for arrows adds steps of its own
 * to what GuiController does.
 */
#include "meta/older/offers/dialogs/OlderPrompts.h"

#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"

namespace QProject {

// The position is set only when the base reports success; the handle is returned either way, so
// callers have to check it.
Handle<SceneObject> BuyArrowUIController::Init() {
    if (GuiController::Init()) guiObject->setPosition({0, 1000, -0.2436011f});
    return guiObject;
}

void BuyArrowUIController::Show(const Parameters& parameters) {
    GuiController::Show(parameters);
    UNBUILT("BuyArrowUI.Show");
}

void BuyArrowUIController::Hide(const Parameters& parameters) {
    GuiController::Hide(parameters);
    UNBUILT("BuyArrowUI.Hide");
}

DESCRIBE(BuyArrowUIController, GuiController) {}
DESCRIBE(DialogDronePartBox, Component) {}
DESCRIBE(DialogDronePartBoxController, GuiController) {}

}  // namespace QProject
