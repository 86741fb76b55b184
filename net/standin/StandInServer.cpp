/*
 * Turns one web request into one reply. The path is cut out of the address, and its first step
 * picks the service; a posted command is handed on only when its frame has passed the checksum.
 * The lists of people are worked out from the content and the clock, so they stay the same for a
 * whole day. An Error thrown on the way becomes a reply with status 500, which carries the date
 * like the others.
 */
#include "net/standin/StandInServer.h"

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "net/wire/Frame.h"

namespace QProject {

LocalReply StandInServer::Answer(const WebRequest& request) {
    LocalReply reply;
    try {
        reply = Route(request);
    } catch (const Error& error) {
        log::warning(std::string("The stand-in for the servers has failed: ") + error.what());
        reply = {kServerTrouble, Json().set("error", "internal").set("reason", error.what()).write()};
    }
    // Set after the try, so that a failed reply has the date too. The text ends in a fixed "GMT",
    // which is why now() must give UTC.
    reply.headers.set("Date", setup.now().write("ddd, dd MMM yyyy HH:mm:ss 'GMT'"));
    return reply;
}

LocalReply StandInServer::Route(const WebRequest& request) {
    std::string_view address = request.address;
    if (contains(address, "://")) address.remove_prefix(address.find("://") + 3);
    address.remove_prefix(std::min(address.find_first_of("/?"), address.size()));
    const std::size_t mark = std::min(address.find('?'), address.size());
    List<std::string> path = split(address.substr(0, mark), '/', EmptyPieces::Drop);
    // Unescaped only after the split, so that an escaped slash stays inside its step.
    for (std::string& step : path) step = unescapedFromWeb(step);
    const std::string service = path.empty() ? "" : path.first();

    if (request.method == WebRequest::Method::Post && (service.empty() || service == "event")) {
        const std::optional<Frame> frame = Frame::Read(request.body, setup.hashKey);
        if (!frame) return {kBadRequest};
        return service.empty() ? AnswerGameCommand(*this, *frame) : AnswerEventCommand(*this, *frame);
    }
    if (service.empty()) return {};  // who asks here wants the date
    if (service == "qvstatus.qvobj") return {.body = "alive"};
    if (service == "json") {
        const std::string country = setup.country.empty() ? setup.content["country"].asText() : setup.country;
        return {.body = Json().set("countryCode", country).write()};
    }
    if (service == "api" && path.last() == "users")
        return {.body = Json().set("data", UsersOfToday()).write()};
    if (service == "api") return {.body = Json().set("data", PeopleOfToday()).write()};
    // Without a question mark, mark is already the end, and mark + 1 would make substr throw.
    return AnswerFunction(*this, request, path, address.substr(std::min(mark + 1, address.size())));
}

/// Ten of the content's names, others on the next day.
Json StandInServer::PeopleOfToday() const {
    constexpr int kPeople = 10;
    const Json& names = setup.content["people"];
    // Whole days in UTC. With 25 names, day 3 starts at 30 % 25 = 5 and takes the names 5 to 14;
    // day 4 starts at 15. An empty list never reaches the division.
    const std::int64_t day = setup.now().ticks() / Span::kPerDay;
    Json people = Json::array();
    for (int i = 0; i < std::min(kPeople, names.size()); ++i)
        people.add(Json().set("customfield1", names[int((day * kPeople + i) % names.size())]));
    return people;
}

/// The same people by the names of their accounts: "kestrel.17".
Json StandInServer::UsersOfToday() const {
    Json users = Json::array();
    const Json people = PeopleOfToday();
    for (const Json& person : people.elements())
        users.add(Json().set("username", toLower(person["customfield1"].asText()) + ".17"));
    return users;
}

bool StandInServer::IsCurrent(const Json& entry) const {
    const Date now = setup.now();
    // The start belongs to the entry and the end doesn't, so two entries that meet at one moment
    // are never both current.
    return (entry["start"].isAbsent() || DateIn(entry["start"]) <= now) &&
           (entry["end"].isAbsent() || now < DateIn(entry["end"]));
}

}  // namespace QProject
