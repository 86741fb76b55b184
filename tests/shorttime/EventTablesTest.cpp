/*
 * Feeds small tab-separated tables to the two configurations of the spin machine and checks their
 * lookups, their derived values and their answer to a broken row. Each test makes a Session before
 * it loads a table.
 */
#include <gtest/gtest.h>

#include "config/events/SpecialSpaceTables.h"
#include "engine/base/Error.h"
#include "engine/session/Session.h"

namespace QProject {

using enum SpinMachineRewardType;

TEST(ShortTimeTables, TheMachinesPatternsAreReadInAnyLetterCaseAndGroupedByReels) {
    Session session;
    ConfigESTSpinMachineRewardPattern patterns;
    patterns.LoadFromString(
        "ID\tMachineSlot\tRewardPatternStr\tRewardStr\tRewardFactor\tRate\n"
        "1\t3\tGold|Cash|gold\tgold\t2\t5\n"
        "2\t4\tCash|Cash|Cash|Cash\tCash\t1\t50\n"
        "3\t3\tultrabox|UltraBox|UltraBox\tUltraBox\t1\t1\n");
    const auto first = patterns.GetConfigByID(1);
    EXPECT_EQ(first->RewardType, Gold);
    EXPECT_EQ(first->RewardPattern, (List<SpinMachineRewardType>{Gold, Cash, Gold}));
    ASSERT_TRUE(patterns.GetConfigByMachineSlot(3));
    // Rows 1 and 3 have three reels and stay in the order of the table. A number of reels that no
    // row has gives an empty answer.
    EXPECT_EQ(*patterns.GetConfigByMachineSlot(3),
              (List<Shared<SpinMachineRewardPatternRecord>>{first, patterns.GetConfigByID(3)}));
    EXPECT_FALSE(patterns.GetConfigByMachineSlot(5));

    // The bar at the end leaves an empty third name, which must throw and not pass as a shorter
    // pattern.
    EXPECT_THROW(ConfigESTSpinMachineRewardPattern().LoadFromString(
                     "ID\tMachineSlot\tRewardPatternStr\tRewardStr\tRewardFactor\tRate\n"
                     "1\t3\tGold|Cash|\tGold\t2\t5\n"),
                 Error);
}

TEST(ShortTimeTables, TheMachineHasAtLeastOneLevelToReach) {
    Session session;
    const std::string head = "MachineLevel\tSlot\tSpinCost\tRewardFactor\tLevelUpCost\n0\t3\t5\t1\t40\n";
    ConfigESTSpinMachineLevel one, three;
    one.LoadFromString(head);
    three.LoadFromString(head + "1\t3\t5\t1.5\t80\n3\t4\t5\t2\t0\n");
    // A single row of level 0 still gives 1, while rows 0, 1 and 3 give 3. The missing level 2 is
    // not filled from its neighbours.
    EXPECT_EQ(one.MaxLevel, 1);
    EXPECT_EQ(three.MaxLevel, 3);
    EXPECT_EQ(three.GetConfigByMachineLevel(3)->Slot, 4);
    EXPECT_FALSE(three.GetConfigByMachineLevel(2));
}

}  // namespace QProject
