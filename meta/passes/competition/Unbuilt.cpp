// What the headers of this folder promise and nobody has written yet.
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/competition/Competitions.h"

namespace QProject {

// Expands to a whole function body, braces included, so a use needs no semicolon and the next
// definition can start right after it. The answer is a statement such as "return 0"; void
// functions leave it blank, and a lone semicolon remains. An answer with a comma outside
// parentheses would be split into further macro arguments, and braces don't prevent that.
#define NOT_YET_HERE(what, answer) \
    {                              \
        UNBUILT(what);             \
        answer;                    \
    }

// One object per session serves several callers in this file: the Rules() of both boards,
// IsBoardChange and IsStreakChange. The flag starts out true, so whoever reads it first finds a
// change to show.
struct CompetitionRules {
    bool isBoardChange = true;
};

// Three definitions run on here: two answered by the macro with an empty string, then
// IsBoardChange with a body of its own. SubmitHistory sends the text of HistoryToString as the
// last part of a player's record.
std::string BulletRushPlayerDataChange::ToLog(int) const
    NOT_YET_HERE("ToLog", return {}) std::string TrackingPlayerData::HistoryToString() const
    NOT_YET_HERE("HistoryToString", return {}) bool& BoardData::IsBoardChange() const {
    // The flag lives in the session and not in the board, which is why a const method can hand out
    // a reference for writing. It is also why all boards share the one flag.
    return sessionState<CompetitionRules>().isBoardChange;
}
// The answers in this run are neutral ones: no text, an empty list, or 0, which for GetPlayerRank
// is below any real place. MoveRivals calls UpdateBoard, MovePlayer calls BoardDataChange, and the
// rank row's ShowHistory passes the text of GetHistoryLog on to its popup.
void BoardData::CheckStartEvent() NOT_YET_HERE("BoardData.CheckStartEvent", ) void BoardData::InitBoardData()
    NOT_YET_HERE("BoardData.InitBoardData", ) void BoardData::InitBoardChange(int, int, int) NOT_YET_HERE(
        "InitBoardChange", ) void BoardData::ApplyHistoryForBot(int, const TrackingPlayerResponseData&)
        NOT_YET_HERE("ApplyHistoryForBot", ) void BoardData::ApplyProfileFromServer(
            int, const TrackingPlayerResponseData&)
            NOT_YET_HERE("ApplyProfileFromServer", ) int BoardData::TimeSpend() const
    NOT_YET_HERE("TimeSpend", return 0) void BoardData::UpdateBoard()
        NOT_YET_HERE("UpdateBoard", ) void BoardData::BoardDataChange(int, std::string_view, double, bool)
            NOT_YET_HERE("BoardDataChange", ) void BoardData::CalculateRank()
                NOT_YET_HERE("CalculateRank", ) List<BulletRushPlayerData> BoardData::GetSortedBoard()
                    NOT_YET_HERE("GetSortedBoard", return {}) int BoardData::GetTop1Score() const
    NOT_YET_HERE("GetTop1Score", return 0) int BoardData::GetPlayerRank() const
    NOT_YET_HERE("GetPlayerRank", return 0) int BoardData::LastSeasonScore()
        NOT_YET_HERE("LastSeasonScore", return 0) void BoardData::UpdateLastSeasonScore(bool, int)
            NOT_YET_HERE("UpdateLastSeasonScore", ) std::string BoardData::GetHistoryLog(int) const
    NOT_YET_HERE("GetHistoryLog", return {}) void BoardData::SaveDataPass() const
    NOT_YET_HERE("SaveDataPass", )

        const CompetitionRules& UserBulletRushData::Rules() const {
    // Has to refer to something that outlives the call, so it returns the session's object and not
    // a local one.
    return sessionState<CompetitionRules>();
}
// GetRewards answers with a pointer, and null stands for no list. The rank row's SetData tests for
// null before it looks inside, and treats null and an empty list alike.
void UserBulletRushData::JoinEvent() NOT_YET_HERE(
    "UserBulletRushData.JoinEvent", ) const List<RaidPassReward>* UserBulletRushData::GetRewards(int) const
    NOT_YET_HERE("UserBulletRushData.GetRewards",
                 return nullptr) const CompetitionRules& UserSurvivalCupData::Rules() const {
    // The same object that UserBulletRushData::Rules() returns, so the two can't differ.
    return sessionState<CompetitionRules>();
}
void UserSurvivalCupData::JoinEvent()
    NOT_YET_HERE("UserSurvivalCupData.JoinEvent", ) void UserSurvivalCupData::InitSkinReward()
        NOT_YET_HERE("UserSurvivalCupData.InitSkinReward", )

            bool& UserUltimateData::IsStreakChange() {
    // Shares its flag with BoardData::IsBoardChange: lowering one lowers the other.
    return sessionState<CompetitionRules>().isBoardChange;
}
// Numbers answer 0 and questions answer false, which describes an event that is not running:
// nobody left, no gold to share, nobody alive.
int UserUltimateData::RemainingPlayer() const
    NOT_YET_HERE("RemainingPlayer", return 0) int UserUltimateData::GoldPerWinner() const
    NOT_YET_HERE("GoldPerWinner", return 0) int UserUltimateData::GetPlayerStreak() const
    NOT_YET_HERE("GetPlayerStreak", return 0) int UserUltimateData::GetNumOfPlayerInPos(int) const
    NOT_YET_HERE("GetNumOfPlayerInPos", return 0) bool UserUltimateData::IsPlayerAlive(int) const
    NOT_YET_HERE("IsPlayerAlive", return false) bool UserUltimateData::IsPlaying()
        NOT_YET_HERE("UserUltimateData.IsPlaying",
                     return false) void UserUltimateData::IncreaseStreak(bool, int, int)
            NOT_YET_HERE("IncreaseStreak", ) void UserUltimateData::CheckStartEvent()
                NOT_YET_HERE("UserUltimateData.CheckStartEvent", ) void UserUltimateData::JoinEvent()
                    NOT_YET_HERE("UserUltimateData.JoinEvent", ) void UserUltimateData::InitBoardData()
                        NOT_YET_HERE(
                            "UserUltimateData.InitBoardData", ) void UserUltimateData::SaveDataPass() const
    NOT_YET_HERE("SaveDataPass", )

        void PassSystem::TrackingPlayerFirstTryWin() NOT_YET_HERE(
            "TrackingPlayerFirstTryWin", ) void PassSystem::TrackingPlayerPowerChange(double, double)
            NOT_YET_HERE("TrackingPlayerPowerChange", ) void PassSystem::GetHistoryBulletRush(
                int, int, int,
                int) NOT_YET_HERE("GetHistoryBulletRush", ) void PassSystem::GetHistorySurvivalCup(int, int,
                                                                                                   int, int)
                NOT_YET_HERE("GetHistorySurvivalCup", ) void PassSystem::GetMissionWinRate(
                    int,
                    int) NOT_YET_HERE("GetMissionWinRate", ) void PassSystem::SubmitPlayerHistoryBulletRush()
                    NOT_YET_HERE(
                        "SubmitPlayerHistoryBulletRush", ) void PassSystem::SubmitPlayerHistorySurvivalCup()
                        NOT_YET_HERE("SubmitPlayerHistorySurvivalCup", ) void PassSystem::
                            SubmitMissionRateUltimateStreak() NOT_YET_HERE(
                                "SubmitMissionRateUltimateStreak", ) void PassSystem::UpdateBulletRushBoard()
                                NOT_YET_HERE(
                                    "UpdateBulletRushBoard", ) void PassSystem::UpdateSurvivalCupBoard()
                                    NOT_YET_HERE(
                                        "UpdateSurvivalCupBoard", ) void PassSystem::RandomPlayerName()
                                        NOT_YET_HERE("RandomPlayerName", )
                                            List<std::string>& PassSystem::randomNames() {
    struct Names {
        List<std::string> names;
    };
    // Returned by reference, so that names added by one caller are there for the next. The list
    // starts empty.
    return sessionState<Names>().names;
}

// The braces hold no FIELDS, so this type and the two after it are described without any members.
DESCRIBE(UserBulletRushData) {}
DESCRIBE(UserSurvivalCupData) {}
DESCRIBE(UserUltimateData) {}

}  // namespace QProject
