/*
 * Sends typed commands and turns the bytes of each reply into a plain record.
 * ServerCommand::SendCommand makes an empty wire message, Exchange posts the command and parses
 * the reply into that same message, and the callback then gets a code with the record that
 * Protocol<Reply>::Read builds from it. What differs between commands, such as the server asked,
 * the log lines and the conversion, stands in the Protocol specializations, so a new kind of reply
 * needs one of those and an instantiation at the end.
 */
#include "net/commands/Replies.h"

#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/routine/Task.h"
#include "net/NetworkInfos.h"
#include "net/commands/DeleteDataCommand.h"
#include "net/commands/HttpCommands.h"
#include "protocol/Messages.h"

// A message and its plain record have the same name: the message is the one with "::" in front.

namespace QProject {

namespace {

// --- What other players have written ----------------------------------------------------------------------

/// Labels take what stands in either kind of brackets for markup.
std::string WithoutMarkup(std::string name) {
    // Only the brackets and line breaks go, not what stands between them: "<b>Ann</b>" becomes
    // "bAnn/b".
    std::erase_if(name,
                  [](char each) { return std::string_view("<>[]\r\n").find(each) != std::string::npos; });
    return name;
}

// Rebuilds a player's JSON record member by member. UserName and Avatar are matched in any case
// but keep their spelling; other members are copied as they are. Text that is no JSON object gives
// an empty string, which callers can tell from a record, as even an empty object is written with
// its braces.
std::string SafeRecord(const std::string& text) {
    const Json record = Json::tryParse(text);
    if (!record.isObject()) return {};
    Json safe = Json::object();
    for (const auto& [name, value] : record.members()) {
        if (equalsIgnoringCase(name, "UserName")) {
            // A name that is not text becomes empty text, so the member stays present.
            safe.set(name, value.isText() ? WithoutMarkup(value.asText()) : "");
        } else if (equalsIgnoringCase(name, "Avatar")) {
            safe.set(name, value.asText().starts_with("https://") ? value.asText() : "");
        } else {
            safe.set(name, value);
        }
    }
    return safe.write();
}

// --- From message to record -------------------------------------------------------------------------------

template <class Repeated, class Convert = std::identity>
auto ListOf(const Repeated& elements, Convert convert = {}) {
    // std::identity hands back a reference, so the type is stripped to let the list hold values.
    // The elements[0] inside decltype is not evaluated, so an empty field is fine and gives an
    // empty list.
    List<std::remove_cvref_t<decltype(convert(elements[0]))>> list;
    for (const auto& element : elements) list.add(convert(element));
    return list;
}

/// What sets one command apart once it is sent. A line for the log is left out where its text is null.
struct Handling {
    // When false, Exchange passes an empty address, for which HttpCommands::SendCommand takes the
    // game server.
    bool asksEventServer = false;
    const char* success = nullptr;  ///< followed by the reply's `Summary`
    // For a reply without content, which is neither success nor failure.
    const char* nothing = nullptr;
    const char* failure = nullptr;  ///< followed by the error
};

/// For each kind of reply: its `Message`, its `kHandling` and `Read`.
template <class Reply>
struct Protocol;

/// For the replies that are a verdict alone, and those whose verdict is what the log gets.
template <class Reply, class Wire>
struct VerdictProtocol {
    using Message = Wire;
    // A specialization that declares its own kHandling hides this one whole: what it leaves out
    // falls back to Handling's defaults, not to these. Without its own, a command asks the event
    // server and logs nothing here.
    static constexpr Handling kHandling{.asksEventServer = true};
    static Reply Read(const Wire& message) { return {message.retcode()}; }
    // Needed even where no success line is set, since SendCommand builds the summary before Note
    // drops it.
    static std::string Summary(const Reply& reply) { return std::to_string(reply.retCode); }
};

// The empty Handling sends this to the game server, without log lines.
template <>
struct Protocol<DeleteDataResponse> : VerdictProtocol<DeleteDataResponse, ::DeleteDataResponse> {
    static constexpr Handling kHandling{};
};

// Stands without the base because its log line shows the server's time instead of the verdict.
template <>
struct Protocol<LoginResponse> {
    using Message = ::LoginResponse;
    static constexpr Handling kHandling{
        false, "POST: Request Login Success: ", "POST: Request Login Error: null response",
        "POST: Request Login Error: "};
    static LoginResponse Read(const Message& m) {
        // The braces fill the record by position, so this order must follow that of its fields.
        // The same holds for the other Read methods.
        return {m.retcode(),     m.servertime(),      m.enablegiftcode(),        m.enableads(),
                m.forceupdate(), m.confignativeads(), m.shopbankhidecategories()};
    }
    static std::string Summary(const LoginResponse& reply) { return reply.serverTime; }
};

template <>
struct Protocol<GetServerTimeResponse> : VerdictProtocol<GetServerTimeResponse, ::GetServerTimeResponse> {
    // Naming only the failure leaves asksEventServer false, so the game server is asked.
    static constexpr Handling kHandling{.failure = "POST: Request Server Time Error: "};
    static GetServerTimeResponse Read(const Message& m) { return {m.retcode(), m.servertime()}; }
};

template <>
struct Protocol<BackupDataResponse> {
    using Message = ::BackupDataResponse;
    static constexpr Handling kHandling{
        false, "POST: Request Backup Data Success: ", "POST: Request Backup Data Error: null response",
        "POST: Request Backup Data Error: "};
    static BackupDataResponse Read(const Message& m) { return {m.retcode(), m.message()}; }
    static std::string Summary(const BackupDataResponse& reply) { return reply.message; }
};

// Keeps the inherited Summary, so the success line holds the verdict and not the player's data.
template <>
struct Protocol<LoadDataResponse> : VerdictProtocol<LoadDataResponse, ::LoadDataResponse> {
    static constexpr Handling kHandling{
        false, "POST: Request Load Data Success: ", "POST: Request Load Data Error: null response",
        "POST: Request Load Data Error: "};
    static LoadDataResponse Read(const Message& m) { return {m.retcode(), m.userdata()}; }
};

template <>
struct Protocol<QueryEventResponse> : VerdictProtocol<QueryEventResponse, ::QueryEventResponse> {
    static constexpr Handling kHandling{.success = "POST: Request Query Event Success: ",
                                        .failure = "POST: Request Query Event Error: "};
    static QueryEventResponse Read(const Message& m) {
        return {m.retcode(),   m.starttime(),      m.durationdays(), m.intervaldays(),
                m.endtime(),   m.remaindays(),     m.season(),       m.eventname(),
                m.usebundle(), m.excludeversion(), m.eventform(),    m.eventtheme()};
    }
};

template <>
struct Protocol<QueryAllEventResponse> : VerdictProtocol<QueryAllEventResponse, ::QueryAllEventResponse> {
    static constexpr Handling kHandling = Protocol<QueryEventResponse>::kHandling;
    static QueryAllEventResponse Read(const Message& m) {
        // Each element is itself a QueryEventResponse message and goes through that Read, so three
        // events give three records, each with its own verdict beside the outer one.
        return {m.retcode(), ListOf(m.eventdata(), Protocol<QueryEventResponse>::Read)};
    }
};

template <>
struct Protocol<GetEventStatusResponse> : VerdictProtocol<GetEventStatusResponse, ::GetEventStatusResponse> {
    static constexpr Handling kHandling{.failure = "POST: Request Event Status Error: "};
    static GetEventStatusResponse Read(const Message& m) { return {m.retcode(), ListOf(m.eventstatus())}; }
};

template <>
struct Protocol<SetConfigResponse> : VerdictProtocol<SetConfigResponse, ::SetConfigResponse> {
    static constexpr Handling kHandling{
        false, "POST: Set Config Event Success: ", "POST: Request Set Config Error: null response",
        "POST: Request Set Config Error: "};
};

template <>
struct Protocol<ClaimRedeemCodeResponse>
    : VerdictProtocol<ClaimRedeemCodeResponse, ::ClaimRedeemCodeResponse> {
    // Errors are not logged here; they reach the callback as kServerFailed.
    static constexpr Handling kHandling{.nothing = "POST: Request Claim redeem code: null response"};
    static ClaimRedeemCodeResponse Read(const Message& m) { return {m.retcode(), m.rewards()}; }
};

// ListOf keeps count and order, so entries that share an index in the server's three top lists
// still do so in the record.
template <>
struct Protocol<UpdateScoreResponse> : VerdictProtocol<UpdateScoreResponse, ::UpdateScoreResponse> {
    static constexpr Handling kHandling{true, nullptr, "POST: Request update score: null response",
                                        "POST: Request update score error: "};
    static UpdateScoreResponse Read(const Message& m) {
        return {m.retcode(),
                m.boardid(),
                m.rank(),
                m.score(),
                m.nextscore(),
                ListOf(m.topuserid(), WithoutMarkup),
                ListOf(m.topusername(), WithoutMarkup),
                ListOf(m.topscore())};
    }
};

template <>
struct Protocol<SubmitEventRecordResponse>
    : VerdictProtocol<SubmitEventRecordResponse, ::SubmitEventRecordResponse> {};

template <>
struct Protocol<QueryEventRecordResponse>
    : VerdictProtocol<QueryEventRecordResponse, ::QueryEventRecordResponse> {
    static QueryEventRecordResponse Read(const Message& m) {
        List<std::string> records = ListOf(m.playerrecords(), SafeRecord);
        // SafeRecord leaves an empty string for what it couldn't read. Of three records with a
        // broken second, two remain, so positions need not match the server's.
        records.removeWhere([](const std::string& record) { return record.empty(); });
        return {m.retcode(), std::move(records)};
    }
};

template <>
struct Protocol<QueryUserEventRecordResponse>
    : VerdictProtocol<QueryUserEventRecordResponse, ::QueryUserEventRecordResponse> {
    static QueryUserEventRecordResponse Read(const Message& m) {
        // An unreadable record arrives as empty text, while the verdict is still passed on.
        return {m.retcode(), SafeRecord(m.playerrecord())};
    }
};

template <>
struct Protocol<SubmitMissionRateResponse>
    : VerdictProtocol<SubmitMissionRateResponse, ::SubmitMissionRateResponse> {};

template <>
struct Protocol<QueryMissionRateResponse>
    : VerdictProtocol<QueryMissionRateResponse, ::QueryMissionRateResponse> {
    static QueryMissionRateResponse Read(const Message& m) {
        return {m.retcode(), ListOf(m.missionwinrates())};
    }
};

// --- Sending ----------------------------------------------------------------------------------------------

void Note(const char* text, std::string_view details = {}) {
    // The test must come first, as adding a null pointer to a string is undefined.
    if (text) log::warning(text + std::string(details));
}

/// Reads the bytes into `message`, and tells `ended` how it went.
void Exchange(const HttpCommands& command, Handling handling,
              std::shared_ptr<google::protobuf::MessageLite> message, std::function<void(int code)> ended) {
    // Shared by a reply that can't be parsed and an error thrown while sending, so both are logged
    // alike and end in kServerFailed.
    const auto failed = [handling, ended](std::string_view why) {
        Note(handling.failure, why);
        ended(kServerFailed);
    };
    const auto answered = [=](const HttpCommands::ReplyData& bytes) {
        // Missing bytes differ from zero bytes: the first ends in kServerSentNothing, the second
        // is parsed like other replies.
        if (!bytes) {
            Note(handling.nothing);
            return ended(kServerSentNothing);
        }
        // A failed parse may leave the message partly filled. That does no harm, since SendCommand
        // reads it only after kServerAnswered.
        message->ParseFromString(*bytes) ? ended(kServerAnswered) : failed("the reply can't be read");
    };
    // Through the base reference this is HttpCommands::SendCommand, not the overload with a
    // callback.
    command.SendCommand(handling.asksEventServer ? NetworkInfos::ServerEventUrlNew() : "")
        .then(kNoOwner, answered, [failed](const std::exception& error) { failed(error.what()); });
}

}  // namespace

template <class Reply>
void ServerCommand<Reply>::SendCommand(Callback callback) const {
    using Own = Protocol<Reply>;
    // Shared by Exchange, which fills it, and the callback below, which reads it; their copies
    // keep it alive until the reply is dealt with.
    const auto message = std::make_shared<typename Own::Message>();
    Exchange(*this, Own::kHandling, message, [message, callback](int code) {
        // kServerAnswered says only that a reply was read; a refusal stands in retCode. A
        // LoadDataResponse with retcode 5 is logged as "POST: Request Load Data Success: 5".
        // Callbacks must check the code first, because a default record can look like a verdict:
        // DeleteDataResponse starts with retCode 0.
        const Reply reply = code == kServerAnswered ? Own::Read(*message) : Reply();
        if (code == kServerAnswered) Note(Own::kHandling.success, Own::Summary(reply));
        if (callback) callback(code, reply);
    });
}

// SendCommand's body is in this source file, so each kind of reply must be instantiated here, or
// callers elsewhere won't link.
template class ServerCommand<LoginResponse>;
template class ServerCommand<GetServerTimeResponse>;
template class ServerCommand<BackupDataResponse>;
template class ServerCommand<LoadDataResponse>;
template class ServerCommand<DeleteDataResponse>;
template class ServerCommand<QueryEventResponse>;
template class ServerCommand<QueryAllEventResponse>;
template class ServerCommand<GetEventStatusResponse>;
template class ServerCommand<SetConfigResponse>;
template class ServerCommand<ClaimRedeemCodeResponse>;
template class ServerCommand<UpdateScoreResponse>;
template class ServerCommand<SubmitEventRecordResponse>;
template class ServerCommand<QueryEventRecordResponse>;
template class ServerCommand<QueryUserEventRecordResponse>;
template class ServerCommand<SubmitMissionRateResponse>;
template class ServerCommand<QueryMissionRateResponse>;

}  // namespace QProject
