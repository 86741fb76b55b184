/*
 * Binds the popup's event component once the base has set it up, and passes on its closing result.
 */
#include "meta/quests/GuiSkipQuestController.h"

#include "engine/object/Describe.h"
#include "meta/quests/GuiSkipQuestEvent.h"

namespace QProject {

Handle<SceneObject> GuiSkipQuestController::Init() {
    if (GuiController::Init()) guiEvent = guiObject->component<GuiSkipQuestEvent>();
    return guiObject;
}

void GuiSkipQuestController::Hide(const Parameters& parameters) {
    // Raised before the popup is switched off, so listeners run first.
    OnClosed.raise(parameters && !parameters->empty() ? (*parameters)[0] : std::any(0));
    if (guiObject) guiObject->setActiveOfAll(false);
    GuiController::Hide(parameters);
}

DESCRIBE(GuiSkipQuestController, GuiController) {}

}  // namespace QProject
