#pragma once

#include "engine/math/Quaternion.h"
#include "engine/math/Vector4.h"

namespace engine {

/// Carries points from one space into another. `a * b` applies b first, then a.
struct Matrix4 {
    Vector4 columns[4] = {{1, 0, 0, 0}, {0, 1, 0, 0}, {0, 0, 1, 0}, {0, 0, 0, 1}};

    static constexpr Matrix4 identity() { return {}; }

    /// Scales, then turns, then moves: the way from an object's own space into its parent's.
    static Matrix4 placement(Vector3 position, Quaternion rotation, Vector3 scale);

    /// The way back; identity when an axis was squeezed to nothing and there is none.
    Matrix4 inverse() const;

    constexpr Vector4 operator*(Vector4 a) const {
        return columns[0] * a.x + columns[1] * a.y + columns[2] * a.z + columns[3] * a.w;
    }
    constexpr Vector3 point(Vector3 a) const {
        const Vector4 moved = *this * Vector4{a.x, a.y, a.z, 1.0f};
        return {moved.x, moved.y, moved.z};
    }
    constexpr Vector3 direction(Vector3 a) const {  ///< turned and scaled, but not moved
        const Vector4 turned = *this * Vector4{a.x, a.y, a.z, 0.0f};
        return {turned.x, turned.y, turned.z};
    }
};

constexpr Matrix4 operator*(const Matrix4& a, const Matrix4& b) {
    return {{a * b.columns[0], a * b.columns[1], a * b.columns[2], a * b.columns[3]}};
}

}  // namespace engine
