#pragma once

#include "engine/routine/Task.h"
#include "net/functions/QRequest.h"
#include "net/functions/ServiceRecords.h"

namespace QProject {

/// The players' mails, kept by a service of their own. Every failure gives false or no mails.
class QFB_InboxConnector {
public:
    /// A page of mails. Of several with one title only the first is kept.
    static Task<List<DbInboxData>> GetInbox(std::string userId, int start, int limit);
    static Task<bool> GetInboxCount(std::string userId);  ///< whether the service has told the counts
    /// Adds the mails that go to whole groups of players. Registers a player whom it doesn't know, once a
    /// run.
    static Task<bool> UpdateInboxMailGroup(std::string userId);

    // The ids are joined by commas. Nobody learns whether it has worked.
    static void Readed(const std::string& userId, const std::string& ids) { Mark("readed", userId, ids); }
    static void Collected(const std::string& userId, const std::string& ids) {
        Mark("collected", userId, ids);
    }

    static Task<> WaitRequest(Shared<QRequest> request);
    static std::string FixJson(const std::string& mails) { return "{\"inbox\":" + mails + "}"; }
    static bool IsDupMail(const List<DbInboxData>& mails, const DbInboxData& mail);
    static bool IsValidJson(std::string_view text);  ///< looks at its two ends only

private:
    static void Mark(const std::string& mark, const std::string& userId, const std::string& ids);
    static void RegisterWhenUnknown(const QRequest& failed);
};

}  // namespace QProject
