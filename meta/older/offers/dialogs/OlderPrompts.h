#pragma once

#include "engine/object/Component.h"
#include "ui/older/GuiController.h"

namespace QProject {

/// Offers more arrows to who has shot all at the targets.
class BuyArrowUIController : public GuiController {
public:
    BuyArrowUIController() { PrefabName = "Older/BuyArrow"; }
    Handle<SceneObject> Init() override;
    void Show(const Parameters& parameters) override;
    void Hide(const Parameters& parameters) override;
};

/// A box with parts of a drone; it does nothing.
class DialogDronePartBox : public Component {};

class DialogDronePartBoxController : public GuiController {
public:
    DialogDronePartBoxController() { PrefabName = "Older/Offers/DronePartBox"; }
};

}  // namespace QProject
