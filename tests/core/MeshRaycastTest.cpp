/*
 * Sends a ray at a few triangles and checks which are hit, where, and in what order. The fixture
 * holds one shape in two forms, as plain lists of corners and indices and as a mesh with two
 * parts, so both kinds of call are measured against the same numbers.
 */
#include "core/util/MeshRaycast.h"

#include <gtest/gtest.h>

#include "engine/drawing/Camera.h"
#include "engine/drawing/Mesh.h"
#include "engine/math/Matrix4.h"
#include "engine/object/World.h"
#include "engine/physics/Collider.h"
#include "engine/session/Session.h"

namespace QProject {
namespace {

const ViewRay kAhead = {{}, Vector3::forward()};

/// Upright triangles ahead, the far one first, in two parts of 6 and 9 indices.
class MeshRaycastTest : public testing::Test {
protected:
    MeshRaycastTest() {
        // Sideways offset and distance of each triangle. The two at 50 are out of the ray's way,
        // which leaves 9, 5 and 7.
        const std::pair<float, float> places[] = {{0, 9}, {0, 5}, {50, 1}, {50, 2}, {0, 7}};
        for (const auto& [beside, ahead] : places) {
            for (const Vector2 corner : {Vector2{-1, -1}, Vector2{1, -1}, Vector2{0, 1}}) {
                triangles.push_back(std::uint32_t(corners.size()));
                corners.push_back({corner.x + beside, corner.y, ahead});
            }
        }
        MeshShape shape;
        for (const Vector3& corner : corners) shape.vertices.emplace_back().position = corner;
        shape.indices = triangles;
        shape.parts = {{0, 6}, {6, 9}};
        mesh.setShape(shape);
    }

    Session session;
    std::vector<Vector3> corners;
    std::vector<std::uint32_t> triangles;
    Mesh mesh;
    Handle<SceneObject> place = create("Place");
};

TEST_F(MeshRaycastTest, theNearestTriangleIsKnownByItsPlaceInTheList) {
    // The result is a place in the index list, not a triangle's number: the nearest one, at 5, is
    // second and begins at index 3.
    EXPECT_EQ(MeshRaycast::GetTriangleIndex(kAhead, mesh, place), 3);
    EXPECT_EQ(MeshRaycast::GetTriangleIndex({{}, Vector3::back()}, mesh, place), -1);
    // Part 0 owns indices 0 to 5 and part 1 owns 6 to 14, so 15 belongs to none.
    for (const auto& [index, part] : {std::pair(0, 0), {3, 0}, {6, 1}, {14, 1}, {15, -1}})
        EXPECT_EQ(MeshRaycast::GetSubmeshIndexForTriangle(mesh, index), part) << index;
    // With a matrix the nearest hit is returned, here 5 plus the shift of 10.
    const Matrix4 moved = Matrix4::placement({0, 0, 10}, {}, Vector3::one());
    EXPECT_EQ(MeshRaycast::Raycast(kAhead, corners, triangles, moved), (Vector3{0, 0, 15}));
}

TEST_F(MeshRaycastTest, theOthersComeInTheOrderOfTheList) {
    // Without a matrix the first hit in list order is returned, at 9, although the triangle at 5
    // is nearer.
    const auto first = MeshRaycast::Raycast(kAhead, corners, triangles);
    ASSERT_TRUE(first);
    EXPECT_EQ(first->point, (Vector3{0, 0, 9}));
    EXPECT_EQ(first->normal, Vector3::forward());
    List<float> ways;
    for (const RayHit& hit : MeshRaycast::RaycastAll(kAhead, corners, triangles)) ways.add(hit.point.z);
    EXPECT_EQ(ways, (List<float>{9, 5, 7}));
}

}  // namespace
}  // namespace QProject
