/*
 * Searches a list of triangles one by one for those a ray meets. NextHit does the scanning and can
 * resume behind an earlier hit; NearestHit and RaycastAll step through all hits with it, while the
 * Raycast that gives a RayHit stops at the first. Index -1 stands for a miss throughout. The
 * searches on a mesh or with a matrix move the vertices into the world first; the others expect
 * ray and points in the same space.
 */
#include "core/util/MeshRaycast.h"

#include <chrono>
#include <cmath>
#include <limits>
#include <vector>

#include "core/CDebug.h"
#include "engine/base/Format.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Mesh.h"
#include "engine/math/Matrix4.h"
#include "engine/object/SceneObject.h"
#include "engine/physics/Collider.h"

namespace QProject {

namespace {

/// How far along the ray it passes through the triangle; none when it doesn't, or starts there.
std::optional<float> RayIntersectsTriangle(const ViewRay& ray, const Vector3& a, const Vector3& b,
                                           const Vector3& c) {
    // The smallest float above zero, so the test on the volume turns away only zero itself: a ray
    // parallel to the plane, or a triangle without area.
    constexpr float kTiny = std::numeric_limits<float>::denorm_min();
    const Vector3 ab = b - a, ac = c - a, from = ray.origin - a;
    const Vector3 p = cross(ray.direction, ac), q = cross(from, ab);
    // Its sign tells from which side the ray comes. Only its size is tested, and dividing by it
    // cancels the sign, so both sides count.
    const float volume = dot(ab, p);
    if (std::abs(volume) < kTiny) return {};
    const float u = dot(from, p) / volume, v = dot(ray.direction, q) / volume;
    // The point is a + ab * u + ac * v, so u = 0.25 and v = 0.5 lie inside, and 0.6 with 0.5
    // outside. Asking for the opposite of "inside" also rejects NaN, which fails every comparison.
    if (!(u >= 0 && u <= 1 && v >= 0 && u + v <= 1)) return {};
    // Counted in lengths of the ray's direction, so it is a distance only when that has length 1.
    const float way = dot(ac, q) / volume;
    if (way > kTiny) return way;
    return {};
}

struct TriangleHit {
    int index = -1;  ///< where the triangle begins in the list
    float way = std::numeric_limits<float>::infinity();
};

/// The next triangle from that place in the list on that the ray meets; its index is -1 when there is none.
TriangleHit NextHit(const ViewRay& ray, MeshRaycast::Points points, MeshRaycast::Triangles triangles,
                    std::size_t from) {
    // One or two indices left over at the end form no triangle and are skipped; a start beyond the
    // end finds nothing.
    for (std::size_t i = from; i + 2 < triangles.size(); i += 3) {
        const auto way = RayIntersectsTriangle(ray, points[triangles[i]], points[triangles[i + 1]],
                                               points[triangles[i + 2]]);
        if (way) return {int(i), *way};
    }
    return {};
}

TriangleHit NearestHit(const ViewRay& ray, MeshRaycast::Points points, MeshRaycast::Triangles triangles) {
    TriangleHit nearest;
    for (TriangleHit hit = NextHit(ray, points, triangles, 0); hit.index >= 0;
         hit = NextHit(ray, points, triangles, std::size_t(hit.index) + 3)) {
        // Of two hits equally far away, the earlier in the list stays.
        if (hit.way < nearest.way) nearest = hit;
    }
    return nearest;
}

TriangleHit NearestHit(const ViewRay& ray, const Mesh& mesh, const SceneObject& transform) {
    const MeshShape& shape = mesh.shape();
    std::vector<Vector3> corners;
    corners.reserve(shape.vertices.size());
    // Each vertex is moved once, however many triangles share it. The indices still fit, as the
    // order is kept.
    for (const MeshVertex& vertex : shape.vertices) corners.push_back(transform.toWorld(vertex.position));
    return NearestHit(ray, corners, shape.indices);
}

std::optional<Vector3> PointOf(const ViewRay& ray, const TriangleHit& hit) {
    if (hit.index < 0) return {};
    return ray.origin + ray.direction * hit.way;
}

RayHit RecordOf(const ViewRay& ray, const TriangleHit& hit, MeshRaycast::Points points,
                MeshRaycast::Triangles triangles) {
    const auto corner = [&](int number) { return points[triangles[std::size_t(hit.index + number)]]; };
    RayHit record;
    // There is no point for a miss, so callers must check the index before they ask for a record.
    record.point = *PointOf(ray, hit);
    // Follows the order of the corners and isn't turned towards the ray, so it is the same from
    // either side.
    record.normal = cross(corner(1) - corner(0), corner(2) - corner(0)).normalized();
    return record;
}

}  // namespace

std::optional<Vector3> MeshRaycast::Raycast(const ViewRay& ray, const Handle<Mesh>& mesh,
                                            const Handle<SceneObject>& transform) {
    return PointOf(ray, NearestHit(ray, *mesh, *transform));
}

std::optional<Vector3> MeshRaycast::Raycast(const ViewRay& ray, Points vertices, Triangles triangles,
                                            const Matrix4& localToWorld) {
    using Clock = std::chrono::steady_clock;
    const auto began = Clock::now();
    std::vector<Vector3> corners;
    corners.reserve(vertices.size());
    for (const Vector3& vertex : vertices) corners.push_back(localToWorld.point(vertex));
    const std::optional<Vector3> point = PointOf(ray, NearestHit(ray, corners, triangles));
    // Whole milliseconds: 12.9 ms is logged as 0.012, and less than one as 0.
    const auto spent = std::chrono::duration_cast<std::chrono::milliseconds>(Clock::now() - began);
    CDebug::Log("<color=green>====Total time: " + toText(float(spent.count()) / 1000) + "</color>");
    return point;
}

int MeshRaycast::GetTriangleIndex(const ViewRay& ray, const Handle<Mesh>& mesh,
                                  const Handle<SceneObject>& transform) {
    return NearestHit(ray, *mesh, *transform).index;
}

int MeshRaycast::GetSubmeshIndexForTriangle(const Handle<Mesh>& mesh, int triangleIndex) {
    int number = 0;
    for (const MeshPart& part : mesh->shape().parts) {
        // Takes the parts as lying end to end in the index list. With parts of 6 and 9 indices,
        // place 7 is past the first, leaves 1 and belongs to part 1; 15 is past both and gives -1.
        // Check for a miss beforehand, since a negative place would count as part 0.
        if (triangleIndex < part.indexCount) return number;
        triangleIndex -= part.indexCount;
        ++number;
    }
    return -1;
}

std::optional<RayHit> MeshRaycast::Raycast(const ViewRay& ray, Points vertices, Triangles triangles) {
    // The first in the list, which need not be the nearest.
    const TriangleHit hit = NextHit(ray, vertices, triangles, 0);
    if (hit.index < 0) return {};
    return RecordOf(ray, hit, vertices, triangles);
}

List<RayHit> MeshRaycast::RaycastAll(const ViewRay& ray, Points vertices, Triangles triangles) {
    List<RayHit> hits;
    for (TriangleHit hit = NextHit(ray, vertices, triangles, 0); hit.index >= 0;
         hit = NextHit(ray, vertices, triangles, std::size_t(hit.index) + 3)) {
        hits.add(RecordOf(ray, hit, vertices, triangles));
    }
    return hits;
}

}  // namespace QProject
