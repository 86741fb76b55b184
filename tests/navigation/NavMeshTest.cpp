/*
 * Asks the navigation mesh directly, without agents: for the nearest point of ground, for paths,
 * and for the bytes that a ground is stored in. The first tests check the results against the
 * geometry of the blocks. The later ones change the mesh through obstacles, links and copies of a
 * saved template, where switching the object off must undo the effect. Where an obstacle or a link
 * has changed, a small helper advances navigation before it asks for a path, so that the change is
 * taken in.
 */
#include "engine/navigation/NavMesh.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>

#include "engine/assets/Assets.h"
#include "engine/base/Error.h"
#include "engine/base/Files.h"
#include "engine/navigation/NavLink.h"
#include "engine/navigation/NavObstacle.h"
#include "engine/session/Session.h"
#include "tests/math/Printing.h"
#include "tests/navigation/Arena.h"

namespace {

using namespace engine;

// The corners are joined by straight lines. A path with fewer than two has length 0.
float lengthOf(const NavPath& path) {
    float length = 0;
    for (int i = 1; i < path.corners.size(); ++i) length += distance(path.corners[i - 1], path.corners[i]);
    return length;
}

TEST(NavMesh, findsTheNearestPointInABall) {
    Session session;
    Arena arena;
    // The floor is 0.4 below the point: within a radius of 0.5, but not of 0.3 further down.
    EXPECT_EQ(*navigation().nearestPoint({3, 0.4f, 5}, 0.5f), (Vector3{3, 0, 5}));
    EXPECT_EQ(*navigation().nearestPoint({3, 4, 9}, 50), (Vector3{3, 0, 9}));
    EXPECT_FALSE(navigation().nearestPoint({3, 0.4f, 5}, 0.3f));
    // Beside the edge both distances count, so a box of that size is not enough.
    EXPECT_NEAR(navigation().nearestPoint({17, 0, 5}, 3)->x, 14.7f, 0.2f);
    // The edge is about 2.3 away sideways and the floor 1.9 down. Each is under 2.5, but together
    // they make about 3.0.
    EXPECT_FALSE(navigation().nearestPoint({17, 1.9f, 5}, 2.5f));
    // Inside the wall.
    EXPECT_NEAR(std::abs(navigation().nearestPoint({0, 0, 0.1f}, 2)->z), 0.8f, 0.15f);
    // No ground was built for agent type 5, and the floor is not of the wall area, so neither
    // question finds anything.
    EXPECT_FALSE(navigation().nearestPoint({3, 0, 5}, 1, kAllAreas, 5));
    EXPECT_FALSE(navigation().nearestPoint({3, 0, 5}, 1, 1 << kAreaWall));
    EXPECT_TRUE(navigation().nearestPoint({3, 0, 5}, 1, areaNamed("Humanoid")));
    // Comparisons with NaN are false, so a search that merely rejects what is too far would let
    // this through.
    EXPECT_FALSE(navigation().nearestPoint({std::numeric_limits<float>::quiet_NaN(), 0, 5}, 1));
}

TEST(NavMesh, leadsAroundWallsAndAsFarAsItCan) {
    Session session;
    block({50, -0.5f, 0}, {4, 1, 4});  // an island
    Arena arena;
    const NavPath around = navigation().path({0, 0, -5}, {0, 0, 5});
    EXPECT_EQ(around.status, NavPath::Status::Complete);
    EXPECT_EQ(around.corners.first(), (Vector3{0, 0, -5}));
    EXPECT_EQ(around.corners.last(), (Vector3{0, 0, 5}));
    // Even a way that touches the wall's corners at (10, ±0.5) has 10.97 + 1 + 10.97 = 22.9 units,
    // while the straight line through the wall has 10.
    EXPECT_GT(lengthOf(around), 22);
    EXPECT_LT(lengthOf(around), 26);

    const NavPath island = navigation().path({14, 0, -5}, {50, 0, 0});
    // The goal lies on ground that cannot be reached, which gives a partial path to the edge. A
    // goal with no ground near it, or a type without a mesh, fails outright.
    EXPECT_EQ(island.status, NavPath::Status::Partial);
    EXPECT_NEAR(island.corners.last().x, 14.7f, 0.3f);
    EXPECT_EQ(navigation().path({0, 0, 5}, {0, 30, 5}).status, NavPath::Status::Failed);
    EXPECT_EQ(navigation().path({0, 0, 5}, {1, 0, 5}, kAllAreas, 3).status, NavPath::Status::Failed);
}

TEST(NavMesh, keepsToTheHeightOfSlopesAndFloorsAboveEachOther) {
    Session session;
    block({0, -0.5f, 0}, {30, 1, 30});
    block({0, 0, 10}, {4, 1, 16}, -30);   // a ramp that rises from the floor
    block({0, 5.75f, -8}, {8, 0.5f, 8});  // a floor above
    Arena::build();
    for (const float z : {8.0f, 9.5f, 11.0f, 13.0f}) {
        const float ramp =
            0.5f / std::cos(30 * kRadiansPerDegree) + (z - 10) * std::tan(30 * kRadiansPerDegree);
        // The ramp's top is at 0.58 + (z - 10) * 0.58. That gives -0.58 at z = 8 and 0.29 at 9.5,
        // too near the floor to tell the two apart, so the check works on 1.15 at z = 11 and 2.31
        // at 13.
        if (ramp < 0.5f) continue;
        const std::optional<Vector3> found = navigation().nearestPoint({0, ramp, z}, 1);
        ASSERT_TRUE(found) << z;
        EXPECT_NEAR(found->y, ramp, 0.12f) << z;
    }
    // From 5.5 the upper floor's top is 0.5 away and the lower floor out of reach. From height 1
    // it is the other way round, so neither floor may hide the other.
    EXPECT_NEAR(navigation().nearestPoint({0, 5.5f, -8}, 3)->y, 6, 1e-5f);
    EXPECT_NEAR(navigation().nearestPoint({0, 1, -8}, 3)->y, 0, 1e-5f);
}

TEST(NavMesh, obstaclesCutItWhileTheyAreOn) {
    Session session;
    Arena arena;
    const Handle<SceneObject> door = create("door");
    door->setPosition({12.5f, 1, 0});
    const Handle<NavObstacle> obstacle = door->add<NavObstacle>();
    // From x = 9.5 to 15.5 it fills the whole gap, but it is just 0.3 thick. Turned by 90 degrees
    // it leaves room on both sides.
    obstacle->size = {6, 2, 0.3f};
    obstacle->cuts = false;
    const auto status = [] {
        navigation().advance(0.02f);
        return navigation().path({0, 0, -5}, {0, 0, 5}).status;
    };
    // An obstacle that does not cut leaves the mesh, and so the path, as it was.
    EXPECT_EQ(status(), NavPath::Status::Complete);
    obstacle->cuts = true;
    EXPECT_EQ(status(), NavPath::Status::Partial);
    door->setEulerAngles({0, 90, 0});
    EXPECT_EQ(status(), NavPath::Status::Complete);
    door->setEulerAngles({0, 0, 0});
    EXPECT_EQ(status(), NavPath::Status::Partial);
    door->setActive(false);
    EXPECT_EQ(status(), NavPath::Status::Complete);
}

TEST(NavMesh, linksAreOpenWhileTheyAreOn) {
    Session session;
    block({20, -0.5f, 0}, {4, 1, 4});
    Arena arena;
    const Handle<SceneObject> object = create("link");
    // Off until both ends are set, because a link takes its ends when it is switched on.
    object->setActive(false);
    const Handle<NavLink> link = object->add<NavLink>();
    link->start = create("start");
    link->end = create("end");
    link->start->setPosition({14, 0, 0});
    link->end->setPosition({19, 0, 0});
    const auto status = [](const Vector3& from, const Vector3& to) {
        navigation().advance(0.02f);
        return navigation().path(from, to).status;
    };
    const Vector3 here{12, 0, 5};
    const Vector3 there{20, 0, 1};
    EXPECT_EQ(status(here, there), NavPath::Status::Partial);
    object->setActive(true);
    EXPECT_EQ(status(here, there), NavPath::Status::Complete);
    // The link carries both ways, though it has a start and an end.
    EXPECT_EQ(status(there, here), NavPath::Status::Complete);
    // This moves the end marker onto the arena's own floor, yet the island can still be reached: a
    // link that is on keeps the ends it had when it was switched on.
    link->end->setPosition({0, 0, 9});
    EXPECT_EQ(status(here, there), NavPath::Status::Complete);
    object->setActive(false);
    EXPECT_EQ(status(here, there), NavPath::Status::Partial);
}

TEST(NavMesh, copiesOfItsTemplateAddIt) {
    RunProfile profile;
    profile.contentFolder = createTemporaryFolder();
    {
        // The first session saves the mesh and ends, so the second can get it from the content
        // folder alone.
        Session session(profile);
        block({0, -0.5f, 0}, {30, 1, 30});
        saveNavMesh("Yard", 0);
    }
    Session session(profile);
    const Handle<SceneObject> original = load<SceneObject>("NavMesh/Data/Yard/Walker");
    ASSERT_TRUE(original);
    // Loading the template adds no ground. That takes a living copy, and the ground goes when the
    // copy is switched off or destroyed.
    EXPECT_FALSE(navigation().nearestPoint({}, 1));
    const Handle<SceneObject> copy = world().copy(original);
    EXPECT_TRUE(navigation().nearestPoint({}, 1));
    copy->setActive(false);
    EXPECT_FALSE(navigation().nearestPoint({}, 1));
    copy->setActive(true);
    EXPECT_TRUE(navigation().nearestPoint({}, 1));
    destroy(copy);
    EXPECT_FALSE(navigation().nearestPoint({}, 1));
    removePath(profile.contentFolder);
}

TEST(NavMesh, brokenFilesAreRefused) {
    Session session;
    block({0, -0.5f, 0}, {3, 1, 3});
    const std::vector<std::uint8_t> whole = buildNavGround(0, solidTriangles()).write();
    // The unchanged bytes must pass, and each case below starts from them again, so a refusal
    // comes from that one change.
    EXPECT_NO_THROW(NavGround::read(whole));
    // One byte too few and one too many are both refused: the length has to match exactly.
    std::vector<std::uint8_t> changed(whole.begin(), whole.end() - 1);
    EXPECT_THROW(NavGround::read(changed), FormatError);
    changed = whole;
    changed.push_back(0);
    EXPECT_THROW(NavGround::read(changed), FormatError);
    changed = whole;
    changed[4] = 99;  // agent type
    EXPECT_THROW(NavGround::read(changed), FormatError);
    changed = whole;
    changed[30] = 0xff;  // number of levels
    EXPECT_THROW(NavGround::read(changed), FormatError);
    EXPECT_THROW(NavGround::read({}), FormatError);
}

}  // namespace
