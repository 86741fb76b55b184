/*
 * Runs smoothDamp frame by frame on numbers, vectors and a rotation. The velocity is passed by
 * reference and carries the motion from one call to the next, so each loop keeps one variable for
 * it throughout.
 */
#include "engine/math/SmoothDamp.h"

#include <gtest/gtest.h>

#include "tests/math/Printing.h"

using namespace engine;

TEST(SmoothDamp, ReachesTheGoalWithoutPassingIt) {
    // The second frame time is longer than the smoothing time of 0.2, so a single step could
    // easily overshoot.
    for (const float frameTime : {1 / 60.0f, 0.5f}) {
        float value = 0, velocity = 0;
        for (int frame = 0; frame < 120; ++frame) {
            const float before = value;
            value = smoothDamp(value, 10, velocity, 0.2f, frameTime);
            EXPECT_GE(value, before);
            EXPECT_LE(value, 10);
        }
        EXPECT_NEAR(value, 10, 1e-3f);
    }
}

TEST(SmoothDamp, StandsStillWithoutTime) {
    Vector3 velocity{1, 2, 3};
    EXPECT_TRUE(sameBits(smoothDamp({4, 5, 6}, {4, 5, 6}, velocity, 0.1f, 0), Vector3{4, 5, 6}));
    EXPECT_TRUE(sameBits(velocity, Vector3{1, 2, 3}));
    // A smoothing time of zero must still give a finite place, practically at the goal.
    EXPECT_NEAR(smoothDamp({4, 5, 6}, Vector3::zero(), velocity, 0, 0.02f).length(), 0, 1e-3f);
}

TEST(SmoothDamp, KeepsToTheTopSpeed) {
    Vector3 place, velocity;
    for (int frame = 0; frame < 60; ++frame) {
        const Vector3 before = place;
        place = smoothDamp(place, {0, 0, 100}, velocity, 0.3f, 1 / 60.0f, 6);
        EXPECT_LE(distance(place, before), 6 / 60.0f + 1e-4f);
    }
    // At 6 units a second, one second covers at most 6.
    EXPECT_GT(place.z, 4);
}

TEST(SmoothDamp, TurnsTheShorterWay) {
    Quaternion rotation = Quaternion::euler(0, 350, 0);
    const Quaternion goal = Quaternion::euler(0, 30, 0);
    Vector4 velocity;
    for (int frame = 0; frame < 120; ++frame) {
        rotation = smoothDamp(rotation, goal, velocity, 0.2f, 1 / 60.0f);
        const float heading = rotation.eulerAngles().y;
        // The short way from 350 to 30 is 40 degrees through zero.
        EXPECT_TRUE(heading >= 349.9f || heading <= 30.1f) << heading;
        EXPECT_NEAR(dot(rotation, rotation), 1.0f, 1e-5f);
    }
    EXPECT_EQ(rotation, goal);
}
