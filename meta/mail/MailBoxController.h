#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"

namespace QProject {

struct DbInboxData;

/// The player's mailbox.
class MailBoxController {
public:
    /// Writes the game's own mails, such as the one that welcomes a player.
    static void FirstInitMailData() { UNBUILT("MailBoxController.FirstInitMailData"); }
    /// Tells the bar along the top how many new mails there are.
    static void SetNewMailCounter() { UNBUILT("MailBoxController.SetNewMailCounter"); }
    static void InitMailData(const List<DbInboxData>& /*mails*/) {
        UNBUILT("MailBoxController.InitMailData");
    }
};

}  // namespace QProject
