#pragma once

#include "engine/math/Math.h"

namespace engine {

/// A point or size on the screen or in a texture: x to the right, y up.
struct Vector2 {
    float x = 0.0f;
    float y = 0.0f;

    constexpr Vector2() = default;
    constexpr Vector2(float x, float y) : x(x), y(y) {}

    static constexpr Vector2 zero() { return {0.0f, 0.0f}; }
    static constexpr Vector2 one() { return {1.0f, 1.0f}; }
    static constexpr Vector2 right() { return {1.0f, 0.0f}; }
    static constexpr Vector2 up() { return {0.0f, 1.0f}; }

    constexpr Vector2 withX(float newX) const { return {newX, y}; }
    constexpr Vector2 withY(float newY) const { return {x, newY}; }

    constexpr float squaredLength() const { return x * x + y * y; }
    float length() const { return squareRoot(squaredLength()); }

    /// No part is infinite or not-a-number.
    constexpr bool isFinite() const { return (x - x) + (y - y) == 0.0f; }

    /// The direction alone, with a length of 1; zero when there is next to no length.
    Vector2 normalized() const {
        const float size = length();
        return size > kShortestDirection ? *this / size : zero();
    }

    constexpr Vector2& operator+=(Vector2 b) { return x += b.x, y += b.y, *this; }
    constexpr Vector2& operator-=(Vector2 b) { return x -= b.x, y -= b.y, *this; }
    constexpr Vector2& operator*=(float factor) { return x *= factor, y *= factor, *this; }
    constexpr Vector2& operator/=(float divisor) { return x /= divisor, y /= divisor, *this; }

    friend constexpr Vector2 operator-(Vector2 a) { return {-a.x, -a.y}; }
    friend constexpr Vector2 operator+(Vector2 a, Vector2 b) { return {a.x + b.x, a.y + b.y}; }
    friend constexpr Vector2 operator-(Vector2 a, Vector2 b) { return {a.x - b.x, a.y - b.y}; }
    friend constexpr Vector2 operator*(Vector2 a, float factor) { return {a.x * factor, a.y * factor}; }
    friend constexpr Vector2 operator*(float factor, Vector2 a) { return a * factor; }
    friend constexpr Vector2 operator/(Vector2 a, float divisor) { return {a.x / divisor, a.y / divisor}; }

    /// Equal up to rounding; sameBits() is the exact comparison. Infinite points, which mark "none", equal
    /// themselves.
    friend constexpr bool operator==(Vector2 a, Vector2 b) {
        return (a.x == b.x && a.y == b.y) || (a - b).squaredLength() < kSameSquaredDistance;
    }
};

/// Multiplies axis by axis.
constexpr Vector2 scaled(Vector2 a, Vector2 b) {
    return {a.x * b.x, a.y * b.y};
}

constexpr float dot(Vector2 a, Vector2 b) {
    return a.x * b.x + a.y * b.y;
}
constexpr float squaredDistance(Vector2 a, Vector2 b) {
    return (a - b).squaredLength();
}
inline float distance(Vector2 a, Vector2 b) {
    return (a - b).length();
}

constexpr Vector2 mix(Vector2 from, Vector2 to, float t) {
    return from + (to - from) * t;
}
constexpr Vector2 lerp(Vector2 from, Vector2 to, float t) {
    return mix(from, to, clamp01(t));
}

/// Goes straight towards `to` by at most `step` and never past it.
Vector2 moveTowards(Vector2 from, Vector2 to, float step);

/// Shortens `a` to `longest` when it is longer.
Vector2 clampLength(Vector2 a, float longest);

float angle(Vector2 from, Vector2 to);        ///< 0 to 180 degrees, 0 when one has no length
float signedAngle(Vector2 from, Vector2 to);  ///< the same, positive against the clock

}  // namespace engine
