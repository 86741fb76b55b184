#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
class TextField;
}  // namespace engine

namespace QProject {

/// A form for the player's opinion. Nothing is sent.
class GuiFeedBack : public Component {
public:
    // Set in the template.
    Handle<SceneObject> _BaseDialog;
    Handle<Label> title, sYes, sNo;
    Handle<TextField> emailInput, fbInput;

    static Handle<GuiFeedBack> instance();

    void ShowFeedbackPopup();
    void Hide();
    void OnBtnYes();  ///< only with something written
    void OnBtnNo();

    void started() override;
};

}  // namespace QProject
