/*
 * Passes the scene's parts to the panel once the base class has set it up; if that yields nothing,
 * the panel is left alone.
 */
#include "ui/widgets/options/UIShowHideModelControl.h"

#include "engine/object/Describe.h"
#include "ui/widgets/options/UIShowHideModel.h"

namespace QProject {

Handle<SceneObject> UIShowHideModelControl::Init() {
    if (!GuiController::Init()) return nullptr;
    // The panel object must carry this component, as the lines below use it unchecked.
    guiEvent = guiObject->component<UIShowHideModel>();
    guiEvent->goScene = goScene;
    guiEvent->goFence = goFence;
    guiEvent->goGun = goGun;
    guiEvent->goAllRovivu = goAllRovivu;
    return guiObject;
}

void UIShowHideModelControl::Show(const Parameters& parameters) {
    // Undoes the deactivation with which the panel closes itself.
    guiObject->setActiveOfAll(true);
    GuiController::Show(parameters);
}

DESCRIBE(UIShowHideModelControl, GuiController) {
    FIELDS(goScene, goFence, goGun, goAllRovivu);
}

}  // namespace QProject
