/*
 * Passes the calls of the older screen system on to the MainUIEvent found on the screen that
 * Init() makes.
 */
#include "battle/hud/MainUIController.h"

#include "battle/hud/MainUIEvent.h"
#include "engine/object/Describe.h"

namespace QProject {

Handle<SceneObject> MainUIController::Init() {
    const Handle<SceneObject> screen = GuiController::Init();
    // Stays empty if no screen was made, hence the checks in Show() and Hide().
    mainUIEvent = screen ? screen->component<MainUIEvent>() : nullptr;
    return screen;
}

void MainUIController::Show(const Parameters& parameters) {
    if (mainUIEvent) mainUIEvent->Show();
    GuiController::Show(parameters);
}

void MainUIController::Hide(const Parameters& parameters) {
    GuiController::Hide(parameters);
    if (mainUIEvent) mainUIEvent->Hide();
}

DESCRIBE(MainUIController, GuiController) {}

}  // namespace QProject
