/*
 * Checks how a path built from child objects turns a fraction of its length into places,
 * directions and shares. The fixture opens a session and creates one object with a Path; the tests
 * add nodes as its children. They then read results back, also after a node or the path itself has
 * moved.
 */
#include "engine/path/Path.h"

#include <gtest/gtest.h>

#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "tests/math/Printing.h"

namespace {

using namespace engine;

class PathTest : public testing::Test {
protected:
    PathTest() { path = create("Path")->add<Path>(); }

    void addNodes(std::initializer_list<Vector3> places) {
        for (const Vector3& place : places) create("Node", path->object())->setPosition(place);
    }

    Session session;
    Handle<Path> path;
};

TEST_F(PathTest, fractionsCountByLength) {
    path->smooth = false;
    // The segments measure 1 and 3, so the first holds 1 / 4 of the length. Half the length is 2:
    // 1 up to the corner and 1 beyond it, at (1, 0, 1).
    addNodes({{0, 0, 0}, {0, 0, 1}, {3, 0, 1}});
    EXPECT_FLOAT_EQ(path->length(), 4);
    EXPECT_FLOAT_EQ(path->segmentShare(0), 0.25f);
    EXPECT_EQ(path->positionAt(0.5f), Vector3(1, 0, 1));
    EXPECT_EQ(path->positionAt(1.5f), Vector3(3, 0, 1));
    EXPECT_EQ(path->positionAt(-1), Vector3(0, 0, 0));
    EXPECT_EQ(path->rotationAt(0.5f), Quaternion::euler(0, 90, 0));

    path->closed = true;
    EXPECT_EQ(path->segmentCount(), 3);
    EXPECT_EQ(path->positionAt(1.25f), path->positionAt(0.25f));
}

TEST_F(PathTest, smoothPathsPassTheirNodesAtAnEvenPace) {
    addNodes({{0, 0, 0}, {1, 2, 0}, {5, 2, 0}, {6, 0, 3}});
    float passed = 0;
    for (int i = 0; i < 3; ++i) {
        EXPECT_LT(distance(path->positionAt(passed), path->nodePosition(i)), 0.01f);
        passed += path->segmentShare(i);
    }
    for (int i = 0; i < 100; ++i) {
        const float step = distance(path->positionAt(i / 100.0f), path->positionAt((i + 1) / 100.0f));
        // A step may be off by a twentieth, as length / 2000 is 5 % of length / 100.
        EXPECT_NEAR(step, path->length() / 100, path->length() / 2000);
    }
}

TEST_F(PathTest, followsMovedNodes) {
    path->smooth = false;
    addNodes({{0, 0, 0}, {0, 0, 2}});
    EXPECT_EQ(path->length(), 2);
    path->object().child(1)->setPosition({0, 0, 6});
    EXPECT_EQ(path->length(), 6);
    path->object().setPosition({10, 0, 0});
    EXPECT_EQ(path->positionAt(0.5f), Vector3(10, 0, 3));
}

TEST_F(PathTest, severalNodesMayStandAtOnePoint) {
    EXPECT_EQ(path->length(), 0);
    EXPECT_EQ(path->positionAt(0.5f), Vector3::zero());
    addNodes({{1, 0, 0}, {1, 0, 0}});
    EXPECT_EQ(path->positionAt(0.5f), Vector3(1, 0, 0));
    EXPECT_EQ(path->tangentAt(0.5f), Vector3::forward());
    // In x the nodes now stand at 1, 1, 4, 4, 4. The segments at both ends have no length, so the
    // tangents there must come from the one between.
    addNodes({{4, 0, 0}, {4, 0, 0}, {4, 0, 0}});
    EXPECT_EQ(path->positionAt(1), Vector3(4, 0, 0));
    EXPECT_EQ(path->tangentAt(1), Vector3::right());
    EXPECT_EQ(path->tangentAt(0), Vector3::right());
}

}  // namespace
