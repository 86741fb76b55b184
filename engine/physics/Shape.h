#pragma once

#include "engine/math/Bounds.h"
#include "engine/math/Quaternion.h"
#include "engine/physics/BoxTree.h"

namespace engine {

inline Vector3 absolute(const Vector3& a) {
    return {std::abs(a.x), std::abs(a.y), std::abs(a.z)};
}

class TriangleMesh;

/// Where a ray or a moving sphere meets a surface.
struct Impact {
    float distance = 0;  ///< along the way
    Vector3 point;       ///< on the surface
    Vector3 normal;
};

/// The solid form of a collider at its place in the world.
struct Shape {
    enum class Kind : unsigned char {
        Round,  ///< all within `radius` of the line from `center - axis` to `center + axis`: ball or capsule
        Box,
        Mesh,
    };
    Kind kind = Kind::Round;
    Vector3 center;
    Vector3 axis;         ///< half the line of a capsule; zero for a ball
    float radius = 0;     ///< of a round one
    Quaternion rotation;  ///< of a box or mesh
    Vector3 size;         ///< half sizes of a box, scale of a mesh
    const TriangleMesh* mesh = nullptr;

    static Shape ball(const Vector3& center, float radius) {
        Shape ball;
        ball.center = center;
        ball.radius = radius;
        return ball;
    }
    static Shape box(const Vector3& center, const Vector3& halfSize, const Quaternion& rotation = {}) {
        Shape box;
        box.kind = Kind::Box;
        box.center = center;
        box.rotation = rotation;
        box.size = halfSize;
        return box;
    }
};

Bounds boundsOf(const Shape& shape);

/// Meets the shape with a ray, or with a ball of that radius whose centre follows it; its direction must have
/// a length of 1. A shape that the start lies in is not met, and triangles from the front only.
bool meet(const Shape& shape, const Ray& ray, float radius, Impact& impact);

/// Touching counts. Two meshes never overlap.
bool overlap(const Shape& a, const Shape& b);

/// The nearest point of the shape's surface or inside; the point itself when it lies in the shape. Not for
/// meshes that aren't convex.
Vector3 closestPoint(const Shape& shape, const Vector3& point);

}  // namespace engine
