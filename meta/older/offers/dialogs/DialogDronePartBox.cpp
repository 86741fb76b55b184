/*
 * Registers the box and its controller; neither adds fields or operations.
 */
#include "meta/older/offers/dialogs/DialogDronePartBox.h"

#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(DialogDronePartBox, Component) {}
DESCRIBE(DialogDronePartBoxController, GuiController) {}

}  // namespace QProject
