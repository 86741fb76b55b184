/*
 * Checks the easing curves, first by properties that hold for every kind and then by single values
 * worked out from their formulas.
 */
#include "engine/base/Easing.h"

#include <gtest/gtest.h>

#include <cmath>

using namespace engine;

TEST(Easing, RunsFromExactlyZeroToExactlyOne) {
    // Relies on the enumeration being gapless, with linear at 0, then triples of in, out and
    // in-out, and InOutBounce last.
    for (int kind = 0; kind <= static_cast<int>(Easing::InOutBounce); ++kind) {
        const auto easing = static_cast<Easing>(kind);
        EXPECT_EQ(ease(easing, 0), 0.0f);
        EXPECT_EQ(ease(easing, 1), 1.0f);
        // The tolerance is wide because some curves start steeply: the circular one already
        // reaches sqrt(0.0002), about 0.014, here.
        EXPECT_NEAR(ease(easing, 0.0001f), 0.0f, 0.02f) << kind;
        EXPECT_NEAR(ease(easing, 0.9999f), 1.0f, 0.02f) << kind;
        const bool isSymmetric = kind % 3 == 0;  // linear and the kinds that start and end slowly
        if (isSymmetric) {
            EXPECT_NEAR(ease(easing, 0.5f), 0.5f, 1e-6f) << kind;
        }
    }
}

TEST(Easing, BendsAsItsNameSays) {
    const struct {
        Easing easing;
        float t, expected;
    } cases[] = {
        {Easing::InSine, 1 / 3.0f, 1 - std::sqrt(0.75f)},
        {Easing::OutQuad, 0.5f, 0.75f},
        {Easing::InOutQuad, 0.25f, 0.125f},
        {Easing::InCubic, 0.5f, 0.125f},
        {Easing::OutQuart, 0.5f, 0.9375f},
        {Easing::InQuint, 0.5f, 0.03125f},
        {Easing::InExpo, 0.5f, 0.03125f},
        {Easing::OutCirc, 0.4f, 0.8f},
        {Easing::InBack, 0.5f, -0.0876975f},
        {Easing::OutBack, 0.5f, 1.0876975f},
        {Easing::InOutBack, 0.25f, -0.0996818f},
        {Easing::OutBounce, 0.5f, 0.765625f},
        {Easing::InBounce, 0.5f, 0.234375f},
    };
    for (const auto& [easing, t, expected] : cases) {
        EXPECT_NEAR(ease(easing, t), expected, 1e-6f) << static_cast<int>(easing);
    }
    // The third argument sets the overshoot s in t * t * ((s + 1) * t - s): 0.25 * (0.75 - 0.5) =
    // 0.0625.
    EXPECT_NEAR(ease(Easing::InBack, 0.5f, 0.5f), 0.0625f, 1e-6f);
}
