/*
 * Builds a transform from position, rotation and scale, and inverts one. The first three columns
 * hold the axes, the fourth the origin.
 */
#include "engine/math/Matrix4.h"

namespace engine {
namespace {

Vector4 direction4(Vector3 a) {
    return {a.x, a.y, a.z, 0.0f};
}
Vector3 upper(Vector4 a) {
    return {a.x, a.y, a.z};
}

}  // namespace

Matrix4 Matrix4::placement(Vector3 position, Quaternion rotation, Vector3 scale) {
    return {{direction4(rotation * Vector3::right() * scale.x),
             direction4(rotation * Vector3::up() * scale.y),
             direction4(rotation * Vector3::forward() * scale.z),
             {position.x, position.y, position.z, 1.0f}}};
}

// Reads no w, so it holds for matrices whose bottom row is 0 0 0 1, as `placement` makes them.
Matrix4 Matrix4::inverse() const {
    const Vector3 x = upper(columns[0]), y = upper(columns[1]), z = upper(columns[2]);
    // Signed volume of the box that the axes span; 0 when they lie in one plane.
    const float volume = dot(x, cross(y, z));
    if (volume == 0.0f) return identity();

    // The rows of the way back stand at right angles to two of the axes each.
    const Vector3 rowX = cross(y, z) / volume, rowY = cross(z, x) / volume, rowZ = cross(x, y) / volume;
    const Vector3 origin = upper(columns[3]);
    // Each row is laid out across the columns. The last column is what carries the old origin back
    // to 0.
    return {{{rowX.x, rowY.x, rowZ.x, 0.0f},
             {rowX.y, rowY.y, rowZ.y, 0.0f},
             {rowX.z, rowY.z, rowZ.z, 0.0f},
             {-dot(rowX, origin), -dot(rowY, origin), -dot(rowZ, origin), 1.0f}}};
}

}  // namespace engine
