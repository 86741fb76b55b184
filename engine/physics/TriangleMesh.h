#pragma once

#include <vector>

#include "engine/math/Bounds.h"
#include "engine/physics/BoxTree.h"

namespace engine {

/// Seen from its front, the corners run clockwise; the front is where the normal points.
struct Triangle {
    Vector3 a;
    Vector3 b;
    Vector3 c;

    Vector3 normal() const { return cross(b - a, c - a); }  ///< of any length
};

/// The surface of a mesh collider, in the axes of the mesh and before scaling. Shared by all that use it.
class TriangleMesh {
public:
    explicit TriangleMesh(std::vector<Triangle> triangles);
    /// The tightest skin without dents around the points.
    static TriangleMesh hullOf(const std::vector<Vector3>& points);

    bool isConvex() const { return convex_; }
    const Bounds& bounds() const { return bounds_; }
    const std::vector<Triangle>& triangles() const { return triangles_; }

    template <class Visit>
    void overlapping(const Bounds& box, Visit&& visit) const {
        tree_.overlapping(box, [&](void* triangle) { visit(*static_cast<const Triangle*>(triangle)); });
    }
    template <class Visit>
    void along(const Ray& ray, const Vector3& reach, Visit&& visit) const {
        tree_.along(ray, reach,
                    [&](void* triangle) { return visit(*static_cast<const Triangle*>(triangle)); });
    }

private:
    std::vector<Triangle> triangles_;
    Bounds bounds_;
    BoxTree tree_;
    bool convex_ = false;
};

}  // namespace engine
