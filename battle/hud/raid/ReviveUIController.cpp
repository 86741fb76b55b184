/*
 * Ties a ReviveUI to the common calls of GuiController. Init must have succeeded before Show or
 * Hide, since both work through the handle it finds.
 */
#include "battle/hud/raid/ReviveUIController.h"

#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "flow/battle/ReviveUI.h"

namespace QProject {

Handle<SceneObject> ReviveUIController::Init() {
    constexpr Vector3 kPlace = {0, 1000, -0.243601f};
    if (!GuiController::Init()) return nullptr;
    reviveUI = guiObject->component<ReviveUI>();
    if (!guiObject->box()) guiObject->setPosition(kPlace);  // a widget has its place on the screen
    return guiObject;
}

void ReviveUIController::Show(const Parameters& parameters) {
    reviveUI->Show();
    GuiController::Show(parameters);
}

void ReviveUIController::Hide(const Parameters& parameters) {
    // The reverse of Show: there the ReviveUI goes before the base class, here it goes after.
    GuiController::Hide(parameters);
    reviveUI->Hide();
}

DESCRIBE(ReviveUIController, GuiController) {}

}  // namespace QProject
