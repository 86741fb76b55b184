/*
 * Answers the commands for score boards, competition records and mission results out of the store,
 * choosing the handler by the command's number. Scores and records lie on shelves named after
 * their event, with one entry for each user, whereas all mission counts share a single entry.
 * Rivals are worked out anew for each score that comes in and aren't stored; the stored players
 * are then sorted in among them.
 */
#include <algorithm>
#include <cmath>

#include "engine/base/Format.h"
#include "net/standin/StandInServer.h"
#include "net/wire/Frame.h"
#include "protocol/Messages.h"

// What the event server does: boards, records of competitions, and how often missions are won.

namespace QProject {

namespace {

// --- The board of a short-time event ----------------------------------------------------------------------

constexpr int kTopPlaces = 10;  // told with names

struct Place {
    std::string userId, name;
    float score;
};

/// How much of the event has passed, from 0 to 1.
double ShareOfEvent(const UpdateScoreRequest& request, const Date& now) {
    Date start, end;
    // Unreadable dates, or an end that isn't after the start, count as a finished event, so the
    // rivals then have their full scores. On day 5 of a ten-day event the share is 0.5.
    const bool isKnown = Date::tryParse(request.eventstart(), start, Span()) &&
                         Date::tryParse(request.eventend(), end, Span()) && start < end;
    return isKnown ? std::clamp((now - start).totalDays() / (end - start).totalDays(), 0.0, 1.0) : 1;
}

/// Invented rivals, best first. Their scores grow evenly while the event runs.
List<Place> Rivals(const Json& rivals, double shareOfEvent) {
    const Json& names = rivals["names"];
    List<Place> places;
    // With a best score of 1000, a next share of 0.5 and half of the event over, the rivals get
    // 500, 250 and 125. They come out best first only while the next share isn't above 1, and
    // EnterScore relies on that order.
    double last = rivals["bestScore"].asNumber();
    for (int i = 0; i < rivals["count"].asInteger(); ++i, last *= rivals["nextShare"].asNumber()) {
        const float score = float(std::floor(last * shareOfEvent));
        // Rivals whose score rounds down to 0 are left out, so none are on the board at the very
        // start.
        if (score > 0) places.add({format("rival{0}", i + 1), names[i].asText(), score});
    }
    return places;
}

/// The place that the player has to reach next: the one before, and behind the top ten the last with a better
/// reward.
int NextPlace(int rank, const UpdateScoreRequest& request) {
    if (rank <= kTopPlaces) return std::max(rank - 1, 1);
    int next = kTopPlaces;
    // The marks may come in any order, as the largest one below the rank wins. Marks 20, 50 and
    // 100 give 50 for rank 60; for rank 15 none is below it, and the result stays 10.
    for (const int mark : request.rankmarks()) {
        if (mark < rank) next = std::max(next, mark);
    }
    return next;
}

void EnterScore(StandInServer& server, const UpdateScoreRequest& request, ::UpdateScoreResponse& response) {
    // An infinite score would win every later comparison with the stored one and so stay on the
    // board. Returning here leaves the response without a result code.
    if (request.userid().empty() || !std::isfinite(request.score())) return;
    // The start is part of the name, so a later run of the same event begins with a board of its
    // own.
    const std::string board = request.eventid() + " " + request.eventstart();
    const std::string shelf = "scores " + board;
    // A score never falls, not even for a player who has gone back to an older backup.
    const float own =
        std::max(request.score(), float(server.store.Get(shelf, request.userid())["score"].asNumber()));
    // A player without points isn't stored; the search below then doesn't find them, which gives
    // rank 0 and no next score.
    if (own > 0)
        server.store.Set(shelf, request.userid(), Json().set("name", request.username()).set("score", own));

    List<Place> places = Rivals(server.setup.content["rivals"], ShareOfEvent(request, server.setup.now()));
    for (const auto& [userId, entry] : server.store.Shelf(shelf).members()) {
        const Place place{userId, entry["name"].asText(), float(entry["score"].asNumber())};
        // The place goes in front of the first strictly lower score, so on a tie the earlier entry
        // stays ahead: 300 joining 500, 300 and 100 becomes third.
        const int below = places.findIndex([&](const Place& other) { return other.score < place.score; });
        places.insert(below < 0 ? places.size() : below, place);
    }
    const int at = places.findIndex([&](const Place& place) { return place.userId == request.userid(); });
    response.set_retcode(SUCCESS);
    response.set_boardid(board);
    response.set_rank(at + 1);
    response.set_score(own);
    // Ranks count from 1 and the list from 0, hence the shift both ways. The index stays within
    // the list because NextPlace never gives more than the rank it was handed.
    if (at >= 0) response.set_nextscore(places[NextPlace(at + 1, request) - 1].score);
    for (int i = 0; i < std::min(places.size(), kTopPlaces); ++i) {
        response.add_topuserid(places[i].userId);
        response.add_topusername(places[i].name);
        response.add_topscore(places[i].score);
    }
}

// --- Records of competitions. The game makes up the rivals that these don't provide. ----------------------

std::string RecordShelf(const std::string& eventName) {
    return "records " + eventName;
}

void KeepRecord(StandInServer& server, const SubmitEventRecordRequest& request,
                ::SubmitEventRecordResponse& response) {
    // JSON has no notation for a NaN or an infinite number, so a record with such a power isn't
    // kept.
    if (request.userid().empty() || !std::isfinite(request.power())) return;
    Json record;
    record.set("UserId", request.userid())
        .set("UserName", request.username())
        .set("Avatar", request.avatar());
    record.set("Score", request.score()).set("CurrentMission", request.currentmission());
    record.set("FirstTryWin", request.firsttrywin()).set("Power", request.power());
    record.set("OwnedSkin", request.ownedskin()).set("History", request.history());
    server.store.Set(RecordShelf(request.eventname()), request.userid(), std::move(record));
    response.set_retcode(SUCCESS);
}

void TellRecords(StandInServer& server, const QueryEventRecordRequest& request,
                 ::QueryEventRecordResponse& response) {
    response.set_retcode(SUCCESS);
    for (const auto& [userId, record] : server.store.Shelf(RecordShelf(request.eventname())).members()) {
        const std::int64_t mission = record["CurrentMission"].asInteger();
        // Both ends of the mission range belong to it, and the player who asks isn't told their
        // own record.
        const bool fits =
            userId != request.userid() && mission >= request.minmission() && mission <= request.maxmission();
        if (fits && response.playerrecords_size() < request.count())
            response.add_playerrecords(record.write());
    }
}

void TellRecord(StandInServer& server, const QueryUserEventRecordRequest& request,
                ::QueryUserEventRecordResponse& response) {
    const Json& record = server.store.Get(RecordShelf(request.eventname()), request.userid());
    response.set_retcode(record.isAbsent() ? FAIL : SUCCESS);
    response.set_playerrecord(record.write());
}

// --- Missions ---------------------------------------------------------------------------------------------

void CountMissions(StandInServer& server, const SubmitMissionRateRequest& request,
                   ::SubmitMissionRateResponse& response) {
    // The counting happens in a copy, which is stored once after both lists are through. A mission
    // that is listed twice counts twice, because each step reads the entry that the step before
    // has set.
    Json counts = server.store.Get("missions", "counts");
    const auto count = [&](int mission, const char* outcome) {
        Json entry = counts[std::to_string(mission)];
        entry.set(outcome, entry[outcome].asInteger() + 1);
        counts.set(std::to_string(mission), std::move(entry));
    };
    for (const int mission : request.winmissions()) count(mission, "won");
    for (const int mission : request.losemissions()) count(mission, "lost");
    server.store.Set("missions", "counts", std::move(counts));
    response.set_retcode(SUCCESS);
}

void TellRates(StandInServer& server, const QueryMissionRateRequest& request,
               ::QueryMissionRateResponse& response) {
    response.set_retcode(SUCCESS);
    for (const auto& [name, entry] : server.store.Get("missions", "counts").members()) {
        // Missions are kept as member names, thus as text, and have to become numbers before they
        // can be compared with the range.
        const std::int64_t mission = Json(name).asInteger();
        if (mission < request.minmission() || mission > request.maxmission()) continue;
        const double won = entry["won"].asNumber();
        // Three wins and one loss of mission 12 are told as "12:0.75". CountMissions makes an
        // entry only together with a win or a loss, so the sum isn't 0.
        response.add_missionwinrates(format("{0}:{1:F2}", mission, won / (won + entry["lost"].asNumber())));
    }
}

}  // namespace

LocalReply AnswerEventCommand(StandInServer& server, const Frame& frame) {
    const std::string message = frame.message.value_or("");
    switch (frame.cmdId) {
        case UPDATE_SCORE:
            return Serve(server, message, EnterScore);
        case SUBMIT_EVENT_RECORD:
            return Serve(server, message, KeepRecord);
        case QUERY_EVENT_RECORD:
            return Serve(server, message, TellRecords);
        case QUERY_USER_EVENT_RECORD:
            return Serve(server, message, TellRecord);
        case SUBMIT_MISSION_RATE:
            return Serve(server, message, CountMissions);
        case QUERY_MISSION_RATE:
            return Serve(server, message, TellRates);
    }
    return {kNotFound};
}

}  // namespace QProject
