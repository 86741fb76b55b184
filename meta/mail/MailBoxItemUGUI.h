#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace QProject {

struct MailBoxData;

/// A mail's row in the list.
class MailBoxItemUGUI : public Component {
public:
    // Set in the template.
    Handle<SceneObject> bg_new, go_new_message;
    Handle<SceneObject> go_icon_new_mail, go_icon_old_mail, go_icon_new_mail_reward, go_icon_old_mail_reward;
    Handle<Label> lbtime, lbtittle;
    Handle<SceneObject> go_outline;   ///< of the chosen row
    Handle<SceneObject> _rewardNoti;  ///< the red dot
    Handle<Button> _btn;

    void SetUp(Shared<MailBoxData> mail);
    const Shared<MailBoxData>& GetMail() const { return _mail; }
    void Refresh();
    void SetSelected(bool isSelected) { go_outline->setActive(isSelected); }
    void OnClick();

    void started() override;

private:
    Shared<MailBoxData> _mail;
};

}  // namespace QProject
