/*
 * Checks what sets the humanoid kinds apart: leaps between places, rests, bursts, fire, flasks,
 * sprints and flinches. Come brings a zombie on by its id, in some tests with a script. The tests
 * then shoot it or wait for a clip with Plays, and judge it by the damage that NextHit returns and
 * by its own fields. Tests that follow a second life call Remove and then Come again, to show that
 * the state of the first is gone.
 */
#include <set>

#include "battle/scene/markers/JumperManager.h"
#include "config/zombies/ConfigEquipment.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/navigation/NavAgent.h"
#include "tests/zombies/kinds/EveryKind.h"
#include "tests/zombies/second/SecondField.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/equipment/EquipmentNew.h"
#include "zombies/kinds/humanoids/JumperJump.h"
#include "zombies/kinds/humanoids/RovivuDoctorNew.h"
#include "zombies/kinds/humanoids/RovivuDogNew.h"
#include "zombies/kinds/humanoids/RovivuHazmatBurnNew.h"
#include "zombies/kinds/humanoids/RovivuJumperEliteNew.h"
#include "zombies/kinds/humanoids/RovivuScientistNew.h"
#include "zombies/kinds/humanoids/RovivuSpitterNew.h"
#include "zombies/kinds/humanoids/RovivuToadNew.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

EVERY_KIND(Humanoids, KindRow{.name = "RovivuJumperNew", .id = 6601, .script = "1|3;4|5", .isPushed = false},
           KindRow{.name = "RovivuJumperEliteNew", .id = 6701, .script = "2;4", .isPushed = false},
           KindRow{.name = "RovivuToadNew", .id = 2001},
           KindRow{.name = "RovivuToadNew_Bursting", .id = 2002},
           KindRow{.name = "RovivuHazmatNew", .id = 3501}, KindRow{.name = "RovivuHazmatBurnNew", .id = 4901},
           KindRow{.name = "RovivuDoctorNew", .id = 6902}, KindRow{.name = "RovivuAthleteNew", .id = 3601},
           KindRow{.name = "RovivuSpitterNew", .id = 4601}, KindRow{.name = "RovivuDogNew", .id = 1301},
           KindRow{.name = "RovivuScientistNew", .id = 2201}, KindRow{.name = "RovivuBrute", .id = 6001},
           KindRow{.name = "RovivuParasiteNew", .id = 201}, KindRow{.name = "RovivuScarab", .id = 5801});

EVERY_KIND(Armed, KindRow{.name = "RovivuNormalNew_Suitcase", .id = 3302},
           KindRow{.name = "RovivuNormalNew_Skates", .id = 3402},
           KindRow{.name = "RovivuNormalNew_Sign", .id = 3802},
           KindRow{.name = "RovivuNormalNew_Drill", .id = 3803},
           KindRow{.name = "RovivuNormalNew_Shield", .id = 1702},
           KindRow{.name = "RovivuNormalNew_Gun", .id = 5502});

namespace {

using HumanoidsTest = SecondField;

TEST_F(HumanoidsTest, runnersLookDifferentAndKeepTheirLooksWithoutAnArm) {
    constexpr int kRunners = 10;
    std::set<const Texture*> looks;
    for (int i = 0; i < kRunners; ++i) {
        const auto runner = Come(3701);
        // Reads the texture anew at each call, so that the look before the shot can be compared
        // with the one after it.
        const auto look = [&] {
            return runner->object().componentBelow<SkinnedRenderer>()->values.texture("_MainTex").get();
        };
        // insert returns the place of the element whether it is new or was there already, so this
        // is the current look even when two runners share one.
        const Texture* const before = *looks.insert(look()).first;
        // The shot has just the strength of the arm, which takes the arm off and leaves the runner
        // alive.
        field.Shoot(*runner, runner->curLArmHP, RovivuPart::LeftArmUpper);
        field.Run(0.1f);
        EXPECT_FALSE(runner->isDead());
        EXPECT_TRUE(runner->isExplode(RovivuPart::LeftArmUpper));
        EXPECT_EQ(look(), before);
    }
    EXPECT_GT(looks.size(), 1u);
}

TEST_F(HumanoidsTest, aJumperVisitsItsPlacesThenAttacksAndLeapsBack) {
    // The script names 3, 99 and 5 before the semicolon and 6 after it. Landings are expected on 3
    // and 5, then come the attack and the leap back to 6.
    const auto jumper = Come<RovivuJumperNew>(6601, "3|99|5;6");
    const auto landsOn = [&](int place) {
        // Places in a script are counted from 1, the list of positions from 0.
        const Vector3 goal = JumperManager::Instance()->jumperPos[place - 1]->object().position();
        return field.RunUntil([&] { return distance(jumper->object().position(), goal) < 0.01f; }, 6);
    };
    EXPECT_TRUE(landsOn(3));
    EXPECT_TRUE(landsOn(5));
    EXPECT_EQ(NextHit(), 9);
    EXPECT_NEAR((jumper->object().position() - jumper->GetTargetPosition()).withY(0).length(), 2, 0.3f);
    EXPECT_TRUE(landsOn(6));
    // NextHit waited for one hit, but a second has landed by the time the jumper is back at its
    // place.
    EXPECT_EQ(field.hitsTaken, 2);
}

TEST_F(HumanoidsTest, aLeapTakesHalfTheTimeOfAThrownStoneAndOneWithoutLengthNone) {
    const auto jumper = Come<RovivuJumperNew>(6601);
    jumper->animator->setEnabled(false);
    for (const float length : {10.0f, 0.0f}) {
        const Vector3 from = jumper->object().position();
        jumper->DesJump = from + Vector3::right() * length;
        jumper->CalculateJumpTo();
        // A stone thrown at 45 degrees over 10 metres, with a gravity of 10, flies for 1.414
        // seconds, the root of 2 * 10 / 10. Half of that is 0.707. A leap of no length must give
        // 0.
        EXPECT_NEAR(jumper->timeJump, length > 0 ? 0.707f : 0, 0.001f);
        jumper->Jump(1);
        field.Run(0.36f);
        // After 0.36 seconds the leap is about half over and at its top, a quarter of its length:
        // 2.5 metres for 10.
        EXPECT_NEAR(jumper->object().position().y - from.y, length / 4, 0.02f);
        // Now 0.76 seconds have passed, more than the 0.707 of the leap, so the jumper must stand
        // exactly on its goal.
        field.Run(0.4f);
        EXPECT_EQ(jumper->object().position(), jumper->DesJump);
    }
}

TEST_F(HumanoidsTest, theEliteIsImmuneOnlyWhileItRests) {
    const auto elite = Come<RovivuJumperEliteNew>(6701, "1;1");
    ASSERT_TRUE(field.RunUntil([&] { return elite->immune; }, 5));
    // While it rests even the head counts as a part that can't be hit, and a skill does nothing
    // either.
    EXPECT_EQ(elite->headPart->part, RovivuPart::NonHit);
    SkillDamage blast;
    blast.player = field.player();
    blast.damage = 10;
    elite->BeHitSkill(blast);
    EXPECT_EQ(elite->curTotalHP(), elite->totalHP);
    // Waited for only to get the elite out of its rest; the damage doesn't matter here. Afterwards
    // the same blast takes its full 10.
    NextHit();
    EXPECT_EQ(elite->headPart->part, RovivuPart::Head);
    elite->BeHitSkill(blast);
    EXPECT_EQ(elite->curTotalHP(), elite->totalHP - 10);
}

TEST_F(HumanoidsTest, aToadLashesFromAfarOrBurstsAndShortHopsStayLow) {
    const auto lasher = Come<RovivuToadNew>(2001);
    EXPECT_EQ(NextHit(), 6);
    EXPECT_NEAR(lasher->curDistanceToTarget, 5.8f, 0.25f);
    // A hop of 1 metre rises 0.5, but one of 3 metres rises 1 and not 1.5. The height is measured
    // from the agent, which stays on the ground.
    for (const auto& [length, height] : {std::pair(1.0f, 0.5f), {3.0f, 1.0f}}) {
        lasher->OnJump(lasher->NewAgent->object().position() + Vector3::forward() * length, 0.5f);
        EXPECT_NEAR(lasher->object().position().y - lasher->NewAgent->object().position().y, height, 0.01f);
    }
    Remove(lasher);

    // This one has no lash: its single hit is its own burst, so it is gone a moment later.
    const auto popper = Come<RovivuToadNew>(2002);
    EXPECT_EQ(NextHit(), 24);
    field.Run(0.1f);
    EXPECT_TRUE(popper->isDespawned);
}

TEST_F(HumanoidsTest, aBurningHazmatIgnitesOnceRunsOnAfterAFreezeAndTakesOthersWithIt) {
    const auto torch = Come<RovivuHazmatBurnNew>(4901);
    const auto soldier = Come(5501);
    field.Run(3);
    field.Shoot(*torch, torch->totalHP / 2);
    EXPECT_TRUE(torch->IsActive());
    EXPECT_EQ(torch->curTotalHP(), torch->totalHP / 2 - 40)
        << "its own damage, as a hit and as the fire of that";
    // The fire was lit by the first shot. A second one costs just its own 1, which makes 41 in
    // all.
    field.Shoot(*torch, 1);
    EXPECT_EQ(torch->curTotalHP(), torch->totalHP / 2 - 41);
    // Freezing and unfreezing under the same name must leave the torch at its running speed and
    // not at the speed it had before it burned.
    torch->FreezeRovivu("test", nullptr);
    torch->UnfreezeRovivu("test");
    EXPECT_EQ(torch->moveSpeed, 2.8f);

    field.Shoot(*torch, torch->totalHP);
    ASSERT_TRUE(field.RunUntil([&] { return torch->isDespawned; }, 1));
    // The burst hurts another zombie too, by an amount scaled with the torch's own health factor.
    EXPECT_NEAR(soldier->totalHP - soldier->curTotalHP(), 340 * torch->biashealth, 0.01);
    EXPECT_EQ(field.damageTaken, 0) << "too far away";
}

TEST_F(HumanoidsTest, theDoctorChangesUnlessHisFlaskIsShotAway) {
    const auto doctor = Come<RovivuDoctorNew>(6902);
    field.Run(3);
    field.Shoot(*doctor, 50);
    // The change gives the doctor another id, new hit points and another model, all on the same
    // object.
    ASSERT_TRUE(field.RunUntil([&] { return doctor->rovivuID == 36; }, 40));
    EXPECT_EQ(doctor->curTotalHP(), 700 * doctor->biashealth);
    EXPECT_EQ(doctor->modelLevel, 3);
    EXPECT_EQ(NextHit(), 18);
    Remove(doctor);

    ASSERT_EQ(Come<RovivuDoctorNew>(6902), doctor);
    // The model of the first life must be undone when the doctor comes again.
    EXPECT_EQ(doctor->modelLevel, 2);
    ASSERT_TRUE(Plays(doctor, "Drink"));
    // The flask is destroyed while he is still drinking, so the change doesn't happen: he attacks
    // under his old id.
    doctor->rovivuEquipmentNew->BehitSkill(1e6, false, 0);
    EXPECT_EQ(NextHit(), 18);
    EXPECT_EQ(doctor->rovivuID, 6902);
}

TEST_F(HumanoidsTest, anAthleteSprintsAndEveryRushOfItLands) {
    const auto athlete = Come(3601);
    ASSERT_TRUE(Plays(athlete, "Run"));
    field.Run(0.2f);
    EXPECT_FLOAT_EQ(athlete->NewAgent->speed, athlete->originalSpeed * 4);
    // The sprint sets the agent's speed itself, so a speed of 0 from outside has to win over it
    // until ResumeMove.
    athlete->SetMoveSpeed(0);
    field.Run(0.2f);
    EXPECT_EQ(athlete->NewAgent->speed, 0) << "a root holds it";
    athlete->ResumeMove();
    EXPECT_EQ(NextHit(), 16);
    EXPECT_EQ(NextHit(), 16);
}

TEST_F(HumanoidsTest, aSpitterUsesItsStockInTurn) {
    const auto spitter = Come<RovivuSpitterNew>(4601);
    // The index moves on with each hit and goes back to 0 after 2, so the three are used in turn
    // without end.
    for (const int next : {1, 2, 0, 1}) {
        EXPECT_EQ(NextHit(), 10);
        EXPECT_EQ(spitter->IndexPoison, next);
    }
    EXPECT_GT(spitter->curDistanceToTarget, 8);
}

TEST_F(HumanoidsTest, aLeadingDogLeapsUnlessItLosesMoreThanAQuarter) {
    // A loss of 24% lets the leap go on, and its bite does 20. At 30% the leap is broken off, and
    // the first bite is the ordinary 9.
    for (const auto& [lost, firstBite] : {std::pair(0.24, 20), {0.3, 9}}) {
        const auto dog = Come<RovivuDogNew>(1302);
        ASSERT_TRUE(Plays(dog, "SpecialAttack"));
        EXPECT_GT(dog->curDistanceToTarget, 7);
        field.Shoot(*dog, dog->totalHP * lost);
        EXPECT_EQ(NextHit(), firstBite);
        // After the leap the dog must not have sunk into the ground.
        EXPECT_GT(dog->object().position().y, -0.3f);
        EXPECT_EQ(NextHit(), 9);
        Remove(dog);
    }
}

TEST_F(HumanoidsTest, aDogShotInItsLeapFallsWhereItIs) {
    const auto dog = Come<RovivuDogNew>(1302);
    ASSERT_TRUE(Plays(dog, "SpecialAttack"));
    // Waits until the dog has covered part of its way, so that the shot hits it in the leap and
    // not in the run-up.
    ASSERT_TRUE(field.RunUntil([&] { return dog->object().position().z < 6.5f; }, 2));
    field.Shoot(*dog, dog->totalHP * 1.1);
    field.Run(0.6f);
    EXPECT_TRUE(dog->isDeadAlready);
    // It must fall about where it was shot: still beyond 4 after 0.6 seconds, and without having
    // bitten.
    EXPECT_GT(dog->object().position().z, 4);
    EXPECT_EQ(field.damageTaken, 0);
}

TEST_F(HumanoidsTest, aHitKnocksTheFlaskOutOfTheScientistsHand) {
    const auto scientist = Come<RovivuScientistNew>(2201);
    ASSERT_TRUE(field.RunUntil([&] { return scientist->PoisonsObj[0]->IsHeld(); }, 10));
    // The first shot knocks the held flask away. The second finds the hand empty and must not cost
    // another, so the index is 1 and not 2.
    field.Shoot(*scientist, 1);
    field.Shoot(*scientist, 1);
    EXPECT_EQ(scientist->IndexPoison, 1);
    EXPECT_EQ(NextHit(), scientist->damage);
    // The lost flask was not thrown; the hit came from the one after it.
    EXPECT_FALSE(scientist->PoisonsObj[0]->HasThrown);
    EXPECT_TRUE(scientist->PoisonsObj[1]->reach);
}

TEST_F(HumanoidsTest, aBruteFlinchesOnceAtEachMarkInEachLife) {
    // The second life shows that the marks used up in the first are set again.
    for (int life = 0; life < 2; ++life) {
        const auto brute = Come(6001);
        field.Run(4);
        // Down to 0.8; to 0.2, which uses the lowest mark; then the two that were skipped.
        for (const auto& [lost, flinches] :
             {std::pair(0.2, false), {0.6, true}, {0.01, true}, {0.01, true}, {0.01, false}}) {
            field.Shoot(*brute, brute->totalHP * lost);
            EXPECT_EQ(Plays(brute, "Hit", 0.5f), flinches) << lost;
            // Lets a flinch run out, so that the next step doesn't mistake it for a new one.
            field.Run(1.5f);
        }
        Remove(brute);
    }
}

}  // namespace
}  // namespace QProject
