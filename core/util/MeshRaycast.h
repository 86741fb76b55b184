#pragma once

#include <cstdint>
#include <optional>
#include <span>

#include "core/Game.h"
#include "engine/math/Vector3.h"

namespace engine {
class Mesh;
class SceneObject;
struct Matrix4;
struct RayHit;
struct ViewRay;
}  // namespace engine

namespace QProject {

/// Tests rays against the triangles of meshes, which both their sides stop. Nothing of physics is needed.
/// `triangles` names three vertices for each.
class MeshRaycast {
public:
    using Points = std::span<const Vector3>;
    using Triangles = std::span<const std::uint32_t>;

    // --- The nearest triangle -----------------------------------------------------------------------------

    /// On a mesh as it stands at the object.
    static std::optional<Vector3> Raycast(const ViewRay& ray, const Handle<Mesh>& mesh,
                                          const Handle<SceneObject>& transform);
    /// The same, and logs how long it took.
    static std::optional<Vector3> Raycast(const ViewRay& ray, Points vertices, Triangles triangles,
                                          const Matrix4& localToWorld);
    /// Where that triangle begins in the mesh's list; -1 when none is met.
    static int GetTriangleIndex(const ViewRay& ray, const Handle<Mesh>& mesh,
                                const Handle<SceneObject>& transform);
    /// The part of the mesh to which such a place belongs, or -1.
    static int GetSubmeshIndexForTriangle(const Handle<Mesh>& mesh, int triangleIndex);

    // --- In the order of the list, with points and normals alone ------------------------------------------

    static std::optional<RayHit> Raycast(const ViewRay& ray, Points vertices, Triangles triangles);
    static List<RayHit> RaycastAll(const ViewRay& ray, Points vertices, Triangles triangles);
};

}  // namespace QProject
