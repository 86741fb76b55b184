/*
 * Checks closestPoints on pairs of segments in two ways. Hand-worked rows pin down the exact
 * points and distance, also where a segment has shrunk to a point; random segments are then held
 * against a sampled search, which needs no answers worked out beforehand.
 */
#include "engine/math/Segments.h"

#include <gtest/gtest.h>

#include "engine/base/Random.h"
#include "tests/math/Printing.h"

using namespace engine;

TEST(Segments, FindTheirClosestPoints) {
    // a to b is the first segment, c to d the second. In the parallel row each x from 1 to 5 is
    // equally near, so expecting x = 1 also fixes which of the tied pairs is returned.
    const struct {
        const char* what;
        Vector3 a, b, c, d, onFirst, onSecond;
    } cases[] = {
        {"crossing in the air", {-1, 0, 0}, {1, 0, 0}, {0, 2, -1}, {0, 2, 1}, {0, 0, 0}, {0, 2, 0}},
        {"end to end", {0, 0, 0}, {1, 0, 0}, {3, 0, 0}, {4, 1, 0}, {1, 0, 0}, {3, 0, 0}},
        {"end to middle", {0, 0, 0}, {1, 0, 0}, {3, -1, 0}, {3, 1, 0}, {1, 0, 0}, {3, 0, 0}},
        {"parallel", {1, 0, 0}, {5, 0, 0}, {0, 1, 0}, {9, 1, 0}, {1, 0, 0}, {1, 1, 0}},
        {"second a point", {0, 0, 0}, {10, 0, 0}, {4, 3, 0}, {4, 3, 0}, {4, 0, 0}, {4, 3, 0}},
        {"first a point", {4, 3, 0}, {4, 3, 0}, {0, 0, 0}, {10, 0, 0}, {4, 3, 0}, {4, 0, 0}},
        {"two points", {1, 0, 0}, {1, 0, 0}, {0, 0, 2}, {0, 0, 2}, {1, 0, 0}, {0, 0, 2}},
    };
    for (const auto& gap : cases) {
        const SegmentGap found = closestPoints(gap.a, gap.b, gap.c, gap.d);
        EXPECT_EQ(found.onFirst, gap.onFirst) << gap.what;
        EXPECT_EQ(found.onSecond, gap.onSecond) << gap.what;
        EXPECT_FLOAT_EQ(found.squaredDistance, squaredDistance(gap.onFirst, gap.onSecond)) << gap.what;
    }
}

TEST(Segments, AreNoCloserAnywhereElse) {
    Random random(5);
    for (int round = 0; round < 300; ++round) {
        Vector3 ends[4];
        for (Vector3& end : ends) end = random.insideUnitSphere() * random.range(0.01f, 20.0f);
        const SegmentGap found = closestPoints(ends[0], ends[1], ends[2], ends[3]);
        for (int i = 0; i <= 20; ++i) {
            const Vector3 onFirst = mix(ends[0], ends[1], i / 20.0f);
            // The 21 samples include both ends of the first segment, and each gets its nearest
            // partner on the second. No such pair may beat the result by more than the rounding
            // allowance.
            const Vector3 onSecond = closestPoint(ends[2], ends[3], onFirst);
            EXPECT_LE(found.squaredDistance, squaredDistance(onFirst, onSecond) + 1e-4f);
        }
    }
}
