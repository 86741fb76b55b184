#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"

namespace QProject {

struct InboxMail;

/// The player's mailbox.
class MailBoxController {
public:
    static void InitMailData(const List<InboxMail>& /*mails*/) { UNBUILT("MailBoxController.InitMailData"); }
};

}  // namespace QProject
