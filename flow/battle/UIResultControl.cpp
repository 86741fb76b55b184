/*
 * Opens the battle result: it reports the battle's end to OptimizeController, lets a ControlResult
 * that already exists show itself, and then hands the parameters to the base Show in each case.
 */
#include "flow/battle/UIResultControl.h"

#include "core/device/OptimizeController.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "flow/battle/ControlResult.h"

namespace QProject {

UIResultControl::UIResultControl() {
    PrefabName = "Battle/Result";
    autoDeactiveOnLoadMap = false;
    autoDeactiveOnLoadMapEnd = true;
}

void UIResultControl::Show(const Parameters& parameters) {
    OptimizeController::OnBattleEnded();
    if (guiObject) guiObject->component<ControlResult>()->ShowMe();
    GuiController::Show(parameters);
}

DESCRIBE(UIResultControl, GuiController) {}

}  // namespace QProject
