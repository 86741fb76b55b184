// What the competitions ask of servers, and tell them.

#include "config/passes/ConfigEventDefine.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/ValueTypes.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "engine/web/Web.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/TimedEvent.h"
#include "meta/passes/competition/CompetitionRules.h"
#include "meta/passes/competition/Competitions.h"
#include "net/NetworkInfos.h"
#include "net/commands/ServerCommands.h"

namespace QProject {

namespace {

// Any event other than BULLET_RUSH gets the Survival Cup's board, so callers here pass just the
// two competitions that have a board. The reference leads to the stored data itself: what a caller
// changes is changed for everyone.
BoardData& BoardOf(EventID competition) {
    if (competition == EventID::BULLET_RUSH) return PassSystem::bulletRushData();
    return PassSystem::survivalCupData();
}

// Two things must hold: an answer came, and the server's own code in it agrees. The result is
// tested first, so the code of an unanswered request is not looked at. A template, because each
// command has its own reply type.
template <class Reply>
bool IsAgreed(int result, const Reply& reply) {
    return result == kServerAnswered && reply.retCode == kServerAgrees;
}

// --- Seasons of other players -----------------------------------------------------------------------------

void AddRecord(List<Shared<TrackingPlayerResponseData>>& records, const std::string& text) {
    // Each record is parsed on its own, so one with a bad format costs only itself and a line in
    // the log. Text that parses to no record at all is passed over without a word.
    try {
        if (const auto record = fromJsonText<TrackingPlayerResponseData>(text))
            records.add(Shared<TrackingPlayerResponseData>::make(*record));
    } catch (const FormatError& error) {
        log::warning(std::string("A recorded season can't be read: ") + error.what());
    }
}

// Returns before the answer is there. The callback adds the records to the competition's
// listHistory and then raises isGetHistoryDone, which is what a caller can wait for. Records are
// added to those already in the list.
void GetHistory(EventID competition, int score, int frommission, int tomission, int count) {
    // Lowered before the command goes out; otherwise a flag left raised by an earlier request
    // would pass for the answer to this one.
    CompetitionRun::Of(competition).isGetHistoryDone = false;
    QueryEventRecordCommand(User().udid, std::string(TimedEvent::Of(competition).name), score, frommission,
                            tomission, count)
        .SendCommand([competition](int result, const QueryEventRecordResponse& reply) {
            // Looked up again when the answer comes, so the callback has to carry no more than the
            // competition's id.
            CompetitionRun& run = CompetitionRun::Of(competition);
            if (IsAgreed(result, reply)) {
                for (const std::string& text : reply.playerRecords) AddRecord(run.listHistory, text);
            }
            // Raised after a refusal or a lost answer too, so that nobody waits for ever. It means
            // that the request is over, not that records came. It comes after the loop, so whoever
            // sees it raised sees the whole list.
            run.isGetHistoryDone = true;
        });
}

// Pairs the score the player has now with the state tracked in trackingPlayerData: first mission,
// first-try wins, skins and power.
void SubmitHistory(EventID competition) {
    const TimedEvent& event = TimedEvent::Of(competition);
    const BoardData& board = BoardOf(competition);
    const BulletRushPlayerData* player = board.boardData.find(BulletRushPlayerData::kPlayer);
    const auto define = event.Define();
    // Both are dereferenced below. Without a player on the board or a definition of the event,
    // nothing is sent.
    if (!player || !define) return;
    const TrackingPlayerData& start = board.trackingPlayerData;
    SubmitEventRecordCommand(User().udid, User().UserName(), User().AvatarLink(), define->missionUnlock,
                             start.StartMission, start.FirstTryWin, start.OwnedSkin, start.Power,
                             std::string(event.name), player->score, start.HistoryToString())
        .SendCommand([](int result, const SubmitEventRecordResponse& reply) {
            if (IsAgreed(result, reply)) log::info("Submit score successful");
        });
}

}  // namespace

void PassSystem::GetHistoryBulletRush(int score, int frommission, int tomission, int count) {
    GetHistory(EventID::BULLET_RUSH, score, frommission, tomission, count);
}
void PassSystem::GetHistorySurvivalCup(int score, int frommission, int tomission, int count) {
    GetHistory(EventID::SURVIVAL_CUP, score, frommission, tomission, count);
}
void PassSystem::SubmitPlayerHistoryBulletRush() {
    SubmitHistory(EventID::BULLET_RUSH);
}
void PassSystem::SubmitPlayerHistorySurvivalCup() {
    SubmitHistory(EventID::SURVIVAL_CUP);
}

// --- How often missions are won ---------------------------------------------------------------------------

MissionRates& MissionRates::Get() {
    // One object for the session: the request below fills it, and the Ultimate Streak reads its
    // rates and its flag.
    return sessionState<MissionRates>();
}

void PassSystem::GetMissionWinRate(int frommission, int tomission) {
    // Must fall before the command is sent, as the Ultimate Streak's invitation is given this flag
    // as its condition.
    MissionRates::Get().isGetMissionWinRateDone = false;
    QueryMissionRateCommand(frommission, tomission)
        .SendCommand([](int result, const QueryMissionRateResponse& reply) {
            MissionRates& known = MissionRates::Get();
            // Comes before the check on purpose of order: a refused request also counts as done.
            // Rates that stay unknown are then taken from the configured table by WinRate.
            known.isGetMissionWinRateDone = true;
            if (!IsAgreed(result, reply)) return;
            for (const std::string& text : reply.missionWinRates) {  // "12:0.35"
                const List<std::string> parts = split(text, ':');
                int mission = 0;
                float rate = 0;
                // "12:0.35" is stored as 0.35 under mission 12. Text without exactly two parts,
                // such as "12", or with a part that is no number is skipped, and the rest of the
                // reply still counts.
                if (parts.size() == 2 && tryParse(parts[0], mission) && tryParse(parts[1], rate))
                    known.dicMissionWinRate.set(mission, rate);
            }
        });
}

// Sends the two lists that IncreaseStreak gathers. A mission stands at most once in each, but may
// stand in both if it was lost and later won.
void PassSystem::SubmitMissionRateUltimateStreak() {
    const UserUltimateData& streak = ultimateStreakData();
    SubmitMissionRateCommand(streak.listMissionWin, streak.listMissionFailed)
        .SendCommand([](int result, const SubmitMissionRateResponse& reply) {
            if (IsAgreed(result, reply)) log::info("Submit score successful");
        });
}

// --- Moves on the boards ----------------------------------------------------------------------------------

namespace {

void MoveRivals(EventID competition) {
    constexpr float kSecondsBetweenMoves = 5;
    // Holds the earliest time of the next move, not the time of the last one. A move at 12.0
    // stores 17.0, and calls up to and including 17.0 do nothing. Being a reference, it writes
    // straight into the competition's run, so each board keeps its own pace.
    float& next = CompetitionRun::Of(competition).lasttimeupdateboard;
    if (clock().time() <= next) return;
    next = clock().time() + kSecondsBetweenMoves;
    BoardOf(competition).UpdateBoard();
}

// One deed of the player counts on both boards, as the two competitions can run at once. A board
// whose startTimeInTick is not above zero is left alone.
void MovePlayer(std::string_view changetype, double value) {
    for (const EventID competition : {EventID::BULLET_RUSH, EventID::SURVIVAL_CUP}) {
        BoardData& board = BoardOf(competition);
        if (board.startTimeInTick > 0)
            board.BoardDataChange(BulletRushPlayerData::kPlayer, changetype, value, false);
    }
}

}  // namespace

void PassSystem::UpdateBulletRushBoard() {
    MoveRivals(EventID::BULLET_RUSH);
}
void PassSystem::UpdateSurvivalCupBoard() {
    MoveRivals(EventID::SURVIVAL_CUP);
}
void PassSystem::TrackingPlayerFirstTryWin() {
    MovePlayer("firsttrywin", 1);
}
void PassSystem::TrackingPlayerPowerChange(double oldpower, double newpower) {
    // Only gains count, and as a difference: from 120 to 150 reports 30, while a drop or an
    // unchanged power reports nothing.
    if (newpower > oldpower) MovePlayer("power", newpower - oldpower);
}

// --- Names for rivals -------------------------------------------------------------------------------------

List<std::string>& PassSystem::randomNames() {
    // A type local to this function gives the list a session state that no other code can ask for
    // by type, so this function is the one way to it.
    struct Names {
        List<std::string> names;
    };
    return sessionState<Names>().names;
}

// Fetches names in the background and adds them to randomNames(). Nothing tells the caller when
// they are there, and a failed call leaves the list as it was, so users of the list must cope with
// finding it empty.
void PassSystem::RandomPlayerName() {
    constexpr std::string_view url_random_name = "/api/v2/custom?_quantity=10&customfield1=name";
    constexpr float kSeconds = 10;
    constexpr std::size_t kLargestReply = 64 * 1024;
    const std::string& service = NetworkInfos::Settings().nameService;
    // The host comes from the settings; without one there is no address to build, and no request
    // is made.
    if (service.empty()) return;
    WebRequest request = WebRequest::get("https://" + service + std::string(url_random_name));
    request.timeLimit = kSeconds;
    request.largestReply = kLargestReply;
    web().send(std::move(request), QSystem::instance(), [](const WebCall& call) {
        if (call.result() != WebResult::Success) return;
        const Json reply = Json::tryParse(call.text());
        for (const Json& person : reply["data"].elements()) {
            // Entries without a name are dropped, so the list gets no blank names from here. Names
            // are not compared with those already there, and the same one can appear twice.
            if (const std::string name = person["customfield1"].asText(); !name.empty())
                randomNames().add(name);
        }
    });
}

}  // namespace QProject
