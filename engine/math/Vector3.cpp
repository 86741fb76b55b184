/*
 * Moves, turns, projects and measures vectors, with an answer for those too short to have a
 * direction. Projection is the base: perpendicular() and makeOrthonormal() are built on it.
 * Turning borrows Quaternion::angleAxis(), while Quaternion.cpp calls perpendicular() in return.
 */
#include "engine/math/Vector3.h"

#include <cmath>

#include "engine/math/Quaternion.h"

namespace engine {

Vector3 moveTowards(Vector3 from, Vector3 to, float step) {
    const Vector3 way = to - from;
    const float length = way.length();
    // The test for 0 matters only for a negative step, where the first one fails and the division
    // would have no direction.
    return length <= step || length == 0.0f ? to : from + way / length * step;
}

Vector3 rotateTowards(Vector3 from, Vector3 to, float degrees) {
    const Vector3 start = from.normalized();
    const Vector3 goal = to.normalized();
    if (start == Vector3::zero() || goal == Vector3::zero()) return from;
    // The check above has ruled out a `to` without length, so this division holds.
    if (angle(start, goal) <= degrees) return to * (from.length() / to.length());

    Vector3 axis = cross(start, goal).normalized();
    if (axis == Vector3::zero()) axis = perpendicular(start);  // straight back: any way round will do
    return Quaternion::angleAxis(degrees, axis) * from;
}

Vector3 clampLength(Vector3 a, float longest) {
    const float length = a.length();
    return length > longest ? a / length * longest : a;
}

Vector3 projectOnPlane(Vector3 a, Vector3 normal) {
    return a - projectOnLine(a, normal);
}

Vector3 projectOnLine(Vector3 a, Vector3 direction) {
    const float size = direction.squaredLength();
    // Dividing by the squared length spares callers from normalising: (3, 4, 0) along (2, 0, 0) is
    // 2 * 6 / 4 = 3 on x.
    return size > kShortestDirection * kShortestDirection ? direction * (dot(a, direction) / size)
                                                          : Vector3::zero();
}

Vector3 perpendicular(Vector3 a) {
    const Vector3 upright = projectOnPlane(Vector3::up(), a.normalized()).normalized();
    // Nothing of up() is left when `a` is vertical, so right() steps in.
    return upright == Vector3::zero() ? Vector3::right() : upright;
}

void makeOrthonormal(Vector3& first, Vector3& second) {
    first = first.normalized();
    // Needs the new `first`, and perpendicular() covers a second vector that ran along it.
    second = projectOnPlane(second, first).normalized();
    if (second == Vector3::zero()) second = perpendicular(first);
}

float angle(Vector3 from, Vector3 to) {
    const float lengths = std::sqrt(from.squaredLength() * to.squaredLength());
    if (lengths < 1e-15f) return 0.0f;
    return std::acos(clamp(dot(from, to) / lengths, -1.0f, 1.0f)) * kDegreesPerRadian;
}

float signedAngle(Vector3 from, Vector3 to, Vector3 axis) {
    const float degrees = angle(from, to);
    // At exactly 180 degrees the cross product vanishes and the angle stays positive.
    return dot(axis, cross(from, to)) < 0.0f ? -degrees : degrees;
}

}  // namespace engine
