#pragma once

#include "engine/math/Math.h"

namespace engine {

/// Four numbers that belong together: a material value, the velocity of a rotation.
struct Vector4 {
    float x = 0.0f;
    float y = 0.0f;
    float z = 0.0f;
    float w = 0.0f;

    constexpr Vector4() = default;
    constexpr Vector4(float x, float y, float z, float w) : x(x), y(y), z(z), w(w) {}

    static constexpr Vector4 zero() { return {0.0f, 0.0f, 0.0f, 0.0f}; }
    static constexpr Vector4 one() { return {1.0f, 1.0f, 1.0f, 1.0f}; }

    constexpr float squaredLength() const { return x * x + y * y + z * z + w * w; }
    float length() const { return squareRoot(squaredLength()); }

    /// The direction alone, with a length of 1; zero when there is next to no length.
    Vector4 normalized() const {
        const float size = length();
        return size > kShortestDirection ? *this / size : zero();
    }

    friend constexpr Vector4 operator-(Vector4 a) { return {-a.x, -a.y, -a.z, -a.w}; }
    friend constexpr Vector4 operator+(Vector4 a, Vector4 b) {
        return {a.x + b.x, a.y + b.y, a.z + b.z, a.w + b.w};
    }
    friend constexpr Vector4 operator-(Vector4 a, Vector4 b) {
        return {a.x - b.x, a.y - b.y, a.z - b.z, a.w - b.w};
    }
    friend constexpr Vector4 operator*(Vector4 a, float factor) {
        return {a.x * factor, a.y * factor, a.z * factor, a.w * factor};
    }
    friend constexpr Vector4 operator*(float factor, Vector4 a) { return a * factor; }
    friend constexpr Vector4 operator/(Vector4 a, float divisor) {
        return {a.x / divisor, a.y / divisor, a.z / divisor, a.w / divisor};
    }

    /// Equal up to rounding; sameBits() is the exact comparison. Infinite points, which mark "none", equal
    /// themselves.
    friend constexpr bool operator==(Vector4 a, Vector4 b) {
        return (a.x == b.x && a.y == b.y && a.z == b.z && a.w == b.w) ||
               (a - b).squaredLength() < kSameSquaredDistance;
    }
};

constexpr float dot(Vector4 a, Vector4 b) {
    return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w;
}

constexpr Vector4 mix(Vector4 from, Vector4 to, float t) {
    return from + (to - from) * t;
}
constexpr Vector4 lerp(Vector4 from, Vector4 to, float t) {
    return mix(from, to, clamp01(t));
}

}  // namespace engine
