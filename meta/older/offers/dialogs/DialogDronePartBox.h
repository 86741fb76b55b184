#pragma once

#include "engine/object/Component.h"
#include "ui/dialogs/GuiController.h"

namespace QProject {

/// A box with parts of a drone; it does nothing.
class DialogDronePartBox : public Component {};

class DialogDronePartBoxController : public GuiController {
public:
    DialogDronePartBoxController() { PrefabName = "Older/Offers/DronePartBox"; }
};

}  // namespace QProject
