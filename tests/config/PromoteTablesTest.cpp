/*
 * Checks the weapon promotion tables, mainly what they answer when no row matches: fragments are
 * extended by a rule, a missing module borrows the last row, and a missing tech gives a fixed id.
 */
#include <gtest/gtest.h>

#include "config/weapons/ConfigPromoteWeapon.h"
#include "config/weapons/ConfigTech.h"
#include "engine/session/Session.h"

namespace QProject {
namespace {

TEST(PromoteTables, fragmentsGoOnPastTheTable) {
    const Session session;
    ConfigPromoteWeapon table;
    // A level takes the last row it has reached, so 4 costs 20. Past 9, the row -1 adds 50 for
    // each three full levels: 12 and 13 cost 70 + 50 = 120, and 15 costs 170.
    table.LoadFromString("star\tfragment\n3\t20\n6\t40\n9\t70\n-1\t50\n");
    for (const auto& [level, fragments] :
         {std::pair(6, 40), {12, 120}, {13, 120}, {15, 170}, {-1, 50}, {4, 20}}) {
        EXPECT_EQ(table.GetPromoteFragmentByLevel(level), fragments) << level;
    }
    EXPECT_EQ(table.GetMaxLevel(), 9);
    EXPECT_EQ(table.GetPromoteFragmentByLevelV2(1), 10);
    // This variant doesn't follow the rows above: 550 is 10 + 20 + ... + 100.
    EXPECT_EQ(table.GetPromoteFragmentByLevelV2(10), 550);
}

TEST(PromoteTables, aGunWithoutAModuleHasThePriceOfTheLast) {
    const Session session;
    ConfigModuleConvertPrice table;
    EXPECT_FALSE(table.GetRecordById(2));
    table.LoadFromString(
        "itemid\tpicname\tprice\tconvert\tfrommission\ttomission\tdrop\n2\tM1911\t20\t1\t1\t10\t1\n"
        "4\tP90\t25\t1\t10\t12\t1\n");
    EXPECT_EQ(table.GetRecordById(2)->price, 20);
    EXPECT_EQ(table.GetRecordByPicName("Bee")->price, 25);
    // Both ends of a mission range belong to it, so mission 10 is in 1 to 10 as well as in 10 to
    // 12.
    EXPECT_EQ(table.GetModuleDropByMission(10).size(), 2);
    EXPECT_EQ(table.GetModuleDropByMission(11).size(), 1);
}

TEST(PromoteTables, drawsATechForTheSlot) {
    const Session session;
    ConfigTechType table;
    table.LoadFromString("id\tslot\tname\tnameid\ticon\n7\t1\tCooler\t1\tcool\n8\t2\tMuzzle\t2\tmuzzle\n");
    // Each slot has a single tech, which makes the random draw predictable.
    EXPECT_EQ(table.RandomTechInMaxSlot(0, false), 7);
    EXPECT_EQ(table.RandomTechInMaxSlot(2, false), 8);
    // The answer 1 is not an id in this table, so a caller can't count on finding a row for it.
    EXPECT_EQ(table.RandomTechInMaxSlot(5, false), 1) << "nobody has a tech for that slot";
}

}  // namespace
}  // namespace QProject
