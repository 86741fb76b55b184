/*
 * Checks the list, map and random-choice helpers on small hand-made collections. The copy and
 * lookup tests reuse one pool or map, so an expectation there depends on the calls before it.
 * Random draws have no fixed result, so a hundred rounds check the rules that every draw must
 * keep.
 */
#include <gtest/gtest.h>

#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "ui/widgets/CollectionExtensions.h"
#include "ui/widgets/RandomGenerator.h"

namespace {

using namespace QProject;
using Extensions = CollectionExtensions;

TEST(CollectionHelpers, copyOverWhatIsThere) {
    List<int> pool = {9, 9, 9, 9, 9};
    Extensions::Copy(List<int>{1, 2}, pool, 0, 1);
    EXPECT_EQ(pool, (List<int>{9, 1, 2, 9, 9}));
    // Reads from source index 1, writes two items from target index 0, and the final true zeroes
    // the rest of the pool.
    Extensions::Copy(List<int>{3, 4, 5}, pool, 1, 0, 2, true);
    EXPECT_EQ(pool, (List<int>{4, 5, 0, 0, 0}));
    List<int> small = {7, 7, 7};
    Extensions::Copy(List<int>{1, 2, 3, 4}, small, 0, 2);
    EXPECT_EQ(small, (List<int>{7, 7, 1, 2, 3, 4}));
}

TEST(CollectionHelpers, lookUpBothWays) {
    OrderedMap<std::string, int> map;
    EXPECT_EQ(Extensions::GetDefault(map, std::string("a"), 3), 3);
    // The first lookup stored 3 under "a", so the new default of 4 has no effect.
    EXPECT_EQ(Extensions::GetDefault(map, std::string("a"), 4), 3);
    Extensions::GetDefault(map, std::string("b"), 3);
    EXPECT_EQ(Extensions::KeyByValue(map, 3), "a");
    EXPECT_EQ(Extensions::KeyByValue(map, 5), "");
    // Items are compared by last digit: 31 drops out because 11 already stands for 1.
    EXPECT_EQ(Extensions::Distinct(List<int>{11, 22, 31, 13}, [](int i) { return i % 10; }),
              (List<int>{11, 22, 13}));
}

TEST(CollectionHelpers, choicesKeepTheirRules) {
    Session session;
    EXPECT_EQ(RandomGenerator::Choose({}), -1);
    List<Handle<SceneObject>> points;
    for (int i = 0; i < 6; ++i) points.add(create("Point"));
    for (int round = 0; round < 100; ++round) {
        EXPECT_EQ(RandomGenerator::Choose({0, 2, 0}), 1);
        const auto chosen = RandomGenerator::ChooseSet(3, points);
        EXPECT_TRUE(chosen[0].id() < chosen[1].id() && chosen[1].id() < chosen[2].id() && chosen[0]);
        const List<int> all = RandomGenerator::ChooseSetWithDiffPercent(4, {1, 2, 3, 4}, 1.1f);
        EXPECT_EQ(all[0] + all[1] + all[2] + all[3], 10);
        const List<int> same = RandomGenerator::ChooseSetWithDiffPercent(3, {1, 2, 3, 4}, 0);
        EXPECT_TRUE(same[0] == same[2] && same[1] == same[2]);
    }
    // Six points cannot fill a set of eight, and the slot at index 1 is left empty.
    EXPECT_FALSE(RandomGenerator::ChooseSet(8, points)[1]);
}

}  // namespace
