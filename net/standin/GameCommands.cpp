/*
 * Answers login, time, backup, schedule, switch and gift code commands from the store and the
 * content. Event queries take the longest way: Schedule picks the events of a type and lays
 * changed settings over them, PresentOccurrence works out the run that counts now, and Describe
 * writes it into a response. BackUp, ChangeSetting, TellEvent and Redeem leave the result code
 * unset when they refuse or find nothing, whereas LoadBackup says FAIL.
 */
#include <algorithm>

#include "engine/base/Error.h"
#include "engine/base/Text.h"
#include "net/standin/StandInServer.h"
#include "net/wire/Frame.h"
#include "protocol/Messages.h"

// What the game server does: login, backups, schedules, switches and gift codes.

namespace QProject {

namespace {

// One format for the server's time and for the starts and ends of events. It carries no time zone.
std::string ServerDate(const Date& date) {
    return date.write("yyyy/MM/dd HH:mm:ss");
}

void Login(StandInServer& server, const LoginRequest&, ::LoginResponse& response) {
    const Json& login = server.setup.content["login"];
    response.set_retcode(SUCCESS);
    response.set_servertime(ServerDate(server.setup.now()));
    response.set_enablegiftcode(login["enableGiftCode"].asFlag());
    response.set_enableads(login["enableAds"].asFlag());
    response.set_forceupdate(int(login["forceUpdate"].asInteger()));
    response.set_confignativeads(login["configNativeAds"].asText());
    response.set_shopbankhidecategories(login["shopBankHideCategories"].asText());
}

void TellTime(StandInServer& server, const GetServerTimeRequest&, ::GetServerTimeResponse& response) {
    response.set_retcode(SUCCESS);
    response.set_servertime(ServerDate(server.setup.now()));
}

// --- Backups ----------------------------------------------------------------------------------------------

void BackUp(StandInServer& server, const BackupDataRequest& request, ::BackupDataResponse& response) {
    // Refused data can't replace an earlier backup, since this returns before the store is
    // touched. The data is kept as a JSON text, and JSON is exchanged as UTF-8, hence the check of
    // the encoding.
    if (request.userid().empty() || request.userdata().empty() || !isValidUtf8(request.userdata())) {
        return response.set_message("refused");
    }
    server.store.Set("backups", request.userid(), request.userdata());
    response.set_retcode(SUCCESS);
    response.set_message("saved");
}

void LoadBackup(StandInServer& server, const LoadDataRequest& request, ::LoadDataResponse& response) {
    const Json& backup = server.store.Get("backups", request.userid());
    response.set_retcode(backup.isAbsent() ? FAIL : SUCCESS);
    response.set_userdata(backup.asText());
}

void DeleteBackup(StandInServer& server, const DeleteDataRequest& request, DeleteDataResponse& response) {
    // A user without a backup gets the same successful answer.
    server.store.Set("backups", request.userid(), {});
    response.set_retcode(SUCCESS);
    response.set_message("deleted");
}

// --- Schedules --------------------------------------------------------------------------------------------

/// The settings that developers may change: members of the raid pass's schedule.
constexpr std::string_view kRaidPass = "BATTLEPASS_RAIDBOSS";
// Each pair leads from the name in a request to the member of the event that it replaces. The
// start time has to stay first: ChangeSetting tells by the position whether a value must be a date
// or a number of days.
constexpr std::pair<const char*, const char*> kRaidSettings[] = {
    {"ConfigRaidPassAndroid.StartTime", "start"},
    {"ConfigRaidPassAndroid.DurationDays", "durationDays"},
    {"ConfigRaidPassAndroid.IntervalDays", "intervalDays"},
};

void ChangeSetting(StandInServer& server, const SetConfigRequest& request, ::SetConfigResponse& response) {
    constexpr float kMostDays = 10'000;
    const auto setting = std::ranges::find_if(
        kRaidSettings, [&](const auto& each) { return request.configname() == each.first; });
    if (!server.setup.takesSettings || setting == std::end(kRaidSettings)) return;
    Date date;
    // Text that isn't a number becomes -1 and so falls out of the range checked below.
    const float days = parseOr(request.value(), -1.0f);
    const bool isDate = setting == std::begin(kRaidSettings);
    // Days from 0 to 10,000 are taken, both included. Written as a negated range, the check also
    // turns down NaN, which would slip through a test for being too small or too large.
    if (isDate ? !Date::tryParse(request.value(), date, Span()) : !(days >= 0 && days <= kMostDays)) return;
    // Schedule later puts this value into the event just as it is, so it has to be known to be
    // readable by now.
    server.store.Set("settings", request.configname(), request.value());
    response.set_retcode(SUCCESS);
}

/// One stretch of time in which an event of the content runs.
struct Occurrence {
    // Holds the settings that Schedule laid over it, so Describe tells the changed duration and
    // interval.
    Json event;
    Date start, end;
    int number = 0;  ///< from 1 for an event that comes again
};

/// An event with an end runs once. One without comes again and again: this is the time that isn't over yet.
Occurrence PresentOccurrence(const Json& event, const Date& now) {
    const Date first = StandInServer::DateIn(event["start"]);
    if (!event["end"].isAbsent()) return {event, first, StandInServer::DateIn(event["end"])};

    const Span length = Span::fromDays(event["durationDays"].asNumber());
    const Span period = length + Span::fromDays(event["intervalDays"].asNumber());
    // A duration of 0 or less would give a run without any time in it, and a period shorter than
    // the duration would let runs overlap. The check also keeps the divisor below above 0.
    if (length <= Span() || period < length) throw FormatError("an event needs an end or a duration");
    // The number of runs that have ended. With 3 days of duration, 4 of interval and 8 days since
    // the first start, (8 - 3) / 7 is 0 in whole numbers, plus 1 makes one run over; the present
    // one starts on day 7 and has number 2. At the very moment of its end a run counts as over.
    const std::int64_t over = now < first + length ? 0 : (now - first - length).ticks() / period.ticks() + 1;
    const Date start = first + Span(over * period.ticks());
    return {event, start, start + length, int(over) + 1};
}

/// Those that run or are still to come, earliest first.
List<Occurrence> Schedule(StandInServer& server, const std::string& type) {
    const Date now = server.setup.now();
    List<Occurrence> schedule;
    // The event is copied, as the settings set on it below mustn't change the content.
    for (Json event : server.setup.content["events"].elements()) {
        if (event["type"].asText() != type) continue;
        for (const auto& [setting, member] : kRaidSettings) {
            // Events of another type leave the loop at once and keep the times of the content.
            if (type != kRaidPass) break;
            if (const Json& value = server.store.Get("settings", setting); !value.isAbsent())
                event.set(member, value);
        }
        // This drops events with a fixed end that has passed. For one that comes again,
        // PresentOccurrence gives a run whose end is still ahead.
        if (Occurrence next = PresentOccurrence(event, now); now < next.end) schedule.add(std::move(next));
    }
    // TellEvent tells only the first of the list, so this order decides which event that is.
    schedule.sort([](const Occurrence& a, const Occurrence& b) { return a.start < b.start; });
    return schedule;
}

/// The last time that each event ran, also when it runs again: the game sells then what it had.
List<Occurrence> Past(StandInServer& server, const std::string& type) {
    const Date now = server.setup.now();
    List<Occurrence> past;
    for (const Json& event : server.setup.content["events"].elements()) {
        if (event["type"].asText() != type) continue;
        Occurrence last = PresentOccurrence(event, now);
        // The present run of a repeating event isn't over, so the one before it is wanted, a whole
        // period earlier: run 2 from day 7 to 10 becomes run 1 from day 0 to 3. A first run has
        // none before it and fails the test of the end below. Events with a fixed end have number
        // 0 and are taken as they are once they are over.
        if (last.number > 1) {
            const Span period =
                Span::fromDays(event["durationDays"].asNumber() + event["intervalDays"].asNumber());
            last = {event, last.start - period, last.end - period, last.number - 1};
        }
        if (last.end <= now) past.add(std::move(last));
    }
    return past;
}

void Describe(const Occurrence& occurrence, const Date& now, ::QueryEventResponse& response) {
    const Json& event = occurrence.event;
    // Run 2 of an event named "raid" is told as "raid_2", while an event with a fixed end has
    // number 0 and keeps its bare name.
    const std::string number = occurrence.number > 0 ? "_" + std::to_string(occurrence.number) : "";
    response.set_retcode(SUCCESS);
    response.set_starttime(ServerDate(occurrence.start));
    response.set_endtime(ServerDate(occurrence.end));
    response.set_durationdays(float(event["durationDays"].asNumber()));
    response.set_intervaldays(float(event["intervalDays"].asNumber()));
    // Counts to the end of the run and not to its start, so it is 0 or less for the runs that come
    // from Past.
    response.set_remaindays(float((occurrence.end - now).totalDays()));
    response.set_season(occurrence.number);
    response.set_eventname(event["name"].asText() + number);
    response.set_usebundle(event["bundle"].asText());
    response.set_excludeversion(event["excludeVersion"].asText());
    response.set_eventform(event["form"].asText());
    response.set_eventtheme(event["theme"].asText());
}

void TellEvent(StandInServer& server, const QueryEventRequest& request, ::QueryEventResponse& response) {
    const List<Occurrence> schedule = Schedule(server, request.eventtype());
    if (!schedule.empty()) Describe(schedule.first(), server.setup.now(), response);
}

void TellAllEvents(StandInServer& server, const QueryEventRequest& request,
                   ::QueryAllEventResponse& response) {
    response.set_retcode(SUCCESS);
    // Runs under way or still to come stand first, by their start; the past ones follow in the
    // order of the content. An event that comes again can thus be told twice, with different
    // numbers.
    List<Occurrence> all = Schedule(server, request.eventtype());
    all.addRange(Past(server, request.eventtype()));
    for (const Occurrence& occurrence : all) {
        Describe(occurrence, server.setup.now(), *response.add_eventdata());
    }
}

bool AsksForAll(const std::string& message) {
    // The message is parsed here just to choose between two handlers whose responses have
    // different types; Serve gets the same text afterwards. An unreadable message counts as asking
    // for one event.
    QueryEventRequest request;
    return request.ParseFromString(message) && request.requestall();
}

// --- Switches and codes -----------------------------------------------------------------------------------

void TellSwitches(StandInServer& server, const GetEventStatusRequest& request,
                  ::GetEventStatusResponse& response) {
    const auto& wanted = request.eventname();
    response.set_retcode(SUCCESS);
    for (const Json& status : server.setup.content["switches"].elements()) {
        // A request without names asks for all switches.
        if (wanted.empty() || std::count(wanted.begin(), wanted.end(), status["EventName"].asText()) > 0) {
            response.add_eventstatus(status.write());
        }
    }
}

/// The request doesn't say who asks; the game itself remembers which codes are used.
void Redeem(StandInServer& server, const ClaimRedeemCodeRequest& request,
            ::ClaimRedeemCodeResponse& response) {
    for (const Json& gift : server.setup.content["codes"].elements()) {
        // The loop goes on after a match, so among current gifts with the same code the rewards of
        // the last one are sent.
        if (gift["code"].asText() != request.redeemcode() || !server.IsCurrent(gift)) continue;
        response.set_retcode(SUCCESS);
        response.set_rewards(Json().set("rewards", gift["rewards"]).write());
    }
}

}  // namespace

LocalReply AnswerGameCommand(StandInServer& server, const Frame& frame) {
    const std::string message = frame.message.value_or("");
    switch (frame.cmdId) {
        case LOGIN:
            return Serve(server, message, Login);
        case GET_SERVER_TIME:
            return Serve(server, message, TellTime);
        case BACKUP_DATA:
            return Serve(server, message, BackUp);
        case LOAD_DATA:
            return Serve(server, message, LoadBackup);
        case DELETE_DATA:
            return Serve(server, message, DeleteBackup);
        case SET_CONFIG:
            return Serve(server, message, ChangeSetting);
        case QUERY_EVENT:
            return AsksForAll(message) ? Serve(server, message, TellAllEvents)
                                       : Serve(server, message, TellEvent);
        case GET_EVENT_STATUS:
            return Serve(server, message, TellSwitches);
        case CLAIM_REDEEM_CODE:
            return Serve(server, message, Redeem);
    }
    return {kNotFound};
}

}  // namespace QProject
