#include "engine/math/Noise.h"

#include <cmath>
#include <cstdint>

#include "engine/base/Numbers.h"
#include "engine/math/Vector2.h"

namespace engine {
namespace {

/// The slope of the landscape at a corner of the grid. None runs along the grid, or whole rows would be flat.
Vector2 slopeAt(std::int64_t column, std::int64_t row) {
    constexpr float kLong = 0.923879533f, kShort = 0.382683432f;  // eight directions, 45 degrees apart
    constexpr Vector2 kSlopes[8] = {{kLong, kShort},   {kShort, kLong},   {-kShort, kLong}, {-kLong, kShort},
                                    {-kLong, -kShort}, {-kShort, -kLong}, {kShort, -kLong}, {kLong, -kShort}};
    std::uint64_t mixed = static_cast<std::uint64_t>(column) * 0x9e3779b97f4a7c15u ^
                          static_cast<std::uint64_t>(row) * 0xc2b2ae3d27d4eb4fu;
    mixed = (mixed ^ mixed >> 29) * 0xbf58476d1ce4e5b9u;
    return kSlopes[mixed >> 61];
}

float smoothStep(float t) {
    return t * t * t * (t * (t * 6.0f - 15.0f) + 10.0f);
}

}  // namespace

float smoothNoise(double x, double y) {
    const double left = std::floor(x), bottom = std::floor(y);
    const std::int64_t column = toLong(left), row = toLong(bottom);
    const Vector2 inside{static_cast<float>(x - left), static_cast<float>(y - bottom)};

    // Wrapping is fine for the last column and row there are.
    const auto heightFrom = [&](int right, int up) {
        const Vector2 corner{static_cast<float>(right), static_cast<float>(up)};
        return dot(slopeAt(column + right, row + up), inside - corner);
    };
    const float across = smoothStep(inside.x);
    const float height = mix(mix(heightFrom(0, 0), heightFrom(1, 0), across),
                             mix(heightFrom(0, 1), heightFrom(1, 1), across), smoothStep(inside.y));

    constexpr float kHighest = 0.707106781f;  // in the middle of a square whose corners all lean towards it
    return clamp01(0.5f + 0.5f * height / kHighest);
}

}  // namespace engine
