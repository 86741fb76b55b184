/*
 * Checks how the hundred players of a streak event drop out and how its gold is shared, by calling
 * UserUltimateData directly. The fixture joins the event first, so each test begins with a running
 * streak, and then steers the other players through the rate table or the server's mission rates.
 */
#include "config/ConfigManager.h"
#include "config/passes/CompetitionTables.h"
#include "config/passes/ConfigSeasonPassScore.h"
#include "meta/passes/competition/CompetitionRules.h"
#include "tests/competitions/CompetitionGame.h"

namespace {

using namespace QProject;

class StreakRules : public CompetitionGame {
protected:
    StreakRules() { streak.JoinEvent(); }
    // Writes into the shared table in percent, 100 keeping everybody in and 0 only the player; the
    // server's rates run to 1 instead.
    static void SetRate(int difficulty, int percent) {
        Tables().configUltimateStreakMissionRate()->GetConfig(difficulty)->score = percent;
    }
    // Members are initialised before the constructor body runs, so JoinEvent() can already use
    // this reference.
    UserUltimateData& streak = PassSystem::ultimateStreakData();
};

TEST_F(StreakRules, everybodyWhoWinsClimbs) {
    const int all = streak.TotalPlayer();
    EXPECT_EQ(all, 100);
    EXPECT_TRUE(streak.IsPlayerAlive(0));
    SetRate(1, 100);
    streak.IncreaseStreak(true, 1, 41);
    EXPECT_EQ(streak.RemainingPlayer(), all);
    SetRate(1, 0);
    streak.IncreaseStreak(true, 1, 42);
    EXPECT_EQ(streak.RemainingPlayer(), 1);
    // The 99 others passed the first step and fell at the second, so they count at position 1.
    EXPECT_EQ(streak.GetNumOfPlayerInPos(1), all - 1);
    EXPECT_EQ(streak.GoldPerWinner(), streak.totalGold);
    while (streak.RemainingStreak() > 0) streak.IncreaseStreak(true, 1, 42);
    EXPECT_TRUE(streak.HasWon());
    // A loss after the streak is won changes nothing.
    streak.IncreaseStreak(false, 1, 50);
    EXPECT_TRUE(streak.listMissionFailed.empty());
    EXPECT_EQ(streak.listMissionWin, (List<int>{41, 42}));
}

TEST_F(StreakRules, whoLosesOrLeavesIsOut) {
    SetRate(-1, 100);
    streak.IncreaseStreak(false, -1, 120);
    EXPECT_FALSE(streak.IsPlayerAlive(0));
    streak.IncreaseStreak(false, -1, 120);
    streak.IncreaseStreak(false, -1, -1);
    EXPECT_EQ(streak.listMissionFailed, (List<int>{120}));
    streak.IncreaseStreak(true, -1, 121);
    EXPECT_FALSE(streak.IsPlayerAlive(0));
    EXPECT_EQ(streak.GetPlayerStreak(), 1);
}

TEST_F(StreakRules, sharesTheGoldEvenly) {
    streak.boardData.clear();
    EXPECT_EQ(streak.GoldPerWinner(), 0);
    for (int id = 0; id < 3; ++id) streak.boardData.set(id, {.id = id});
    streak.totalGold = 1000;
    // 1000 among three leaves a remainder of 1, which is dropped.
    EXPECT_EQ(streak.GoldPerWinner(), 333);
}

/// The server knows better than the table how often a mission is won.
TEST_F(StreakRules, goesByTheRatesOfTheServer) {
    MissionRates::Get().dicMissionWinRate.set(41, 1);
    SetRate(1, 0);
    streak.IncreaseStreak(true, 1, 41);
    // Mission 41 has a server rate, so the table's 0 is ignored; mission 43 has none and falls
    // back to it.
    EXPECT_EQ(streak.RemainingPlayer(), streak.TotalPlayer());
    streak.IncreaseStreak(true, 1, 43);
    EXPECT_EQ(streak.RemainingPlayer(), 1);
}

TEST_F(StreakRules, standsStillWithoutNetworkAndAfterItsTime) {
    game->SetIsNetworkAvailable(false);
    streak.IncreaseStreak(true, 1, 41);
    game->SetIsNetworkAvailable(true);
    Pass(Span::fromDays(30));
    streak.IncreaseStreak(true, 1, 41);
    EXPECT_EQ(streak.currentStreak, 0);
}

}  // namespace
