/*
 * Plays an event in which the player and a field of rivals climb step by step, and those who keep
 * up share the gold. CheckStartEvent asks for win rates and offers the event, JoinEvent opens a
 * season and fills boardData, and each later IncreaseStreak plays one step and saves. Everything
 * turns on comparing a racer's score with currentStreak: whoever falls below it is out and can't
 * catch up. Rivals move by chance, weighted by the rates in MissionRates or, failing those, by a
 * configured table.
 */
#include <algorithm>
#include <climits>

#include "config/ConfigManager.h"
#include "config/passes/ConfigEventDefine.h"
#include "config/passes/ConfigSeasonPassScore.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/TimedEvent.h"
#include "meta/passes/competition/CompetitionRules.h"
#include "meta/passes/competition/Competitions.h"

namespace QProject {

namespace {

// Stands for a battle without a mission: it enters neither mission list, and its win rate comes
// from the difficulty.
constexpr int kNoMission = -1;

// Kept in the session and not among the described fields of UserUltimateData. IncreaseStreak
// raises it.
struct Streak {
    bool isChanged = false;
};

const TimedEvent& Event() {
    return TimedEvent::Of(EventID::ULTIMATE_STREAK);
}

// The row follows the player's highest completed battle, so the field, the gold and the number of
// steps depend on progress. It can be null, in which case no invitation is made.
Shared<UltimateStreakEventRecord> EventRow() {
    return Tables().configUltimateStreakEvent()->GetConfigByMaxMission(User().battleCompleted.Max());
}

/// The missions of players like this one.
std::pair<int, int> MissionRange(const UltimateStreakEventRecord& row) {
    return row.GetRangeMission(Event().Define()->missionUnlock, User().battleCompleted.Max());
}

/// How many of a hundred win such a battle.
int WinRate(int difficulty, int mission) {
    // A rate the server gave for this very mission wins over the table's rate for the difficulty.
    // With neither, the answer is 0 and no rival gets past the step.
    const float* known =
        mission == kNoMission ? nullptr : MissionRates::Get().dicMissionWinRate.find(mission);
    // Rounded and not cut off, because a float product can land just under the whole number: 0.35
    // has to give 35, not 34.
    if (known) return toInt(roundEven(*known * 100));
    const auto row = Tables().configUltimateStreakMissionRate()->GetConfig(difficulty);
    return row ? row->score : 0;
}

}  // namespace

bool& UserUltimateData::IsStreakChange() {
    return sessionState<Streak>().isChanged;
}

// --- Where everybody stands -------------------------------------------------------------------------------

int UserUltimateData::RemainingPlayer() const {
    int left = 0;
    // Counts the player as well as the rivals; each comparison adds 0 or 1.
    for (const auto& [id, racer] : boardData) left += racer.score >= currentStreak;
    return left;
}

int UserUltimateData::GoldPerWinner() const {
    const int winners = RemainingPlayer();
    // Whole gold only: 1000 among 3 gives 333 each, and the remainder goes to nobody. The test for
    // zero keeps the division from failing when all are out.
    return winners == 0 ? 0 : totalGold / winners;
}

int UserUltimateData::GetPlayerStreak() const {
    const BulletRushPlayerData* player = boardData.find(BulletRushPlayerData::kPlayer);
    return player ? player->score : 0;
}

int UserUltimateData::GetNumOfPlayerInPos(int step) const {
    int there = 0;
    // Exactly this step, unlike RemainingPlayer, so it also finds those who dropped out there
    // earlier.
    for (const auto& [id, racer] : boardData) there += racer.score == step;
    return there;
}

bool UserUltimateData::IsPlayerAlive(int playerid) const {
    const BulletRushPlayerData* racer = boardData.find(playerid);
    return racer && racer->score >= currentStreak;
}

bool UserUltimateData::IsPlaying() {
    // Needs the network, a season that was joined and time left in it. IncreaseStreak ignores
    // battles when one of these is lacking.
    return QSystem::instance()->isNetworkAvailable() &&
           PassSystem::ultimateStreakData().startTimeInTick > 0 &&
           PassSystem::RemainTime_UltimateStreak() > 0;
}

// --- One step ---------------------------------------------------------------------------------------------

void UserUltimateData::IncreaseStreak(bool isWin, int diffInfo, int mission) {
    if (!IsPlaying() || RemainingStreak() < 1) return;
    IsStreakChange() = true;
    List<int>& played = isWin ? listMissionWin : listMissionFailed;
    if (mission != kNoMission && !played.contains(mission)) played.add(mission);
    // A loss leaves the score where it is; the step's rise below then puts the player behind for
    // good.
    if (isWin) boardData.at(BulletRushPlayerData::kPlayer).score += 1;

    const int rate = WinRate(diffInfo, mission);
    for (auto& [id, racer] : boardData) {
        const bool isRival = id != BulletRushPlayerData::kPlayer;
        // Only rivals still level with the step may roll; those who fell behind stay where they
        // are. With a rate of 35, a roll of 34 passes and one of 35 does not.
        if (isRival && racer.score == currentStreak && RollPercent() < rate) racer.score += 1;
    }
    // Must follow the loop, which compares with the old step. At step 3, a rival who passes goes
    // to 4 and is level with the new step 4; one who fails stays at 3 and is out.
    currentStreak += 1;
    SaveDataPass();
}

// --- A streak's start -------------------------------------------------------------------------------------

void UserUltimateData::CheckStartEvent() {
    Event().Check([](bool greets) {
        const auto row = EventRow();
        // While an invitation is under way, another check must not ask the server again or invite
        // twice.
        if (!row || Event().IsInviting()) return;
        const auto [from, to] = MissionRange(*row);
        // Comes before Invite because it lowers the done flag; the condition handed over below
        // would otherwise be met by an earlier request.
        PassSystem::GetMissionWinRate(from, to);
        Event().Invite(greets, [] { return MissionRates::Get().isGetMissionWinRateDone; });
    });
}

void UserUltimateData::JoinEvent() {
    // The order matters: the season is begun and the board filled before saving, so that what is
    // saved is a complete start.
    seasonId = lastSeasonId + 1;
    Event().BeginSeason();
    InitBoardData();
    SaveDataPass();
    Event().ShowIcon();
}

void UserUltimateData::InitBoardData() {
    const auto row = EventRow();
    const auto [from, to] = MissionRange(*row);
    currentStreak = 0;
    totalStreak = row->NumOfStreak;
    totalGold = row->GoldReward;
    // Rivals of an earlier season must go, or they would be counted among those still standing.
    boardData.clear();
    // Starts at 1 and stops short of NumOfPlayer, as the player takes the remaining place: 100
    // players means rivals 1 to 99 and the player.
    for (int id = 1; id < row->NumOfPlayer; ++id)
        boardData.set(id, BulletRushPlayerData::OfRival(id, from, to));
    boardData.set(BulletRushPlayerData::kPlayer, BulletRushPlayerData::OfPlayer(gameRandom().below(INT_MAX)));
}

void UserUltimateData::SaveDataPass() const {
    PassSystem::SaveData(EventID::ULTIMATE_STREAK);
}

// currentStreak and boardData belong together here: the scores say who is still in only when held
// against the step.
DESCRIBE(UserUltimateData) {
    FIELDS(eventId, seasonId, durationTime, interValTime, startTime, endTime, startTimeInTick, endTimeInTick,
           nextStartInTick, hasOpenedPass, lastTimeOpenPass, doneLogEnd, durationInMinutes);
    FIELDS(listMissionWin, listMissionFailed, currentStreak, totalStreak, totalGold, joinwaiting, initplayer,
           shownStreak, lastSeasonId, boardData);
}

}  // namespace QProject
