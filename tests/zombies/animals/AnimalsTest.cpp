/*
 * Tests the animals among the zombies, first by the tests that all kinds share, then by the habits
 * of each. The fixture owns a KindBattle in which an animal is spawned from its row, a place and a
 * script, and is watched through its animator state, its own fields and the hits that the player
 * takes. Time passes only when a test runs the field, so the order of shots, waits and checks is
 * part of each rule. The end of every test also asks that the battle reported no errors.
 */
#include "battle/scene/markers/BatAreaManager.h"
#include "battle/scene/markers/RovivuDestinationLimit.h"
#include "battle/scene/motion/ZigZagPathHelper.h"
#include "battle/scene/objects/ObstacleBase.h"
#include "data/weapons/GunSystem.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavLink.h"
#include "engine/object/World.h"
#include "engine/physics/Body.h"
#include "tests/navigation/Arena.h"
#include "tests/zombies/kinds/EveryKind.h"
#include "zombies/kinds/animals/RovivuBatNew.h"
#include "zombies/kinds/animals/RovivuBeetle.h"
#include "zombies/kinds/animals/RovivuCrocodile.h"
#include "zombies/kinds/animals/RovivuDeer.h"
#include "zombies/kinds/animals/RovivuHedgehog.h"
#include "zombies/kinds/animals/RovivuLeech.h"
#include "zombies/kinds/animals/RovivuPiranhas.h"
#include "zombies/kinds/animals/RovivuRavenNew.h"
#include "zombies/kinds/animals/RovivuSnail.h"
#include "zombies/kinds/animals/RovivuSpider.h"
#include "zombies/kinds/animals/RovivuWorm.h"

namespace QProject {

// Each row hands one animal to the shared tests, and fields that are left out keep the defaults of
// KindRow. A habit that only one animal has belongs in a test of its own below.
EVERY_KIND(Animals, KindRow{.name = "RovivuPiranhas", .id = 6201, .isPushed = false},
           KindRow{.name = "RovivuWorm", .id = 6501}, KindRow{.name = "RovivuBeetle", .id = 7001, .place = 3},
           KindRow{.name = "RovivuRavenNew", .id = 6801, .isPushed = false},
           KindRow{.name = "RovivuBatNew", .id = 6101, .isPushed = false},
           KindRow{.name = "RovivuCrocodile", .id = 1601}, KindRow{.name = "RovivuHedgehog", .id = 401},
           KindRow{.name = "RovivuSpider", .id = 5901}, KindRow{.name = "RovivuLeech", .id = 5701},
           KindRow{.name = "RovivuSnail", .id = 6401},
           KindRow{.name = "RovivuDeer", .id = 6301, .isPushed = false},
           KindRow{.name = "RovivuDeer_Elder", .id = 6302, .place = 1, .isPushed = false});

namespace {

class AnimalsTest : public testing::Test {
protected:
    // The id must belong to a row whose zombie is a Kind, as the result of the cast is
    // dereferenced at once.
    template <class Kind>
    Kind& Spawn(int id, int place = 0, const std::string& script = "0") {
        return *field.Spawn(id, place, script).as<Kind>();
    }
    // The seconds are a limit, not a wait. A short one proves that a state follows promptly, and a
    // false result that it doesn't come in that time.
    bool Reaches(const RovivuNormalNew& zombie, const char* state, float seconds = 30) {
        return field.RunUntil([&] { return zombie.animator->stateName() == state; }, seconds);
    }
    /// Whether a shot takes any health.
    bool Hurts(RovivuBase& zombie, double damage = 1) {
        // The shot is a real one and its damage stays, so the shots of a test add up.
        const double before = zombie.curTotalHP();
        field.Shoot(zombie, damage);
        return zombie.curTotalHP() < before;
    }
    // Runs after a failed check as well, so errors in the battle show up beside it.
    void TearDown() override { EXPECT_EQ(KindBattle::Errors(), ""); }

    KindBattle field;
};

TEST_F(AnimalsTest, aPiranhaIsHitOnlyInTheAirAndBitesOnceInEachRun) {
    RovivuPiranhas& fish = Spawn<RovivuPiranhas>(6201);
    ASSERT_TRUE(Reaches(fish, "SwimAround"));
    EXPECT_FALSE(Hurts(fish));
    ASSERT_TRUE(Reaches(fish, "Bubble", 0.1f));
    EXPECT_FALSE(Hurts(fish));
    const Vector3 player = field.player()->object().position();
    // Puts it 10 in front of the player at height 0, so that the run starts from a known distance.
    fish.object().setPosition(player.withY(0) + Vector3::forward() * 10);
    ASSERT_TRUE(Reaches(fish, "Move"));
    EXPECT_EQ(fish.JumpNum, 2);
    EXPECT_TRUE(Hurts(fish));
    ASSERT_TRUE(Reaches(fish, "Attack"));
    // It bites from 3 away instead of running into the player.
    EXPECT_NEAR(fish.object().position().z - player.z, 3, 0.1f);
    ASSERT_TRUE(Reaches(fish, "JumpBack"));
    field.Run(0.5f);
    EXPECT_EQ(fish.animator->stateName(), "JumpBack");
    ASSERT_TRUE(Reaches(fish, "Bubble"));
    // Counted only when the run is over and it is back in Bubble, so a second bite on the way
    // would show.
    EXPECT_EQ(field.hitsTaken, 1);
    EXPECT_NEAR(fish.object().position().y, fish.CachePosition.y, 0.001f);
}

TEST_F(AnimalsTest, aWormDivesAfterAQuarterOfItsHealthAndComesUpAtTheOtherEnd) {
    RovivuWorm& worm = Spawn<RovivuWorm>(6501);
    field.Run(1);
    // After one second it hasn't come up yet, and nothing can hurt it.
    EXPECT_FALSE(Hurts(worm));
    ASSERT_TRUE(Reaches(worm, "Rear"));
    // A fifth isn't enough to make it dive. With the next 0.06 the loss is 0.26 of its health,
    // just over the quarter.
    EXPECT_TRUE(Hurts(worm, worm.totalHP * 0.2));
    EXPECT_FALSE(Reaches(worm, "Dive", 1));
    EXPECT_TRUE(Hurts(worm, worm.totalHP * 0.06));
    ASSERT_TRUE(Reaches(worm, "Dive", 1));
    EXPECT_FALSE(Hurts(worm));
    ASSERT_TRUE(Reaches(worm, "Rear"));
    // The way between the two ends is the root of 4 * 4 + 2 * 2, about 4.47, so 4.6 leaves little
    // room.
    EXPECT_LT(distance(worm.object().position(), worm.from), 4.6f);  // 4 aside, 2 ahead
}

TEST_F(AnimalsTest, aBeetlePassesItsPointsAndDiesOfItsAttack) {
    RovivuBeetle& beetle = Spawn<RovivuBeetle>(7001, 0, "2,0,14|nonsense|-2,0,8");
    // The unreadable entry is dropped, and one goal comes after the two that are left. That is why
    // one remains when the beetle stands at the last point of the script.
    ASSERT_EQ(beetle.Destinations.size(), 3);
    ASSERT_TRUE(field.RunUntil([&] { return beetle.Destinations.size() == 1; }, 20));
    EXPECT_LT(distance(beetle.object().position(), {-2, 0, 8}), 0.3f);
    EXPECT_EQ(beetle.myState, RovivuBeetle::MyState::OnNavmesh);
    ASSERT_TRUE(field.RunUntil([&] { return beetle.isDeadAlready; }, 20));
    EXPECT_EQ(field.hitsTaken, 1);
    // Three frames at most: after its own attack it vanishes at once and leaves no body lying.
    EXPECT_TRUE(field.RunUntil([&] { return beetle.isDespawned; }, 0.05f));
}

TEST_F(AnimalsTest, aBeetleLeapsAlongALink) {
    const Handle<NavLink> link = linkBetween({-9.6f, 0, 13.3f}, {-4.8f, 0, 11.7f});  // over the ambulance
    // The two points lie just beyond the ends of the link, so the way between them leads over it.
    RovivuBeetle& beetle = Spawn<RovivuBeetle>(7001, 1, "-10,0,13.4|-4.4,0,11.6");
    ASSERT_TRUE(field.RunUntil([&] { return beetle.myState == RovivuBeetle::MyState::Jump; }, 20));
    ASSERT_TRUE(field.RunUntil([&] { return beetle.myState == RovivuBeetle::MyState::OnNavmesh; }, 5));
    EXPECT_LT(distance(beetle.object().position(), link->end->position()), 0.3f);
    EXPECT_TRUE(field.RunUntil([&] { return field.hitsTaken == 1; }, 20));
}

TEST_F(AnimalsTest, aBeetleCrawlsOverTheFacadeAndPassesAPointThatNoLinkLeadsTo) {
    world().first<ObstacleBase>()->object().setActive(false);  // it would burst at the fence on its way
    // Joins the floor to the facade, the only link laid here. The roof gets none, so the second
    // point can't be reached.
    linkBetween({-12, 0, 29}, {-12, 1.5f, 30});
    RovivuBeetle& beetle = Spawn<RovivuBeetle>(7001, 4, "-9,4,30|-8,14.6,32");  // the second on the roof
    // Three goals at the start, so two left means that the first has been passed.
    ASSERT_TRUE(field.RunUntil([&] { return beetle.Destinations.size() == 2; }, 20));
    EXPECT_LT(distance(beetle.object().position(), {-9, 4, 30}), 0.15f);
    // On the wall its up points out of the facade, towards -z. One degree is all it may lean.
    EXPECT_LT(angle(beetle.object().up(), Vector3::back()), 1);
    // Being back in front of z = 20 shows that it gave up the roof and didn't wait below it.
    ASSERT_TRUE(field.RunUntil([&] { return beetle.object().position().z < 20; }, 40));
    EXPECT_LT(angle(beetle.object().up(), Vector3::up()), 1);
    EXPECT_TRUE(field.RunUntil([&] { return field.hitsTaken == 1; }, 30));
}

TEST_F(AnimalsTest, aRavenWarnsASecondBeforeItStrikesOnce) {
    RovivuRavenNew& raven = Spawn<RovivuRavenNew>(6801, 7);
    ASSERT_TRUE(field.RunUntil([&] { return raven.animator->getBool("Attack"); }, 30));
    // No hit after 0.9 seconds and one after 1.1: the strike has to fall between the two.
    field.Run(0.9f);
    EXPECT_EQ(field.hitsTaken, 0);
    field.Run(0.2f);
    EXPECT_EQ(field.hitsTaken, 1);
    EXPECT_LT(distance(raven.object().position(), raven.GetTargetPosition()), 1.5f);
    // Waits until it circles again, so that a second hit on the way back would be counted.
    ASSERT_TRUE(field.RunUntil([&] { return raven.myState == RovivuRavenNew::MyState::Move; }, 30));
    EXPECT_LT(distance(raven.object().position(), raven.desPosition), 1.5f) << "it leaps back to its circle";
    EXPECT_EQ(field.hitsTaken, 1);
}

TEST_F(AnimalsTest, aBatChangesItsAreaAndLosesItsChargeWhenHurtEnough) {
    RovivuBatNew& bat = Spawn<RovivuBatNew>(6101, 0, "0|2|5|3");
    const List<Handle<BatAttackArea>>& areas = BatAreaManager::Instance()->batAttackAreas;
    EXPECT_EQ(bat.BatAttackAreaRef, areas[1]);
    ASSERT_TRUE(Reaches(bat, "Charge"));
    // The limit depends on the player's fire power. Each shot is 0.6 of it: the first stays below,
    // and both together make 1.2.
    const double enough = GunSystem::Instance()->GetFirePowerUI() * bat.PercentTriggerBehit;
    field.Shoot(bat, enough * 0.6);
    EXPECT_FALSE(Reaches(bat, "Hit", 0.3f));
    field.Shoot(bat, enough * 0.6);
    EXPECT_TRUE(Reaches(bat, "Hit", 0.3f));
    // Time in which the charge could have struck. No hit and the same area show that it was lost;
    // the strike and the change of area come only with the next one.
    field.Run(1.8f);
    EXPECT_EQ(field.hitsTaken, 0);
    EXPECT_EQ(bat.BatAttackAreaRef, areas[1]);
    field.Run(3);
    EXPECT_EQ(field.hitsTaken, 1);
    EXPECT_EQ(bat.BatAttackAreaRef, areas[2]);
}

TEST_F(AnimalsTest, aCrocodileLiesStillInSightUntilItIsHitOrAlone) {
    const Handle<RovivuBase> company = field.Spawn(101, 3);
    // A frozen zombie keeps the patient crocodile company without acting itself. Its death below
    // is what sets the other moving.
    company->FreezeRovivu("test", nullptr);
    RovivuCrocodile &patient = Spawn<RovivuCrocodile>(1601), &hit = Spawn<RovivuCrocodile>(1601, 3);
    patient.PushBackV2(Vector3::forward(), 1, true);
    field.Run(1);
    // Measured a second after the push, so being thrown back doesn't count as moving by itself.
    const Vector3 place = patient.object().position();
    field.Run(3);
    EXPECT_LT(distance(patient.object().position(), place), 0.3f);
    EXPECT_TRUE(Hurts(hit));
    field.Run(1.5f);
    EXPECT_NEAR(hit.NewAgent->velocity.length(), 6, 0.2f);
    company->DeadImmediately();
    field.Run(3);
    EXPECT_GT(distance(patient.object().position(), place), 2);
}

TEST_F(AnimalsTest, aCurledHedgehogAnswersHitsWithVolleys) {
    RovivuHedgehog& hedgehog = Spawn<RovivuHedgehog>(401);
    EXPECT_TRUE(Hurts(hedgehog));
    ASSERT_TRUE(Reaches(hedgehog, "Ball", 6));
    // The shots fall at 0, 0.15 and 0.3 seconds. The first and the third are answered, which makes
    // six spikes but only two hits on the player.
    for (int shot = 0; shot < 3; ++shot) {  // the second comes too soon
        EXPECT_FALSE(Hurts(hedgehog));
        field.Run(0.15f);
    }
    EXPECT_EQ(hedgehog.hedgehogSpikes.size(), 6);
    ASSERT_TRUE(Reaches(hedgehog, "Move", 5));
    EXPECT_EQ(field.hitsTaken, 2);
    EXPECT_EQ(hedgehog.damage, 10);
    // Spent spikes return to the hedgehog switched off, so none is left behind in the world.
    for (const auto& spike : hedgehog.hedgehogSpikes) {
        EXPECT_TRUE(spike->object().isChildOf(hedgehog.object()) && !spike->object().isActive());
    }
}

TEST_F(AnimalsTest, aSpidersWebHurtsOnArrivalAndOneOfLevelTwoThenHangs) {
    constexpr float top = 5;
    // One thick with its middle at 5.5, so its underside, the ceiling, is at 5.
    block({0, top + 0.5f, 10}, {10, 1, 24})->setLayer(kLayerGround);
    // Built after the block, as it is made from the solid triangles present at that moment. For a
    // walker on the ceiling, down is up.
    navigation().add(buildNavGround(kOnWalls, solidTriangles(), Vector3::down()), Vector3::down());
    // Moved before the spawn, because place 0 starts from the first point.
    field.battle().rovivuSpawnPoints.first()->setPosition({0, top, 19});
    RovivuSpider& spider = Spawn<RovivuSpider>(5902);
    ASSERT_TRUE(field.RunUntil([&] { return spider.spiderWeb->IsPlaying(); }, 30));
    EXPECT_LT(angle(spider.object().up(), Vector3::down()), 1);
    // The web is already on its way but hasn't arrived, so the player must still be unhurt.
    field.Run(0.3f);
    EXPECT_EQ(field.hitsTaken, 0);
    // The first strike is made hanging 2 below the ceiling, at height 3, the second from the
    // ceiling itself, at 5.
    for (const float height : {top - 2, top}) {
        ASSERT_TRUE(Reaches(spider, "Hang", 3));
        ASSERT_TRUE(Reaches(spider, "Attack", 5));
        EXPECT_NEAR(spider.object().position().y, height, 0.05f);
    }
    EXPECT_EQ(field.hitsTaken, 2);
}

TEST_F(AnimalsTest, aSpiderOfLevelTwoOnTheFloorStaysThereAndGoesOnShooting) {
    RovivuSpider& spider = Spawn<RovivuSpider>(5902);
    // Three webs are enough to show that it doesn't stop after the first for want of a ceiling to
    // hang from.
    ASSERT_TRUE(field.RunUntil([&] { return field.hitsTaken == 3; }, 40));
    EXPECT_EQ(spider.myState, RovivuSpider::MyState::OnNavmesh);
    EXPECT_NEAR(spider.object().position().y, 0, 0.1f);
}

TEST_F(AnimalsTest, aLeechPushedOutOfReachComesBackAndBursts) {
    RovivuLeech& leech = Spawn<RovivuLeech>(5701);
    EXPECT_GE(leech.zigZagPathHelper->zigZagPath.size(), 4);
    ASSERT_TRUE(field.RunUntil([&] { return leech.myState == RovivuLeech::MyState::Attack; }, 30));
    // Takes back the attack that has just begun, so that the leech can't burst before it has been
    // moved away.
    leech.attackTimer = 2;
    leech.animator->setBool("IsCanAttack", false);
    leech.object().move({0, 0, 3}, Axes::World);
    ASSERT_TRUE(field.RunUntil([&] { return leech.isDeadAlready; }, 15));
    EXPECT_EQ(field.hitsTaken, 1);
    // It has to burst near its target, not where it was put.
    EXPECT_LT(leech.curDistanceToTarget, 3);
}

TEST_F(AnimalsTest, aSnailIsSafeInItsShellWhichAForceThrows) {
    RovivuSnail& snail = Spawn<RovivuSnail>(6401);
    ASSERT_TRUE(Reaches(snail, "Hide"));
    EXPECT_FALSE(Hurts(snail));
    ASSERT_TRUE(Reaches(snail, "Move"));
    EXPECT_TRUE(Hurts(snail));
    ASSERT_TRUE(field.Kill(&snail));
    const Vector3 place = snail.object().position();
    // The force is applied by hand after the death, a little above the ground, and mostly
    // sideways. Within half a second the shell must have moved by more than 1.
    snail.MakeRagdoll({300, 200, 0}, place + Vector3::up() * 0.6f);
    field.Run(0.5f);
    EXPECT_GT(snail.object().position().x, place.x + 1);
}

TEST_F(AnimalsTest, aDeerPatrolsBesideItsPlaceInEachLifeUntilItIsShot) {
    // Two lives in one battle: whatever the first leaves behind, such as lit eyes, would spoil the
    // checks of the second.
    for (const int place : {0, 2}) {
        RovivuDeer& deer = Spawn<RovivuDeer>(6301, place);
        const Vector3 home = deer.object().position();
        ASSERT_TRUE(Reaches(deer, "LastBite"));
        // The patrol ends 2.75 from home. The second place is allowed more play, from 1.25 to
        // 4.25.
        EXPECT_NEAR(distance(deer.object().position(), home), 2.75f, place == 0 ? 0.2f : 1.5f);
        EXPECT_FALSE(deer.Eyes.first()->isActive());
        EXPECT_TRUE(Hurts(deer));
        ASSERT_TRUE(Reaches(deer, "Angry", 0.5f));
        EXPECT_TRUE(deer.Eyes.first()->isActive());
        ASSERT_TRUE(Reaches(deer, "Special"));
        EXPECT_EQ(deer.zigZagPathHelper->zigZagAngle, 7.5f);
        ASSERT_TRUE(Reaches(deer, "Attack"));
        deer.DeadImmediately();
        field.Run(2);
    }
}

TEST_F(AnimalsTest, thoseWithWaysOfTheirOwnFollowAPlayerWhoHasGoneOn) {
    RovivuDeer& deer = Spawn<RovivuDeer>(6301);
    ASSERT_TRUE(Reaches(deer, "Jump", 40));
    RovivuLeech& leech = Spawn<RovivuLeech>(5701);
    RovivuBeetle& beetle = Spawn<RovivuBeetle>(7001, 3);
    SceneObject& hero = field.player()->object();
    hero.move({0, 0, -5}, Axes::World);
    // The limit is set around the new place before the animals hear of the move, as they look for
    // new goals when they are told.
    RovivuDestinationLimit::instance()->SetData(hero, -60, 60, false, 0);
    deer.PlayerPositionChanged();
    leech.PlayerPositionChanged();
    beetle.PlayerPositionChanged();
    EXPECT_TRUE(Reaches(deer, "Special"));
    EXPECT_TRUE(field.RunUntil([&] { return leech.isDeadAlready && beetle.isDeadAlready; }, 40));
}

TEST_F(AnimalsTest, thoseOnFourLegsFallInOnePiece) {
    for (const int id : {6301, 1601, 401}) {
        RovivuBase& animal = *field.Spawn(id);
        field.Run(0.5f);
        const SceneObject &head = *animal.object().findDeep("Bip001 Head"),
                          &hips = *animal.object().findDeep("Bip001");
        const float back = distance(head.position(), hips.position());
        ASSERT_TRUE(field.Kill(&animal));
        ASSERT_TRUE(animal.myRagdoll) << id;
        field.Run(3);
        // Allows heights from 0 to 0.7: on the ground, neither sunk into it nor still standing.
        EXPECT_NEAR(hips.position().y, 0.35f, 0.35f) << id;
        EXPECT_NEAR(distance(head.position(), hips.position()), back, back / 4) << id;
        field.Run(3);
    }
}

}  // namespace
}  // namespace QProject
