/*
 * Checks the scalar helpers at their edges: crossed bounds, NaN, tiny numbers and angles across
 * zero.
 */
#include "engine/math/Math.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>

using namespace engine;

TEST(Math, ClampLooksAtTheLowestFirst) {
    // With crossed bounds the lower one is tested first: 4 is below 5 and gives 5, while 6 passes
    // that test and is cut to 3.
    EXPECT_EQ(clamp(4, 5, 3), 5);
    EXPECT_EQ(clamp(6, 5, 3), 3);
    EXPECT_EQ(clamp(-1.5, 0.0, 1.0), 0.0);
    EXPECT_EQ(clamp01(std::nanf("")), 0.0f);
    EXPECT_EQ(clamp01(std::numeric_limits<float>::infinity()), 1.0f);
}

TEST(Math, ApproximatelyAllowsForAMillionth) {
    EXPECT_TRUE(approximately(1000.0f, 1000.0005f));
    EXPECT_FALSE(approximately(1000.0f, 1000.01f));
    EXPECT_TRUE(approximately(0.0f, 7.0f * std::numeric_limits<float>::denorm_min()));
    EXPECT_FALSE(approximately(0.0f, 1e-30f));
}

TEST(Math, RepeatStaysBelowItsLength) {
    EXPECT_FLOAT_EQ(repeat(7.5f, 2.0f), 1.5f);
    EXPECT_FLOAT_EQ(repeat(-0.5f, 2.0f), 1.5f);
    // In float, 360 minus so little rounds to 360 itself, which is no longer below the length and
    // has to become 0.
    EXPECT_EQ(repeat(-1e-9f, 360.0f), 0.0f);
    EXPECT_EQ(repeat(3.0f, 0.0f), 0.0f);
    EXPECT_FLOAT_EQ(pingPong(2.5f, 2.0f), 1.5f);
}

TEST(Math, HeadingsTakeTheShorterWay) {
    EXPECT_FLOAT_EQ(deltaAngle(350.0f, 10.0f), 20.0f);
    EXPECT_FLOAT_EQ(deltaAngle(10.0f, 350.0f), -20.0f);
    // Three quarters of the 20 degrees are added to 350, and the result isn't wrapped.
    EXPECT_FLOAT_EQ(lerpAngle(350.0f, 10.0f, 0.75f), 365.0f);
}

TEST(Math, MoveTowardsEndsExactlyOnTheGoal) {
    EXPECT_EQ(moveTowards(0.0f, 0.3f, 0.1f), 0.1f);
    EXPECT_EQ(moveTowards(0.25f, 0.3f, 0.1f), 0.3f);
    EXPECT_EQ(moveTowards(1.0f, -1.0f, 0.5f), 0.5f);
}
