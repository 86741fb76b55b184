#pragma once

#include <memory>
#include <vector>

#include "engine/math/Bounds.h"

struct btDbvt;
struct btDbvtNode;

namespace engine {

/// A straight way through space. `direction` may have any length but 0; distances count in it.
struct Ray {
    Vector3 from;
    Vector3 direction;
    float length = 0;
};

/// Things in boxes along the world axes, found by where they are: colliders in a scene, triangles in a mesh.
class BoxTree {
public:
    using Leaf = btDbvtNode*;

    BoxTree();
    ~BoxTree();
    BoxTree(BoxTree&&) noexcept;

    Leaf add(const Bounds& box, void* thing);
    void remove(Leaf leaf);
    /// The tree keeps the box larger by `margin`, so that small moves cost nothing.
    void move(Leaf leaf, const Bounds& box, float margin);
    void balance();      ///< after many were added at once
    void keepInShape();  ///< a little of the same, every step

    /// Calls `visit(void* thing)` for each box that may touch the given one.
    template <class Visit>
    void overlapping(const Bounds& box, Visit&& visit) const {
        findOverlapping(
            box, [](void* thing, void* context) { (*static_cast<Visit*>(context))(thing); }, (void*)&visit);
    }

    /// Calls `visit(void* thing)` for each box that a ray of half-thickness `reach` may touch, roughly the
    /// nearest first. It answers how far along the ray things are still of interest.
    template <class Visit>
    void along(const Ray& ray, const Vector3& reach, Visit&& visit) const {
        findAlong(
            ray, reach,
            [](void* thing, void* context) -> float { return (*static_cast<Visit*>(context))(thing); },
            (void*)&visit);
    }

private:
    void findOverlapping(const Bounds& box, void (*visit)(void*, void*), void* context) const;
    void findAlong(const Ray& ray, const Vector3& reach, float (*visit)(void*, void*), void* context) const;

    struct Waiting {
        const btDbvtNode* node;
        float distance;
    };
    std::unique_ptr<btDbvt> tree_;
    mutable std::vector<Waiting> waiting_;  ///< of all walks under way: a visit may search the tree again
};

}  // namespace engine
