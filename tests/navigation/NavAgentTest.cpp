/*
 * Steps agents over small worlds built from boxes, advancing navigation by hand at a fixed frame
 * time so that results do not depend on the machine's clock. Each test opens a Session first,
 * since objects and navigation belong to it, and puts down its blocks before the ground is built,
 * because the ground is made from the solid triangles that exist at that moment. An order given to
 * an agent is usually carried out by a later advance, so the tests tell a pending path from one
 * that is there. Speeds and distances are checked against arithmetic on the agent's 3.5 units per
 * second.
 */
#include "engine/navigation/NavAgent.h"

#include <gtest/gtest.h>

#include <cstring>

#include "engine/navigation/NavLink.h"
#include "engine/navigation/NavObstacle.h"
#include "engine/session/Session.h"
#include "tests/math/Printing.h"
#include "tests/navigation/Arena.h"

namespace {

using namespace engine;

constexpr float kFrame = 1 / 60.0f;

// The position is set before the component is added, so the agent begins its life at that place.
// The reference stays good only as long as the agent's object lives, at most as long as the
// session.
NavAgent& agentAt(const Vector3& position) {
    const Handle<SceneObject> object = create("agent");
    object->setPosition(position);
    return *object->add<NavAgent>();
}

/// Frames until the test holds, at most a minute's.
template <class Test>
int framesUntil(Test test) {
    // The test is asked before the first advance, so 0 means that it held already and -1 that a
    // minute (3600 / 60 = 60 s) went by. Callers that expect more than 0 therefore rule out both a
    // state that was there from the start and a timeout.
    for (int frame = 0; frame < 3600; ++frame) {
        if (test()) return frame;
        navigation().advance(kFrame);
    }
    return -1;
}

void frames(int count) {
    for (int i = 0; i < count; ++i) navigation().advance(kFrame);
}

// The blocks form a room that is open to one side: the floor's top is at y = 0, the wall's face at
// z = 5 and the ceiling's underside at y = 4.
TEST(NavAgent, climbsOverAWallToTheCeilingWhileLinksJoinThem) {
    Session session;
    block({0, -0.5f, 0}, {10, 1, 10});
    block({0, 2, 5.5f}, {10, 4, 1});
    block({0, 4.5f, 0}, {10, 1, 10});
    for (const Vector3& up : {Vector3::up(), Vector3::back(), Vector3::down()}) {
        // One ground for each direction that counts as up: the floor, the wall's face, which looks
        // back along z, and the ceiling's underside. They are separate pieces, so without the
        // links no way leads from one to the next.
        navigation().add(buildNavGround(kOnWalls, solidTriangles(), up), up);
    }
    linkBetween({3, 0, 4.4f}, {3, 0.6f, 5});
    // It starts on the ceiling and ends on the wall, so the agent crosses it backwards, from end
    // to start.
    const Handle<NavLink> upper = linkBetween({-3, 4, 4.4f}, {-3, 3.4f, 5});
    NavAgent& agent = agentAt({0, 0, 0});
    agent.agentType = kOnWalls;
    const SceneObject& body = agent.object();

    const Vector3 overhead = {0, 4, 0};
    const NavPath path = navigation().path({}, overhead, kAllAreas, kOnWalls);
    EXPECT_EQ(path.status, NavPath::Status::Complete);
    // The start, two ends of the lower link, two ends of the upper one and the goal make six.
    // Corner 3 is thus where the way leaves the wall, at the upper link's end.
    ASSERT_EQ(path.corners.size(), 6);
    EXPECT_LT(distance(path.corners[3], {-3, 3.4f, 5}), 0.05f);

    agent.setDestination(overhead);
    frames(1);
    EXPECT_LT(distance(agent.destination(), overhead), 0.05f);
    // Halfway up the wall the agent must stand on its face: z stays at 5, up points away from the
    // wall, and the velocity has a part along y.
    ASSERT_GT(framesUntil([&] { return body.position().y > 2; }), 0);
    EXPECT_NEAR(body.position().z, 5, 0.05f);
    EXPECT_LT(angle(body.up(), Vector3::back()), 1);
    EXPECT_GT(agent.velocity.y, 0);
    ASSERT_GT(framesUntil([&] { return agent.link() == upper; }), 0);
    ASSERT_GT(framesUntil([&] { return distance(body.position(), overhead) < 0.05f; }), 0);
    EXPECT_LT(angle(body.up(), Vector3::down()), 1);

    // With the upper link off the floor cannot be reached from the ceiling, so the agent goes to
    // the nearest point that it can reach: straight above the goal, at height 4.
    upper->setEnabled(false);
    agent.setDestination({2, 0, 0});
    frames(300);
    EXPECT_LT(distance(body.position(), {2, 4, 0}), 0.05f);
}

TEST(NavAgent, walksToItsDestinationAndStopsThere) {
    Session session;
    Arena arena;
    NavAgent& agent = agentAt({0, 0.2f, -5});
    // Without a path the destination is the agent's own place on the ground, so the 0.2 that it
    // was put too high is gone.
    EXPECT_EQ(agent.destination(), (Vector3{0, 0, -5}));
    // The height of 1.5 is dropped too: the goal becomes the point of the floor below. The search
    // itself waits for the next advance, so the path is pending until then.
    EXPECT_TRUE(agent.setDestination({0, 1.5f, 5}));
    EXPECT_TRUE(agent.isPathPending());
    EXPECT_FALSE(agent.hasPath());
    frames(1);
    EXPECT_FALSE(agent.isPathPending());
    EXPECT_TRUE(agent.hasPath());
    EXPECT_EQ(agent.destination(), (Vector3{0, 0, 5}));
    EXPECT_EQ(agent.corners().last(), (Vector3{0, 0, 5}));

    float fastest = 0;
    // This local hides the function of the same name for the rest of the test. The highest speed
    // is gathered inside the condition because that runs once before each advance.
    const int frames = framesUntil([&] {
        fastest = std::max(fastest, agent.velocity.length());
        return !agent.hasPath();
    });
    // The way round the wall through the gap is about 24 units long, which takes 24 / 3.5 = 6.9 s
    // at full speed. The tolerance leaves room for starting and braking.
    EXPECT_NEAR(frames * kFrame, 24 / 3.5f, 1.5f);
    EXPECT_NEAR(fastest, 3.5f, 0.01f);
    EXPECT_LT(distance(agent.object().position(), {0, 0, 5}), 0.05f);
    // It comes from the gap near x = 10.5 to x = 0 while z grows by about 4, so it arrives facing
    // some 22 degrees off left.
    EXPECT_LT(angle(agent.object().forward(), Vector3::left()), 30);

    // The same again is no new search; another point is.
    agent.setDestination({0, 1.5f, 5});
    EXPECT_FALSE(agent.isPathPending());
    agent.setDestination({0, 1.5f, 6});
    EXPECT_TRUE(agent.isPathPending());
    agent.clearPath();
    EXPECT_FALSE(agent.isPathPending());
    // Once the path is cleared, the destination falls back to where the agent stands.
    EXPECT_EQ(agent.destination(), agent.object().position());
}

// The block is an island from x = 23 to 27, while the arena's floor ends at x = 15, with no link
// between them.
TEST(NavAgent, goesAsNearAsItCan) {
    Session session;
    block({25, -0.5f, 0}, {4, 1, 4});
    Arena arena;
    NavAgent& agent = agentAt({10, 0, 3});
    agent.setDestination({25, 0, 0});
    frames(1);
    EXPECT_TRUE(agent.isPathPartial());
    // After the search the destination is no longer the point asked for but the reachable one
    // nearest to it, at the floor's edge.
    EXPECT_NEAR(agent.destination().x, 14.7f, 0.3f);
    ASSERT_GT(framesUntil([&] { return !agent.hasPath(); }), 0);
    EXPECT_LT(distance(agent.object().position(), agent.destination()), 0.1f);
    // The same unreachable point starts no new search, although destination() now gives another
    // one. A caller may thus repeat its order in each frame without cost.
    agent.setDestination({25, 0, 0});
    EXPECT_FALSE(agent.isPathPending());
}

TEST(NavAgent, brakesWhenStoppedAndGoesOn) {
    Session session;
    Arena arena;
    NavAgent& agent = agentAt({-10, 0, 5});
    agent.acceleration = 7;
    agent.setDestination({10, 0, 5});
    // 1.5 s are ample for full speed, which takes 3.5 / 7 = 0.5 s, and leave most of the 20 units
    // still to go.
    frames(90);
    agent.stop();
    frames(15);
    // 15 frames are 0.25 s, so 3.5 - 1.75 = 1.75 is left. It takes 0.5 s to come to rest, hence
    // the 30 frames more before the position is noted.
    EXPECT_NEAR(agent.velocity.length(), 3.5f - 7 * 0.25f, 0.01f);
    frames(30);
    const Vector3 stopped = agent.object().position();
    frames(30);
    EXPECT_EQ(agent.object().position(), stopped);
    // Stopping keeps the path, so resume() needs no new destination.
    EXPECT_TRUE(agent.hasPath());
    agent.resume();
    EXPECT_GT(framesUntil([&] { return !agent.hasPath(); }), 0);
    EXPECT_NEAR(agent.object().position().x, 10, 0.05f);
}

TEST(NavAgent, keepsItsStoppingDistanceAndOffset) {
    Session session;
    Arena arena;
    NavAgent& agent = agentAt({0, 0, 5});
    agent.stoppingDistance = 2;
    agent.baseOffset = 0.5f;
    agent.setDestination({8, 0, 5});
    // Until this step the path is pending and hasPath() is false, so the wait below would end at
    // frame 0.
    frames(1);
    ASSERT_GT(framesUntil([&] { return !agent.hasPath(); }), 0);
    frames(30);
    // 8 - 2 = 6 along x. The offset lifts the object 0.5 above the ground that the agent walks on.
    EXPECT_NEAR(agent.object().position().x, 6, 0.1f);
    EXPECT_NEAR(agent.object().position().y, 0.5f, 1e-3f);
}

TEST(NavAgent, goesOnFromWhereverItsObjectIsPut) {
    Session session;
    Arena arena;
    NavAgent& agent = agentAt({0, 0, 5});
    agent.setDestination({8, 0, 5});
    frames(30);
    agent.object().setPosition({0, 0, -6});  // behind the wall
    EXPECT_TRUE(agent.isOnMesh());
    // The move is noticed as soon as the agent is asked, before any advance: the old path starts
    // on the other side of the wall and is of no use, but the destination is kept.
    EXPECT_TRUE(agent.isPathPending());
    frames(1);
    EXPECT_LT(distance(agent.object().position(), {0, 0, -6}), 0.2f);
    // Both conditions are needed, as there is no path while one is pending. More than 200 frames
    // prove the way round the wall: the straight 8 units would take about 140.
    EXPECT_GT(framesUntil([&] { return !agent.hasPath() && !agent.isPathPending(); }), 200);
    EXPECT_LT(distance(agent.object().position(), {8, 0, 5}), 0.05f);

    // Pushed a little in every frame it keeps its way.
    agent.setDestination({-8, 0, 5});
    frames(2);
    for (int i = 0; i < 60; ++i) {
        // 60 pushes of 0.02 add up to 1.2 units sideways. The path survives each of them, and more
        // than 0.5 must remain at the end, so the agent takes the pushes on instead of jumping
        // back.
        agent.object().move({0, 0, 0.02f}, Axes::World);
        frames(1);
        EXPECT_TRUE(agent.hasPath());
    }
    EXPECT_GT(agent.object().position().z, 5.5f);
}

TEST(NavAgent, offTheMeshItsOperationsDoNothing) {
    Session session;
    Arena arena;
    // Nine units above the floor is too far for the agent to find ground, so it must neither move
    // nor take orders.
    NavAgent& agent = agentAt({0, 9, 5});
    EXPECT_FALSE(agent.isOnMesh());
    EXPECT_FALSE(agent.setDestination({3, 0, 5}));
    agent.stop();
    // A stop given off the mesh is not remembered, so it cannot hold the agent back later.
    EXPECT_FALSE(agent.isStopped());
    frames(5);
    EXPECT_EQ(agent.object().position(), (Vector3{0, 9, 5}));
    EXPECT_FALSE(agent.warp({0, 9, 5}));
    // Half a unit above the floor is near enough: the warp succeeds and puts the object down at
    // height 0.
    EXPECT_TRUE(agent.warp({2, 0.5f, 5}));
    EXPECT_EQ(agent.object().position(), (Vector3{2, 0, 5}));
    EXPECT_TRUE(agent.isOnMesh());
    agent.setEnabled(false);
    EXPECT_FALSE(agent.isOnMesh());
    EXPECT_FALSE(agent.warp({2, 0.5f, 5}));
    // Switching on looks for ground at the new place, finds none and leaves the object exactly
    // where it is.
    agent.object().setPosition({1000, 1000, 1000});
    agent.setEnabled(true);
    frames(5);
    EXPECT_EQ(agent.object().position(), (Vector3{1000, 1000, 1000}));
}

TEST(NavAgent, pausesWhileItsObjectIsOff) {
    Session session;
    Arena arena;
    NavAgent& agent = agentAt({-5, 0, 5});
    agent.setDestination({5, 0, 5});
    frames(30);
    agent.object().setActive(false);
    frames(30);
    // Switching off drops the path but not the destination. As the object has not moved, the agent
    // looks for a way again once it is back on.
    EXPECT_FALSE(agent.hasPath());
    agent.object().setActive(true);
    EXPECT_GT(framesUntil([&] { return !agent.hasPath() && !agent.isPathPending(); }), 100);
    EXPECT_NEAR(agent.object().position().x, 5, 0.05f);

    // A pool hands it out again elsewhere: that is a new life.
    agent.setDestination({-5, 0, 5});
    agent.object().setActive(false);
    agent.object().setPosition({0, 0, -9});
    agent.object().setActive(true);
    // Moved while it was off, it forgets its destination, unlike above, and stays where it was
    // put.
    EXPECT_FALSE(agent.isPathPending());
    frames(5);
    EXPECT_EQ(agent.object().position(), (Vector3{0, 0, -9}));
}

TEST(NavAgent, writesOnlyWhatItShould) {
    Session session;
    Arena arena;
    NavAgent& agent = agentAt({0, 0, 5});
    agent.updatesPosition = agent.updatesRotation = false;
    agent.setDestination({5, 0, 5});
    frames(60);
    EXPECT_EQ(agent.object().position(), (Vector3{0, 0, 5}));
    EXPECT_EQ(agent.object().rotation(), Quaternion::identity());
    // The agent still walks inwardly: nextPosition() runs ahead while the object stays, so other
    // code can move the object itself.
    EXPECT_GT(agent.nextPosition().x, 1);
    // Switched on again it starts from its object.
    agent.updatesPosition = true;
    frames(1);
    // The lead of more than one unit is given up. Otherwise the object would jump to it in a
    // single frame.
    EXPECT_LT(agent.object().position().x, 0.2f);
}

TEST(NavAgent, takesAWayThatWasFound) {
    Session session;
    Arena arena;
    NavAgent& agent = agentAt({0, 0, -5});
    const NavPath path = navigation().path({0, 0, -5}, {0, 0, 5});
    // A ready path needs no search, so it is there at once, without an advance.
    EXPECT_TRUE(agent.setPath(path));
    EXPECT_TRUE(agent.hasPath());
    EXPECT_GT(framesUntil([&] { return !agent.hasPath(); }), 0);
    EXPECT_LT(distance(agent.object().position(), {0, 0, 5}), 0.05f);
    agent.warp({-12, 0, 12});
    // The path begins at z = -5, far from the new place, so it is refused, as is one that is
    // empty.
    EXPECT_FALSE(agent.setPath(path));
    EXPECT_FALSE(agent.setPath({}));
}

TEST(NavAgent, findsAnotherWayWhenItsOwnIsCut) {
    Session session;
    block({0, -0.5f, 0}, {30, 1, 30});
    // This wall is centred, from x = -10 to 10, so there is a gap at both ends. From x = 2 the
    // right one is nearer.
    block({0, 1, 0}, {20, 2, 1});
    Arena::build();
    NavAgent& agent = agentAt({2, 0, -5});
    agent.setDestination({2, 0, 5});
    frames(60);
    const Handle<SceneObject> prop = create("prop");
    prop->setPosition({12.5f, 1, 0});
    // It spans x = 9.5 to 15.5 and closes the right gap with the agent on its way there. Only the
    // left gap remains.
    prop->add<NavObstacle>()->size = {6, 2, 1};
    ASSERT_GT(framesUntil([&] { return !agent.hasPath() && !agent.isPathPending(); }), 0);
    EXPECT_LT(distance(agent.object().position(), {2, 0, 5}), 0.05f);
}

TEST(NavAgent, tellsWhenItCrossesALink) {
    Session session;
    block({20, -0.5f, 0}, {4, 1, 4});
    Arena arena;
    const Handle<NavLink> link = create("link")->add<NavLink>();
    // Off while its ends are filled in, so that it opens with both of them in place.
    link->setEnabled(false);
    link->start = create("start");
    link->end = create("end");
    link->start->setPosition({14, 0, 0});
    link->end->setPosition({19, 0, 0});
    link->setEnabled(true);
    NavAgent& agent = agentAt({12, 0, 3});
    frames(1);
    agent.setDestination({20, 0, 1});
    ASSERT_GT(framesUntil([&] { return bool(agent.link()); }), 0);
    EXPECT_EQ(agent.link(), link);
    // The link is given only during the crossing. Once it is empty again, the agent must be at the
    // far end, on the island.
    ASSERT_GT(framesUntil([&] { return !agent.link(); }), 0);
    EXPECT_NEAR(agent.object().position().x, 19, 0.1f);
    ASSERT_GE(framesUntil([&] { return !agent.hasPath(); }), 0);
    EXPECT_LT(distance(agent.object().position(), {20, 0, 1}), 0.05f);
}

// The boss walks along z = 5 straight over the standing agent. Neither gives way, as the one has
// the lowest number and the other has no order to move, so the zombie has to do all the dodging.
TEST(NavAgent, theLowerPriorityGoesFirst) {
    Session session;
    Arena arena;
    NavAgent& boss = agentAt({-5, 0, 5});
    NavAgent& zombie = agentAt({5, 0, 5});
    NavAgent& standing = agentAt({0, 0, 5});
    boss.priority = 0;
    zombie.priority = 100;  // taken as 99
    standing.priority = 1;
    boss.setDestination({5, 0, 5});
    zombie.setDestination({-5, 0, 5});
    float aside = 0;
    float nearest = 9;
    for (int i = 0; i < 240; ++i) {
        frames(1);
        EXPECT_NEAR(boss.object().position().z, 5, 0.01f);
        aside = std::max(aside, std::abs(zombie.object().position().z - 5));
        nearest = std::min(nearest, distance(boss.object().position(), zombie.object().position()));
    }
    EXPECT_GT(aside, 0.5f);
    EXPECT_GT(nearest, 0.8f);
    EXPECT_EQ(standing.object().position(), (Vector3{0, 0, 5}));
    EXPECT_NEAR(boss.object().position().x, 5, 0.05f);
}

/// Those who shuffle along think less often about their way; a queue must not lock or telescope for that.
TEST(NavAgent, aSlowCrowdQueuesThroughAGap) {
    Session session;
    block({13.5f, 1, 0}, {3, 2, 1});  // narrows the arena's gap: room for two side by side
    Arena arena;
    constexpr int kRows = 5, kColumns = 8;
    std::vector<NavAgent*> agents;
    for (int i = 0; i < kRows * kColumns; ++i) {
        NavAgent& agent = agentAt({5.0f + i % kColumns, 0, -3.0f - i / kColumns});
        agent.speed = 1;
        agent.radius = 0.4f;
        // The numbers run from 50 to 89, all different and below the cap of 99, so for any two
        // agents it is settled who goes first.
        agent.priority = 50 + i;
        agent.setDestination({2.0f + i % kColumns * 1.5f, 0, 13 - i / kColumns * 1.5f});
        agents.push_back(&agent);
    }
    float nearest = 9;
    int took = 0;
    const auto isThrough = [](NavAgent* agent) { return agent->object().position().z > 1; };
    // A locked queue ends the loop after 10,000 frames, about 167 s, and then fails the time limit
    // below. The distances are taken in each frame because agents might overlap for a moment only.
    for (; took < 10'000 && !std::ranges::all_of(agents, isThrough); ++took) {
        frames(1);
        for (std::size_t i = 0; i < agents.size(); ++i) {
            for (std::size_t j = 0; j < i; ++j) {
                nearest = std::min(nearest,
                                   distance(agents[i]->object().position(), agents[j]->object().position()));
            }
        }
    }
    EXPECT_LT(took * kFrame, 30);  // seconds; the last one alone would need 10
    EXPECT_GT(nearest, 0.65f);     // they touch at 0.8
}

TEST(NavAgent, aCrowdSpreadsOutAndRunsTheSameEveryTime) {
    const auto run = [] {
        Session session;
        Arena arena;
        std::vector<NavAgent*> agents;
        // Six by five agents 0.2 apart, so they overlap at the start and have to push each other
        // apart on the way.
        for (int i = 0; i < 30; ++i) agents.push_back(&agentAt({-12 + i % 6 * 0.2f, 0, 5 + i / 6 * 0.2f}));
        for (NavAgent* agent : agents) agent->setDestination({10, 0, 7});
        frames(600);
        std::vector<Vector3> places;
        for (NavAgent* agent : agents) places.push_back(agent->object().position());
        return places;
    };
    const std::vector<Vector3> places = run();
    int close = 0;
    for (std::size_t i = 0; i < places.size(); ++i) {
        EXPECT_LT(distance(places[i], {10, 0, 7}), 6);
        // Each pair counts once, 30 * 29 / 2 = 435 in all, and at most five may be nearer than 0.7
        // around the shared goal.
        for (std::size_t j = i + 1; j < places.size(); ++j) close += distance(places[i], places[j]) < 0.7f;
    }
    EXPECT_LE(close, 5);
    // The second run has a session of its own and is compared byte for byte, so even a difference
    // in the last bit fails. Its temporary vector lives until the end of this statement.
    EXPECT_EQ(std::memcmp(places.data(), run().data(), places.size() * sizeof(Vector3)), 0);
}

}  // namespace
