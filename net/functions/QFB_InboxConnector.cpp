/*
 * Builds the requests for a player's mails, queues them at QDatabaseServer and turns the outcomes
 * into plain results. The calls that return a Task wait frame by frame until the server object has
 * driven the request to its end; marking mails doesn't wait. A failed update of the group mails
 * can also lead to the registration of the player.
 */
#include "net/functions/QFB_InboxConnector.h"

#include <utility>

#include "core/CDebug.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "net/NetworkInfos.h"
#include "net/functions/QDatabaseServer.h"
#include "net/functions/QFB_UserConnector.h"

namespace QProject {

namespace {

// The path must start with a slash, since the address before it ends in the bare name of the
// service.
std::string FunctionAddress(WebServices service, const std::string& path) {
    const std::string& region = NetworkInfos::Settings().functionsRegion;
    return QDatabaseServer::GetInstance()->GetCloudFunctionURL(service, region) + path;
}

/// A user's id as one step of a path, whatever it holds. Dots alone would name a folder.
std::string UserStep(const std::string& userId) {
    // An id of ".." becomes "/%2E%2E". Dots within a longer id, such as "a.b", don't count as this
    // case.
    const bool isDots = userId == "." || userId == "..";
    return "/" + (isDots ? replaceAll(userId, ".", "%2E") : escapedForWeb(userId));
}

/// None when the request has failed, or the text is no such record.
template <class Record>
std::optional<Record> ReadAnswer(const QRequest& request, const std::string& text) {
    // The state is tested first, so the body of a failed request is never taken for a record.
    // After that, none can come from the parser itself or from an Error that it throws.
    if (request.State != RequestState::Finished) return std::nullopt;
    try {
        return fromJsonText<Record>(text);
    } catch (const Error& error) {
        CDebug::Log(error.what());
        return std::nullopt;
    }
}

}  // namespace

// The id is taken by value because a coroutine outlives the call; a reference could dangle once
// the wait has begun.
Task<List<DbInboxData>> QFB_InboxConnector::GetInbox(std::string userId, int start, int limit) {
    const std::string page = UserStep(userId) + format("?start={0}&limit={1}", start, limit);
    const auto request = Shared<QRequest>::make(MethodType::Get, FunctionAddress(WebServices::inbox, page));
    CDebug::Log("[InboxB] GetInbox : " + request->Url);
    QDatabaseServer::GetInstance()->CreateRequest(request);
    const Task<> wait = WaitRequest(request);
    co_await wait;

    List<DbInboxData> mails;
    // The service answers with a bare list, which FixJson wraps as the field "inbox" so that it
    // can be read as a DbInbox. A failed request gives an empty DbInbox, and the loop below adds
    // nothing.
    const DbInbox all = ReadAnswer<DbInbox>(*request, FixJson(request->Response)).value_or(DbInbox());
    for (const DbInboxData& mail : all.inbox) {
        // Titles A, B, A leave the first A and B. The limit applies before this step, so a page
        // shorter than the limit needn't be the last one, and equal titles on different pages both
        // remain.
        if (!IsDupMail(mails, mail)) mails.add(mail);
    }
    co_return mails;
}

Task<bool> QFB_InboxConnector::GetInboxCount(std::string userId) {
    const std::string address = FunctionAddress(WebServices::inbox, "/count" + UserStep(userId));
    const auto request = Shared<QRequest>::make(MethodType::Get, address);
    QDatabaseServer::GetInstance()->CreateRequest(request);
    const Task<> wait = WaitRequest(request);
    co_await wait;
    // The counts are parsed only to see that they are there, and are then dropped.
    co_return ReadAnswer<DbInboxCount>(*request, request->Response).has_value();
}

Task<bool> QFB_InboxConnector::UpdateInboxMailGroup(std::string userId) {
    const Handle<QDatabaseServer> server = QDatabaseServer::GetInstance();
    const auto request = Shared<QRequest>::make(
        MethodType::Post, FunctionAddress(WebServices::mailgroup, "/updateinbox"), server->FireBaseTokenID);
    request->AddField("userid", userId);
    CDebug::Log("[InboxB] UpdateInboxMailGroup : " + request->Url);
    // Called from QDatabaseServer::frame() when the request ends in the state Error. Registering
    // doesn't repeat this update, so the caller still gets false and has to ask again.
    request->OnError = RegisterWhenUnknown;
    server->CreateRequest(request);
    const Task<> wait = WaitRequest(request);
    co_await wait;
    co_return request->State == RequestState::Finished;
}

void QFB_InboxConnector::RegisterWhenUnknown(const QRequest& failed) {
    struct Run {
        bool isInboxCreateNotFoundUserCalled = false;
    };
    // Keeps answers that are plainly not JSON, such as an empty one, away from the parser and out
    // of the error log.
    if (!IsValidJson(failed.Response)) return;
    try {
        const RequestError error = fromJsonText<RequestError>(failed.Response).value_or(RequestError());
        // Recognises the case by a piece of the service's own wording, so this text must match it
        // exactly. An answer without a record has an empty reason and ends here too.
        if (!contains(error.reason, "User is not exist")) return;
    } catch (const Error& error) {
        return log::error(format("Can't get inbox response! >> {0}", error.what()));
    }
    CDebug::Log("[InboxB] user not exist ");
    // The exchange sets the flag and returns its old value: false the first time, which goes on,
    // and true afterwards, which stops. As it is set before the registration starts, a
    // registration that fails isn't tried again in the same session.
    if (std::exchange(sessionState<Run>().isInboxCreateNotFoundUserCalled, true)) return;
    const QDatabaseServer& server = *QDatabaseServer::GetInstance();
    QFB_UserConnector::RegisterNewUser(server.FirebaseUID, server.LocalProjectUserID);
}

// For the mark "readed", user "u1" and ids "3,7" the path ends in "/readed/u1" and the field holds
// "3,7". No callback is set, and the server's list keeps the request alive after this returns.
void QFB_InboxConnector::Mark(const std::string& mark, const std::string& userId, const std::string& ids) {
    QDatabaseServer& server = *QDatabaseServer::GetInstance();
    const std::string address = FunctionAddress(WebServices::inbox, "/" + mark + UserStep(userId));
    const auto request = Shared<QRequest>::make(MethodType::Put, address, server.FireBaseTokenID);
    request->AddField("list_inbox", ids);
    server.CreateRequest(request);
}

// Holds its own share of the request, which stays readable after the server has dropped it. The
// request must have gone through CreateRequest, or nothing moves it on and this waits forever.
Task<> QFB_InboxConnector::WaitRequest(Shared<QRequest> request) {
    while (!request->IsOver()) co_await nextFrame();
}

bool QFB_InboxConnector::IsDupMail(const List<DbInboxData>& mails, const DbInboxData& mail) {
    return mails.find([&](const DbInboxData& other) { return other.title == mail.title; });
}

// A cheap test of the outer brackets after trimming: "{oops}" passes, while "[1, 2" and an empty
// text don't. What passes can still fail to parse, so callers have to handle that.
bool QFB_InboxConnector::IsValidJson(std::string_view text) {
    text = trimmed(text);
    return (text.starts_with('{') && text.ends_with('}')) || (text.starts_with('[') && text.ends_with(']'));
}

}  // namespace QProject
