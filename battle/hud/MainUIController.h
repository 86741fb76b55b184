#pragma once

#include "ui/dialogs/GuiController.h"

namespace QProject {

class MainUIEvent;

/// Stands for the screen of a battle among the older ones.
class MainUIController : public GuiController {
public:
    Handle<MainUIEvent> mainUIEvent;

    Handle<SceneObject> Init() override;
    void Show(const Parameters& parameters) override;
    void Hide(const Parameters& parameters) override;
};

}  // namespace QProject
