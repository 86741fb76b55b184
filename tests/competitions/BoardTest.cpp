/*
 * Plays seasons of the two competitions and checks the board on which the player meets simulated
 * rivals. Joining an event fills the board and plans the rivals' points as timed changes; after
 * the clock is moved, UpdateBoard applies those that are due and drops them from the plan. The
 * tests for the board run once per competition, since both share its rules. The last ones check
 * the prizes, which differ between the two.
 */
#include <algorithm>
#include <climits>

#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/passes/CompetitionTables.h"
#include "config/passes/ConfigEventDefine.h"
#include "config/skins/ConfigSkinForSale.h"
#include "data/PlayerPrefs.h"
#include "data/Stored.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/base/Format.h"
#include "engine/object/ValueTypes.h"
#include "meta/passes/TimedEvent.h"
#include "meta/passes/competition/CompetitionRules.h"
#include "tests/competitions/CompetitionGame.h"

namespace {

using namespace QProject;

/// Both competitions play by the same board.
class Board : public CompetitionGame, public testing::WithParamInterface<EventID> {
protected:
    // Asks for the record anew at each call. After StoredRecordBase::ForgetAll that loads it
    // again, so a reference from before must not be kept.
    BoardData& board() {
        if (GetParam() == EventID::BULLET_RUSH) return PassSystem::bulletRushData();
        return PassSystem::survivalCupData();
    }
    // Hands out the table's own row, not a copy, so a test can change the limits that the board
    // then reads.
    Shared<ScoredCompetitionRow> row() { return board().Rules().rowOf(kMissions); }
    Span Season() { return Span::fromMinutes(TimedEvent::Of(GetParam()).Define()->duration); }
};

INSTANTIATE_TEST_SUITE_P(Both, Board, testing::Values(EventID::BULLET_RUSH, EventID::SURVIVAL_CUP),
                         [](const auto& test) { return enumName(test.param); });

// Before anyone has points the order comes from lucky, which falls from place to place, and the
// ranks simply count up. Rivals stand within 5 of the player's 40 missions, from 35 to 45.
TEST_P(Board, beginsWithThePlayerInFront) {
    board().lastSeasonId = 4;
    board().JoinEvent();
    EXPECT_EQ(board().seasonId, 5);
    EXPECT_EQ(board().endTimeInTick - board().startTimeInTick, Season().ticks());
    const List<BulletRushPlayerData> places = board().GetSortedBoard();
    ASSERT_EQ(places.size(), row()->NumOfPlayer);
    EXPECT_EQ(places[0].id, 0);
    for (int i = 1; i < places.size(); ++i) {
        EXPECT_EQ(places[i].rank, i + 1);
        EXPECT_LE(places[i].lucky, places[i - 1].lucky);
        EXPECT_GT(places[i].power, 0);
        EXPECT_NEAR(places[i].maxMission, kMissions, 5);
    }
}

/// Whatever a rival aims at, its season brings exactly that, and nothing is left when the time is over.
TEST_P(Board, bringsEveryRivalToItsScoreByTheEndOfTheSeason) {
    board().JoinEvent();
    const int best = board().boardData.at(1).totalscore;
    // With a DefaultMaxScore of 1000 the first rival must aim at 860 or more.
    EXPECT_GE(best, int(0.9f * float(row()->DefaultMaxScore)) - 40);  // some points can't be spread evenly
    EXPECT_EQ(board().boardData.at(board().keybot).totalscore,
              std::ranges::max(board().boardData.values(), {}, &BulletRushPlayerData::totalscore).totalscore);

    Pass(Span::fromMinutes(15));
    board().UpdateBoard();
    const int early = board().GetTop1Score();
    EXPECT_GT(early, 0);
    EXPECT_FALSE(board().boardChangeBotHistory.empty());

    // Together with the 15 minutes this goes past the end, so even the last planned change is due.
    Pass(Season());
    board().UpdateBoard();
    EXPECT_TRUE(board().boardChangeBotHistory.empty());
    // Holds for the player too, who has scored nothing and aims at nothing.
    for (const auto& [id, rival] : board().boardData) EXPECT_EQ(rival.score, rival.totalscore) << id;
    EXPECT_GE(board().GetTop1Score(), early);
    EXPECT_GT(board().GetPlayerRank(), 1);
}

TEST_P(Board, movesThePlayerWhileTheSeasonRuns) {
    board().JoinEvent();
    const int rivalsMission = board().boardData.at(1).maxMission;
    Pass(Span::fromSeconds(90));
    board().BoardDataChange(0, "score", 37.9, false);
    board().BoardDataChange(0, "mission", 1, false);
    board().BoardDataChange(0, "hats", 1, false);
    board().BoardDataChange(1, "mission", 2, true);
    PassSystem::TrackingPlayerPowerChange(100, 90);
    PassSystem::TrackingPlayerPowerChange(100, 130);
    PassSystem::TrackingPlayerFirstTryWin();

    const BulletRushPlayerData& player = board().boardData.at(0);
    // The fraction is cut off, not rounded. The history below keeps the full 37.9.
    EXPECT_EQ(player.score, 37);
    EXPECT_EQ(player.maxMission, kMissions + 1);
    EXPECT_EQ(player.power, 1030);
    EXPECT_EQ(player.firsttrywin, 1);
    EXPECT_EQ(board().boardData.at(1).maxMission, rivalsMission + 2);
    // What others will meet as a rival.
    const auto& history = board().trackingPlayerData.History;
    ASSERT_EQ(history.size(), 5);
    EXPECT_EQ(history[0].value, 37.9);
    // Times count in seconds from the start of the season. The small tolerance allows for time
    // that passes by itself.
    EXPECT_NEAR(history[0].changingAtTimeBySec, 90, 2);

    // Once the season is over a change no longer counts, so the score stays at 37 and doesn't
    // become 47.
    Pass(Season());
    board().BoardDataChange(0, "score", 10, false);
    EXPECT_EQ(player.score, 37);
}

TEST_P(Board, letsEqualRivalsShareARank) {
    board().boardData.set(0, {.id = 0, .score = 5, .lucky = 1});
    board().boardData.set(1, {.id = 1, .score = 9, .lucky = 7});
    board().boardData.set(2, {.id = 2, .score = 9, .lucky = 7});
    board().boardData.set(3, {.id = 3, .score = 5, .lucky = 2});
    // Score decides first, then lucky. Rivals 1 and 2 are equal in both and share rank 1, rival 3
    // follows on 3, not 2, and the player with the lower lucky is on 4. The list below is in the
    // order of the ids.
    board().CalculateRank();
    List<int> ranks;
    for (const auto& [id, place] : board().boardData) ranks.add(place.rank);
    EXPECT_EQ(ranks, (List<int>{4, 1, 1, 3}));
}

/// The first rival takes a season that was about as good as what it aims at, the others any.
TEST_P(Board, repeatsTheSeasonsOfOthers) {
    const int target = row()->DefaultMaxScore;
    // Builds what the server would send about another player's finished season, with the history
    // as a JSON text inside it.
    const auto season = [](const char* name, int score, const char* history) {
        return Shared<TrackingPlayerResponseData>::make(TrackingPlayerResponseData{
            score, 3, 20, "https://pictures.invalid/a.png", 900, history, name, name, 38});
    };
    auto& records = CompetitionRun::Of(GetParam()).listHistory;
    records.add(season("broken", target, "not a list"));
    records.add(season("weak", 5, R"([{"playerid":0,"changingAtTimeBySec":60,"type":"score","value":5}])"));
    records.add(season("good", target, "[]"));
    records.removeAt(0);
    board().JoinEvent();
    const BulletRushPlayerData& first = board().boardData.at(1);
    const BulletRushPlayerData& second = board().boardData.at(2);
    // The good season was added after the weak one, so it is the score near the target that
    // decides and not the order.
    EXPECT_EQ(first.name, "good");
    EXPECT_EQ(second.name, "weak");
    EXPECT_EQ(second.maxMission, 38);
    // A season that a rival has taken is used up, so no two rivals repeat the same one.
    EXPECT_TRUE(records.empty());
    Pass(Span::fromMinutes(2));
    board().UpdateBoard();
    // The change at 60 seconds is due after two minutes. It was recorded for player 0 and now
    // counts for rival 2.
    EXPECT_EQ(second.score, 5);

    const auto profile =
        season("new", 8, R"([{"playerid":0,"changingAtTimeBySec":3700,"type":"score","value":40}])");
    board().ApplyProfileFromServer(2, *profile);
    EXPECT_EQ(second.name, "new");
    // The name changes at once, but the score of 8 in the profile isn't taken over, and the change
    // at 3700 seconds isn't due yet.
    EXPECT_EQ(second.score, 5);
    const int now = board().TimeSpend();
    EXPECT_EQ(board().GetHistoryLog(2), BulletRushPlayerDataChange({2, 3700, "score", 40}).ToLog(now) + "\n");
    // 3700 seconds are 1 hour, 1 minute and 40 seconds. At second 100 there are 3600 left, exactly
    // one hour.
    EXPECT_EQ(BulletRushPlayerDataChange({2, 3700, "score", 40}).ToLog(100),
              "At: 01 : 01 : 40, Next 01 : 00 : 00, Action: score, Value: 40");
}

TEST_P(Board, getsHarderAfterAWin) {
    EXPECT_EQ(board().LastSeasonScore(), row()->DefaultMaxScore);
    row()->MaxScoreFrom = 500;
    row()->MaxScoreTo = 1100;
    // A win at 1000 raises the next target to 1100, the row's upper limit. A loss at 1000 lowers
    // it to 800, and a loss at 500 stays on the lower limit.
    for (const auto& [hasWon, top, expected] :
         {std::tuple(true, 1000, 1100), {false, 1000, 800}, {false, 500, 500}}) {
        board().UpdateLastSeasonScore(hasWon, top);
        EXPECT_EQ(board().LastSeasonScore(), expected);
    }
}

TEST_P(Board, isTheSameAfterARestart) {
    board().JoinEvent();
    const std::string stored =
        PlayerPrefs::GetString(GetParam() == EventID::BULLET_RUSH ? "bullet_rush_data" : "survival_cup_data");
    EXPECT_NE(stored.find("\"boardData\":{\"0\":{\"id\":0,\"name\":\"Player\""), std::string::npos);
    const List<BulletRushPlayerData> before = board().GetSortedBoard();
    // Drops the records held in memory, so the next call of board() has to read the stored text,
    // as after a restart.
    StoredRecordBase::ForgetAll();
    const List<BulletRushPlayerData> after = board().GetSortedBoard();
    EXPECT_EQ(toJsonText(before), toJsonText(after));
    EXPECT_GT(board().endTimeInTick, 0);
}

/// Or the season would count as over, and all of them would get all of their points.
TEST(BoardOffline, waitsForTheServersTime) {
    // Set up by hand, because the fixture of the other tests gives the server's time at once.
    Session session;
    MakeGameSystem();
    BoardData& board = PassSystem::bulletRushData();
    board.boardData.set(1, {.id = 1});
    // Rival 1 is to get 40 points 60 seconds after the start.
    board.boardChangeBotHistory.add({1, 60, "score", 40});
    ASSERT_FALSE(ServerConfigManager::HaveServerTime());
    board.UpdateBoard();
    EXPECT_EQ(board.boardData.at(1).score, 0);
    ServerConfigManager::SetServerTime(Date(2026, 1, 5));
    board.UpdateBoard();
    EXPECT_EQ(board.boardData.at(1).score, 40);
}

// --- Their prizes -----------------------------------------------------------------------------------------

class Prizes : public CompetitionGame {};

TEST_F(Prizes, bulletRushPaysTheWinnerAShareOfTheNextMissions) {
    const auto row = Tables().configBulletRushEvent()->GetConfigByMaxMission(kMissions);
    row->RewardCashPercent = 50;
    row->RewardCashMissionCount = 3;
    std::int64_t cash = 0;
    // Adds up the cash of missions 40, 41 and 42. If they paid 100, 200 and 300, half of it would
    // make a prize of 300.
    for (const int mission : {kMissions, kMissions + 1, kMissions + 2})
        cash += game->GetConfigByID(mission)->gamemoney;
    UserBulletRushData& rush = PassSystem::bulletRushData();
    rush.JoinEvent();
    const RaidPassReward* reward =
        rush.GetRewards(1)->find([](const auto& each) { return each.reward == "Cash"; });
    ASSERT_TRUE(reward);
    EXPECT_EQ(reward->value, cash / 2);
    // Only the first place is paid here; for the second there is no list at all.
    EXPECT_FALSE(rush.GetRewards(2));
}

TEST_F(Prizes, survivalCupPaysGoldForASkinThatThePlayerHadAtItsStart) {
    UserSurvivalCupData& cup = PassSystem::survivalCupData();
    // Looks at the original kind too, because a skin that was turned into gold is no longer called
    // a skin.
    const auto skinOf = [](int rank) {
        return *Tables().configSurvivalCupRewards()->GetRewards(1, rank)->find(
            [](const auto& reward) { return reward.reward == "Skin" || reward.orginalreward == "Skin"; });
    };
    cup.JoinEvent();
    EXPECT_EQ(cup.skinReward, "AK47_6");
    EXPECT_EQ(skinOf(1).itemid, "AK47_6");
    game->skins.UnlockGunSkinOnly("AK47", 6, false);
    EXPECT_EQ(skinOf(1).reward, "Skin");  // it was won during the season

    // The skin is now owned when a season begins, so this time its sale price is paid in gold.
    cup.JoinEvent();
    EXPECT_EQ(cup.skinRewardToGold, Tables().configSkinForSale()->GetRecordByPicName("AK47", 6)->price);
    EXPECT_GT(cup.skinRewardToGold, 0);
    EXPECT_EQ(skinOf(1).reward, "Gold");
    EXPECT_EQ(skinOf(1).value, cup.skinRewardToGold);
}

}  // namespace
