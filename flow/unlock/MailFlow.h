#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/routine/Subscription.h"
#include "engine/ui/Control.h"

namespace QProject {

/// Shows the mail button once the player has come far enough and the server allows mails, and can introduce
/// the mailbox.
class MailFlow : public Component {
public:
    static bool FirstShow();  ///< its tutorial is still to come; not for players of earlier versions

    Handle<Button> btnMail;  ///< set in the template

    void UpdateActive();
    void RunTutorial();

    void started() override { UpdateActive(); }

private:
    SubscriptionGroup disposables;
};

}  // namespace QProject
