#pragma once

#include "ui/dialogs/GuiController.h"

namespace QProject {

class ReviveUI;

/// Stands for the older offer of another life.
class ReviveUIController : public GuiController {
public:
    Handle<ReviveUI> reviveUI;

    Handle<SceneObject> Init() override;
    void Show(const Parameters& parameters) override;
    void Hide(const Parameters& parameters) override;
};

}  // namespace QProject
