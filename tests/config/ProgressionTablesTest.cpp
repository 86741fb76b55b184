/*
 * Checks tables that grow with the player: quest levels, medals and armour. Quest levels past the
 * written ones are computed from the last level and the step in row 0, within fixed upper limits.
 * Armour prices combine an upgrade table, filled through ConfigManager, with the money the player
 * has.
 */
#include "config/progression/ConfigMedal.h"
#include "config/progression/ConfigPlayerArmor.h"
#include "config/quests/ConfigQuestMission.h"
#include "tests/data/PlayerTest.h"

namespace {

using namespace QProject;

TEST(LevelTable, levelsGoOnPastTheLastOne) {
    ConfigQuestMission quests;
    // Row 0 is the growth per level and isn't counted as a level. Level 3 has 250 + 2 = 252 skulls
    // and 1.7 + 0.3 = 2.0 billion.
    quests.LoadFromString("mission\tskulls\treward\n1\t10\t100\n0\t2\t300000000\n2\t250\t1700000000\n");
    EXPECT_EQ(quests.count(), 2);
    EXPECT_EQ(quests.GetMissionRecord(2)->totalReward, 1'700'000'000);
    const auto next = quests.GetMissionRecord(3);
    EXPECT_EQ(next->missionId, 3);
    EXPECT_EQ(next->numberOfSkull, 252);
    EXPECT_EQ(next->totalReward, 2'000'000'000);
    EXPECT_EQ(quests.GetMissionRecord(3), next);
    const auto far = quests.GetMissionRecord(5);
    // Three steps would make 256 skulls and 2.6 billion; skulls stop at 255 and the reward at the
    // largest int instead of overflowing.
    EXPECT_EQ(far->numberOfSkull, 255);
    EXPECT_EQ(far->totalReward, std::numeric_limits<int>::max());

    quests.LoadFromString("mission\tskulls\treward\n1\t10\t100\n");  // nothing grows without a row 0
    EXPECT_EQ(quests.GetMissionRecord(3)->totalReward, 100);
    quests.LoadFromString(
        "mission\tskulls\treward\n1\t10\t100\n3\t10\t100\n");  // and a gap leaves no last level
    EXPECT_FALSE(quests.GetMissionRecord(7));
}

TEST(ConfigMedal, readsBuffsByExactNameOrNumber) {
    ConfigMedal medals;
    // Names must match with their capitals, so "health" becomes NONE without an error, while a
    // number is taken as the value itself.
    medals.LoadFromString("id\ticon\tname\tbuff\tfeat\n1\t\t\tHEALTH\t\n2\t\t\thealth\t\n3\t\t\t4\t\n");
    EXPECT_EQ(medals.records[0]->buff, MedalBuff::HEALTH);
    EXPECT_EQ(medals.records[1]->buff, MedalBuff::NONE);
    EXPECT_EQ(medals.records[2]->buff, MedalBuff::RAGE_POWER);
}

class ArmourTableTest : public PlayerTest {};

TEST_F(ArmourTableTest, pricesFollowWhatThePlayerHas) {
    ConfigUpgradeArmorRecord forCash, forGold;
    forCash.level = 1, forCash.valueArmor = 20, forCash.price = 900;
    forGold.level = 2, forGold.priceType = 1, forGold.price = 10;
    Fill(ConfigManager::instance().configUpgradeArmor(), {forCash, forGold});
    ConfigPlayerArmorRecord vest;
    vest.armor = 100;
    // Level 1 raises the vest from 100 to 120 armour. Repairing from 100 restores 20 points at 50
    // each, and 60 of 120 is half.
    EXPECT_EQ(vest.GoldRepair(100, 1), 20 * 50);
    EXPECT_EQ(vest.GetRemainDurability(60, 1), 0.5);

    // One short of the 900 that level 1 costs. Level 2 has price type 1 and is paid from payMoney,
    // where exactly 10 is enough.
    User().GameMoney() = 899;
    User().payMoney = 10;
    EXPECT_FALSE(vest.CanUpgrade(1));
    EXPECT_TRUE(vest.CanUpgrade(2));
    User().GameMoney() = 900;
    EXPECT_TRUE(vest.CanUpgrade(1));
    EXPECT_EQ(User().GameMoney(), 900);  // asking costs nothing
    EXPECT_FALSE(vest.CanUpgrade(vest.GetMaxLevelUpgrade()));
}

}  // namespace
