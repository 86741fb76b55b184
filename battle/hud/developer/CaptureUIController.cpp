/*
 * Formats the authored number of seconds through the shared time helper, so that its output can be
 * looked at.
 */
#include "battle/hud/developer/CaptureUIController.h"

#include "battle/weapons/ammunition/HandleKey.h"
#include "core/util/NumberExtensions.h"
#include "engine/object/Describe.h"
#include "ui/dialogs/GuiController.h"

namespace QProject {

std::string CaptureUIController::test() const {
    return FloatExtensions::ConvertSecAndMiliSec(val);
}

DESCRIBE(CaptureUIController, GuiController) {
    FIELDS(val);
}

}  // namespace QProject
