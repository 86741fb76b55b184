#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

/// The older dialog that asks the player to sign in to the social network.
class RemindLoginFB : public Component {
public:
    static constexpr bool IsShowRemindFB() { return false; }  ///< it is never due

    // Set in the template.
    Handle<SceneObject> _BaseDialog;
    Handle<Label> LabelTittle, LabelDesc1, LabelDesc2;

    void Show();
    void Hide();
    void OnBtnYes();
    void OnBtnNo() { Hide(); }

    void started() override;
};

}  // namespace QProject
