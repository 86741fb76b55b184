#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"

/// Points on an arc from a start to an end, by the fraction `t` of the way. `height` is its rise in the
/// middle.
namespace QProject::ParabolUtils {

constexpr float Rise(float height, float t) {
    return 4 * height * t * (1 - t);
}

constexpr Vector3 Parabola(const Vector3& start, const Vector3& end, float height, float t) {
    return lerp(start, end, t) + Vector3::up() * Rise(height, t);
}
constexpr Vector2 Parabola(const Vector2& start, const Vector2& end, float height, float t) {
    return lerp(start, end, t) + Vector2{0, Rise(height, t)};
}

// These bend sideways.
constexpr Vector3 ParabolLeft(const Vector3& start, const Vector3& end, float height, float t) {
    return lerp(start, end, t) + Vector3{1, 0, 1} * Rise(height, t);
}
constexpr Vector3 ParabolRight(const Vector3& start, const Vector3& end, float height, float t) {
    return ParabolLeft(start, end, -height, t);
}

}  // namespace QProject::ParabolUtils
