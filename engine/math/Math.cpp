/*
 * Float helpers for tolerant comparison, wrapping and angles; `pingPong` and the angle functions
 * build on `repeat`.
 */
#include "engine/math/Math.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace engine {

bool approximately(float a, float b) {
    // Keeps two zeros equal, as the comparison is strict.
    constexpr float kLeastGap = 8.0f * std::numeric_limits<float>::denorm_min();
    return std::abs(b - a) < std::max(1e-6f * std::max(std::abs(a), std::abs(b)), kLeastGap);
}

float repeat(float value, float length) {
    if (!(length > 0.0f)) return 0.0f;
    // Rounding down wraps negatives upwards: -30 in 360 gives 330.
    const float rest = value - std::floor(value / length) * length;
    return rest < length ? std::max(rest, 0.0f) : 0.0f;  // rounding can reach either end
}

float pingPong(float value, float length) {
    return length - std::abs(repeat(value, 2.0f * length) - length);
}

float deltaAngle(float from, float to) {
    // From 350 to 10, -340 wraps to 20. An exact half turn gives 180, not -180.
    const float turn = repeat(to - from, 360.0f);
    return turn > 180.0f ? turn - 360.0f : turn;
}

float lerpAngle(float from, float to, float t) {
    return from + deltaAngle(from, to) * clamp01(t);
}

}  // namespace engine
