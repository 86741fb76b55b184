#include "engine/base/Easing.h"

#include <cmath>

namespace engine {
namespace {

constexpr float kHalfTurn = 3.14159274f;

float bounceOut(float t) {
    constexpr float kHeight = 7.5625f;  // makes the first fall end on the ground
    constexpr float kPart = 1.0f / 2.75f;
    if (t < kPart) return kHeight * t * t;
    if (t < 2.0f * kPart) return kHeight * (t - 1.5f * kPart) * (t - 1.5f * kPart) + 0.75f;
    if (t < 2.5f * kPart) return kHeight * (t - 2.25f * kPart) * (t - 2.25f * kPart) + 0.9375f;
    return kHeight * (t - 2.625f * kPart) * (t - 2.625f * kPart) + 0.984375f;
}

/// The slow start of each family; the other two kinds are made from it.
float easeIn(Easing family, float t, float overshoot) {
    switch (family) {
        case Easing::InSine:
            return 1.0f - std::cos(t * kHalfTurn * 0.5f);
        case Easing::InQuad:
            return t * t;
        case Easing::InCubic:
            return t * t * t;
        case Easing::InQuart:
            return t * t * t * t;
        case Easing::InQuint:
            return t * t * t * t * t;
        case Easing::InExpo:
            return std::exp2(10.0f * (t - 1.0f));
        case Easing::InCirc:
            return 1.0f - std::sqrt(1.0f - t * t);
        case Easing::InBack:
            return t * t * ((overshoot + 1.0f) * t - overshoot);
        case Easing::InBounce:
            return 1.0f - bounceOut(1.0f - t);
        default:
            return t;
    }
}

}  // namespace

float ease(Easing easing, float t, float overshoot) {
    if (!(t > 0.0f)) return 0.0f;
    if (t >= 1.0f) return 1.0f;
    if (easing == Easing::Linear) return t;

    // The families stand in threes: in, out, in and out.
    const int place = static_cast<int>(easing) - static_cast<int>(Easing::InSine);
    const auto family = static_cast<Easing>(static_cast<int>(easing) - place % 3);
    if (place % 3 == 0) return easeIn(family, t, overshoot);
    if (place % 3 == 1) return 1.0f - easeIn(family, 1.0f - t, overshoot);

    // Twice as fast, a swing needs more room to look the same.
    constexpr float kFasterOvershoot = 1.525f;
    if (t < 0.5f) return 0.5f * easeIn(family, 2.0f * t, overshoot * kFasterOvershoot);
    return 1.0f - 0.5f * easeIn(family, 2.0f - 2.0f * t, overshoot * kFasterOvershoot);
}

}  // namespace engine
