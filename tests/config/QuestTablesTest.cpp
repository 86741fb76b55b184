/*
 * Checks quest and achievement tables, whose answers are often computed rather than read. Mission
 * levels are extended past the last row, daily quest weights become running sums on loading, and
 * random quests are drawn by weight without repeats. For achievements, the table combines its
 * tiers with the player's progress to find the one to show in each group.
 */
#include <gtest/gtest.h>

#include "config/quests/ConfigAchievement.h"
#include "config/quests/ConfigDailyQuest.h"
#include "config/quests/ConfigQuest.h"
#include "config/quests/ConfigQuestMission.h"
#include "engine/session/Session.h"
#include "meta/quests/AchievementV2ItemData.h"

namespace {

using namespace QProject;

TEST(ConfigQuestMission, levelsPastTheLastOneGrow) {
    ConfigQuestMission levels;
    levels.LoadFromString("\n1\t5\t1000\n0\t2\t100\n2\t250\t2000\n");
    EXPECT_EQ(levels.GetMissionRecord(2)->totalReward, 2000);
    const auto later = levels.GetMissionRecord(5);
    EXPECT_EQ(later->missionId, 5);
    // 250 + 3 * 2 would be 256, but skulls stop at 255; the reward is 2000 + 3 * 100.
    EXPECT_EQ(later->numberOfSkull, 255);
    EXPECT_EQ(later->totalReward, 2300);
    EXPECT_EQ(levels.GetMissionRecord(5), later);
    // About three billion by the same rule, which is held at the largest int.
    EXPECT_EQ(levels.GetMissionRecord(30'000'000)->totalReward, 2147483647);
}

TEST(ConfigDailyQuest, sumsUpItsWeights) {
    ConfigDailyQuest quests;
    std::string text = "\n";
    for (const char* rate : {"0", "10", "0", "30"})
        text += std::string("1\t7\t0\t0\t5\t") + rate + "\t0\t0\t0\t0\t0\tq\t2\n";
    quests.LoadFromString(text);
    // The rates 0, 10, 0, 30 are stored as running sums 0, 10, 10, 40, and GetQuest counts from
    // zero. Three sums are above zero, which gives the count of 3 although only two rows bring a
    // weight.
    EXPECT_EQ(quests.GetQuest(2)->rate, 10);
    EXPECT_EQ(quests.GetQuest(3)->rate, 40);
    EXPECT_EQ(quests.CountAvailableQuest(), 3);
    EXPECT_EQ(quests.GeQuestBySlot(2).size(), 4);
}

TEST(ConfigQuestNew, drawsDifferentQuestsThatHaveAWeight) {
    Session session;
    ConfigQuestNew quests;
    quests.LoadFromString(
        "\n1\t1\t0\t\t\t1\t5\t0\t0\ta\n2\t1\t0\t\t\t1\t0\t0\t0\tb\n3\t1\t0\t\t\t1\t9\t0\t0\tc\n4\t1\t0\t\t\t1"
        "\t0\t0\t0\td\n");
    EXPECT_EQ(quests.GetQuest(1)->objId, -1);
    // Only quests 1 and 3 can be drawn, so the answer is shorter than asked; their ids add up to 4
    // in either order. Asking for all four brings the ones without a weight as well.
    const auto drawn = quests.GetRandomQuest(3);  // two have a weight
    ASSERT_EQ(drawn.size(), 2);
    EXPECT_EQ(drawn[0]->id + drawn[1]->id, 4);
    EXPECT_EQ(quests.GetRandomQuest(4).size(), 4);
}

TEST(ConfigAchievementV2, findsTheTierThatEachGroupIsAt) {
    ConfigAchievementV2 table;
    std::string text = "\n";
    int id = 0;
    for (const int group : {50, 60, 70}) {
        for (int tier = 1; tier <= 5; ++tier) {
            text += std::to_string(++id) + "\t" + std::to_string(group) + "\t" + std::to_string(tier) +
                    "\t1\t0\t1\t0\t0\t0\t0\t0\t0\t0\t0\t0\n";
        }
    }
    table.LoadFromString(text);
    std::string tiers;
    int total = 0;
    // Group 50 has no progress and is at tier 1, shown as 50 + 1. Group 60 has 2 and is at tier 3,
    // while group 70 has all 5 and stays at its last tier. The total counts every tier, 3 * 5.
    table.DoActionOnFirstAchievementsOfType(
        {{60, {0, 2, 0}}, {70, {0, 5, 1}}}, [](const auto&) { return true; },
        [&](const auto& tier) { tiers += std::to_string(tier->nameId + tier->nameIndex) + " "; }, total);
    EXPECT_EQ(tiers, "51 63 75 ");
    EXPECT_EQ(total, 15);
    EXPECT_EQ(table.GetNextAchievement(table.GetAchievement(4))->nameIndex, 5);
    // Row 6 follows, but it belongs to group 60, so a group's last tier has no next one.
    EXPECT_FALSE(table.GetNextAchievement(table.GetAchievement(5)));
}

}  // namespace
