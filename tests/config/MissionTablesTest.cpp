/*
 * Checks the tables behind missions: challenge order and pay, side mission rewards, retry help,
 * scenes, raid battles and gun train battles. The plain tests load a short text and ask for values
 * inside, at the edge of and outside its rows, since the answer for a missing row differs from
 * table to table. The raid and gun train tests run on the PlayerTest fixture, because their
 * answers also depend on the system state or the player's limits.
 */
#include "config/missions/ConfigChallengeMode.h"
#include "config/missions/ConfigGunTrainBattle.h"
#include "config/missions/ConfigLoadScene.h"
#include "config/missions/ConfigSideMission.h"
#include "config/missions/ConfigSpecialMission.h"
#include "config/raidboss/ConfigRaidboss.h"
#include "core/system/SystemState.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "tests/data/PlayerTest.h"

namespace {

using namespace QProject;

TEST(ConfigChallengeMode, goesRoundTheChallengesOfAGun) {
    ConfigChallengeMode table;
    std::string text = "header\n";
    // Gun 12 has missions 4, 7 and 9 and gun 15 has just 5; the loop below fills the remaining 14
    // columns with ones.
    for (const char* row : {"4\t12", "5\t15", "7\t12", "9\t12"}) {
        text += row;
        for (int numbers = 0; numbers < 14; ++numbers) text += "\t1";
        text += "\n";
    }
    table.LoadFromString(text);
    // Both directions wrap around: after 9 comes 4, and before 4 comes 9. Mission 8 isn't in the
    // table and leads to 7. Looking back, a gun with a single challenge gets 0 and a gun without
    // rows gets -1.
    EXPECT_EQ(table.GetNextChallengeMission(12, 7), 9);
    EXPECT_EQ(table.GetNextChallengeMission(12, 9), 4);
    EXPECT_EQ(table.GetNextChallengeMission(12, 8), 7);
    EXPECT_EQ(table.GetPreChallengeMission(12, 4), 9);
    EXPECT_EQ(table.GetPreChallengeMission(15, 5), 0);
    EXPECT_EQ(table.GetPreChallengeMission(16, 5), -1);
}

TEST(ConfigChallengeModeV2, paysByBossThenBonusThenDifficulty) {
    ConfigChallengeModeV2 rewards;
    rewards.LoadFromString("header\n12\tAK47\t1\t2\t3\t4\t5\t99\t\n");
    const struct {
        std::uint16_t boss;
        int bias, difficulty, expected;
    } cases[] = {{0, 1, 3, 3}, {12, 2, 3, 99}, {0, 2, 3, 1}, {0, 1, 6, 0}};
    for (const auto& one : cases) {
        BattleConfig battle;
        battle.bossID = one.boss;
        battle.biasReward = static_cast<decltype(battle.biasReward)>(one.bias);
        EXPECT_EQ(rewards.GetRewardByGun(battle, 12, one.difficulty), one.expected);
    }
    EXPECT_EQ(rewards.GetRewardByGun(BattleConfig(), 13, 1), 0);
}

TEST(ConfigSideMissionGunScale, takesTheLastRowThatTheGunHasReached) {
    ConfigSideMissionGunScale scales;
    // The rows start at index 2 and 5, so 4 still belongs to row 1. An index before the first row,
    // such as -1, gets the first row too.
    scales.LoadFromString("id\tgun\tindex\tname\treward\thp\n1\t12\t2\t\t10\t1\n2\t15\t5\t\t20\t1\n");
    EXPECT_EQ(scales.GetSideMissionReward(-1)->id, 1);
    EXPECT_EQ(scales.GetSideMissionReward(4)->id, 1);
    EXPECT_EQ(scales.GetSideMissionReward(5)->id, 2);
}

TEST(ConfigRetryBoost, keepsTheHelpOfTheLastListedTry) {
    ConfigRetryBoost boosts;
    // The level range includes its upper end, 50. Try 5 is past the listed ones and keeps the help
    // of try 3, but try 0 gets none.
    boosts.LoadFromString("from\tto\tretry\tdamage\thp\n1\t50\t1\t1\t1\n1\t50\t2\t2\t1\n1\t50\t3\t3\t1\n");
    EXPECT_EQ(boosts.GetRecord(10, 2)->retry, 2);
    EXPECT_EQ(boosts.GetRecord(50, 5)->retry, 3);
    EXPECT_FALSE(boosts.GetRecord(10, 0));
    EXPECT_FALSE(boosts.GetRecord(51, 1));
}

TEST(ConfigLoadScene, itsNamesAndNumbersAgree) {
    ConfigLoadScene scenes;
    // A name that disagrees with its number is only logged, and the row stays usable; the second
    // text below stops the load with an Error.
    scenes.LoadFromString("header\n5\tBridge\tsome\t\n");
    EXPECT_TRUE(log::theLog().contains("Assert fail Bridge"));
    EXPECT_EQ(scenes.GetConfigBySceneID(5)->SceneName, "some");
    EXPECT_THROW(scenes.LoadFromString("header\n3\tbridge\t\t\n"), Error);
}

using RaidTables = PlayerTest;

TEST_F(RaidTables, aDeveloperChoosesTheBattle) {
    ConfigRaidboss raids;
    raids.LoadFromString("header\n1\t3\t0\t0\t3;7\t\t9001\t0\t0\t0\n2\t3\t0\t0\t5\t\t9004\t0\t0\t0\n");
    const auto idFor = [&](int boss) { return raids.GetRandom(boss)->id; };
    EXPECT_EQ(idFor(9004), 2);
    EXPECT_EQ(idFor(8000), 1) << "a boss without battles";
    // The cheat is a position in the whole table, counted from zero: "0" means the row with id 1,
    // although boss 9004 has only row 2. It counts once isUseCheat is set, and text that isn't a
    // number is ignored.
    ConfigRaidboss::raidbossIdCheat() = "0";
    EXPECT_EQ(idFor(9004), 2) << "players don't";
    system->state.isUseCheat = true;
    EXPECT_EQ(idFor(9004), 1);
    ConfigRaidboss::raidbossIdCheat() = "first";
    EXPECT_EQ(idFor(9004), 2);
}

class GunTrainTest : public PlayerTest {
protected:
    static BattleConfig Battle(int id, int money, double health) {
        BattleConfig battle;
        battle.battleInfoID = id;
        battle.gamemoney = money;
        battle.biasHealthRovivu = health;
        return battle;
    }
    Shared<ConfigGunTrainBattle> table = Shared<ConfigGunTrainBattle>::make();
};

TEST_F(GunTrainTest, battlesPastTheWrittenOnesComeFromTemplates) {
    // The row with id -1 is the template for battles past the last written one, here 2. Battle 3
    // gets 1,000 more money than the template's 20,000.
    Fill(table, {Battle(1, 5, 1), Battle(2, 5, 1), Battle(-1, 20'000, -5)});
    EXPECT_EQ(table->GetConfigByID(2)->gamemoney, 5);
    const auto third = table->GetConfigByID(3);
    EXPECT_EQ(third->battleInfoID, 3);
    EXPECT_EQ(third->gamemoney, 21'000);
    EXPECT_EQ(third->biasHealthRovivu, std::numeric_limits<int>::max());
    EXPECT_EQ(table->GetConfigByID(3), third);
    // The health fits the template's -5 plus the battles past the second: battle 10 gets -5 + 8 =
    // 3. Battle 3 would get -4, and has the largest int instead.
    EXPECT_EQ(table->GetConfigByID(10)->biasHealthRovivu, 3);
    EXPECT_EQ(User().moneyGameRewardLimit, 300'000);
    // Money stops growing at the player's moneyGameRewardLimit.
    EXPECT_EQ(table->GetConfigByID(1000)->gamemoney, 300'000);

    // Fill replaces the earlier rows, so battle 2 is gone, and without a template nothing can
    // stand in for it.
    Fill(table, {Battle(1, 5, 1)});
    EXPECT_FALSE(table->GetConfigByID(2));
}

}  // namespace
