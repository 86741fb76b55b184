/*
 * Checks a set of battle ids that is kept as sorted, closed intervals in a flat list of first and
 * last ids. Adding, asking and listing gaps are tried on small cases, and the whole is compared
 * with a std::set under random ids.
 */
#include "data/BattleCompleted.h"

#include <gtest/gtest.h>

#include <set>

#include "engine/base/Random.h"

namespace {

using namespace QProject;

TEST(BattleCompleted, growsAndJoinsItsIntervals) {
    BattleCompleted battles;
    const struct {
        int id;
        bool isNew;
        List<int> intervals;
    } steps[] = {{5, true, {5, 5}},          {6, true, {5, 6}},          {4, true, {4, 6}},
                 {8, true, {4, 6, 8, 8}},    {7, true, {4, 8}},          {5, false, {4, 8}},
                 {10, true, {4, 8, 10, 10}}, {4, false, {4, 8, 10, 10}}, {2, true, {2, 2, 4, 8, 10, 10}}};
    for (const auto& step : steps) {
        EXPECT_EQ(battles.Add(step.id), step.isNew) << step.id;
        EXPECT_EQ(battles.ListVal(), step.intervals) << step.id;
    }
    EXPECT_EQ(battles.Max(), 10);
    EXPECT_TRUE(battles.Contains(6));
    EXPECT_FALSE(battles.Contains(9));
    EXPECT_EQ(BattleCompleted().Max(), 0);
}

TEST(BattleCompleted, isTheSameSetAsAnyOther) {
    Random random(7);
    BattleCompleted battles;
    std::set<int> expected;
    for (int i = 0; i < 400; ++i) {
        const int id = random.range(-5, 300);
        EXPECT_EQ(battles.Add(id), expected.insert(id).second);
    }
    // Looks past both ends of the range the ids were drawn from.
    for (int id = -10; id < 310; ++id) EXPECT_EQ(battles.Contains(id), expected.contains(id)) << id;
}

TEST(BattleCompleted, namesWhatIsMissing) {
    EXPECT_EQ(BattleCompleted().GetBattlesUnCompleted(3), (List<int>{1, 2, 3}));
    // The search starts at the first interval, so 1 and 2 aren't named.
    EXPECT_EQ(BattleCompleted({3, 5}).GetBattlesUnCompleted(3), (List<int>{6, 7, 8}));
    EXPECT_EQ(BattleCompleted({1, 2, 4, 4}).GetBattlesUnCompleted(3), (List<int>{3, 5, 6}));
    EXPECT_EQ(BattleCompleted({1, 2, 4, 4}).GetBattlesUnCompleted(1), (List<int>{3}));
    EXPECT_TRUE(BattleCompleted({1, 2}).GetBattlesUnCompleted(0).empty());
    // No int follows 2147483647, so the search has to stop there instead of overflowing.
    EXPECT_TRUE(BattleCompleted({1, 2147483647}).GetBattlesUnCompleted(2).empty());
}

TEST(BattleCompleted, keepsWhatADamagedListNames) {
    // The pairs 7-9 and 1-3 are sorted; the lone 4 counts as 4-4 and joins 1-3.
    EXPECT_EQ(BattleCompleted({7, 9, 1, 3, 4}).ListVal(), (List<int>{1, 4, 7, 9}));
    EXPECT_EQ(BattleCompleted({9, 7}).ListVal(), (List<int>{7, 9}));
}

}  // namespace
