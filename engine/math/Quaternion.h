#pragma once

#include "engine/math/Vector3.h"

namespace engine {

/// A rotation. A positive turn about y takes forward to right, one about x takes forward to down.
/// `a * b` turns by b first, then by a.
struct Quaternion {
    float x = 0.0f;
    float y = 0.0f;
    float z = 0.0f;
    float w = 1.0f;

    static constexpr Quaternion identity() { return {0.0f, 0.0f, 0.0f, 1.0f}; }

    /// From degrees about the fixed axes: roll z first, then pitch x, then yaw y.
    static Quaternion euler(float x, float y, float z);
    static Quaternion euler(Vector3 degrees) { return euler(degrees.x, degrees.y, degrees.z); }

    static Quaternion angleAxis(float degrees, Vector3 axis);  ///< identity when the axis has no length

    /// Turns forward() into `forward`, with the top as near to `up` as that allows. Identity for a
    /// direction without length; valid also when both run along one line.
    static Quaternion lookRotation(Vector3 forward, Vector3 up = Vector3::up());

    /// The shortest turn that takes one direction to another; identity when one has no length.
    static Quaternion fromTo(Vector3 from, Vector3 to);

    /// The angles for euler(), each in [0, 360). With x at 90 or 270, z is 0 and y holds the whole turn.
    Vector3 eulerAngles() const;

    constexpr Quaternion inverse() const { return {-x, -y, -z, w}; }

    /// No part is infinite or not-a-number.
    constexpr bool isFinite() const { return (x - x) + (y - y) + (z - z) + (w - w) == 0.0f; }
    Quaternion normalized() const;  ///< identity when there is next to no length

    friend constexpr Quaternion operator*(Quaternion a, Quaternion b) {
        return {a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y, a.w * b.y + a.y * b.w + a.z * b.x - a.x * b.z,
                a.w * b.z + a.z * b.w + a.x * b.y - a.y * b.x, a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
    }

    friend constexpr Vector3 operator*(Quaternion rotation, Vector3 a) {
        const Vector3 axis{rotation.x, rotation.y, rotation.z};
        const Vector3 across = 2.0f * cross(axis, a);
        return a + rotation.w * across + cross(axis, across);
    }
};

constexpr float dot(Quaternion a, Quaternion b) {
    return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w;
}

/// Less than a sixth of a degree apart, whatever their signs; sameBits() is the exact comparison.
constexpr bool operator==(Quaternion a, Quaternion b) {
    const float likeness = dot(a, b);
    return likeness > 0.999999f || likeness < -0.999999f;
}

float angle(Quaternion a, Quaternion b);  ///< degrees between the two, 0 to 180; 0 when they are equal

// Blends take the shorter way and hold `t` between 0 and 1.
Quaternion lerp(Quaternion from, Quaternion to, float t);   ///< straight and normalised: cheap
Quaternion slerp(Quaternion from, Quaternion to, float t);  ///< at an even pace

/// Turns by at most `degrees`, exactly onto the goal and never past it.
Quaternion rotateTowards(Quaternion from, Quaternion to, float degrees);

}  // namespace engine
