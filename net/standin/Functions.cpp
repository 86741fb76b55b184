/*
 * Answers the web requests that register users, deliver mails, list or count an inbox and mark
 * mails. A mail has to be delivered before it shows: DeliverMails gives the current mails the
 * state Unread, InboxOf lists only mails that have a state, and MarkMails changes it. Registering
 * comes before both delivering and marking, which turn down a user without an entry.
 */
#include "engine/base/Text.h"
#include "net/standin/StandInServer.h"

// What the service for users and mails does. A user is kept as the state of each mail that has reached them,
// by its id; the mails themselves stay in the content.

namespace QProject {

namespace {

constexpr const char* kArrivals = "arrivals";  ///< shelf of when each mail reached a user

/// A value of a form, or of the query of an address.
std::string FieldOf(std::string_view form, std::string_view name) {
    // The equals sign belongs to the match, so "start" doesn't pick up "started=1". The first
    // field that fits wins, and without one the result is empty.
    for (const std::string& field : split(form, '&')) {
        if (field.starts_with(std::string(name) + "="))
            return unescapedFromWeb(field.substr(name.size() + 1));
    }
    return {};
}

LocalReply UnknownUser() {
    return {kServerTrouble, R"({"error":"not found","reason":"User is not exist"})"};
}

LocalReply RegisterUser(StandInServer& server, const std::string& userId) {
    if (userId.empty()) return {kBadRequest};
    // The empty object marks a user as known who has no mails yet. Registering again leaves the
    // present states alone and gets the same answer.
    if (server.store.Get("users", userId).isAbsent()) server.store.Set("users", userId, Json::object());
    return {.body = Json().set("user_created", userId).write()};
}

LocalReply DeliverMails(StandInServer& server, const std::string& userId) {
    Json states = server.store.Get("users", userId);
    if (states.isAbsent()) return UnknownUser();
    Json arrivals = server.store.Get(kArrivals, userId);
    if (arrivals.isAbsent()) arrivals = Json::object();
    const int before = states.size();
    for (const Json& mail : server.setup.content["mails"].elements()) {
        const std::string id = mail["db_id"].asText();
        // A mail that has a state is passed over, so a later delivery can't turn Collected back
        // into Unread.
        if (!states[id].isAbsent() || !server.IsCurrent(mail)) continue;
        states.set(id, "Unread");
        arrivals.set(id, server.setup.now().toReadingSeconds());
    }
    // States are only added above, never removed, so an unchanged size means that nothing arrived
    // and nothing needs storing.
    if (states.size() == before) return {.body = "{}"};
    server.store.Set(kArrivals, userId, std::move(arrivals));
    server.store.Set("users", userId, std::move(states));
    return {.body = "{}"};
}

/// What has reached the user and hasn't run out.
List<Json> InboxOf(StandInServer& server, const std::string& userId) {
    const auto stamp = [](const Date& date) { return Json().set("_seconds", date.toReadingSeconds()); };
    List<Json> inbox;
    // Each mail is taken as a copy, because the status and the dates set below belong to one user
    // and mustn't get into the content.
    for (Json mail : server.setup.content["mails"].elements()) {
        const Json& state = server.store.Get("users", userId)[mail["db_id"].asText()];
        if (state.isAbsent() || !server.IsCurrent(mail)) continue;
        mail.set("status", state);
        const Json& arrival = server.store.Get(kArrivals, userId)[mail["db_id"].asText()];
        // A mail without a noted arrival begins at the present moment.
        mail.set("date_begin",
                 arrival.isAbsent() ? stamp(server.setup.now()) : Json().set("_seconds", arrival));
        // A mail without an end gets the largest date there is.
        mail.set("date_end",
                 stamp(mail["end"].isAbsent() ? Date::largest() : StandInServer::DateIn(mail["end"])));
        inbox.add(std::move(mail));
    }
    return inbox;
}

LocalReply InboxPage(const List<Json>& inbox, std::string_view query) {
    // Without a readable limit the page reaches to the end of the inbox, and a negative start is
    // raised to 0. Of 25 mails, start 20 and limit 10 give the last 5.
    const int limit = parseOr(FieldOf(query, "limit"), inbox.size());
    Json page = Json::array();
    for (int i = std::max(parseOr(FieldOf(query, "start"), 0), 0); i < inbox.size() && page.size() < limit;
         ++i) {
        page.add(inbox[i]);
    }
    return {.body = page.write()};
}

LocalReply InboxCounts(const List<Json>& inbox) {
    int unread = 0;
    for (const Json& mail : inbox) unread += mail["status"].asText() == "Unread";
    return {.body = Json().set("inbox_count", inbox.size()).set("unread_count", unread).write()};
}

/// What was collected stays so.
LocalReply MarkMails(StandInServer& server, const std::string& userId, const std::string& body,
                     const char* state) {
    Json states = server.store.Get("users", userId);
    if (states.isAbsent()) return UnknownUser();
    // The ids come as one text with commas between them, such as "a,b". An id without a state is
    // skipped, so marking can't bring in a mail that was never delivered.
    for (const std::string& id : split(Json::tryParse(body)["list_inbox"].asText(), ',')) {
        if (!states[id].isAbsent() && states[id].asText() != "Collected") states.set(id, state);
    }
    server.store.Set("users", userId, std::move(states));
    return {.body = "{}"};
}

}  // namespace

LocalReply AnswerFunction(StandInServer& server, const WebRequest& request, const List<std::string>& path,
                          std::string_view query) {
    using Method = WebRequest::Method;
    // Putting the path's own last step into a pattern makes that step fit whatever it is, which is
    // how the user id gets through. The number of steps still has to agree: inbox/count/u1 fits
    // the pattern for counts and not the one for pages.
    const std::string& last = path.last();
    const auto is = [&](Method method, const List<std::string>& steps) {
        return request.method == method && path == steps;
    };
    if (is(Method::Post, {"users"})) return RegisterUser(server, FieldOf(request.body, "firebase_user_id"));
    if (is(Method::Post, {"mailgroup", "updateinbox"}))
        return DeliverMails(server, FieldOf(request.body, "userid"));
    if (is(Method::Get, {"inbox", last})) return InboxPage(InboxOf(server, last), query);
    if (is(Method::Get, {"inbox", "count", last})) return InboxCounts(InboxOf(server, last));
    if (is(Method::Put, {"inbox", "readed", last})) return MarkMails(server, last, request.body, "Readed");
    if (is(Method::Put, {"inbox", "collected", last}))
        return MarkMails(server, last, request.body, "Collected");
    return {kNotFound};
}

}  // namespace QProject
