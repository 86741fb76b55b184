#pragma once

#include "ui/dialogs/GuiController.h"

namespace QProject {

class UIShowHideModel;

/// Stands for the panel of that name, and knows the parts of the scene that it switches.
class UIShowHideModelControl : public GuiController {
public:
    Handle<SceneObject> goScene, goFence, goGun, goAllRovivu;  ///< set in the scene

    Handle<UIShowHideModel> guiEvent;  ///< none before the panel was first shown

    Handle<SceneObject> Init() override;
    void Show(const Parameters& parameters) override;
};

}  // namespace QProject
