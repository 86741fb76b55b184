#pragma once

#include <functional>

#include "engine/base/Date.h"
#include "engine/web/Web.h"
#include "net/standin/StandInStore.h"

namespace QProject {

struct Frame;

/// Answers as the game's servers would, all of them in one: they are told apart by the path alone. Its
/// answers follow from its content, its clock and what it has stored. It needs no session, and so can stand
/// behind a real socket, too. docs/stand-in.md describes the content.
class StandInServer {
public:
    struct Setup {
        Json content;
        std::string storePath;
        std::function<Date()> now;  ///< in UTC
        std::int32_t hashKey = 0;
        std::string country;         ///< of the player; empty: the content's
        bool takesSettings = false;  ///< from anybody who sends SET_CONFIG
    };
    explicit StandInServer(Setup given) : setup(std::move(given)), store(setup.storePath) {}

    /// Status 400 for a damaged request and 404 for an unknown one. Its own troubles give 500, since an empty
    /// answer would mean that there is no record.
    LocalReply Answer(const WebRequest& request);

    const Setup setup;
    StandInStore store;

    /// A date as the content writes it. Throws FormatError.
    static Date DateIn(const Json& text) { return Date::parse(text.asText(), Span()); }
    /// The entry's "start" and "end" have the present between them; it may lack either.
    bool IsCurrent(const Json& entry) const;

private:
    LocalReply Route(const WebRequest& request);
    Json PeopleOfToday() const;
    Json UsersOfToday() const;
};

// The services, each in a source of its own.
LocalReply AnswerGameCommand(StandInServer& server, const Frame& frame);
LocalReply AnswerEventCommand(StandInServer& server, const Frame& frame);
/// Users and mails. The steps of the path are unescaped; `query` is what follows the question mark.
LocalReply AnswerFunction(StandInServer& server, const WebRequest& request, const List<std::string>& path,
                          std::string_view query);

inline constexpr int kBadRequest = 400, kNotFound = 404, kServerTrouble = 500;

/// Reads the request in the frame, and has the handler fill the response.
template <class Request, class Response>
LocalReply Serve(StandInServer& server, const std::string& message,
                 void (*handler)(StandInServer&, const Request&, Response&)) {
    Request request;
    Response response;
    if (!request.ParseFromString(message)) return {kBadRequest};
    handler(server, request, response);
    return {.body = response.SerializeAsString()};
}

}  // namespace QProject
