#pragma once

#include "ui/dialogs/GuiController.h"

namespace QProject {

class DialogError;

/// Tells of an error: `GuiManager::Show(dialog, With(title, text))`, both as std::string.
class DialogErrorController : public GuiController {
public:
    Handle<SceneObject> Init() override;
    void Show(const Parameters& parameters) override;
    void Hide(const Parameters& parameters) override;

private:
    Handle<DialogError> dialog;
};

}  // namespace QProject
