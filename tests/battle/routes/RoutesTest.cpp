/*
 * Each test builds a small scene in a running session, lets frames pass and compares where things
 * are with values worked out by hand. Ways are objects whose children are the points, in order,
 * and a route, spline or parabola is made from them. Movers need frames to get anywhere, so their
 * tests set the fields first and call Pass afterwards. Tests of pure geometry ask the curves
 * directly and need no frame.
 */
#include <gtest/gtest.h>

#include "battle/scene/markers/ButcherPlaces.h"
#include "battle/scene/motion/Fidgets.h"
#include "battle/scene/motion/ParabolMotion.h"
#include "battle/scene/motion/SplineRiders.h"
#include "battle/scene/motion/ZigZagPathHelper.h"
#include "battle/scene/routes/MovingOnQRoute.h"
#include "battle/scene/routes/RovivuWayPoint.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/World.h"
#include "engine/path/Path.h"
#include "engine/physics/Collider.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "tests/math/Printing.h"

namespace QProject {
namespace {

class RoutesTest : public testing::Test {
protected:
    // The children are named by their number, 0, 1, 2, so the order of the list is the order of
    // the way.
    static Handle<SceneObject> Through(std::initializer_list<Vector3> places) {
        const Handle<SceneObject> way = create("Way");
        for (const Vector3& place : places)
            create(std::to_string(way->childCount()), way)->setPosition(place);
        return way;
    }
    // The turn of 90 degrees makes the point look along +x, so jumps from it go that way.
    // ActionType is set before the path is added. The path is returned, and its way point can be
    // reached through the same object.
    static Handle<WayPointPath> JumpAt(const Vector3& place, int action) {
        const Handle<SceneObject> point = create("Point");
        point->place(place, Quaternion::euler(0, 90, 0));
        point->add<RovivuWayPoint>()->ActionType = action;
        return point->add<WayPointPath>();
    }
    static void ExpectAt(const Vector3& found, const Vector3& wanted, float within = 0.01f) {
        EXPECT_LT(distance(found, wanted), within) << testing::PrintToString(found);
    }
    // Runs whole frames until the clock has reached the end, so it can overshoot by a part of a
    // frame. That is why positions after it are compared with a wide tolerance.
    void Pass(float seconds) {
        for (const float end = clock().time() + seconds; clock().time() < end;) session.frame();
    }

    // The test framework builds a new fixture for each test, so each one begins with a session of
    // its own.
    Session session;
};

TEST_F(RoutesTest, aMoverGoesAtItsSpeedAndArrivesOnce) {
    const Handle<SceneObject> way = Through({{0, 0, 0}, {10, 0, 0}});
    way->add<Path>();
    const Handle<MovingOnQRoute> mover = create("Camera")->add<MovingOnQRoute>();
    mover->Route = way->add<QRoute>();
    // A route has no samples until CalculateSegments has run, and counts as invalid before.
    EXPECT_FALSE(mover->Route->isValid());
    mover->Route->CalculateSegments();
    // The argument is a share of the route, not a distance. One half falls exactly on sample 16,
    // and 7 is cut to the end of the way.
    EXPECT_EQ(mover->Route->GetPositionOnRoute(0.5f), mover->Route->positions[16]);
    EXPECT_EQ(mover->Route->GetPositionOnRoute(7), Vector3(10, 0, 0));

    int arrivals = 0;
    mover->OnFinishedQRoute.add([&] { ++arrivals; });
    mover->Speed = 5;
    mover->AutoBrake = true;
    mover->Accelerate = 5;
    mover->MinSpeed = 1;
    Pass(1);
    // From rest at 5 per second squared, the first second covers 5 / 2 = 2.5 units.
    ExpectAt(mover->object().position(), {2.5f, 0, 0}, 0.2f);
    ExpectAt(mover->object().forward(), Vector3::right());
    // The end is reached well within these three seconds, so the time left over shows that the
    // arrival is not told again.
    Pass(3);
    EXPECT_EQ(arrivals, 1);
    EXPECT_NEAR(mover->curSpeed, 3.9f, 0.25f);  // braked over the last metre: the root of 25 - 2 * 5
}

TEST_F(RoutesTest, aJumpIsPulledTowardsItsMiddleNodesAndAClimbMeetsThem) {
    const Handle<WayPointPath> low = JumpAt({0, 1, 0}, 0);
    // The last two arguments are empty and do not become the middle nodes: for action 0 those are
    // worked out from start and end, here at 40 and 80 percent of the 3 units across.
    low->AutoGenerateNode({0, 1, 0}, {3, 0, 0}, {}, {});
    EXPECT_EQ(low->Height, 2);
    ExpectAt(low->GetMid1Position(), {1.2f, 1.5f, 0});
    ExpectAt(low->GetMid2Position(), {2.4f, 0.5f, 0});
    // A single segment means that the middle nodes only pull at the curve. The first one is 1.5
    // high, but the curve itself peaks at about 1.14.
    EXPECT_EQ(low->SplineRef->segmentCount(), 1);
    for (float t = 0; t < 1; t += 0.05f) EXPECT_LT(low->SplineRef->positionAt(t).y, 1.2f);

    const Handle<WayPointPath> high = JumpAt({0, 5, 0}, 0);
    high->AutoGenerateNode({0, 5, 0}, {4, 0, 0}, {}, {});
    // A drop of 5 puts the first node 1.5 above the start, where the drop of 1 gave only 0.5.
    EXPECT_NEAR(high->Force, 3.427f, 0.01f);
    ExpectAt(high->GetMid1Position(), {1.384f, 6.5f, 0});
    ExpectAt(high->GetMid2Position(), {2.941f, 3, 0});

    const Handle<WayPointPath> wall = JumpAt({}, 1);
    wall->AutoGenerateNode({}, {2, 0, 0}, {0, 0.1f, 0}, {2, 0.2f, 0});
    EXPECT_NEAR(wall->GetLength(), 2.6f, 0.001f);

    const Handle<WayPointPath> attack = JumpAt({}, 3);
    attack->AutoGenerateNode({}, {2, 0, 0}, {}, {});
    // Action 3 builds no spline at all, so the handle stays empty.
    EXPECT_FALSE(attack->SplineRef);
}

TEST_F(RoutesTest, aJumpDownLandsJustAboveTheGround) {
    const Handle<SceneObject> ground = create("Ground");
    ground->setLayer(kLayerGround);
    // The box is 1 high and centred at -0.5, so its upper face lies at height 0 and the landing at
    // 0.075 is just above it.
    ground->setPosition({0, -0.5f, 0});
    ground->add<BoxCollider>()->setSize({20, 1, 20});
    const JumpPathInfo jump = JumpAt({0, 12, 0}, 0)->object().component<RovivuWayPoint>()->GetJumpPathInfo();
    ExpectAt(jump.jumpCurve.p0, {-1, 8, 0});  // a high one
    // The curve begins at the way point itself and not at p0, which lies behind it and only shapes
    // the curve.
    ExpectAt(jump.jumpCurve.GetPoint(0), {0, 12, 0});
    ExpectAt(jump.jumpCurve.GetPoint(1), {2, 0.075f, 0}, 0.03f);
    // Steps of a quarter give the points at 0, 0.25, 0.5, 0.75 and 1. A step of 0 would never get
    // to the end, so it gives no points.
    EXPECT_EQ(JumpingCurveFactory::GetJumpPointsFromCurve(jump.jumpCurve, 0.25f).size(), 5);
    EXPECT_TRUE(JumpingCurveFactory::GetJumpPointsFromCurve(jump.jumpCurve, 0).empty());
}

TEST_F(RoutesTest, parabolasPassTheirPoints) {
    const struct {
        // The first arc is symmetrical, so half its length is its top. In the second, all three
        // points lie on one line, and the middle of the length is at 2 although the point passed
        // is at 1. The third ends where it starts, going straight up and down again.
        Vector3 over, end, halfWay;
    } cases[] = {
        {{2, 3, 0}, {4, 0, 0}, {2, 3, 0}}, {{1, 0, 0}, {4, 0, 0}, {2, 0, 0}}, {{0, 3, 0}, {}, {0, 3, 0}}};
    for (const auto& one : cases) {
        ParabolMotion::Parabola3D arc;
        arc.Set({}, one.over, one.end);
        ExpectAt(arc.GetPositionAtLength(arc.Length / 2), one.halfWay);
    }

    const Handle<ParabolMotion> motion = create("Stone")->add<ParabolMotion>();
    // Five points make two parabolas that share the third point. The second one, number 1, has its
    // top at the fourth point, 9 across and 4 high.
    motion->ParabolaRoot = Through({{0, 0, 0}, {3, 4, 0}, {6, 0, 0}, {9, 4, 0}, {12, 0, 0}});
    motion->Speed = 10;
    Pass(1.5f);
    ExpectAt(motion->object().position(), {9, 4, 0}, 0.3f);
    ExpectAt(motion->getHighestPoint(1), {9, 4, 0});
    Pass(1);
    EXPECT_FALSE(motion->Animation);
    // Two points are too few for a parabola, which takes three.
    EXPECT_THROW(ParabolMotion::ParabolaFly(*Through({{}, {}})), std::exception);
}

TEST_F(RoutesTest, aZigZagWeavesAndKeepsAwayFromItsEnds) {
    const Handle<ZigZagPathHelper> helper = create("Deer")->add<ZigZagPathHelper>();
    helper->GenerateZigZagPath({{0, 0, 0}, {0, 0, 10}, {1, 0, 10}});
    // The calls below walk through these four points, so a wrong count ends the test here.
    ASSERT_EQ(helper->zigZagPath.size(), 4);
    // The points lie 1 to either side of the line by turns, and 2.5 apart along it. Each call
    // moves on to the next, so the call without a check skips the third.
    ExpectAt(helper->GetNextZigZagPoint(), {1, 0, 4.232f});
    ExpectAt(helper->GetNextZigZagPoint(), {-1, 0, 6.732f});
    helper->GetNextZigZagPoint();
    ExpectAt(helper->GetNextZigZagPoint(), {0, 0, 10});
}

TEST_F(RoutesTest, anEffectHasItsTrailOnEveryRun) {
    const Handle<TestSpline> effect = create("Effect")->add<TestSpline>();
    effect->TestThuNe = Through({{}, {4, 0, 0}})->add<Path>();
    effect->ParTest = create("Sparks")->add<ParticleSystem>();
    effect->TrailUan = effect->ParTest->object().add<TrailRenderer>();
    // Set before the first frame, so the first run starts without a call of PlayEF.
    effect->playOnAwake = true;
    Pass(1.5f);
    EXPECT_FALSE(effect->Play || effect->ParTest->isEmitting());
    // After the run the particles are back at the beginning, ready for the next one.
    ExpectAt(effect->ParTest->object().position(), {});
    effect->PlayEF();
    Pass(0.5f);
    // Halfway along 4 units after half a second. The trail is looked at in this second run,
    // because the end of the first must not leave it switched off.
    ExpectAt(effect->ParTest->object().position(), {2, 0, 0}, 0.2f);
    EXPECT_EQ(effect->TrailUan->time, 1);
    // Ping-pong turns back at the upper end: 1.25 is 0.25 past 1, which leaves 0.75.
    EXPECT_FLOAT_EQ(SplineAnimatorCamera::WrapValue(1.25f, 0, 1, SplineAnimatorCamera::WrapMode::PingPong),
                    0.75f);
}

TEST_F(RoutesTest, thePlayersHeadingIsMirrored) {
    const Handle<SceneObject> player = create("MainPlayer", create("Battle")), sign = create("Sign");
    player->setLayer(kLayerPlayer);
    player->setEulerAngles({0, 30, 0});
    sign->add<MatchAndInvertPlayerYRotation>();
    Pass(1.1f);
    // A heading of 30 becomes -30, which reads as 330.
    EXPECT_NEAR(sign->eulerAngles().y, 330, 0.01f);
}

TEST_F(RoutesTest, theButchersFirstPlacesStay) {
    const Handle<ButcherMovement> first = create("First")->add<ButcherMovement>();
    const Handle<SceneObject> second = create("Second");
    second->add<ButcherMovement>();
    // The second component removes its whole object, so the handle to it turns empty, while the
    // instance stays the first one.
    EXPECT_FALSE(second);
    EXPECT_EQ(ButcherMovement::instance(), first);
}

}  // namespace
}  // namespace QProject
