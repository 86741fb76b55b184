#pragma once

#include "engine/math/Vector2.h"

namespace engine {

/// A point, direction or size in space: x to the right, y up, z forward (left-handed).
struct Vector3 {
    float x = 0.0f;
    float y = 0.0f;
    float z = 0.0f;

    constexpr Vector3() = default;
    constexpr Vector3(float x, float y, float z) : x(x), y(y), z(z) {}

    static constexpr Vector3 zero() { return {0.0f, 0.0f, 0.0f}; }
    static constexpr Vector3 one() { return {1.0f, 1.0f, 1.0f}; }
    static constexpr Vector3 right() { return {1.0f, 0.0f, 0.0f}; }
    static constexpr Vector3 left() { return {-1.0f, 0.0f, 0.0f}; }
    static constexpr Vector3 up() { return {0.0f, 1.0f, 0.0f}; }
    static constexpr Vector3 down() { return {0.0f, -1.0f, 0.0f}; }
    static constexpr Vector3 forward() { return {0.0f, 0.0f, 1.0f}; }
    static constexpr Vector3 back() { return {0.0f, 0.0f, -1.0f}; }

    constexpr Vector2 xy() const { return {x, y}; }
    constexpr Vector3 withX(float newX) const { return {newX, y, z}; }
    constexpr Vector3 withY(float newY) const { return {x, newY, z}; }
    constexpr Vector3 withZ(float newZ) const { return {x, y, newZ}; }

    constexpr float squaredLength() const { return x * x + y * y + z * z; }
    float length() const { return squareRoot(squaredLength()); }

    /// No part is infinite or not-a-number.
    constexpr bool isFinite() const { return (x - x) + (y - y) + (z - z) == 0.0f; }

    /// The direction alone, with a length of 1; zero when there is next to no length.
    Vector3 normalized() const {
        const float size = length();
        return size > kShortestDirection ? *this / size : zero();
    }

    constexpr Vector3& operator+=(Vector3 b) { return x += b.x, y += b.y, z += b.z, *this; }
    constexpr Vector3& operator-=(Vector3 b) { return x -= b.x, y -= b.y, z -= b.z, *this; }
    constexpr Vector3& operator*=(float factor) { return x *= factor, y *= factor, z *= factor, *this; }
    constexpr Vector3& operator/=(float divisor) { return x /= divisor, y /= divisor, z /= divisor, *this; }

    friend constexpr Vector3 operator-(Vector3 a) { return {-a.x, -a.y, -a.z}; }
    friend constexpr Vector3 operator+(Vector3 a, Vector3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
    friend constexpr Vector3 operator-(Vector3 a, Vector3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
    friend constexpr Vector3 operator*(Vector3 a, float factor) {
        return {a.x * factor, a.y * factor, a.z * factor};
    }
    friend constexpr Vector3 operator*(float factor, Vector3 a) { return a * factor; }
    friend constexpr Vector3 operator/(Vector3 a, float divisor) {
        return {a.x / divisor, a.y / divisor, a.z / divisor};
    }

    /// Equal up to rounding; sameBits() is the exact comparison. Infinite points, which mark "none", equal
    /// themselves.
    friend constexpr bool operator==(Vector3 a, Vector3 b) {
        return (a.x == b.x && a.y == b.y && a.z == b.z) || (a - b).squaredLength() < kSameSquaredDistance;
    }
};

/// Multiplies axis by axis.
constexpr Vector3 scaled(Vector3 a, Vector3 b) {
    return {a.x * b.x, a.y * b.y, a.z * b.z};
}

constexpr float dot(Vector3 a, Vector3 b) {
    return a.x * b.x + a.y * b.y + a.z * b.z;
}

/// At right angles to both: up x forward = right.
constexpr Vector3 cross(Vector3 a, Vector3 b) {
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}

constexpr float squaredDistance(Vector3 a, Vector3 b) {
    return (a - b).squaredLength();
}
inline float distance(Vector3 a, Vector3 b) {
    return (a - b).length();
}

constexpr Vector3 mix(Vector3 from, Vector3 to, float t) {
    return from + (to - from) * t;
}
constexpr Vector3 lerp(Vector3 from, Vector3 to, float t) {
    return mix(from, to, clamp01(t));
}

/// The smallest and the largest of each axis.
constexpr Vector3 min(Vector3 a, Vector3 b) {
    return {a.x < b.x ? a.x : b.x, a.y < b.y ? a.y : b.y, a.z < b.z ? a.z : b.z};
}
constexpr Vector3 max(Vector3 a, Vector3 b) {
    return {a.x > b.x ? a.x : b.x, a.y > b.y ? a.y : b.y, a.z > b.z ? a.z : b.z};
}

/// Goes straight towards `to` by at most `step` and never past it.
Vector3 moveTowards(Vector3 from, Vector3 to, float step);

/// Turns a direction towards another by at most `degrees` and never past it; its length stays.
Vector3 rotateTowards(Vector3 from, Vector3 to, float degrees);

/// Shortens `a` to `longest` when it is longer.
Vector3 clampLength(Vector3 a, float longest);

/// The part of `a` that lies in the plane; `a` itself when the normal has no length.
Vector3 projectOnPlane(Vector3 a, Vector3 normal);

/// The part of `a` that runs along the line; zero when the line has no direction.
Vector3 projectOnLine(Vector3 a, Vector3 direction);

/// A direction at right angles to `a`, as near to up() as that allows.
Vector3 perpendicular(Vector3 a);

/// Gives both a length of 1 and turns the second until it is at right angles to the first.
void makeOrthonormal(Vector3& first, Vector3& second);

float angle(Vector3 from, Vector3 to);  ///< 0 to 180 degrees, 0 when one has no length

/// The same, positive when the turn about `axis` is: about up(), from forward() to right().
float signedAngle(Vector3 from, Vector3 to, Vector3 axis);

}  // namespace engine
