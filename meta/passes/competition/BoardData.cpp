/*
 * Carries a competition through its season, whichever CompetitionRules it has. CheckStartEvent
 * requests other players' seasons and invites, and JoinEvent numbers the season and builds its
 * rewards and board. After that UpdateBoard plays the rivals' prepared changes as they fall due,
 * while the player's own gains enter through the same BoardDataChange. The record itself is saved,
 * but the flags in CompetitionRun live only in the session. boardChangeBotHistory has to stay
 * sorted by time, since UpdateBoard looks only at its front.
 */
#include "meta/passes/competition/BoardData.h"

#include <algorithm>

#include "config/passes/ConfigEventDefine.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Date.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/TimedEvent.h"
#include "meta/passes/competition/CompetitionRules.h"

namespace QProject {

CompetitionRun& CompetitionRun::Of(EventID competition) {
    struct Runs {
        OrderedMap<EventID, CompetitionRun> byEvent;
    };
    auto& runs = sessionState<Runs>().byEvent;
    CompetitionRun* run = runs.find(competition);
    // The first request adds an entry with the defaults, so IsBoardChange starts as true and the
    // screens have something to show.
    return run ? *run : runs.set(competition, {});
}

bool& BoardData::IsBoardChange() const {
    // The flag belongs to the session and not to this record, which is why a const method can hand
    // out a reference for writing.
    return CompetitionRun::Of(Rules().event).IsBoardChange;
}

void BoardData::SaveDataPass() const {
    PassSystem::SaveData(Rules().event);
}

// --- A season's start -------------------------------------------------------------------------------------

/// The invitation waits for what the event server knows of other players' seasons.
void BoardData::CheckStartEvent() {
    const TimedEvent& event = TimedEvent::Of(Rules().event);
    event.Check([&](bool greets) {
        const int highest = User().battleCompleted.Max();
        const Shared<ScoredCompetitionRow> row = Rules().rowOf(highest);
        // Without a row for the highest mission there is no competition to offer, and while an
        // invitation is under way the server isn't asked again.
        if (!row || event.IsInviting()) return;
        const auto [from, to] = row->GetRangeMission(event.Define()->missionUnlock, highest);
        const auto ask = event.id == EventID::BULLET_RUSH ? &PassSystem::GetHistoryBulletRush
                                                          : &PassSystem::GetHistorySurvivalCup;
        // One less than the places on the board, because place 0 is the player's: a board of 20
        // asks for 19 rivals.
        ask(LastSeasonScore(), from, to, row->NumOfPlayer - 1);
        event.Invite(greets, [id = event.id] { return CompetitionRun::Of(id).isGetHistoryDone; });
    });
}

void BoardData::JoinEvent() {
    const TimedEvent& event = TimedEvent::Of(Rules().event);
    // The number comes first because InitRewards may look up the reward by seasonId, as survival
    // cup does. Saving follows the rewards and the board, so that the stored season is complete.
    seasonId = lastSeasonId + 1;
    event.BeginSeason();
    InitRewards();
    InitBoardData();
    SaveDataPass();
    event.ShowIcon();
}

// --- The course of the season -----------------------------------------------------------------------------

int BoardData::SeasonSeconds() const {
    constexpr int kSecondsPerMinute = 60;
    const auto define = TimedEvent::Of(Rules().event).Define();
    return define ? define->duration * kSecondsPerMinute : 0;
}

int BoardData::TimeSpend() const {
    // The time spent is the length less what remains: a season of 7200 seconds with 1800 left is
    // at 5400.
    return SeasonSeconds() - toInt(Span(PassSystem::RemainTime(Rules().event)).wholeSeconds());
}

void BoardData::UpdateBoard() {
    if (!ServerConfigManager::HaveServerTime()) return;  // the season would count as over
    // Counts the changes at the front that are due. With changes at 100, 250 and 400 and now at
    // 300, two are; one at exactly 300 would wait for a later call.
    const int now = TimeSpend();
    int due = 0;
    while (due < boardChangeBotHistory.size() && boardChangeBotHistory[due].changingAtTimeBySec < now) ++due;
    if (due == 0) return;
    // The due changes are copied out and taken off the list before they are applied, so that each
    // counts once. They are applied as a bot's, which doesn't save, and one save follows for all
    // of them.
    const List<BulletRushPlayerDataChange> changes(boardChangeBotHistory.begin(),
                                                   std::next(boardChangeBotHistory.begin(), due));
    boardChangeBotHistory.removeRange(0, due);
    for (const auto& change : changes) BoardDataChange(change.playerid, change.type, change.value, true);
    IsBoardChange() = true;
    SaveDataPass();
}

void BoardData::BoardDataChange(int playerid, std::string_view changetype, double valueincrease, bool bot) {
    // The player gains nothing after the end, but rivals still may, so that changes due before the
    // end count even when they are applied late.
    if (!bot && PassSystem::RemainTime(Rules().event) <= 0) return;
    BulletRushPlayerData* place = boardData.find(playerid);
    if (!place) return;
    const auto raise = [=](int& value) { value = toInt(value + valueincrease); };
    if (changetype == "score") raise(place->score);
    if (changetype == "mission") raise(place->maxMission);
    if (changetype == "firsttrywin") raise(place->firsttrywin);
    if (changetype == "skin") raise(place->weaponSkin);
    if (changetype == "power") place->power += valueincrease;
    // Score is the only one of these values that ranks depend on.
    if (changetype == "score") CalculateRank();
    if (bot) return;
    // Only the player's gains are recorded, with the second of the season at which they came,
    // which is what a rival needs to repeat them. Rivals' changes have left the method by now, and
    // UpdateBoard saves them.
    trackingPlayerData.History.add(
        {BulletRushPlayerData::kPlayer, TimeSpend(), std::string(changetype), valueincrease});
    SaveDataPass();
}

// --- Ranks ------------------------------------------------------------------------------------------------

void BoardData::CalculateRank() {
    // Pairs compare by score first and by lucky only when the scores are equal.
    const auto standing = [](const BulletRushPlayerData& place) {
        return std::pair(place.score, place.lucky);
    };
    for (auto& [id, place] : boardData) {
        place.rank = 1;
        // A rank is one more than the number of places that stand higher. Scores of 30, 20 with
        // lucky 5 and 20 with lucky 9 get ranks 1, 3 and 2; places equal in both values would
        // share a rank.
        for (const auto& [otherId, other] : boardData) place.rank += standing(other) > standing(place);
    }
}

List<BulletRushPlayerData> BoardData::GetSortedBoard() const {
    List<BulletRushPlayerData> places = boardData.values();
    // Uses the stored ranks, so CalculateRank must have run since the last change of a score.
    places.sort([](const auto& a, const auto& b) { return a.rank < b.rank; });
    return places;
}

int BoardData::GetTop1Score() const {
    int top = 0;
    for (const auto& [id, place] : boardData) top = std::max(top, place.score);
    return top;
}

int BoardData::GetPlayerRank() const {
    const BulletRushPlayerData* player = boardData.find(BulletRushPlayerData::kPlayer);
    // Ranks start at 1, so 0 says that the player has no place on the board.
    return player ? player->rank : 0;
}

// --- What the best rival aims at --------------------------------------------------------------------------

int BoardData::LastSeasonScore() {
    // The row's default replaces an unknown score and is kept in the record. Without a row it
    // stays 0, and the next call tries again.
    if (lastSeasonScore == 0) {
        if (const auto row = Rules().rowOf(User().battleCompleted.Max()))
            lastSeasonScore = row->DefaultMaxScore;
    }
    return lastSeasonScore;
}

/// Harder after a win, easier after a loss.
void BoardData::UpdateLastSeasonScore(bool iswin, int top1score) {
    // A top score of 100 becomes 120 after a win and 80 after a loss. The row for the player's
    // highest mission then limits it, so a MaxScoreTo of 110 would turn the 120 into 110.
    lastSeasonScore = toInt(float(top1score) * (iswin ? 1.2f : 0.8f));
    if (const auto row = Rules().rowOf(User().battleCompleted.Max()))
        lastSeasonScore = std::min(std::max(lastSeasonScore, row->MaxScoreFrom), row->MaxScoreTo);
}

// --- For developers ---------------------------------------------------------------------------------------

std::string BulletRushPlayerDataChange::ToLog(int timespend) const {
    // The second time is how long the change is still away: one at 600 seconds, seen at 450, is
    // due in 150.
    return format(strTemplate, QUtil::TimeToStringFull(changingAtTimeBySec),
                  QUtil::TimeToStringFull(changingAtTimeBySec - timespend), type, value);
}

std::string BoardData::GetHistoryLog(int playerid) const {
    const int now = TimeSpend();
    std::string log;
    // UpdateBoard removes what it applies, so the log holds just the gains that the rival hasn't
    // received yet.
    for (const BulletRushPlayerDataChange& change : boardChangeBotHistory) {
        if (change.playerid == playerid) log += change.ToLog(now) + "\n";
    }
    return log;
}

// --- Records ----------------------------------------------------------------------------------------------

DESCRIBE(BulletRushPlayerData) {
    FIELDS(id, name, avatarlink, maxMission, weaponSkin, power, score, firsttrywin, lucky, rank, totalscore,
           useridentify);
}
DESCRIBE(BulletRushPlayerDataChange) {
    FIELDS(playerid, changingAtTimeBySec, type, value);
}
DESCRIBE(TrackingPlayerData) {
    FIELDS(StartMission, FirstTryWin, Power, OwnedSkin, History);
}
// History is text here, unlike the list in TrackingPlayerData, and has to be parsed before a rival
// can use it.
DESCRIBE(TrackingPlayerResponseData) {
    FIELDS(Score, OwnedSkin, FirstTryWin, Avatar, Power, History, UserName, UserId, CurrentMission);
}

}  // namespace QProject
