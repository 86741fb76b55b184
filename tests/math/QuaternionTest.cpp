/*
 * Checks the direction and order of rotations, their way to Euler angles and back, looking along
 * directions, blending, and the matrices built from them. Results are mostly compared through the
 * angles or through a turned vector, because a quaternion and its negative mean the same turn.
 * Where a result must be handed through untouched, sameBits asks for the exact value.
 */
#include "engine/math/Quaternion.h"

#include <gtest/gtest.h>

#include "engine/math/Matrix4.h"
#include "tests/math/Printing.h"

using namespace engine;

namespace {

// Compares each angle by itself and without wrapping, so 359.9999 doesn't pass for 0. The expected
// angles have to be written in the range that eulerAngles gives.
void expectDegrees(Vector3 angles, Vector3 expected) {
    EXPECT_NEAR(angles.x, expected.x, 1e-3f);
    EXPECT_NEAR(angles.y, expected.y, 1e-3f);
    EXPECT_NEAR(angles.z, expected.z, 1e-3f);
}

}  // namespace

TEST(Quaternion, TurnsTheLeftHandedWay) {
    EXPECT_EQ(Quaternion::euler(0, 90, 0) * Vector3::forward(), Vector3::right());
    EXPECT_EQ(Quaternion::euler(90, 0, 0) * Vector3::forward(), Vector3::down());
    EXPECT_EQ(Quaternion::euler(0, 0, 90) * Vector3::right(), Vector3::up());
    EXPECT_EQ(Quaternion::angleAxis(90, Vector3::up()) * Vector3::forward(), Vector3::right());
}

TEST(Quaternion, RollsFirstThenPitchesThenYaws) {
    // In a product the rightmost factor acts first, so this rolls by 40, pitches by 20 and yaws by
    // 70 degrees.
    const Quaternion byHand = Quaternion::angleAxis(70, Vector3::up()) *
                              Quaternion::angleAxis(20, Vector3::right()) *
                              Quaternion::angleAxis(40, Vector3::forward());
    EXPECT_EQ(Quaternion::euler(20, 70, 40) * Vector3(1, 2, 3), byHand * Vector3(1, 2, 3));
}

TEST(Quaternion, ReadsAnglesBackAsPositive) {
    // Angles come back in a positive form that may differ from the written one: a pitch of 100 is
    // the same turn as a pitch of 80 with yaw and roll at 180. At a pitch of 90 only yaw minus
    // roll is left, 50 - 20 = 30, and at 270 their sum, 70. The roll is then read as 0.
    const struct {
        Vector3 written, read;
    } cases[] = {
        {{0, 0, 0}, {0, 0, 0}},
        {{-10, 20, 30}, {350, 20, 30}},
        {{0, 180, 0}, {0, 180, 0}},
        {{0, -90, 0}, {0, 270, 0}},
        {{0, 0, 180}, {0, 0, 180}},
        {{100, 0, 0}, {80, 180, 180}},
        {{89.9f, 12, 300}, {89.9f, 12, 300}},
        {{90, 50, 20}, {90, 30, 0}},  // looking straight down, roll is yaw the other way round
        {{270, 50, 20}, {270, 70, 0}},
    };
    for (const auto& [written, read] : cases) {
        SCOPED_TRACE(testing::PrintToString(written));
        expectDegrees(Quaternion::euler(written).eulerAngles(), read);
    }
    // Angles just below zero must not come back as nearly 360.
    EXPECT_EQ(Quaternion::euler(-1e-7f, -1e-7f, -1e-7f).eulerAngles(), Vector3::zero());
}

TEST(Quaternion, LooksAlongADirection) {
    expectDegrees(Quaternion::lookRotation({1, 0, 1}).eulerAngles(), {0, 45, 0});
    expectDegrees(Quaternion::lookRotation({0, 1, 1}).eulerAngles(), {315, 0, 0});
    EXPECT_EQ(Quaternion::lookRotation(Vector3::forward(), Vector3::right()) * Vector3::up(),
              Vector3::right());
    // A zero direction has no heading, so the result is exactly the identity.
    EXPECT_TRUE(sameBits(Quaternion::lookRotation(Vector3::zero()), Quaternion::identity()));
}

TEST(Quaternion, LooksAnywhereWithAValidRotation) {
    // Pairing every direction with every other includes equal and opposite ones, where the up
    // vector gives no sideways axis. One vector is almost vertical, and one isn't of unit length.
    const Vector3 directions[] = {Vector3::up(),   Vector3::down(),    Vector3::left(),   Vector3::right(),
                                  Vector3::back(), Vector3::forward(), {1e-6f, 1, 1e-6f}, {-3, 7, -0.2f}};
    for (const Vector3 direction : directions) {
        for (const Vector3 up : directions) {
            const Quaternion look = Quaternion::lookRotation(direction, up);
            // A rotation has length 1; a failed choice of axis would show here as zero or NaN.
            EXPECT_NEAR(dot(look, look), 1.0f, 1e-5f);
            EXPECT_NEAR(distance(look * Vector3::forward(), direction.normalized()), 0.0f, 1e-5f);

            const Quaternion turn = Quaternion::fromTo(up, direction);
            EXPECT_NEAR(distance(turn * up.normalized(), direction.normalized()), 0.0f, 1e-5f);
        }
    }
}

TEST(Quaternion, AnglesIgnoreTheSign) {
    const Quaternion turn = Quaternion::euler(0, 40, 0);
    // All four parts negated describe the same turn, so the two must compare equal and have no
    // angle between them.
    const Quaternion sameTurn{-turn.x, -turn.y, -turn.z, -turn.w};
    EXPECT_EQ(turn, sameTurn);
    EXPECT_EQ(angle(turn, sameTurn), 0.0f);
    EXPECT_NEAR(angle(turn, Quaternion::euler(0, 50, 0)), 10.0f, 1e-2f);
    EXPECT_EQ(turn * turn.inverse(), Quaternion::identity());
}

TEST(Quaternion, BlendsTheShorterWay) {
    const Quaternion from = Quaternion::euler(0, 350, 0);
    const Quaternion to = Quaternion::euler(0, 90, 0);
    // From 350 to 90 the shorter way leads through zero and is 100 degrees long. A quarter of it
    // ends at 15 and half at 40.
    expectDegrees(slerp(from, to, 0.25f).eulerAngles(), {0, 15, 0});
    expectDegrees(lerp(from, to, 0.5f).eulerAngles(), {0, 40, 0});
    // Amounts above 1 are held at the goal.
    EXPECT_EQ(slerp(from, to, 7.0f), to);
    expectDegrees(slerp(Quaternion::identity(), Quaternion::euler(0, 180, 0), 0.5f).eulerAngles(),
                  {0, 90, 0});

    expectDegrees(rotateTowards(from, to, 30).eulerAngles(), {0, 20, 0});
    // A step longer than the 100 degrees left returns the goal bit for bit, and a step of 0
    // returns the start in the same way.
    EXPECT_TRUE(sameBits(rotateTowards(from, to, 101), to));
    EXPECT_TRUE(sameBits(rotateTowards(from, Quaternion::euler(0, 350.1f, 0), 0), from));
}

TEST(Matrix4, LeadsIntoASpaceAndBack) {
    const Matrix4 outer = Matrix4::placement({1, 2, 3}, Quaternion::euler(0, 90, 0), {2, 1, 1});
    // Scale comes first, then the turn, then the shift: x = 1 becomes 2, turns to z = -2, and the
    // shift by (1, 2, 3) gives (1, 2, 1).
    EXPECT_EQ(outer.point({1, 0, 0}), (Vector3{1, 2, 1}));
    EXPECT_EQ(outer.direction({0, 0, 1}), Vector3::right());

    const Matrix4 inner = Matrix4::placement({4, 0, -2}, Quaternion::euler(10, 20, 30), {1, 3, 0.5f});
    const Vector3 point{5, -6, 7};
    // The product applies the inner placement first, so a chain of parents multiplies from the
    // outside in.
    EXPECT_NEAR(distance((outer * inner).point(point), outer.point(inner.point(point))), 0.0f, 1e-4f);
    EXPECT_NEAR(distance((outer * inner).inverse().point(outer.point(inner.point(point))), point), 0.0f,
                1e-4f);

    // A scale of 0 flattens y and can't be undone; the inverse then leaves points where they are.
    const Matrix4 flat = Matrix4::placement({1, 2, 3}, Quaternion::identity(), {1, 0, 1});
    EXPECT_EQ(flat.inverse().point(point), point);
}
