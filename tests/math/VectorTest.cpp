/*
 * Pins down the conventions of the vector functions: which lengths count as zero, how far equality
 * tolerates rounding, which way angles turn, and what comes back when a direction is missing.
 * Comparisons with == allow a small difference, while sameBits is used where the exact value
 * matters.
 */
#include <gtest/gtest.h>

#include <limits>

#include "engine/math/Vector3.h"
#include "tests/math/Printing.h"

using namespace engine;

TEST(Vector, HasNoDirectionWhenNextToNothing) {
    EXPECT_TRUE(sameBits(Vector3{1e-5f, 0, 0}.normalized(), Vector3::zero()));
    EXPECT_EQ((Vector3{2e-5f, 0, 0}.normalized()), Vector3::right());
    EXPECT_EQ((Vector2{0, 5}.normalized()), Vector2::up());
}

TEST(Vector, EqualsUpToRounding) {
    // The difference of 0.000009 passes as equal and 0.00002 does not.
    EXPECT_EQ((Vector3{1, 2, 3}), (Vector3{1, 2, 3.000009f}));
    EXPECT_NE((Vector3{1, 2, 3}), (Vector3{1, 2, 3.00002f}));
    EXPECT_FALSE(sameBits(Vector3{1, 2, 3}, Vector3{1, 2, 3.000009f}));

    const float infinity = std::numeric_limits<float>::infinity();
    // Infinity minus infinity is not a number, so a comparison by difference alone would fail
    // here.
    EXPECT_EQ(Vector3::one() * infinity, Vector3::one() * infinity);
    EXPECT_NE(Vector3::one() * infinity, Vector3::one());
    EXPECT_FALSE((Vector3{0, infinity, 0}.isFinite()));
    // The squares of these components overflow a float, so finiteness can't be judged by the
    // length.
    EXPECT_TRUE((Vector3{0, 3e38f, 3e38f}.isFinite()));
}

TEST(Vector, IsLeftHanded) {
    EXPECT_EQ(cross(Vector3::up(), Vector3::forward()), Vector3::right());
    EXPECT_EQ(cross(Vector3::forward(), Vector3::down()), Vector3::right());
    EXPECT_FLOAT_EQ(signedAngle(Vector3::forward(), Vector3::right(), Vector3::up()), 90.0f);
    EXPECT_FLOAT_EQ(signedAngle(Vector3::right(), Vector3::forward(), Vector3::up()), -90.0f);
    EXPECT_FLOAT_EQ(signedAngle(Vector2::right(), Vector2::up()), 90.0f);
}

TEST(Vector, AngleIsZeroWithoutLength) {
    EXPECT_EQ(angle(Vector3::zero(), Vector3::up()), 0.0f);
    EXPECT_EQ(angle(Vector3{1e-8f, 0, 0}, Vector3{0, 1e-8f, 0}), 0.0f);
    EXPECT_FLOAT_EQ(angle(Vector3{3, 0, 0}, Vector3{-0.1f, 0, 0}), 180.0f);
}

TEST(Vector, MovesOntoTheGoalAndNotPastIt) {
    const Vector3 goal{0.1f, 0.2f, 0.3f};
    EXPECT_EQ(moveTowards(Vector3::zero(), Vector3{0, 0, 10}, 4.0f), (Vector3{0, 0, 4}));
    EXPECT_TRUE(sameBits(moveTowards(Vector3::zero(), goal, 4.0f), goal));
    // Neither distance nor step is left here, so a division by the distance would spoil the
    // result.
    EXPECT_TRUE(sameBits(moveTowards(goal, goal, 0.0f), goal));
}

TEST(Vector, TurnsWithoutChangingItsLength) {
    EXPECT_EQ(rotateTowards(Vector3{0, 0, 2}, Vector3::right(), 90.0f), (Vector3{2, 0, 0}));
    // Only the direction of the goal counts, not its length 5: 2 * sin 30 = 1 and 2 * cos 30 =
    // 1.732.
    EXPECT_EQ(rotateTowards(Vector3{0, 0, 2}, Vector3{5, 0, 0}, 30.0f), (Vector3{1, 0, 1.7320508f}));
    EXPECT_EQ(rotateTowards(Vector3{0, 0, 2}, Vector3::zero(), 30.0f), (Vector3{0, 0, 2}));

    // Between opposite vectors the plane of turning is undetermined, so length and angle are
    // checked instead of a fixed result.
    const Vector3 back = rotateTowards(Vector3::forward(), Vector3::back(), 90.0f);
    EXPECT_NEAR(back.length(), 1.0f, 1e-6f);
    EXPECT_NEAR(angle(back, Vector3::back()), 90.0f, 1e-3f);
}

TEST(Vector, ProjectsAndShortens) {
    EXPECT_EQ(projectOnPlane(Vector3{1, 2, 3}, Vector3{0, 5, 0}), (Vector3{1, 0, 3}));
    EXPECT_EQ(projectOnPlane(Vector3{1, 2, 3}, Vector3::zero()), (Vector3{1, 2, 3}));
    // The line's length and sign cancel out: the dot product is -6, divided by the squared length
    // 4 gives -1.5, times -2 gives 3.
    EXPECT_EQ(projectOnLine(Vector3{1, 2, 3}, Vector3{0, 0, -2}), (Vector3{0, 0, 3}));
    EXPECT_EQ(clampLength(Vector3{0, 6, 8}, 5.0f), (Vector3{0, 3, 4}));
    EXPECT_EQ(clampLength(Vector2{0, 1}, 5.0f), (Vector2{0, 1}));

    Vector3 normal{0, 4, 0};
    Vector3 tangent{3, 9, 0};
    // The normal is scaled to length 1, then the tangent loses its part along it: (3, 9, 0)
    // becomes (3, 0, 0) and then (1, 0, 0).
    makeOrthonormal(normal, tangent);
    EXPECT_EQ(normal, Vector3::up());
    EXPECT_EQ(tangent, Vector3::right());
}
