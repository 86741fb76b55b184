/*
 * Samples the noise over long stretches and checks its smoothness, its range and its average, then
 * that rows differ and equal inputs repeat.
 */
#include "engine/math/Noise.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

using namespace engine;

TEST(Noise, IsSmoothAndBalanced) {
    constexpr int kSteps = 20000;
    constexpr double kStep = 0.01;
    for (const double row : {0.0, 1.0, 2.0, 0.37}) {
        // Negative and very large times are included, since a step of 0.01 at a million would be
        // lost in float.
        for (const double start : {0.0, -100.0, 1e6}) {
            float last = smoothNoise(row, start);
            float lowest = 1, highest = 0;
            double sum = 0;
            for (int i = 1; i <= kSteps; ++i) {
                const float height = smoothNoise(row, start + i * kStep);
                EXPECT_LT(std::abs(height - last), 0.03f);
                lowest = std::min(lowest, height);
                highest = std::max(highest, height);
                sum += height;
                last = height;
            }
            EXPECT_GE(lowest, 0.0f);
            // Staying between 0 and 1 isn't enough: the noise must also come near both ends, or a
            // constant would pass.
            EXPECT_LT(lowest, 0.3f);
            EXPECT_LE(highest, 1.0f);
            EXPECT_GT(highest, 0.7f);
            EXPECT_NEAR(sum / kSteps, 0.5, 0.05);
        }
    }
}

TEST(Noise, GivesEachRowItsOwnValues) {
    int alike = 0;
    for (int i = 0; i < 100; ++i) {
        const double time = 0.37 * i + 0.1;
        alike += smoothNoise(0, time) == smoothNoise(1, time);
        alike += smoothNoise(1, time) == smoothNoise(2, time);
    }
    // Out of 200 comparisons some may agree by chance, but rows that were copies would agree in
    // all.
    EXPECT_LT(alike, 40);
    EXPECT_EQ(smoothNoise(1.5, 2.5), smoothNoise(1.5, 2.5));
}
