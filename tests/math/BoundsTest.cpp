/*
 * Checks how boxes grow, move and meet, and which edges belong to a rectangle.
 */
#include "engine/math/Bounds.h"

#include <gtest/gtest.h>

#include "engine/math/Rect.h"
#include "tests/math/Printing.h"

using namespace engine;

TEST(Bounds, GrowAroundWhatTheyInclude) {
    // The first point becomes both corners, so an empty box must not count the origin as included.
    Bounds box = Bounds::empty();
    box.include(Vector3{1, 2, 3});
    EXPECT_EQ(box.size(), Vector3::zero());
    box.include(Vector3{-1, 4, 3});
    EXPECT_EQ(box.center(), (Vector3{0, 3, 3}));
    EXPECT_EQ(box.halfSize(), (Vector3{1, 1, 0}));
    EXPECT_TRUE(box.contains({0, 4, 3}));
    EXPECT_EQ(box.closestPoint({5, 3, 0}), (Vector3{1, 3, 3}));
    // Moving the centre keeps the half size of (1, 1, 0).
    box.setCenter(Vector3::zero());
    EXPECT_EQ(box.max, (Vector3{1, 1, 0}));
    EXPECT_TRUE(box.overlaps(Bounds::around({2, 0, 0}, {2, 2, 2})));
}

TEST(Rect, LeavesItsFarEdgesToTheNeighbours) {
    // The two share the edge at x = 10, which belongs to the right one alone, so no point lies in
    // both.
    const Rect left{0, 0, 10, 5};
    const Rect right{10, 0, 10, 5};
    EXPECT_FALSE(left.contains({10, 1}));
    EXPECT_TRUE(right.contains({10, 1}));
    EXPECT_FALSE(left.overlaps(right));
    EXPECT_TRUE(left.overlaps({9, 4, 5, 5}));
}
