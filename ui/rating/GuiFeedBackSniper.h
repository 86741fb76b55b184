#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
class TextField;
}  // namespace engine

namespace QProject {

class QuestionSniper;

/// Four questions about the sniper missions, asked on the world map.
class GuiFeedBackSniper : public Component {
public:
    static Handle<GuiFeedBackSniper> instance();

    // Set in the template.
    Handle<Label> txtTitle, txtDis;
    Handle<TextField> txtInput;
    Handle<SceneObject> _BaseDialog;
    List<Handle<QuestionSniper>> question;

    List<int> dataScore;  ///< the answers that were sent

    void Show();  ///< when its turn among the popups has come
    void Open();  ///< it has come
    void Hide();
    void EnableOption(bool isEnable);
    void OnBtnSubmit();
    void OnBtnNo() { Hide(); }

    void started() override;

private:
    void SetText();
    void GetDataQuestion();
};

}  // namespace QProject
