/*
 * Checks the tables behind the competitions with small ones built by hand or with the game's own:
 * choice of rows, skins, rivals, rewards and the bonus of a boost.
 */
#include "battle/items/BattleItemManager.h"
#include "config/ConfigManager.h"
#include "config/passes/CompetitionTables.h"
#include "config/passes/ConfigBulletRushBoostBonus.h"
#include "config/passes/ConfigSeasonPassSkinReward.h"
#include "meta/passes/BoostX2UIController.h"
#include "tests/competitions/CompetitionGame.h"

namespace {

using namespace QProject;

class CompetitionTables : public CompetitionGame {};

// Both ends of a row belong to it, and -1 as its end means that it has none. Below the first row
// there is nothing.
TEST_F(CompetitionTables, chooseARowByTheHighestMission) {
    ConfigSurvivalCupEvent table;
    for (const auto& [id, from, to] : {std::tuple(1, 10, 50), {2, 51, -1}}) {
        SurvivalCupEventRecord row;
        row.id = id;
        row.fromMission = from;
        row.toMission = to;
        table.records.add(Shared<SurvivalCupEventRecord>::make(row));
    }
    EXPECT_FALSE(table.GetConfigByMaxMission(5));
    EXPECT_EQ(table.GetConfigByMaxMission(50)->id, 1);
    EXPECT_EQ(table.GetConfigByMaxMission(51)->id, 2);
    EXPECT_EQ(table.GetConfigByMaxMission(100'000)->id, 2);

    CompetitionRow row;
    row.RangeMissionFrom = -20;
    row.RangeMissionTo = 30;
    // The row's limits are added to 100, which gives 80 to 130. The first argument is a floor for
    // the lower end, as 90 shows.
    EXPECT_EQ(row.GetRangeMission(10, 100), std::pair(80, 130));
    EXPECT_EQ(row.GetRangeMission(90, 100), std::pair(90, 130));
}

TEST_F(CompetitionTables, repeatTheSkinsOfTheLastSeasons) {
    ConfigSurvivalCupEventSkinReward table;
    for (int season = 1; season <= 10; ++season)
        table.records.add(Shared<SurvivalCupEventSkinRewardRecord>::make(
            SurvivalCupEventSkinRewardRecord{season, "Gun", season, season >= 7}));
    table.RebuildIndexField<int>("season");
    // After the last season the four marked skins, 7 to 10, go round: season 11 gives 7, season 14
    // gives 10 and season 15 starts again with 7.
    for (const auto& [season, skin] : {std::pair(3, 3), {10, 10}, {11, 7}, {14, 10}, {15, 7}})
        EXPECT_EQ(table.GetSkinReward(season), "Gun_" + std::to_string(skin)) << season;
    EXPECT_EQ(table.GetUnlockSeason("Gun", 4), 4);
    EXPECT_EQ(table.GetUnlockSeason("Gun", 40), -1);
}

TEST_F(CompetitionTables, drawDifferentRivals) {
    const auto table = Tables().configBulletRushBot();
    List<int> ids;
    // Asks for five more than there are and must get each one once.
    for (const auto& row : table->RandomBots(table->count() + 5)) {
        EXPECT_FALSE(ids.contains(row->id));
        ids.add(row->id);
    }
    EXPECT_EQ(ids.size(), table->count());
    EXPECT_TRUE(table->RandomBots(0).empty());
}

TEST_F(CompetitionTables, skipEmptyRewards) {
    SurvivalCupRewardRecord row;
    row.reward2 = "Gold";
    row.value2 = 5;
    row.ParseData();
    ASSERT_EQ(row.listRewards.size(), 1);
    EXPECT_EQ(row.listRewards[0].value, 5);
}

TEST_F(CompetitionTables, roundABoostsBonusToEvenPoints) {
    // Five per cent of 50 is 2.5 and becomes 2, of 70 it is 3.5 and becomes 4. The bonus is at
    // least 1, even for no points.
    for (const auto& [score, bonus] : {std::pair(0, 1), {10, 1}, {30, 2}, {50, 2}, {70, 4}})
        EXPECT_EQ(BoostX2UIController::GetBoostBonus(score, 0.05f), bonus) << score;
}

}  // namespace
