/*
 * Builds rotations from angles, axes or directions, reads the angles back and blends between
 * rotations. Where the four parts come out with some other length, normalized() brings them back
 * to 1. A rotation and its negative are the same, so comparisons and blends deal with the sign of
 * dot() first. Blending is layered: rotateTowards() turns degrees into a share for slerp(), which
 * corrects that share and leaves the mixing to lerp().
 */
#include "engine/math/Quaternion.h"

#include <cmath>

namespace engine {
namespace {

/// The rotation whose own axes are these three, each of length 1 and at right angles to the others.
Quaternion fromAxes(Vector3 right, Vector3 up, Vector3 forward) {
    // Each branch starts from a part that is surely not near zero.
    Quaternion turn;
    // Each branch yields x, y, z and w multiplied by four times the part it picks, a factor that
    // normalized() takes out. The picked entry is at least 1: if the sum is not above 0, w is
    // small and the largest of the others must be big. A half turn about y has right.x = -1, up.y
    // = 1 and forward.z = -1, which gives {0, 4, 0, 0} and then {0, 1, 0, 0}.
    if (right.x + up.y + forward.z > 0.0f) {
        turn = {up.z - forward.y, forward.x - right.z, right.y - up.x, 1.0f + right.x + up.y + forward.z};
    } else if (right.x >= up.y && right.x >= forward.z) {
        turn = {1.0f + right.x - up.y - forward.z, right.y + up.x, forward.x + right.z, up.z - forward.y};
    } else if (up.y >= forward.z) {
        turn = {right.y + up.x, 1.0f + up.y - right.x - forward.z, up.z + forward.y, forward.x - right.z};
    } else {
        turn = {forward.x + right.z, up.z + forward.y, 1.0f + forward.z - right.x - up.y, right.y - up.x};
    }
    return turn.normalized();
}

float positiveDegrees(double radians) {
    constexpr double kDegrees = 180.0 / 3.14159265358979323846;
    const float degrees = static_cast<float>(radians < 0.0 ? radians * kDegrees + 360.0 : radians * kDegrees);
    // A tiny negative angle plus 360 can round to exactly 360 as a float; it comes back as 0,
    // which keeps the range half open.
    return degrees > 0.0f && degrees < 360.0f ? degrees : 0.0f;  // never -0
}

}  // namespace

Quaternion Quaternion::euler(float x, float y, float z) {
    // In double precision, so that quarter and half turns come out clean.
    constexpr double kHalfRadians = 3.14159265358979323846 / 360.0;
    const double sinX = std::sin(x * kHalfRadians), cosX = std::cos(x * kHalfRadians);
    const double sinY = std::sin(y * kHalfRadians), cosY = std::cos(y * kHalfRadians);
    const double sinZ = std::sin(z * kHalfRadians), cosZ = std::cos(z * kHalfRadians);
    // The product yaw * pitch * roll written out. 90 degrees about y alone gives {0, 0.7071, 0,
    // 0.7071}.
    return {static_cast<float>(cosY * sinX * cosZ + sinY * cosX * sinZ),
            static_cast<float>(sinY * cosX * cosZ - cosY * sinX * sinZ),
            static_cast<float>(cosY * cosX * sinZ - sinY * sinX * cosZ),
            static_cast<float>(cosY * cosX * cosZ + sinY * sinX * sinZ)};
}

Quaternion Quaternion::angleAxis(float degrees, Vector3 axis) {
    const Vector3 direction = axis.normalized();
    if (direction == Vector3::zero()) return identity();
    const float half = degrees * 0.5f * kRadiansPerDegree;
    const Vector3 part = direction * std::sin(half);
    return {part.x, part.y, part.z, std::cos(half)};
}

Quaternion Quaternion::lookRotation(Vector3 forward, Vector3 up) {
    const Vector3 ahead = forward.normalized();
    if (ahead == Vector3::zero()) return identity();
    // With `up` at length 1, the test below depends on the angle between the two and not on how
    // long `up` was. No right axis is left when `up` has no length or runs along `ahead`.
    const Vector3 right = cross(up.normalized(), ahead).normalized();
    if (right == Vector3::zero()) return fromTo(Vector3::forward(), ahead);
    return fromAxes(right, cross(ahead, right), ahead);
}

Quaternion Quaternion::fromTo(Vector3 from, Vector3 to) {
    const Vector3 start = from.normalized();
    const Vector3 goal = to.normalized();
    if (start == Vector3::zero() || goal == Vector3::zero()) return identity();

    // The cross product is as long as the sine of the angle, and this is 1 plus its cosine. Their
    // ratio is the tangent of half the angle, so normalising is enough and no angle is ever
    // computed. At 90 degrees both are 1 and become 0.7071; straight back both vanish, hence the
    // branch.
    const float nearness = 1.0f + dot(start, goal);
    if (nearness < 1e-6f) {  // straight back: any way round will do
        const Vector3 axis = perpendicular(start);
        return {axis.x, axis.y, axis.z, 0.0f};
    }
    const Vector3 axis = cross(start, goal);
    return Quaternion{axis.x, axis.y, axis.z, nearness}.normalized();
}

Vector3 Quaternion::eulerAngles() const {
    const double qx = x, qy = y, qz = z, qw = w;
    // Parts of the turned forward(), scaled by the squared length of the quaternion, which atan2
    // cancels. As `level` is not negative, pitch stays within 90 degrees of the horizon:
    // euler(120, 0, 0) reads back as 60, 180, 180, the same rotation.
    const double forwardX = 2.0 * (qx * qz + qw * qy);
    const double forwardY = 2.0 * (qy * qz - qw * qx);
    const double forwardZ = qw * qw + qz * qz - qx * qx - qy * qy;
    const double level = std::sqrt(forwardX * forwardX + forwardZ * forwardZ);
    const float pitch = positiveDegrees(std::atan2(-forwardY, level));

    // Straight up or down, roll and yaw turn about the same line and only their sum is known.
    constexpr double kSteep = 1e-4;
    if (level < kSteep) {
        const double rightX = qw * qw + qx * qx - qy * qy - qz * qz;
        const double rightZ = 2.0 * (qx * qz - qw * qy);
        return {pitch, positiveDegrees(std::atan2(-rightZ, rightX)), 0.0f};
    }
    // Both carry the factor `level`, so near the vertical they would be mostly rounding; the
    // branch above has to come first.
    const double rightY = 2.0 * (qx * qy + qw * qz);
    const double upY = qw * qw + qy * qy - qx * qx - qz * qz;
    return {pitch, positiveDegrees(std::atan2(forwardX, forwardZ)), positiveDegrees(std::atan2(rightY, upY))};
}

Quaternion Quaternion::normalized() const {
    const float length = squareRoot(dot(*this, *this));
    return length > kShortestDirection ? Quaternion{x / length, y / length, z / length, w / length}
                                       : identity();
}

float angle(Quaternion a, Quaternion b) {
    if (a == b) return 0.0f;
    // The dot product is the cosine of half the turn, hence the doubling. Rounding can lift it
    // above 1, where acos has no result.
    return 2.0f * std::acos(std::fmin(std::abs(dot(a, b)), 1.0f)) * kDegreesPerRadian;
}

Quaternion lerp(Quaternion from, Quaternion to, float t) {
    const float part = clamp01(t);
    const float fromPart = 1.0f - part;
    // Flipping the sign picks the nearer of the two forms of `to`, so at t = 1 the result may be
    // `to` with all signs turned.
    const float toPart = dot(from, to) < 0.0f ? -part : part;
    return Quaternion{from.x * fromPart + to.x * toPart, from.y * fromPart + to.y * toPart,
                      from.z * fromPart + to.z * toPart, from.w * fromPart + to.w * toPart}
        .normalized();
}

Quaternion slerp(Quaternion from, Quaternion to, float t) {
    const float nearness = std::abs(dot(from, to));
    if (nearness > 0.9995f) return lerp(from, to, t);  // too close for the division below

    const float part = clamp01(t);
    const float between = std::acos(nearness);
    const float fromPart = std::sin((1.0f - part) * between);
    const float toPart = std::sin(part * between);
    // Dividing both parts by sin(between) would cancel out here. For rotations 90 degrees apart
    // `between` is 45 degrees, and t = 1/3 gives 0.2588 / (0.5 + 0.2588) = 0.341, which lerp()
    // turns into an even 30 degrees.
    return lerp(from, to, toPart / (fromPart + toPart));
}

Quaternion rotateTowards(Quaternion from, Quaternion to, float degrees) {
    if (degrees <= 0.0f) return from;  // angle() calls small gaps 0, which is no reason to close them now
    const float whole = angle(from, to);
    // Past the first test `whole` is greater than `degrees`, which is above 0, so the share lies
    // between 0 and 1.
    return whole <= degrees ? to : slerp(from, to, degrees / whole);
}

}  // namespace engine
