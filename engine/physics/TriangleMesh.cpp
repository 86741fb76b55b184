/*
 * Builds the search tree and the enclosing box over a list of triangles, and wraps points in a
 * convex hull whose faces are cut into triangles for the same constructor.
 */
#include "engine/physics/TriangleMesh.h"

#include <LinearMath/btConvexHullComputer.h>

namespace engine {

TriangleMesh::TriangleMesh(std::vector<Triangle> triangles)
    : triangles_(std::move(triangles)), bounds_(Bounds::empty()) {
    for (Triangle& triangle : triangles_) {
        Bounds box{triangle.a, triangle.a};
        box.include(triangle.b);
        box.include(triangle.c);
        bounds_.include(box);
        // The tree keeps the address of the element, so triangles_ must not grow or shrink
        // afterwards.
        tree_.add(box, &triangle);
    }
    if (triangles_.empty()) bounds_ = {};
    tree_.balance();
}

TriangleMesh TriangleMesh::hullOf(const std::vector<Vector3>& points) {
    btConvexHullComputer hull;
    hull.compute(&points.data()->x, sizeof(Vector3), static_cast<int>(points.size()), 0, 0);
    const auto corner = [&](int index) {
        const btVector3& place = hull.vertices[index];
        return Vector3{place.x(), place.y(), place.z()};
    };
    std::vector<Triangle> triangles;
    for (int i = 0; i < hull.faces.size(); ++i) {
        const auto* first = &hull.edges[hull.faces[i]];
        const int start = first->getSourceVertex();
        // A face is cut into a fan from its first corner: corners 0, 1, 2, 3 give 0-1-2 and 0-2-3,
        // and the edge back to 0 ends the walk.
        for (const auto* edge = first->getNextEdgeOfFace(); edge->getTargetVertex() != start;
             edge = edge->getNextEdgeOfFace()) {
            triangles.push_back(
                {corner(start), corner(edge->getSourceVertex()), corner(edge->getTargetVertex())});
        }
    }
    TriangleMesh mesh(std::move(triangles));
    mesh.convex_ = true;
    return mesh;
}

}  // namespace engine
