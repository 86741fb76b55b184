/*
 * Obstacles are struck by zombies, doors opened by the player and windows and tubes broken, each
 * through one direct call. After that the session runs a counted number of frames, about sixty to
 * a second, and the test looks at angles, places and states. Counts just before and just after a
 * moment pin down when something ends. Two helpers build the obstacles and door wings by hand,
 * while the fence comes from its real prefab.
 */
#include <gtest/gtest.h>

#include "battle/scene/objects/ObjDoor.h"
#include "battle/scene/objects/ObjTube.h"
#include "battle/scene/objects/ObjWindow.h"
#include "battle/scene/objects/ObstacleDoor.h"
#include "battle/scene/objects/ObstacleFence.h"
#include "battle/scene/objects/ObstaclePrisonDoor.h"
#include "battle/scene/objects/ObstacleScrollDoor.h"
#include "engine/assets/Assets.h"
#include "engine/object/World.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/tween/TweenComponent.h"
#include "tests/data/PlayerTest.h"
#include "tests/support/ErrorWatch.h"

namespace QProject {
namespace {

class Obstacles : public PlayerTest {
protected:
    ErrorWatch errors;

    // The collider and the shaking tween are on the object before the obstacle itself is added.
    // The caller picks the property to be shaken. A shake of 0.1 seconds lasts about six frames,
    // which keeps the tests short.
    template <class Kind>
    static Handle<Kind> Make(TweenedProperty shaken) {
        const Handle<SceneObject> object = create("Obstacle");
        object->add<BoxCollider>();
        const Handle<TweenComponent> shake = tweenComponent(*object, shaken);
        shake->style = TweenStyle::BackAndForth;
        const Handle<Kind> obstacle = object->add<Kind>();
        obstacle->shakeeffect = shake;
        obstacle->TimeShake = 0.1f;
        return obstacle;
    }
    // The leaf starts at the given angle. The front marker stands at z = 1 and the other at 0, so
    // a place with a large z is in front. The angle for opening from behind is 180, unlike those
    // the tests pass for the front, so the result shows which side was chosen.
    static Handle<ObjDoor> MakeWing(float angle, int fromFront) {
        const Handle<SceneObject> object = create("Door");
        const Handle<ObjDoor> wing = object->add<ObjDoor>();
        wing->collider = object->add<BoxCollider>();
        wing->door = create("Leaf", object);
        wing->door->setLocalEulerAngles({0, angle, 0});
        wing->front = create("Front", object);
        wing->front->setPosition({0, 0, 1});
        wing->behide = create("Behind", object);
        wing->openFromFront = fromFront;
        wing->openFromBehide = 180;
        return wing;
    }
};

TEST_F(Obstacles, theShippedFenceRattlesAndThenFallsOver) {
    const Handle<SceneObject> ground = create("Ground");
    ground->add<BoxCollider>()->setSize({20, 1, 20});
    ground->setPosition({0, -0.5f, 0});
    // A copy is struck, so the loaded prefab itself stays as it is.
    const Handle<SceneObject> planks = world().copy(load<SceneObject>("Prefabs/Street/Fence"));
    const Handle<ObstacleFence> fence = planks->component<ObstacleFence>();
    session.frame();
    EXPECT_EQ(planks->tag(), "fence");

    // The number that comes with a blow does not decide: 1000 leaves the fence standing, and the
    // third blow fells it with 0.
    fence->AttackByRovivu(1000);
    // The rattle ends between frame 17 and frame 20, at about 0.3 seconds.
    session.frames(17);
    EXPECT_TRUE(fence->shakeeffect->isEnabled());
    session.frames(3);
    EXPECT_FALSE(fence->shakeeffect->isEnabled());
    EXPECT_EQ(fence->State, ObstacleState::Normal);

    // Two blows within one frame both count.
    fence->AttackByRovivu(0);
    fence->AttackByRovivu(0);
    EXPECT_EQ(fence->State, ObstacleState::Down);
    EXPECT_EQ(fence->HitCountToDown, 0);
    session.frames(180);
    // The up vector has turned from +y to +z, so the fence has tipped over by a quarter turn.
    EXPECT_NEAR(planks->up().z, 1, 0.05f) << "it lies flat, away from the zombies";
}

TEST_F(Obstacles, bothWingsOfADoorOpenAndCanBeClosedAgain) {
    const auto left = Make<ObstacleDoor>(TweenedProperty::Rotation);
    const auto right = Make<ObstacleDoor>(TweenedProperty::Rotation);
    // Each wing knows the other, and one blow on the left brings both down. The two target angles
    // differ, so that a wing that took the other's angle would be noticed.
    left->otherDoor = right;
    right->otherDoor = left;
    left->TimeOpen = right->TimeOpen = 0.5f;  // longer than a shake
    left->OpenRot = {0, 80, 0};
    right->OpenRot = {0, 70, 0};
    session.frame();
    left->AttackByRovivu(1);
    // Opening takes 30 frames and a shake about 6, so 40 cover both even if one follows the other.
    session.frames(40);
    EXPECT_NEAR(left->object().localEulerAngles().y, 80, 0.01f);
    EXPECT_NEAR(right->object().localEulerAngles().y, 70, 0.01f);
    EXPECT_EQ(right->State, ObstacleState::Down);

    // No frame runs after this call, so angle, state, hit count and collider must all be restored
    // at once.
    left->ResetState();
    EXPECT_NEAR(left->object().localEulerAngles().y, 0, 0.01f);
    EXPECT_EQ(left->State, ObstacleState::Normal);
    EXPECT_EQ(left->HitCountToDown, 1);
    EXPECT_TRUE(left->object().component<BoxCollider>()->isEnabled());
}

TEST_F(Obstacles, barsSlideAsideAndShuttersRollUpOrFall) {
    const auto bars = Make<ObstaclePrisonDoor>(TweenedProperty::Position);
    bars->moveTarget = {2, 0, 0};
    bars->TimeOpen = 0.5f;
    const auto rolled = Make<ObstacleScrollDoor>(TweenedProperty::Rotation);
    // A second tween on the same object. It moves the position while the shake turns the rotation,
    // so the two do not write over each other.
    rolled->scrollup = tweenComponent(rolled->object(), TweenedProperty::Position);
    rolled->scrollup->to = {0, 3, 0, 0};
    const auto torn = Make<ObstacleScrollDoor>(TweenedProperty::Rotation);
    torn->useForce = true;
    torn->forDir = create("Push");
    // The sheet is a child with only a collider. Its body, with a mass of 75, is added when the
    // shutter is torn off.
    torn->PhysicsCol = create("Sheet", torn->object())->add<BoxCollider>();
    // Half a second without a blow shows that the roll-up does not start by itself.
    session.frames(30);
    EXPECT_EQ(rolled->object().position().y, 0);

    bars->AttackByRovivu(1);
    rolled->AttackByRovivu(1);
    torn->AttackByRovivu(1);
    session.frames(70);
    EXPECT_EQ(bars->object().position().x, 2);
    EXPECT_EQ(rolled->object().position().y, 3);
    EXPECT_EQ(torn->PhysicsCol->object().component<Body>()->mass, 75);
    // There is no ground in this scene, so the torn sheet falls freely and is soon below -1.
    EXPECT_LT(torn->PhysicsCol->object().position().y, -1);
}

TEST_F(Obstacles, aDoubleDoorOpensAwayFromThePlayerByTheShortWay) {
    // From 350 to 10 the short way is 20 degrees over zero, not 340 back.
    const Handle<ObjDoor> left = MakeWing(350, 10), right = MakeWing(0, 90);
    left->otherDoor = right;
    right->otherDoor = left;
    left->OpenDoorFrom({0, 0, 2}, 1);
    // From behind, the target would be 180. The call must change nothing, or the leaf would miss
    // the 10 expected below.
    left->OpenDoorFrom({0, 0, -2}, 1);  // it is open already
    session.frames(8);                  // 20 degrees at 180 a second
    EXPECT_NEAR(left->door->localEulerAngles().y, 10, 0.01f);
    // After 8 frames the right wing has turned about 24 of its 90 degrees. It needs 30 frames, and
    // 32 have passed at the second check.
    EXPECT_LT(right->door->localEulerAngles().y, 89);
    session.frames(24);
    EXPECT_NEAR(right->door->localEulerAngles().y, 90, 0.01f);

    const Handle<ObjDoor> third = MakeWing(0, 90);
    // With 0 as the second argument the door does not turn gradually but is open within two
    // frames. This wing has no other door, which must do no harm.
    third->OpenDoorFrom({0, 0, 2}, 0);  // by a player who stands still
    session.frames(2);
    EXPECT_NEAR(third->door->localEulerAngles().y, 90, 0.01f);
}

TEST_F(Obstacles, windowsBreakOnlyHeadOnAndTakeTheirEffectsInTurn) {
    const Handle<SceneObject> effects = create("Effects"), zombie = create("Zombie");
    // Three windows share two effects, so the order is A, B and then A again.
    const Handle<SceneObject> turns[] = {create("A", effects), create("B", effects)};
    for (int i = 0; i < 3; ++i) {
        const Handle<ObjWindow> window = create("Window")->add<ObjWindow>();
        // The windows stand at 1, 2 and 3, so an effect left at the origin cannot pass for one
        // that was taken.
        window->object().setPosition({float(i + 1), 0, 0});
        window->EffectRoot = effects;
        window->checkDir = true;
        // At 90 degrees the zombie goes along the window, and with checkDir set that does not
        // break it. At 180 it faces the window.
        zombie->setLocalEulerAngles({0, 90, 0});
        window->Broken(zombie);
        EXPECT_TRUE(window->object().isActive());
        zombie->setLocalEulerAngles({0, 180, 0});
        window->Broken(zombie);
        // A broken window must not take another effect, or the turns would be shifted for the next
        // one.
        window->Broken(zombie);
        EXPECT_FALSE(window->object().isActive());
        EXPECT_EQ(turns[i % 2]->position().x, i + 1);
    }
}

TEST_F(Obstacles, aTubeHoldsForAMomentEvenIfItsZombieIsGone) {
    const Handle<ObjTube> tube = create("Tube")->add<ObjTube>();
    tube->ShowObj = create("Shards");
    // Hidden beforehand, so that its being active at the end can only come from the tube.
    tube->ShowObj->setActive(false);
    const Handle<SceneObject> zombie = create("Zombie");
    tube->Broken(zombie, 0.5f);
    // The tube has to finish its wait without the zombie. Half a second is 30 frames, and the
    // checks stand at 28 and 32.
    destroy(zombie);
    session.frames(28);
    EXPECT_TRUE(tube->object().isActive());
    session.frames(4);
    EXPECT_FALSE(tube->object().isActive());
    EXPECT_TRUE(tube->ShowObj->isActive());
}

}  // namespace
}  // namespace QProject
