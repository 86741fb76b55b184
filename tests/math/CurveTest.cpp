/*
 * Checks the values of a curve at, between and beyond its keys, including slopes that turn it into
 * steps.
 */
#include "engine/math/Curve.h"

#include <gtest/gtest.h>

#include <limits>

using namespace engine;

TEST(Curve, HoldsItsEndValues) {
    // The keys are given out of order and have to be sorted by time.
    const Curve curve({{3, 8}, {1, 4}});
    EXPECT_EQ(curve.evaluate(-5), 4);
    EXPECT_EQ(curve.evaluate(3), 8);
    EXPECT_EQ(curve.evaluate(99), 8);
    EXPECT_EQ(curve.firstTime(), 1);
    EXPECT_EQ(curve.lastTime(), 3);
    EXPECT_EQ(Curve().evaluate(1), 0);
    EXPECT_EQ(Curve::constant(7).evaluate(1), 7);
}

TEST(Curve, FollowsItsSlopes) {
    const Curve line = Curve::linear(0, 1, 2, 0);
    EXPECT_FLOAT_EQ(line.evaluate(0.5f), 0.75f);
    EXPECT_FLOAT_EQ(line.evaluate(1.5f), 0.25f);

    const Curve eased = Curve::easeInOut(0, 0, 1, 1);
    // With flat ends the curve is 3t² - 2t³, so 0.1875 - 0.03125 at a quarter.
    EXPECT_FLOAT_EQ(eased.evaluate(0.25f), 0.15625f);
    EXPECT_FLOAT_EQ(eased.evaluate(0.5f), 0.5f);

    // The starting slope of 4 adds 0.5 to the 0.5 of the middle.
    const Curve overshooting({{0, 0, 0, 4}, {1, 1, 0, 0}});
    EXPECT_FLOAT_EQ(overshooting.evaluate(0.5f), 1.0f);
}

TEST(Curve, StepsAtInfiniteSlopesAndEqualTimes) {
    const float infinity = std::numeric_limits<float>::infinity();
    EXPECT_EQ(Curve({{0, 1, 0, infinity}, {1, 5}}).evaluate(0.99f), 1);

    Curve jump({{0, 1}, {1, 1}, {2, 5}});
    // The later of two keys at one time holds from that time on.
    jump.add({1, 5});
    EXPECT_EQ(jump.evaluate(0.999f), 1);
    EXPECT_EQ(jump.evaluate(1), 5);
}
