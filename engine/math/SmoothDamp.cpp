/*
 * Moves a value towards a goal like a critically damped spring, one frame per call. The only state
 * is the velocity, which the caller owns and step() rewrites. Numbers and vectors share that one
 * template, while a rotation is damped as four separate numbers and then normalised.
 */
#include "engine/math/SmoothDamp.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

// These two let step() treat a plain number as a vector with one axis.
float lengthOf(float a) {
    return std::abs(a);
}
float dot(float a, float b) {
    return a * b;
}
template <class Vector>
float lengthOf(Vector a) {
    return a.length();
}

template <class Value>
Value step(Value from, Value to, Value& velocity, float smoothingTime, float frameTime, float topSpeed) {
    if (frameTime <= 0.0f) return from;
    // Keeps the frequency finite when the smoothing time is 0.
    const float time = std::max(smoothingTime, 1e-4f);

    // With a top speed the goal is no further away than that speed leads to.
    Value gap = from - to;
    const float longest = topSpeed * time;
    // With an infinite top speed this is never true and the goal stays at `to`.
    if (const float length = lengthOf(gap); length > longest) gap = gap / length * longest;
    const Value goal = from - gap;

    // A spring without swing: exp(-frequency * time), written as a fraction that never grows too large.
    const float frequency = 2.0f / time;
    const float x = frequency * frameTime;
    const float decay = 1.0f / (1.0f + x + 0.48f * x * x + 0.235f * x * x * x);
    // From 0 to 10 at rest, with a smoothing time of 0.2 and a frame of 0.02: frequency 10, x 0.2,
    // decay 0.819, pull -2. That gives next = 10 - 12 * 0.819 = 0.17 and a velocity of 16.4.
    const Value pull = (velocity + gap * frequency) * frameTime;
    const Value next = goal + (gap + pull) * decay;
    // Measured against the real `to`, not the shortened goal. The velocity is dropped too, or it
    // would carry on into the next frame.
    if (dot(to - from, next - to) > 0.0f) {  // it would run past
        velocity = Value{};
        return to;
    }
    velocity = (velocity - pull * frequency) * decay;
    return next;
}

}  // namespace

float smoothDamp(float from, float to, float& velocity, float smoothingTime, float frameTime,
                 float topSpeed) {
    return step(from, to, velocity, smoothingTime, frameTime, topSpeed);
}

Vector2 smoothDamp(Vector2 from, Vector2 to, Vector2& velocity, float smoothingTime, float frameTime,
                   float topSpeed) {
    return step(from, to, velocity, smoothingTime, frameTime, topSpeed);
}

Vector3 smoothDamp(Vector3 from, Vector3 to, Vector3& velocity, float smoothingTime, float frameTime,
                   float topSpeed) {
    return step(from, to, velocity, smoothingTime, frameTime, topSpeed);
}

Quaternion smoothDamp(Quaternion from, Quaternion to, Vector4& velocity, float smoothingTime,
                      float frameTime) {
    // The goal changes sign, not `from`, so the stored velocity still fits the components it
    // belongs to.
    const float side = dot(from, to) < 0.0f ? -1.0f : 1.0f;  // both signs are the same rotation
    const auto part = [&](float start, float end, float& speed) {
        return smoothDamp(start, end * side, speed, smoothingTime, frameTime);
    };
    return Quaternion{part(from.x, to.x, velocity.x), part(from.y, to.y, velocity.y),
                      part(from.z, to.z, velocity.z), part(from.w, to.w, velocity.w)}
        .normalized();
}

}  // namespace engine
