/*
 * Checks how ConfigMission gathers the rows of a mission, orders them, keeps crates and eggs
 * apart, and takes up blocks of waves again for modes without an end. The tables are built from
 * four numbers a row, and the tests rely on ids just inside and outside the special ranges.
 */
#include "config/missions/ConfigMission.h"

#include <gtest/gtest.h>

#include "engine/session/Session.h"

namespace {

using namespace QProject;

/// Lines of mission, wave, what spawns and when; the other cells are empty.
std::string Table(std::initializer_list<std::array<int, 4>> rows) {
    std::string text = "header\n";
    int id = 0;
    for (const auto& [mission, wave, rovivu, time] : rows) {
        text += std::to_string(++id) + "\t" + std::to_string(mission) + "\t" + std::to_string(wave) + "\t\t" +
                std::to_string(rovivu) + "\t1\t\t\t" + std::to_string(time) + "\t\t\t\t\t\t\t\n";
    }
    return text;
}

TEST(ConfigMission, givesTheRowsOfAMission) {
    ConfigMission table;
    // Ids 65000 and 65299 count as crates and 65300 as an egg, while 64999 and 100000 are
    // ordinary.
    table.LoadFromString(Table({{1, 2, 7, 0},
                                {1, 1, 8, 5},
                                {1, 1, 9, 5},
                                {1, 1, 64999, 0},
                                {1, 1, 65000, 0},
                                {1, 1, 65299, 0},
                                {1, 1, 65300, 0},
                                {2, 1, 99999, 0},
                                {1, 3, 100000, 0}}));
    std::string order;
    const auto rows = table.GetConfigByMission(1);
    for (const auto& row : *rows) order += std::to_string(row->IDRovivu) + " ";
    // Sorted by wave, then by time; 8 and 9 tie and keep their order in the table.
    EXPECT_EQ(order, "64999 8 9 7 100000 ");
    EXPECT_EQ(table.GetCrateConfigByMission(1)->size(), 2);
    EXPECT_EQ(table.GetEggConfigByMission(1)->size(), 1);
    // Mission 2 has no ordinary row, which gives nothing at all, not an empty list.
    EXPECT_FALSE(table.GetConfigByMission(2));
    EXPECT_EQ(table.GetAllConfigByMission(2)->size(), 1);
    EXPECT_EQ(table.GetNumberWaveByMission(1), 3);
    EXPECT_EQ(table.GetAllRovivuId(1).size(), 7);  // the block ends at the other mission's row
}

TEST(ConfigMission, modesWithoutEndTakeBlocksUpAgain) {
    Session session;
    ConfigMission table;
    table.LoadFromString(Table({{5, 31, 1, 0}, {5, 33, 1, 0}, {6, 2, 1, 0}}));
    int mission = 0;
    const auto endless = table.GetConfigEndlessMission(50, 54, mission);
    ASSERT_TRUE(endless);
    EXPECT_EQ(mission, 5);
    // Wave 50 is found as wave 31, so 19 is added to each wave, and 33 becomes 52.
    EXPECT_EQ(endless->first()->Wave, 50);
    EXPECT_EQ(endless->last()->Wave, 52);
    EXPECT_EQ(table.GetConfigByMission(5)->first()->Wave, 31);  // the table itself stays

    ASSERT_TRUE(table.GetConfigARMission(1, 5, mission));
    EXPECT_EQ(table.waveARoffset, 0);
    ASSERT_TRUE(table.GetConfigARMission(22, 25, mission));
    // Wave 22 is found as wave 2, twenty lower.
    EXPECT_EQ(table.waveARoffset, 20);

    ConfigMission early;  // nothing that an endless block could find
    early.LoadFromString(Table({{6, 2, 1, 0}}));
    EXPECT_FALSE(early.GetConfigEndlessMission(50, 54, mission));
}

}  // namespace
