/*
 * Checks the battles that ConfigBattle computes for ids beyond its written rows, by repeating a
 * stretch of written ones with changed hit points, power and pay. The fixture fills small tables
 * in memory, and the tests compare what GetConfigByID and GetAutoInitBattle make of them with
 * values worked out by hand.
 */
#include "config/missions/ConfigBattle.h"

#include <cmath>

#include "config/missions/ConfigLoopMission.h"
#include "config/progression/ConfigPowerCalculate.h"
#include "core/definitions/GameState.h"
#include "tests/data/PlayerTest.h"

namespace {

using namespace QProject;

/// Battles 300 to 302 are written and repeat from 400 on: an easy one, a normal one and a boss. Battle 400 is
/// written too, for its hit points.
class ComputedBattles : public PlayerTest {
protected:
    ComputedBattles() {
        Fill(battles, {Battle(300, BattleDifficulty::Easy), Battle(301, BattleDifficulty::Normal),
                       Battle(302, BattleDifficulty::Boss), Battle(400, BattleDifficulty::Easy)});
        // Differs from the 7 of the other rows, so a result built on 3 shows that the hit points
        // come from battle 400.
        battles->records.last()->biasHealthRovivu = 3;
        SetPoolStep(1);
    }

    static BattleConfig Battle(int id, BattleDifficulty difficulty) {
        BattleConfig battle;
        battle.battleInfoID = id;
        battle.difficultInfo = std::uint8_t(difficulty);
        battle.biasHealthRovivu = 7;
        battle.gamemoney = id;
        return battle;
    }
    // One row of the loop table, in force from its checkpoint up to the next one. Normal battles
    // get doubled hit points, so the difficulty factor shows in the results.
    static ConfigLoopMissionRecord Stretch(int checkpoint, float increase) {
        ConfigLoopMissionRecord row;
        row.CheckpointMission = checkpoint;
        row.IncreaseRate = increase;
        row.LoopStart = 300;
        row.LoopEnd = 302;
        row.Easy = row.CashEasy = row.CashNormal = 1;
        row.Normal = row.PowerRequirement = 2;
        return row;
    }
    static void SetPoolStep(float step) {
        Fill(ConfigManager::instance().ConfigPowerCalculate(), {{"Mission", step}});
    }
    Shared<BattleConfig> Get(int id, MissionType type = MissionType::Normal) {
        return battles->GetConfigByID(id, false, type);
    }

    Shared<ConfigBattle> battles = Shared<ConfigBattle>::make();
};

TEST_F(ComputedBattles, repeatWrittenOnesStrongerAndBetterPaid) {
    Fill(ConfigManager::instance().ConfigLoopMission(), {Stretch(400, 0.5f), Stretch(410, 0.25f)});
    EXPECT_EQ(Get(302), battles->records[2]);
    EXPECT_FALSE(Get(399));
    // With the flag set, 401 is not made up from the loop and gives nothing.
    EXPECT_FALSE(battles->GetConfigByID(401, true, MissionType::Normal));

    const auto normal = Get(404);  // the second of the loop, four steps of one half on
    EXPECT_EQ(normal->battleInfoID, 404);
    // Four steps of 0.5 make two doublings, 3 * 2 * 2 = 12, and the normal difficulty doubles that
    // to 24.
    EXPECT_EQ(normal->biasHealthRovivu, 3 * 4 * 2);
    EXPECT_EQ(normal->SuggestPower, 12);
    // The pay is rounded to hundreds: about 33,610 becomes 33,600.
    EXPECT_EQ(normal->gamemoney, std::round(2785 * std::pow(404, 0.415) / 100) * 100);
    EXPECT_EQ(battles->records[1]->gamemoney, 301);  // the written one stays

    const auto boss = Get(402);
    // A boss keeps the hit points and the pay of its written row, here 302.
    EXPECT_EQ(boss->biasHealthRovivu, 7);
    EXPECT_EQ(boss->gamemoney, 302);
    EXPECT_EQ(boss->SuggestPower, 3.5);

    // 409 ends the first stretch with 4.5 steps: 3 * 2^4 * 1.5. The next one begins a quarter further.
    EXPECT_EQ(Get(410)->biasHealthRovivu, 3 * 16 * 1.5 * 1.25);

    SetPoolStep(0);
    // Without a pool step each battle multiplies by 1.5 itself, three times from 400 to 403.
    EXPECT_EQ(Get(403)->biasHealthRovivu, 3 * 1.5 * 1.5 * 1.5);
}

TEST_F(ComputedBattles, theTowerHasALoopOfItsOwn) {
    Fill(ConfigManager::instance().ConfigLoopMission(), {Stretch(1000, 0)});
    Fill(ConfigManager::instance().ConfigLoopTowerMode(), {Stretch(400, 0)});
    // The common loop starts only at 1000 here, so 400 is the written row, while the tower's loop
    // starts at 400 and computes it.
    EXPECT_EQ(Get(400), battles->records[3]);
    EXPECT_EQ(Get(400, MissionType::Extreme)->gamemoney, std::round(20696 * std::pow(400, 0.35) / 100) * 100);
}

TEST_F(ComputedBattles, theEndlessMapTakesTurnsThroughItsSpareBattles) {
    Fill(battles, {Battle(-1, BattleDifficulty::Easy), Battle(5, BattleDifficulty::Easy),
                   Battle(-2, BattleDifficulty::Easy), Battle(-3, BattleDifficulty::Easy)});
    // Only rows with negative ids take part, so battle 5 is passed over. Five past the end is the
    // second of the second round, -2; zero or less gives the last, -3.
    const std::pair<int, int> cases[] = {{1, -1}, {3, -3}, {0, -3}, {-2, -3}, {5, -2}};
    for (const auto& [past, expected] : cases) {
        EXPECT_EQ(battles->GetAutoInitBattle(100, 100 + past)->battleInfoID, expected) << past;
    }
}

}  // namespace
