/*
 * Shows one toggle as chosen and remembers its index, which is also the number of the performance
 * type.
 */
#include "core/device/GraphicsController.h"

#include "core/GameDirector.h"
#include "core/device/OptimizeController.h"
#include "engine/object/Describe.h"
#include "engine/ui/Control.h"

namespace QProject {

void GraphicsController::enabled() {
    // Opening the options again drops a choice that wasn't accepted.
    OnToggleClickNoSound(int(OptimizeController::GetCurPerformance()));
}

void GraphicsController::OnToggleClick(int index) {
    GameDirector::PlayBtnSound();
    OnToggleClickNoSound(index);
}

void GraphicsController::OnToggleClickNoSound(int index) {
    indexSave = index;
    for (int i = 0; i < toggles.size(); ++i) {
        // Set silently, so that the toggles don't report this as another click. The chosen one
        // can't be pressed, so one always stays on.
        toggles[i]->setOnSilently(i == index);
        toggles[i]->interactable = i != index;
    }
}

DESCRIBE(GraphicsController, Component) {
    FIELDS(toggles);
    OPERATIONS(OnToggleClick);
}

}  // namespace QProject
