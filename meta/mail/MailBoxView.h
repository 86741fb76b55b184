#pragma once

#include "core/Game.h"
#include "engine/session/Session.h"
#include "meta/mail/MailBoxEvents.h"
#include "tutorial/TutorialHand.h"
#include "ui/navigation/View.h"

namespace engine {
class Label;
}

namespace QProject {

class MailBoxItemUGUI;
class MailContentItemUGUI;

/// The mailbox: the list of mails beside the open one.
class MailBoxView : public View {
public:
    static Handle<MailBoxView> Instance() { return sessionState<Run>().instance; }

    // Set in the template.
    Handle<SceneObject> mail_box_item_template;
    Handle<SceneObject> grid_mails;  ///< holds the rows, and nothing else
    Handle<MailContentItemUGUI> mail_content;
    Handle<Label> hint;  ///< where no mail is open

    List<Handle<MailBoxItemUGUI>> mailitems;  ///< newest first

    Handle<QProject::TutorialHand> TutorialHand();  ///< made on first use
    void Init();                                    ///< makes the rows
    void Refresh();
    void MailSelectChange(Handle<MailBoxItemUGUI> row);
    void RefrestCurMailItem();
    void Dispatch(const MailBoxUIActionEvent& action);

    void PreRender() override;
    void created() override;
    void destroyed() override;

protected:
    void OnHideComplete() override;

private:
    struct Run {
        Handle<MailBoxView> instance;
    };

    void HideHand();

    Handle<MailBoxItemUGUI> cur_select_item;
    Handle<QProject::TutorialHand> tutorialHand;
};

}  // namespace QProject
