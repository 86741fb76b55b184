#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/routine/Task.h"

namespace QProject {

/// A mail as the mail service keeps it.
struct InboxMail {
    std::string id;
};

/// The players' mails, kept by a service of their own.
class QFB_InboxConnector {
public:
    /// Adds the mails that go to whole groups of players.
    static Task<bool> UpdateInboxMailGroup(std::string /*userId*/) {
        UNBUILT("QFB_InboxConnector.UpdateInboxMailGroup");
        co_return false;
    }
    static Task<List<InboxMail>> GetInbox(std::string /*userId*/, int /*start*/, int /*limit*/) {
        UNBUILT("QFB_InboxConnector.GetInbox");
        co_return List<InboxMail>();
    }
};

class QFB_UserConnector {
public:
    /// Stores the id under "fbcreateuser" when it has worked.
    static void RegisterNewUser(const std::string& /*userId*/, const std::string& /*deviceId*/) {
        UNBUILT("QFB_UserConnector.RegisterNewUser");
    }
};

}  // namespace QProject
