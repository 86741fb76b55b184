/*
 * Puts a walking zombie through pushes, jumps, falls, fear, scripted orders and lost limbs in a
 * simulated world, and checks where it ends up and in which state. The fixture enters one walker
 * for each test; a test then sets its fields or calls its methods directly, lets time pass with
 * Run or RunUntil, and compares positions, flags and timers. All steps act on the same world and
 * clock, so their order and durations are part of what is tested. Many tests close by expecting a
 * positive NextHit(), so that the event under test must not leave the zombie stuck.
 */
#include "battle/scene/markers/RovivuDestinationLimit.h"
#include "battle/scene/objects/ObstacleBase.h"
#include "battle/scene/objects/Victim.h"
#include "battle/scene/routes/RovivuWayPoint.h"
#include "engine/assets/Assets.h"
#include "engine/navigation/NavAgent.h"
#include "engine/object/World.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/pool/Pool.h"
#include "tests/zombies/walkers/WalkerField.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/equipment/RovivuEquipment.h"
#include "zombies/walker/RovivuWalk.h"

namespace QProject {

class Walking : public WalkerField {
protected:
    Walking() : walker(Enter<RovivuWalk>(WalkerId::Walker)) {}

    // Makes a way point turned 180 degrees about the vertical axis, hands it to the walker and
    // lets it choose its destination anew. The wait has to come before ChooseDestination, because
    // the walker needs its first path by then. The point is returned so that a caller can use it
    // further, as the jump test does with ApplyNewJump.
    Handle<RovivuWayPoint> SendToWayPoint(int action, const Vector3& place) {
        const Handle<RovivuWayPoint> point = create("Way point")->add<RovivuWayPoint>();
        point->ActionType = action;
        point->object().place(place, Quaternion::euler(0, 180, 0));
        walker->SetWayPoint(point->object());
        Run(0.2f);  // its first way is found
        walker->ChooseDestination();
        return point;
    }
    Vector3 Place() const { return walker->object().position(); }

    Handle<RovivuWalk> walker;
};

TEST_F(Walking, theBodyCatchesUpAtOneAndAHalfTimesTheSpeed) {
    walker->SetNavigationMaxSpeed(2);
    EXPECT_FLOAT_EQ(walker->navAgent->acceleration, 4);
    // A change of 0.0005 counts as no change, so the setter answers false.
    EXPECT_FALSE(walker->SetNavigationMaxSpeed(2.0005f));
    const Vector3 goal = walker->explorer->position();
    walker->object().setPosition(goal + Vector3{1, 0, 0});
    // The body follows the explorer at 2 x 1.5 = 3 units a second. In 0.25 seconds it covers 0.75
    // of the gap of 1 and leaves 0.25. The second call could cover 0.75 again but must end on the
    // explorer without overshooting.
    walker->UpdateNavigationPosition(false, 0.25f, true);
    EXPECT_NEAR(distance(Place(), goal), 0.25f, 1e-4f);
    walker->UpdateNavigationPosition(false, 0.25f, true);
    EXPECT_NEAR(distance(Place(), goal), 0, 1e-4f);
}

// With the body on its explorer, the first call only starts the timer, the next two use up 2 x
// 0.25 = 0.5 seconds, and the fourth reports the stop.
TEST_F(Walking, halfASecondOfRestIsAStop) {
    walker->object().setPosition(walker->explorer->position());
    walker->stopDelay = RovivuWalk::kNoStopTimer;
    for (int call = 0; call < 3; ++call) EXPECT_FALSE(walker->IsStopable(0.25f));  // the first arms the timer
    EXPECT_TRUE(walker->IsStopable(0.25f));

    // A gap of 0.02 to the explorer already counts as movement: the answer turns false and the
    // timer is disarmed, so a later rest has to be counted from the start.
    walker->explorer->setPosition(Place() + Vector3{0.02f, 0, 0});
    EXPECT_FALSE(walker->IsStopable(0.25f));
    EXPECT_EQ(walker->stopDelay, RovivuWalk::kNoStopTimer);

    // While the agent is disabled the walker is never reported as stopped. Once it is enabled
    // again and the body stands on the explorer, the very first call answers true, without another
    // half second of waiting.
    walker->navAgent->setEnabled(false);
    EXPECT_FALSE(walker->IsStopable(0.25f));
    walker->navAgent->setEnabled(true);
    walker->object().setPosition(walker->explorer->position());
    EXPECT_TRUE(walker->IsStopable(0.25f)) << "after a jump";
}

TEST_F(Walking, theExplorerGoesBackToItsPool) {
    // Death switches the explorer off at once, but it stays checked out of the pool until the
    // walker is despawned. The handle is taken beforehand so that the same object can be followed
    // through both stages.
    const Handle<SceneObject> explorer = walker->explorer;
    ASSERT_TRUE(Kill(walker));
    EXPECT_FALSE(explorer->isActive());
    EXPECT_TRUE(QSystem::instance()->explorerPool->isOut(explorer));
    ASSERT_TRUE(RunUntil([&] { return walker->isDespawned; }, 10));
    EXPECT_FALSE(QSystem::instance()->explorerPool->isOut(explorer));
}

TEST_F(Walking, everyWayPointLetsItGoOn) {
    for (int action = 0; action <= 4; ++action) {
        SCOPED_TRACE(action);
        walker->Teleport(Ahead(12));
        SendToWayPoint(action, Ahead(11));
        bool hasJumped = false;
        // RunUntil polls this condition, and the jump state may be over long before the walker is
        // past the point. Each poll therefore adds to hasJumped; a look at the final state alone
        // would miss the jump.
        const auto isPast = [&] {
            hasJumped |= walker->stateManager()->currentState == RovivuState::StepUpFenceAndJump;
            // Being past takes both: the walker has let go of its way point, and it has come
            // nearer than Ahead(7), well beyond the point at Ahead(11). Walkers approach towards
            // smaller z.
            return !walker->curWayPoint && Place().z < Ahead(7).z;
        };
        ASSERT_TRUE(RunUntil(isPast, 20)) << Place().z;
        // Actions 0, 1 and 2 must go through the jump state; 3 and 4 must let the walker pass
        // without it.
        EXPECT_EQ(hasJumped, action <= 2);
    }
    EXPECT_GT(NextHit(), 0);
}

TEST_F(Walking, aJumpLastsAsLongAsItsFall) {
    // A free fall of 5 metres lasts sqrt(2 x 5 / 9.81) = 1.0096 seconds. From 0.1 metres it would
    // last only 0.14, yet 2 / 5.5 = 0.36 is expected, so a low jump has a duration that its height
    // doesn't set. Its jumping part is that time divided by 2.5, about 0.145.
    const struct {
        float height, flight, jumping;
    } kCases[] = {{5, 1.0096f, 0.61f}, {0.1f, 2 / 5.5f, 2 / 5.5f / 2.5f}};
    for (const auto& jump : kCases) {
        walker->ApplyNewJump(SendToWayPoint(0, Ahead(11) + Vector3::up() * jump.height));
        EXPECT_NEAR(walker->wholeJumpTime, jump.flight, 0.02f);
        EXPECT_NEAR(walker->jumpActionAnimDuration, jump.jumping, 0.001f);
        // The two runs bracket the landing. For the fall of 5 metres the walker must still be
        // jumping after 0.23 + 1.01 - 0.05 = 1.19 seconds and be done after 1.34.
        Run(0.23f + jump.flight - 0.05f);
        EXPECT_TRUE(walker->IsJumping());
        Run(0.15f);
        EXPECT_FALSE(walker->IsJumping());
        EXPECT_LT(distance(Place(), Ahead(9)), 0.4f);
    }
}

TEST_F(Walking, aWallAtItsBackStopsAPush) {
    const Handle<SceneObject> wall = create("Wall");
    wall->setLayer(kLayerGround);
    wall->setPosition(Place() + Vector3{2, 1, 0});
    wall->add<BoxCollider>();
    Run(0.05f);
    // The wall stands two units along positive x, the direction of this push, so the push is
    // refused at once and isPushBack is already false when the call returns.
    walker->PushBackV2({1, 0, 0}, 3, true);
    EXPECT_FALSE(walker->isPushBack);

    const Vector3 before = Place();
    // The opposite side is free, so the same method must move the body here. The explorer has to
    // end within 0.3 of it; otherwise body and navigation would have come apart.
    walker->PushBackV2({-1, 0, 0}, 6, true);
    Run(0.6f);
    EXPECT_LT(Place().x, before.x - 1);
    EXPECT_LT(distance(Place(), walker->explorer->position()), 0.3f);
}

// During a rush attack isPushBack stays false, yet the call still takes the body out of its
// kinematic mode. That has to be undone even though no push was recorded, or physics would go on
// moving the walker.
TEST_F(Walking, aPushThatTheCoreIgnoresEndsToo) {
    walker->rushAttack = true;
    walker->PushBackV2(3);
    EXPECT_FALSE(walker->isPushBack);
    EXPECT_FALSE(walker->rigidbody()->isKinematic());
    Run(0.6f);
    EXPECT_TRUE(walker->rigidbody()->isKinematic());
}

TEST_F(Walking, thrownUpItLandsOnTheGround) {
    const float ground = Place().y;
    walker->FreezeRovivu("stun", nullptr);
    walker->ThrowUp(1);
    Run(0.7f);
    // After 0.7 seconds the height is 7 x 0.7 - 9.81 x 0.49 / 2 = 2.5, close to the top of the
    // arc. The whole flight takes 2 x 7 / 9.81 = 1.43 seconds, so the walker is down again at 1.6,
    // after the next run.
    EXPECT_NEAR(Place().y - ground, 2.5f, 0.2f);  // 7 metres a second
    Run(0.9f);
    EXPECT_NEAR(Place().y, ground, 0.1f);
    walker->UnfreezeRovivu("stun");
    EXPECT_GT(NextHit(), 0);
}

TEST_F(Walking, fearDrivesItAwayForItsTime) {
    walker->Teleport(Ahead(6));
    ASSERT_TRUE(ReachesState(*walker, RovivuState::Move));
    const float before = distance(Place(), Ahead(0));
    ASSERT_TRUE(walker->SetFear(3));
    // The checks at 2.9 and 3.2 seconds enclose the end of a fear of 3 seconds.
    Run(2.9f);
    EXPECT_TRUE(walker->isFear);
    EXPECT_GT(distance(Place(), Ahead(0)), before + 0.5f);
    Run(0.3f);
    EXPECT_FALSE(walker->isFear);
    EXPECT_GT(NextHit(), 0);
}

TEST_F(Walking, everyKindKnocksAFenceDownAndWalksOn) {
    // The fixture's own walker goes first, so that hits on the player can only come from the kind
    // being tried.
    walker->DeadImmediately();
    for (const int id : {WalkerId::Walker, WalkerId::Athlete, WalkerId::Dog, WalkerId::Boomer, WalkerId::Toad,
                         WalkerId::HazmatBurn, WalkerId::Spitter, WalkerId::Scientist}) {
        SCOPED_TRACE(id);
        const Handle<SceneObject> place =
            world().copy(load<SceneObject>("Prefabs/Street/Fence"), Ahead(15), Quaternion::identity());
        const Handle<ObstacleBase> fence = place->componentBelow<ObstacleBase>();
        const int hits = hitsTaken;
        const auto zombie = Enter<RovivuWalkingBase>(id);
        ASSERT_TRUE(RunUntil([&] { return fence->State == ObstacleState::Down; }, 30));
        // At the moment the fence falls, the zombie must still be behind it and the player unhurt:
        // it may neither slip through nor strike across. The hit that follows shows that it then
        // walks on.
        EXPECT_GT(zombie->object().position().z, Ahead(15).z);
        EXPECT_EQ(hitsTaken, hits);
        EXPECT_GT(NextHit(), 0);
        // Zombie and fence are both cleared away, and a second passes, so that the next kind meets
        // just one standing fence.
        zombie->DeadImmediately();
        destroy(place);
        Run(1);
    }
}

TEST_F(Walking, oneWhoFallsInStandsUpOnTheGround) {
    const Vector3 start = Ahead(8);
    walker->Init(WalkerId::Walker, 1, nullptr, 0);
    Run(0.5f);
    // Init alone leaves the walker pending, even after half a second; StartAction is what brings
    // it in.
    ASSERT_EQ(walker->livingState, RovivuLivingState::ROVIVU_INIT_PENDING);
    walker->StartAction(WalkerId::Walker, AppearanceType::FallDown_Ragdoll, start, 0, 180);
    ASSERT_TRUE(RunUntil([&] { return walker->isInRagdoll; }, 1));
    // The ragdoll starts 5 above the ground. Besides the body's place, the height of the head is
    // checked later, since a walker that lies on the ground would pass the first check but not the
    // second.
    EXPECT_NEAR(walker->bipTransform->position().y, start.y + 5, 0.2f);
    ASSERT_TRUE(RunUntil([&] { return !walker->isInRagdoll; }, 8));
    EXPECT_NEAR(Place().y, start.y, 0.2f);
    Run(0.5f);
    EXPECT_NEAR(walker->headPart->object().position().y - start.y, 1.4f, 0.3f);
    EXPECT_GT(NextHit(), 0);
}

TEST_F(Walking, noAppearanceHoldsAKindForGood) {
    // A kind that doesn't support an appearance reports this text. The loop makes no exception for
    // such pairs: they too must reach Move.
    errors.expect("Appear type not supported!!!");
    walker->DeadImmediately();
    for (const int id : {WalkerId::Walker, WalkerId::Athlete, WalkerId::Scientist, WalkerId::Dog}) {
        const auto zombie = Enter<RovivuWalkingBase>(id);
        // The loop casts plain numbers, so it relies on the appearances being numbered without
        // gaps from 0 and on Broken_Ceiling being the last. One zombie of each kind is used again
        // for all of them, through a new Init each time.
        for (int type = 0; type <= int(AppearanceType::Broken_Ceiling); ++type) {
            zombie->Init(id, 1, nullptr, 0);
            zombie->SetOriginalSpeed(1);
            zombie->StartAction(id, AppearanceType(type), Ahead(14), 0, 180);
            Run(0.3f);
            EXPECT_TRUE(ReachesState(*zombie, RovivuState::Move)) << id << " by " << type;
            Run(1);
            EXPECT_NEAR(zombie->object().position().y, 0, 0.2f) << id << " by " << type;
        }
        zombie->DeadImmediately();
    }
}

TEST_F(Walking, aParasiteRaisesItOnce) {
    constexpr int kParasite = 16;
    // The equipment is put together by hand and must be in place before Init and StartAction bring
    // the walker in anew; the assertion on hasParasite() confirms that the hat was recognised.
    walker->rovivuEquipment = walker->object().add<RovivuEquipment>();
    walker->rovivuEquipment->rovivuRoot = walker;
    walker->rovivuEquipment->Head = walker->headPart->object();
    walker->rovivuEquipment->HatId = kParasite;
    walker->Init(WalkerId::Walker, 1, nullptr, 0);
    walker->StartAction(WalkerId::Walker, AppearanceType::Normal, Ahead(8), 0, 180);
    Run(1);
    ASSERT_TRUE(walker->hasParasite());
    Shoot(*walker, walker->totalHP);
    ASSERT_TRUE(RunUntil([&] { return walker->isInRagdoll; }, 1));
    // The walker has to lie for at least 3.5 seconds and be up within 4 more, alive and with its
    // full health, although the shot took all of it.
    Run(3.5f);
    EXPECT_TRUE(walker->isInRagdoll);
    ASSERT_TRUE(RunUntil([&] { return !walker->isInRagdoll; }, 4));
    EXPECT_FALSE(walker->isDeadAlready);
    EXPECT_EQ(walker->curTotalHP(), walker->totalHP);
    EXPECT_GT(NextHit(), 0);
}

TEST_F(Walking, itsScriptHoldsItOrSendsItSomewhere) {
    ASSERT_TRUE(ReachesState(*walker, RovivuState::Move));
    walker->curBehavior = RovivuBehavior::Stand;
    walker->Idle();
    Run(0.1f);
    // The post is measured 0.1 seconds after the order, so that the last bit of movement isn't
    // counted against the standing.
    const Vector3 post = Place();
    Run(3);
    EXPECT_LT(distance(Place(), post), 0.01f);

    walker->curBehavior = RovivuBehavior::Move;
    walker->CurTargetPos = Ahead(14);
    walker->curTargetPosRadius = 0.5f;
    walker->ChangeDestination();
    // On arrival the walker resets its behaviour to None by itself, which lets it go back to
    // attacking. The limit of 0.65 is the radius of 0.5 with a little to spare.
    ASSERT_TRUE(RunUntil([&] { return walker->curBehavior == RovivuBehavior::None; }, 15));
    EXPECT_LT(distance(Place(), Ahead(14)), 0.65f);
    EXPECT_GT(NextHit(), 0);
}

TEST_F(Walking, onPatrolItRestsFiveSecondsAtEachPlace) {
    walker->curBehavior = RovivuBehavior::Move;
    walker->loopPos = {"Bridge Barricade right"};
    walker->CurTargetPos = Ahead(14);
    walker->curTargetPosRadius = 0.5f;
    Run(0.2f);  // its first way is found
    walker->ChangeDestination();
    // A positive timemovetonextpos marks the start of the rest. After 4.8 of the five seconds the
    // walker must still be there with its target unchanged; only then may it head for the place
    // named in loopPos, near (4.5, 0, 13).
    ASSERT_TRUE(RunUntil([&] { return walker->timemovetonextpos > 0; }, 15));
    Run(4.8f);
    EXPECT_LT(distance(Place(), Ahead(14)), 0.65f);
    EXPECT_EQ(walker->CurTargetPos, Ahead(14));
    EXPECT_TRUE(RunUntil([&] { return distance(Place(), Vector3{4.5f, 0, 13}) < 1.2f; }, 15));
}

TEST_F(Walking, sentAtAVictimItSparesThePlayer) {
    const Handle<Victim> victim = create("Victim")->add<Victim>();
    victim->object().setPosition(Ahead(0));
    victim->TotalHP = victim->CurHP = 1000;
    // The victim stands where the player is, and the order to attack it comes only once the walker
    // has arrived.
    ASSERT_TRUE(RunUntil([&] { return walker->IsTargetReached(false); }, 40));
    walker->curBehavior = RovivuBehavior::Attack;
    walker->curVictim = victim;
    ASSERT_TRUE(RunUntil([&] { return victim->CurHP < 1000; }, 40));
    // RunUntil ends at the first loss of health, so exactly one blow is measured: 1000 less the
    // walker's damage.
    EXPECT_EQ(victim->CurHP, 1000 - walker->damage);
    EXPECT_EQ(hitsTaken, 0);
}

TEST_F(Walking, theOlderPushSlidesItOverTheGround) {
    walker->Teleport(Ahead(8));
    ASSERT_TRUE(ReachesState(*walker, RovivuState::Move));
    Run(0.5f);
    const Vector3 before = Place();
    walker->PushBack({0, 0, 1}, 2);
    // The collider is a trigger only while the slide lasts. It must be solid again afterwards,
    // with the body 2 further along z, give or take 0.3.
    EXPECT_TRUE(walker->boxCollider->isTrigger());
    Run(0.6f);
    EXPECT_NEAR(Place().z, before.z + 2, 0.3f);
    EXPECT_FALSE(walker->boxCollider->isTrigger());
    EXPECT_GT(NextHit(), 0);
}

TEST_F(Walking, itsPlaceIsForetoldUpToThreeQuartersOfItsReach) {
    ASSERT_TRUE(ReachesState(*walker, RovivuState::Move));
    walker->SetNavigationMaxSpeed(2);
    const Vector3 end = RovivuDestinationLimit::instance()->object().position();
    // At speed 2, 1.5 seconds bring the walker 3 closer to the end. In 60 seconds it would cover
    // 120, but the forecast halts 2.25 before the end, three quarters of a reach of 3.
    EXPECT_NEAR(distance(walker->GetExtimatePositionByTime(1.5f), end), distance(Place(), end) - 3, 0.001f);
    EXPECT_NEAR(distance(walker->GetExtimatePositionByTime(60), end), 2.25f, 0.001f);
}

TEST_F(Walking, oneWhoSlidesIntoAHoleIsGone) {
    walker->fallDownPos = walker->explorer->position();
    // The animation is switched off first, because it could otherwise put the bone back before its
    // depth is looked at.
    walker->SetEnableAnimation(false);
    walker->bipTransform->setPosition(Place() - Vector3::up() * 4.5f);
    Run(0.1f);
    EXPECT_TRUE(walker->isFallDownHole && walker->isDeadAlready);
}

TEST_F(Walking, withoutALegItCrawlsOn) {
    ASSERT_TRUE(ReachesState(*walker, RovivuState::Move));
    walker->Teleport(Ahead(4));
    Shoot(*walker, walker->curLLegHP, RovivuPart::LeftLegBelow);
    ASSERT_TRUE(walker->isCrawl());
    // Crawling must last, so the state is checked three seconds after the leg is lost and not only
    // at the shot.
    Run(3);
    EXPECT_EQ(walker->stateManager()->currentStateManager, StateManagerID::Crawl);
    EXPECT_GT(NextHit(), 0);
}

}  // namespace QProject
