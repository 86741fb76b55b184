/*
 * Plays each walker kind against a lone player and checks its attack, its reaction to hits and its
 * end. A table sends all kinds through the shared checks, and the tests after it cover what is
 * special: spitting, rushing, bursting, leaping and throwing flasks. Most of them enter a zombie,
 * wait for a state or for the player's next hit, and then compare the zombie's fields. Some set
 * those fields or call its methods directly to reach a rare case without a long wait.
 */
#include "battle/BattleEvent.h"
#include "engine/base/Log.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/navigation/NavAgent.h"
#include "engine/object/World.h"
#include "tests/zombies/kinds/EveryKind.h"
#include "tests/zombies/walkers/WalkerField.h"
#include "zombies/base/Harm.h"
#include "zombies/kinds/walkers/RovivuAthlete.h"
#include "zombies/kinds/walkers/RovivuBoomer.h"
#include "zombies/kinds/walkers/RovivuDog.h"
#include "zombies/kinds/walkers/RovivuHazmatBurn.h"
#include "zombies/kinds/walkers/RovivuScientist.h"
#include "zombies/kinds/walkers/RovivuSpitter.h"
#include "zombies/kinds/walkers/RovivuToad.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

EVERY_KIND(Walkers, KindRow{.name = "RovivuWalk", .id = WalkerId::Walker},
           KindRow{.name = "RovivuBeggar", .id = WalkerId::Beggar},
           KindRow{.name = "RovivuFemale", .id = WalkerId::Female},
           KindRow{.name = "RovivuHazmat", .id = WalkerId::Hazmat},
           KindRow{.name = "RovivuMachinist", .id = WalkerId::Machinist},
           KindRow{.name = "RovivuNormal", .id = WalkerId::Male},
           KindRow{.name = "RovivuPoliceman", .id = WalkerId::Police},
           KindRow{.name = "RovivuWorker", .id = WalkerId::Worker},
           KindRow{.name = "RovivuSpitter", .id = WalkerId::Spitter},
           KindRow{.name = "RovivuAthlete", .id = WalkerId::Athlete},
           KindRow{.name = "RovivuDog", .id = WalkerId::Dog},
           KindRow{.name = "RovivuHazmatBurn", .id = WalkerId::HazmatBurn, .isPushed = false},
           KindRow{.name = "RovivuBoomer", .id = WalkerId::Boomer},
           KindRow{.name = "RovivuToad", .id = WalkerId::Toad},
           KindRow{.name = "RovivuScientist", .id = WalkerId::Scientist});

using WalkerKinds = WalkerField;

// --- Spitter, athlete, dog --------------------------------------------------------------------------------

TEST_F(WalkerKinds, theSpitterStandsAtItsDistanceAndAHitPutsItsSpitOff) {
    const auto spitter = Enter<RovivuSpitter>(WalkerId::Spitter);
    ASSERT_EQ(NextHit(), spitter->damage);
    // Measured at the moment of the first hit, when the spitter must be standing at its own
    // distance.
    EXPECT_NEAR(distance(spitter->object().position(), player()->object().position()), spitter->distance,
                0.3f);
    // The attack speed is in milliseconds, so 3000 would give 3 seconds. Nothing may hit within
    // one such period, and the next spit must follow soon after it.
    const float period = spitter->AttackSpeed() / 1000;
    EXPECT_EQ(NextHit(period), 0);
    EXPECT_EQ(NextHit(3), spitter->damage);

    Run(1);
    Shoot(*spitter, 1);
    ASSERT_TRUE(ReachesState(*spitter, RovivuState::BeHit, 1));
    Run(0.05f);
    // The full period is still left 0.05 seconds after the stagger was seen, so the hit has
    // started the wait over and it hasn't begun to run down.
    EXPECT_NEAR(spitter->nextTimeVommit, period, 0.01f);

    spitter->misspart = RovivuPart::LeftArmUpper;
    EXPECT_EQ(NextHit(20), 0) << "maimed, it neither spits nor strikes";
}

TEST_F(WalkerKinds, theAthleteRushesAndHitsTwiceAsHardOnce) {
    const auto athlete = Enter<RovivuAthlete>(WalkerId::Athlete);
    // Kept from before the shot, because the rush changes how hard it hits: twice this once, then
    // this again.
    const double usual = athlete->damage;
    ASSERT_TRUE(ReachesState(*athlete, RovivuState::Move));
    Shoot(*athlete, 1);
    athlete->PauseNavigation();  // as the loss of an arm does
    Run(0.5f);
    // Navigation was paused half a second earlier, so this also shows that the rush gets it going
    // again.
    EXPECT_FLOAT_EQ(athlete->navAgent->speed, 4 * athlete->originalSpeed);
    EXPECT_EQ(NextHit(8), 2 * usual);
    EXPECT_EQ(NextHit(), usual);
    EXPECT_FALSE(athlete->rushAttack);
    EXPECT_FLOAT_EQ(athlete->moveSpeed, athlete->originalSpeed);
}

TEST_F(WalkerKinds, theDogLeansIntoItsWay) {
    const auto dog = Enter<RovivuDog>(WalkerId::Dog);
    ASSERT_TRUE(ReachesState(*dog, RovivuState::Move));
    for (const float above : {1.0f, -1.0f}) {
        // The dog stands one metre to the side of its next position and one above or below it, a
        // slope of 45 degrees. One update takes a fifth of that, 9 degrees. The pitch is positive
        // with the nose down, hence the minus sign. Taking the rotation from the explorer makes
        // both cases start alike.
        dog->object().place(dog->navAgent->nextPosition() + Vector3{1, above, 0}, dog->explorer->rotation());
        dog->UpdateNavigation(false, 0, true);
        const float pitch = -std::asin(dog->object().forward().y) * 57.29578f;
        EXPECT_NEAR(pitch, above * 45 * 0.2f, 0.1f);
    }
}

// --- Those that burst -------------------------------------------------------------------------------------

TEST_F(WalkerKinds, theBurningHazmatRushesFromHalfItsHitPoints) {
    const auto hazmat = Enter<RovivuHazmatBurn>(WalkerId::HazmatBurn);
    hazmat->activeHPPercent = 0.5f;
    // Two points above the threshold: with 100 hit points it has 52, the first hit leaves 51 and
    // changes nothing, and the second leaves 50 and sets it off. Going active then costs it at
    // least its own damage.
    hazmat->SetCurTotalHP(hazmat->totalHP / 2 + 2);
    HitBySkill(*hazmat, 1);
    EXPECT_FALSE(hazmat->IsActive());
    HitBySkill(*hazmat, 1);
    EXPECT_TRUE(hazmat->IsActive());
    EXPECT_EQ(hazmat->moveSpeed, hazmat->activeSpeed);
    EXPECT_LE(hazmat->curTotalHP(), hazmat->totalHP / 2 - hazmat->damage);
    EXPECT_TRUE(hazmat->harm.beingFire);
}

TEST_F(WalkerKinds, itsBlastKillsWhoIsNear) {
    const auto hazmat = Enter<RovivuHazmatBurn>(WalkerId::HazmatBurn);
    const auto near = Enter<RovivuWalk>(WalkerId::Beggar), far = Enter<RovivuWalk>(WalkerId::Walker);
    hazmat->Teleport(Ahead(12));
    near->Teleport(Ahead(11));
    // The hazmat stands at 12 and the near one at 11, one metre away. This one is a metre beyond
    // the blast's range, and so must keep its full health.
    far->Teleport(Ahead(11 - hazmat->rangeExplore));
    Shoot(*hazmat, hazmat->totalHP);
    Run(0.5f);
    EXPECT_TRUE(hazmat->explored && hazmat->isDespawned);
    EXPECT_TRUE(near->isDeadAlready);
    EXPECT_EQ(far->curTotalHP(), far->totalHP);
    EXPECT_EQ(hitsTaken, 0);
}

TEST_F(WalkerKinds, poisonAndThePoolKeepItFromExploding) {
    const auto poisoned = Enter<RovivuHazmatBurn>(WalkerId::HazmatBurn);
    const auto living = Enter<RovivuHazmatBurn>(WalkerId::HazmatBurn);
    poisoned->deadByToxic = true;
    Shoot(*poisoned, poisoned->totalHP);
    Run(0.5f);
    EXPECT_TRUE(poisoned->isDespawned);
    // The end of the battle makes a living hazmat explode. The poisoned one has already despawned
    // by then and must ignore the event.
    QSystem::Events().HandleEvent(BattleEvent(BattleEvent::BattleState::End));
    EXPECT_FALSE(poisoned->explored);
    EXPECT_TRUE(living->explored);
}

TEST_F(WalkerKinds, boomerAndToadHurtOnceAndOnlyByTheirOwnBurst) {
    for (const int id : {WalkerId::Boomer, WalkerId::Toad}) {
        SCOPED_TRACE(id);
        const auto shot = Enter<RovivuBurster>(id);
        // Well placed to hurt the player, 0.2 inside its own range, so only the manner of its
        // death can explain why no hit comes.
        shot->Teleport(Ahead(shot->rangeExplore - 0.2f));
        Shoot(*shot, shot->totalHP);
        EXPECT_EQ(NextHit(1.5f), 0);
        EXPECT_TRUE(shot->isDespawned);

        const auto burst = Enter<RovivuBurster>(id);
        EXPECT_EQ(NextHit(), burst->damage);
        EXPECT_TRUE(burst->isDeadAlready);
        // One burst must count once, so a further wait has to bring nothing.
        EXPECT_EQ(NextHit(1.5f), 0);
        EXPECT_TRUE(burst->isDespawned);
    }
}

TEST_F(WalkerKinds, thoseWhoBurstFlashBeforehand) {
    for (const int id : {WalkerId::Boomer, WalkerId::Toad, WalkerId::HazmatBurn}) {
        SCOPED_TRACE(id);
        const auto zombie = Enter<RovivuBase>(id);
        const Handle<ParticleSystem> flash = zombie->object().find("Warning")->component<ParticleSystem>();
        ASSERT_TRUE(RunUntil([&] { return flash->isPlaying(); }, 30));
        EXPECT_NEAR(distance(zombie->object().position(), zombie->GetTargetPosition()), 9, 0.5f);

        int flashes = 0;
        // The flash already playing counts as the first. Each turn waits for a flash to begin and
        // then to end; a second without a new one ends the count, and 50 is a cap in case it never
        // stops.
        for (; flashes < 50 && RunUntil([&] { return flash->isPlaying(); }, 1); ++flashes) {
            RunUntil([&] { return !flash->isPlaying(); }, 1);
        }
        EXPECT_TRUE(zombie->isDeadAlready);
        EXPECT_GE(flashes, 4);
        // Gone before the next kind enters, so that its burst can't be mixed up with the next
        // one's.
        ASSERT_TRUE(RunUntil([&] { return zombie->isDespawned; }, 10));
    }
}

TEST_F(WalkerKinds, aToadOutOfRangeBurstsInVain) {
    const auto toad = Enter<RovivuToad>(WalkerId::Toad);
    // Shortened so far that the player is out of reach when the toad goes off.
    toad->rangeExplore = 0.5f;
    ASSERT_TRUE(RunUntil([&] { return toad->isDespawned; }, 30));
    EXPECT_EQ(hitsTaken, 0);
}

TEST_F(WalkerKinds, theToadLeapsToItsWayPointAndHopsOn) {
    for (const SceneID scene : {QSystem::instance()->state.curSceneID, SceneID::Jungle1}) {
        QSystem::instance()->state.curSceneID = scene;
        // Spawned without Enter, which would let it start its action before the way point is set.
        const auto toad = Spawn(WalkerId::Toad).as<RovivuToad>();
        const Handle<SceneObject> point = create("Way point");
        point->setPosition(Ahead(15));
        toad->SetWayPoint(point);
        ASSERT_TRUE(RunUntil([&] { return bool(toad->explorer); }, 1.5f));
        // The explorer appears as the leap ends, so the toad must be at the way point by now.
        EXPECT_LT(distance(toad->object().position(), Ahead(15)), 0.05f);

        ASSERT_TRUE(ReachesState(*toad, RovivuState::Landing, 2));
        ASSERT_TRUE(ReachesState(*toad, RovivuState::Move, 2));
        float highest = 0;
        // The condition also records the height in every frame, since the peak of the hop lies
        // somewhere between two states.
        RunUntil(
            [&] {
                highest = std::max(highest, toad->object().position().y);
                return toad->stateManager()->currentState == RovivuState::Landing;
            },
            2);
        EXPECT_NEAR(highest, 0.8f * toad->height, 0.1f);
        EXPECT_NEAR(toad->object().position().y, 0, 0.1f);
        // Removed so that the second scene begins without it.
        toad->DeadImmediately();
    }
}

TEST_F(WalkerKinds, aSkillTakesItsDamageFromEveryPartOfABoomer) {
    const auto boomer = Enter<RovivuBoomer>(WalkerId::Boomer);
    const double head = boomer->curHeadHP, arm = boomer->curLArmHP;
    HitBySkill(*boomer, 5, Skill_Type::FireEnvir);
    EXPECT_EQ(boomer->curHeadHP, head - 5);
    EXPECT_EQ(boomer->curLArmHP, arm - 5);
    // Every part loses 5, but the total also drops by just 5 and not by their sum.
    EXPECT_EQ(boomer->curTotalHP(), boomer->totalHP - 5);
    EXPECT_TRUE(boomer->harm.beingFire);

    const auto toad = Enter<RovivuToad>(WalkerId::Toad);
    HitBySkill(*toad, 5, Skill_Type::FireEnvir);
    EXPECT_FALSE(toad->harm.beingFire);

    // Without a part and a cause it has no clip to die by.
    HitBySkill(*boomer, arm - 5);
    // The second hit is exactly what the first left in the arm: of 50, 45 remained and 45 were
    // taken, which brings it to 0.
    EXPECT_TRUE(boomer->isDeadAlready) << "it has lost its limbs";
    EXPECT_TRUE(RunUntil([&] { return boomer->isDespawned; }, 0.5f));
}

// --- The scientist ----------------------------------------------------------------------------------------

TEST_F(WalkerKinds, theScientistThrowsItsFlasksInTurn) {
    const auto scientist = Enter<RovivuScientist>(WalkerId::Scientist);
    EXPECT_EQ(scientist->curAppearType, AnimAppearType::ClimbUp);
    // It has two flasks and must take the first again after the second.
    for (const int flask : {0, 1, 0}) {
        ASSERT_TRUE(RunUntil([&] { return scientist->hasPoison; }, 30));
        EXPECT_TRUE(scientist->goPoisons[flask]->IsHeld());
        // Read while the flask is still in its hand, before the throw can change the attack type;
        // the flask's extra child must be shown for Gun2 alone.
        const bool isStrong = scientist->stateManager()->attackType == AnimAttackType::Gun2;
        ASSERT_TRUE(RunUntil([&] { return !scientist->hasPoison; }, 3));
        EXPECT_EQ(scientist->goPoisons[flask]->object().child(0)->child(1)->isActiveSelf(), isStrong);
        EXPECT_EQ(NextHit(3), scientist->damage);
    }
    EXPECT_NEAR(distance(scientist->object().position(), scientist->GetTargetPosition()), 8, 0.3f);
}

TEST_F(WalkerKinds, aFlatThrowFromAboveLeavesTheFlaskItsArc) {
    const auto scientist = Enter<RovivuScientist>(WalkerId::Scientist);
    ASSERT_TRUE(RunUntil([&] { return scientist->hasPoison; }, 30));
    scientist->goPoisons[0]->amountY = 2;
    // Seven metres off and four up, the throw starts far above its target. Throwing must leave the
    // flask's own arc setting of 2 untouched.
    scientist->object().setPosition(Ahead(7) + Vector3::up() * 4);
    scientist->AttackDone();
    EXPECT_TRUE(scientist->goPoisons[0]->HasThrown);
    EXPECT_EQ(scientist->goPoisons[0]->amountY, 2);
}

TEST_F(WalkerKinds, aHitKnocksTheFlaskOutOfItsHand) {
    const auto scientist = Enter<RovivuScientist>(WalkerId::Scientist);
    ASSERT_TRUE(RunUntil([&] { return scientist->hasPoison; }, 30));
    Shoot(*scientist, 1);
    Run(0.2f);
    EXPECT_FALSE(scientist->goPoisons[0]->IsHeld());
    EXPECT_EQ(scientist->attackStep, 0);
    // The index must not move on when a throw is foiled, or the next attempt would use the other
    // flask.
    EXPECT_EQ(scientist->indexPoison, 0);
    EXPECT_EQ(NextHit(), scientist->damage) << "it takes the same one again";
}

TEST_F(WalkerKinds, theScientistBlowsUpSoonAfterItsDeath) {
    const auto scientist = Enter<RovivuScientist>(WalkerId::Scientist);
    ASSERT_TRUE(RunUntil([&] { return scientist->hasPoison; }, 30));
    Shoot(*scientist, scientist->totalHP);
    // The blast falls between 1.2 and 1.4 seconds after the shot: the model is still shown here
    // and hidden at the next check, while the flask has already vanished.
    Run(1.2f);
    EXPECT_TRUE(scientist->FullModel->isActive());
    EXPECT_FALSE(scientist->goPoisons[0]->object().isActive());
    Run(0.2f);
    EXPECT_FALSE(scientist->FullModel->isActive());
}

TEST_F(WalkerKinds, aScientistThatJumpsUpThrowsFromWhereItLands) {
    const auto scientist = Enter<RovivuScientist>(WalkerId::Scientist);
    // Enter has brought it in by climbing, so it is set up and started once more to appear by a
    // jump.
    scientist->Init(WalkerId::Scientist, 1, nullptr, 0);
    scientist->attackAfterAppear = true;
    scientist->StartAction(WalkerId::Scientist, AppearanceType::JumpUp, Ahead(12), 0, 180);
    Run(0.4f);
    // The jump begins two metres below the place where it lands. It must then hit the player from
    // there, without walking closer first.
    EXPECT_NEAR(scientist->object().position().y, -2, 0.01f);
    EXPECT_EQ(NextHit(10), scientist->damage);
    EXPECT_LT(distance(scientist->object().position(), Ahead(12)), 0.2f);
    EXPECT_FALSE(scientist->CanPushBack());
}

}  // namespace QProject
