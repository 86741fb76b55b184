/*
 * Sends zombies from the hospital's far spawn points against the fence and the window and checks
 * that each gives way and that the way to the player is then open. The fence cases share one
 * helper, which follows a zombie from getting stuck to its first hit on the player. The window
 * cases cover a group that walks through and a single walker placed to leap.
 */
#include "battle/scene/objects/ObjWindow.h"
#include "battle/scene/objects/ObstacleFence.h"
#include "engine/object/World.h"
#include "engine/physics/Collider.h"
#include "tests/zombies/walkers/WalkerField.h"
#include "zombies/walker/RovivuWalk.h"

namespace QProject {

/// What stands in the ways from the hospital's two far corners.
class HospitalObstacles : public WalkerField {
protected:
    static constexpr int kFarLeft = 4, kFarRight = 5;  // spawn points
    static constexpr int kSecondGeneration = 101;      // row of the zombie table

    void ExpectFenceToFall(int id) {
        const Handle<RovivuBase> zombie = Spawn(id, kFarLeft);
        ASSERT_TRUE(RunUntil([&] { return fence->zombiestucklist.contains(zombie); }, 15));
        const Vector3 heldAt = zombie->object().position();
        // The place was noted as the zombie got stuck; until the fence is down it may not drift
        // more than 0.3 from there.
        ASSERT_TRUE(RunUntil([&] { return fence->State == ObstacleState::Down; }, 15));
        EXPECT_LT(distance(zombie->object().position(), heldAt), 0.3f);
        Run(3);
        // An upright fence has an up vector with y = 1 and a flat one has 0, so less than 0.2
        // means tilted by over 78 degrees.
        EXPECT_LT(fence->object().up().y, 0.2f) << "it lies";
        EXPECT_NEAR(fence->object().position().y, 0, 0.3f);
        EXPECT_EQ(NextHit(60), zombie->damage);
    }

    // The base class is built before these members, so the world can already be searched here.
    Handle<ObstacleFence> fence = world().first<ObstacleFence>();
    Handle<ObjWindow> window = world().first<ObjWindow>();
};

TEST_F(HospitalObstacles, aWalkerKnocksTheFenceDown) {
    ExpectFenceToFall(WalkerId::Walker);
}

TEST_F(HospitalObstacles, oneOfTheSecondGenerationKnocksTheFenceDown) {
    ExpectFenceToFall(kSecondGeneration);
}

TEST_F(HospitalObstacles, oneOfTheSecondGenerationWalksThroughTheWindow) {
    constexpr int kLanes = 6;  // each takes one at random; some lead past the window
    for (int i = 0; i < kLanes; ++i) Spawn(kSecondGeneration, kFarRight);
    Run(0.5f);
    EXPECT_TRUE(window->Obj->isActive());
    EXPECT_TRUE(RunUntil([&] { return !window->Obj->isActive(); }, 15));
    EXPECT_GT(NextHit(60), 0);
}

TEST_F(HospitalObstacles, aWalkerBreaksTheWindowThatItLeapsThrough) {
    const auto walker = Enter<RovivuWalk>(WalkerId::Walker);
    const SceneObject& frame = window->object();
    // Enter has already started this walker, so it is set up anew and started again one metre in
    // front of the window, turned the way the window faces.
    walker->Init(WalkerId::Walker, 1, nullptr, 0);
    walker->SetOriginalSpeed(1);
    walker->StartAction(WalkerId::Walker, AppearanceType::Jump_Window_2, frame.position() + frame.forward(),
                        0, frame.rotation().eulerAngles().y);
    ASSERT_TRUE(RunUntil([&] { return !window->Obj->isActive(); }, 3));
    ASSERT_TRUE(ReachesState(*walker, RovivuState::Move));
    EXPECT_EQ(walker->boxCollider->center(), RovivuWalk::kBoxCenter);
}

}  // namespace QProject
