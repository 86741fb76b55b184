/*
 * Checks the questions the game asks of its tables and its player: sums of abilities, whether a
 * mission has a boss, where missions stand, and what sort of player this is. A test fills tables
 * or sets fields of User(), then asks system->queries or system->segments. Several tests change
 * one thing between two questions, so that the answer can only have turned because of it.
 */
#include "config/effects/ConfigSkillSpAb.h"
#include "config/missions/ConfigBattle.h"
#include "config/missions/ConfigMission.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/definitions/GameState.h"
#include "data/Queries.h"
#include "data/Segments.h"
#include "engine/time/Clock.h"
#include "tests/data/PlayerTest.h"

namespace {

using namespace QProject;

using QueriesTest = PlayerTest;

// The damages are chosen so that a sum tells which rows went into it: 10 + 5 = 15 is tree 1,
// branch 2 alone, and 1115 is all four. Chains add up in a byte: 200 + 200 - 256 = 144.
TEST_F(QueriesTest, abilitiesAddUpByBranch) {
    const auto skill = [](std::uint8_t id, std::uint8_t tree, std::uint8_t branch, double damage) {
        SkillSpAbConfig row;
        row.skillId = id;
        row.tree = tree;
        row.branch = branch;
        row.totalDam = damage;
        row.numChain = 200;
        return row;
    };
    Fill(ConfigManager::instance().configSkillSpAb(),
         {skill(1, 1, 2, 10), skill(2, 1, 2, 5), skill(3, 2, 2, 100), skill(4, 1, 3, 1000)});
    EXPECT_EQ(system->queries.GetTotalIceSkill()->totalDam, 15);
    EXPECT_EQ(int(system->queries.GetTotalIceSkill()->numChain), 144) << "wraps like the byte that it is";
    EXPECT_EQ(system->queries.GetTotalSkill()->totalDam, 1115);
}

TEST_F(QueriesTest, aBossInTheWavesMakesABossMission) {
    RovivuRecord walker, troll;
    walker.bundleName = troll.bundleName = "Z";
    walker.rovivuId = 1;
    troll.rovivuId = 2;
    troll.rovivuType = 19;
    Fill(ConfigManager::instance().configRovivu(), {walker, troll});
    const auto battle = Shared<BattleConfig>::make();
    battle->missionID = 7;
    ConfigMissionRecord first, second;
    first.Mission = second.Mission = 7;
    first.IDRovivu = 1;
    second.IDRovivu = 2;
    // The waves are found through the battle's SpawnV2, so the rows must go into this very table.
    const auto waves = ConfigManager::instance().GetConfigMission(battle->SpawnV2);
    Fill(waves, {first});
    EXPECT_FALSE(system->queries.IsWaveBasedBossMission(battle));
    Fill(waves, {first, second});
    EXPECT_TRUE(system->queries.IsWaveBasedBossMission(battle));
    EXPECT_EQ(system->queries.GetFirstBossFromWaveBasedBossMission(battle)->rovivuId, 2);
    // In a raid the waves no longer decide: the troll is still there, and only a bossID makes it a
    // boss mission.
    system->SetMissiontype(MissionType::RaidBoss);
    EXPECT_FALSE(system->queries.IsWaveBasedBossMission(battle));
    battle->bossID = 3;
    EXPECT_TRUE(system->queries.IsWaveBasedBossMission(battle));
}

// Missions are filed anew under the place each one holds: slots 1 and 2 become 4 and 5. Two on
// place 4 would overwrite one another, so the reload throws and leaves the old map whole.
TEST_F(QueriesTest, missionsOfOnePlaceAreNotLost) {
    User().dicMission = {{1, MisssionInfo(10, 0, 4)}, {2, MisssionInfo(11, 0, 5)}};
    system->queries.ReloadConfigMissions();
    EXPECT_EQ(User().dicMission.keys(), (List<int>{4, 5}));
    User().dicMission = {{1, MisssionInfo(10, 0, 4)}, {2, MisssionInfo(11, 0, 4)}};
    EXPECT_ANY_THROW(system->queries.ReloadConfigMissions());
    EXPECT_EQ(User().dicMission.size(), 2);
}

TEST_F(QueriesTest, playersAreToldApart) {
    EXPECT_TRUE(system->segments.IsFreeUser());
    User().purchasedCount = 3;
    EXPECT_FALSE(system->segments.IsFreeUser());
    // Three purchases but no money yet: the average is 0.
    EXPECT_EQ(system->segments.AveragePaidAmount(), 0);
    User().purchasedmoney = 9.75f;
    EXPECT_EQ(system->segments.AveragePaidAmount(), 3.25f);
    // 36 hours are a day and a half, and only whole days count.
    User().firstStartTime = engine::clock().now().addHours(-36).ticks();
    EXPECT_EQ(system->segments.InstallDay(), 1);
    EXPECT_EQ(system->segments.GetCurrentLangFromUserInfo(), 0);
    User().countryCode = "VN";
    EXPECT_EQ(system->segments.GetCurrentLangFromUserInfo(), 10);
    system->queries.SetSensitivity(0.5f);
    // 1.55 has no exact binary form, hence the looser comparison.
    EXPECT_FLOAT_EQ(User().sensitivity, 1.55f);
    // 599 seconds show the minutes "09", 600 show "10", and 65 leave the seconds "05".
    EXPECT_EQ(
        theme::Queries::ParseMinute(599) + theme::Queries::ParseMinute(600) + theme::Queries::ParseSecond(65),
        "091005");
}

}  // namespace
