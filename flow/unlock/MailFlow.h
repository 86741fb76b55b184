#pragma once

#include "engine/ui/Control.h"
#include "flow/unlock/IconFlow.h"

namespace QProject {

/// Shows the mail button once the player has come far enough and the server allows mails, and can introduce
/// the mailbox.
class MailFlow : public IconFlow {
public:
    static bool FirstShow();  ///< its tutorial is still to come; not for players of earlier versions

    Handle<Button> btnMail;  ///< set in the template

    void UpdateActive() override;
    void RunTutorial();

    void started() override { UpdateActive(); }
};

}  // namespace QProject
