/*
 * Checks what sticks to a zombie and what comes off it: charges, poison, marks, stars, ice, limbs
 * and the bars of its equipment. The tests call the zombie's own methods directly and read its
 * fields, instead of waiting for a fight to bring these things about. Where places matter,
 * Standing first fixes the zombie ten metres ahead. TakeLimbs uses up what it counts, so each call
 * tells only of the limbs thrown since the one before.
 */
#include <algorithm>

#include "battle/effects/DestroyThisTimed.h"
#include "battle/items/ExplosiveBoost.h"
#include "battle/shots/BulletHit.h"
#include "battle/weapons/GunController.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "config/zombies/ConfigRovivu.h"
#include "data/weapons/GunSystem.h"
#include "engine/drawing/Camera.h"
#include "engine/object/Layers.h"
#include "engine/object/World.h"
#include "engine/physics/Body.h"
#include "tests/zombies/walkers/WalkerField.h"
#include "zombies/base/Harm.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/effects/EffectSkillOnPart.h"
#include "zombies/equipment/RovivuEquipment.h"

namespace QProject {

class BoostsAndLimbsTest : public WalkerField {
protected:
    /// It stays ten metres before the player.
    Handle<RovivuBase> Standing(int id) {
        const auto zombie = Enter<RovivuBase>(id);
        Run(3);
        // Locked before it is moved, so that it doesn't walk away from its new place. The few
        // frames afterwards let the scene catch up with the jump.
        zombie->LockRovivu(false, nullptr);
        zombie->Teleport(Ahead(10));
        Run(0.1f);
        return zombie;
    }
    /// How fast the limbs fly that were thrown since the last call.
    static std::vector<Vector3> TakeLimbs() {
        std::vector<Vector3> velocities;
        for (const Handle<Body>& body : world().all<Body>()) {
            // A kinematic body isn't moved by its velocity, so it is no limb in flight.
            if (body->object().layer() != kLayerLimb || body->isKinematic()) continue;
            velocities.push_back(body->velocity);
            // Off the layer of limbs, it isn't found again by the next call.
            body->object().setLayer(0);
        }
        return velocities;
    }
};

TEST_F(BoostsAndLimbsTest, aChargeSticksWhereTheViewMeetsTheSkinAndThenCoolsDown) {
    const auto first = Standing(WalkerId::Walker);
    SceneObject& chest = first->bodyPart->object();
    SceneObject& eye = player()->mainCamera->object();
    const auto charges = [] { return world().all<ExplosiveBoost>(); };
    // The bullet's point lies five metres to the side of the chest. A charge that followed it
    // would sit along x and not towards the eye.
    const BulletHit hit = {chest, chest.position() + Vector3(5, 0, 0), 0, {}};

    eye.lookAt(chest.position());
    first->ExplosiveBoostEffect(hit);
    ASSERT_EQ(charges().size(), 1);
    const Vector3 fromChest = charges().first()->object().position() - chest.position();
    // The eye looks at the chest, so the way from the chest to the charge must run against its
    // view, within about eight degrees.
    EXPECT_GT(dot(fromChest.normalized(), -eye.forward()), 0.99f);
    // No time has passed since the first charge, so this one falls into the pause and adds
    // nothing.
    first->ExplosiveBoostEffect(hit);
    EXPECT_EQ(charges().size(), 1);
}

TEST_F(BoostsAndLimbsTest, besideTheSkinAChargeSticksTowardsTheBullet) {
    const auto zombie = Standing(WalkerId::Walker);
    SceneObject& head = zombie->headPart->object();
    // The player looks the other way, so his view can't meet the skin and the bullet's point
    // decides.
    player()->mainCamera->object().lookAt(Ahead(-10));
    zombie->ExplosiveBoostEffect({head, head.position() + Vector3(5, 0, 0), 0, {}});
    const Vector3 place = world().all<ExplosiveBoost>().first()->object().position();
    // The charge lies 0.12 metres from the middle of the head, along x, which is where the
    // bullet's point is.
    EXPECT_LT(distance(place, head.position() + Vector3(0.12f, 0, 0)), 0.001f);
}

TEST_F(BoostsAndLimbsTest, theToxicBoostStacksFiveTimesAndThenRunsOut) {
    const auto zombie = Standing(WalkerId::Walker);
    GunSystem::Instance()->GetFirePowerUI();
    const double power = GunSystem::Instance()->GetFirePower();
    zombie->harm.ToxicBoostEffect(player(), 9 * power);  // the first hit only starts it
    zombie->harm.ToxicBoostEffect(player(), 1.5 * power);
    // Of the second hit, 1.5 times the power, a tenth stays as poison. The 9 of the first hit
    // would show here if they were counted.
    EXPECT_NEAR(zombie->harm.onToxicBoostDamage, 0.15 * power, 0.001);
    EXPECT_EQ(zombie->harm.onToxicBoostEffObj->parent().get(),
              &zombie->GetPart(RovivuPart::BodyBelow)->object());

    // Each of the first five hits adds 0.05 of the power: 0.20 after the first, 0.40 after the
    // fifth. The sixth leaves it at 0.40.
    for (int hit = 1; hit <= 6; ++hit) {
        // Set by hand, so that a renewed time of 4 can be told from one left alone. The sixth hit
        // must not prolong the poison either.
        zombie->harm.onToxicBoostTime = 1;
        zombie->harm.ToxicBoostEffect(player(), 2 * power);
        EXPECT_NEAR(zombie->harm.onToxicBoostDamage, (0.15 + 0.05 * std::min(hit, 5)) * power, 0.001);
        EXPECT_EQ(zombie->harm.onToxicBoostTime, hit <= 5 ? 4 : 1);
    }
}

TEST_F(BoostsAndLimbsTest, threeMarksOfTheAristocratFadeAfterSixSeconds) {
    const auto zombie = Standing(WalkerId::Walker);
    // The zombie itself refuses after the third mark; the nine only keep the loop finite if it
    // never does.
    for (int hit = 0; hit < 9 && zombie->CanAddAristocratEff(); ++hit) zombie->AddAristocratEff();
    Run(5.9f);
    EXPECT_EQ(zombie->countAristocratEff, 3);
    Run(0.2f);
    EXPECT_EQ(zombie->countAristocratEff, 0);
}

TEST_F(BoostsAndLimbsTest, aStunEffectWithATimerOfItsOwnEndsByIt) {
    const auto zombie = Enter<RovivuBase>(WalkerId::Walker);
    const Handle<SceneObject> stars = create("Stars");
    // The stars would last 100 seconds by this. That they are gone after 0.6 shows that the lock
    // has set their timer to its own half second.
    stars->add<DestroyThisTimed>()->ChangeDestroyTime(100);
    zombie->LockRovivuInDuration(0.5f, {}, true, stars);
    Run(0.4f);
    ASSERT_TRUE(stars);
    EXPECT_TRUE(stars->isChildOf(zombie->object()));
    Run(0.2f);
    // A handle is false once its object is destroyed, so this asks for the stars themselves as
    // well as for the zombie's link to them.
    EXPECT_FALSE(stars || zombie->stunEff);
}

TEST_F(BoostsAndLimbsTest, aSecondLockWithoutStarsLeavesNoneBehind) {
    const auto zombie = Enter<RovivuBase>(WalkerId::Walker);
    // No frame runs between the two locks, so the second one meets the stars of the first and has
    // to take charge of them.
    for (const bool hasStars : {true, false}) zombie->LockRovivuInDuration(0.5f, {}, hasStars, nullptr);
    ASSERT_TRUE(zombie->stunEff);
    Run(0.6f);
    EXPECT_FALSE(zombie->beLocked || zombie->stunEff);
}

TEST_F(BoostsAndLimbsTest, aBodyBreaksUpIntoTheLimbsThatItStillHas) {
    const auto zombie = Standing(WalkerId::Walker);
    zombie->rovivuConfig->canBeCutOff = true;
    player()->gun->gunConfig->dameTaken = 10;
    // Put exactly along z from the player, so that the limb's velocity has no part in x or y.
    zombie->object().setPosition(player()->object().position() + Vector3(0, 0, 10));
    zombie->DropPart(player(), RovivuPart::LeftArmBelow, {0, 0, 3});
    const std::vector<Vector3> arm = TakeLimbs();
    ASSERT_EQ(arm.size(), 1);
    EXPECT_LT(distance(arm.front(), Vector3(0, 0, 20)), 0.01f);

    // This replaces the whole set, so the left forearm thrown above counts as present again; only
    // the head and the right lower leg are missing.
    zombie->misspart = RovivuPart::Head | RovivuPart::RightLegBelow;
    zombie->DropPart(player(), RovivuPart::BodyUpper, {0, 0, 3});
    EXPECT_EQ(TakeLimbs().size(), 3);
    zombie->rovivuConfig->canBeCutOff = false;
    zombie->DropPart(player(), RovivuPart::BodyUpper, {0, 0, 3});
    EXPECT_TRUE(TakeLimbs().empty());
}

TEST_F(BoostsAndLimbsTest, theSawThrowsLimbsOfThreeKindsOnly) {
    const struct {
        int id;
        ModelStatus cut;
        std::size_t limbs;
    } kCases[] = {{WalkerId::Machinist, ModelStatus::Legs, 2},
                  {WalkerId::Police, ModelStatus::Uppper_Body, 3},
                  {WalkerId::Walker, ModelStatus::Full, 0},
                  {WalkerId::Worker, ModelStatus::Legs, 0}};
    // A fresh zombie for each case, and TakeLimbs clears the field after it, so no limb is counted
    // for the next one. The same cut gives two limbs for one kind and none for another.
    for (const auto& one : kCases) {
        Enter<RovivuBase>(one.id)->Saw_DropPart(player(), one.cut);
        EXPECT_EQ(TakeLimbs().size(), one.limbs) << one.id;
    }
}

TEST_F(BoostsAndLimbsTest, iceShowsOnTheMiddleOfTheBodyUnlessItIsForced) {
    const auto zombie = Enter<RovivuBase>(WalkerId::Walker);
    // The forearm appears twice, so that only the force flag can make the difference between the
    // last two cases.
    const struct {
        const char* bone;
        bool force, isShown;
    } kCases[] = {
        {"Bip001 Spine", false, true}, {"Bip001 L Forearm", false, false}, {"Bip001 L Forearm", true, true}};
    for (const auto& one : kCases) {
        const auto part = create(one.bone, zombie->object())->add<EffectSkillOnPart>();
        // Three frames in which the new component can start before it is used.
        Run(0.05f);
        part->PlayEffect(Skill_Type::Ice, 1, 1, one.force);
        // The effect is hung under the bone, so a child there means that it is shown.
        EXPECT_EQ(!part->object().children().empty(), one.isShown) << one.bone;
    }
}

TEST_F(BoostsAndLimbsTest, theBarOfBrokenEquipmentRunsEmpty) {
    const auto zombie = Enter<RovivuBase>(WalkerId::Walker);
    // Emptied first, so that the list compared below holds nothing but the two broken pieces, in
    // the order in which they broke, each at 0.
    zombie->listHpShow.clear();
    zombie->OnEquipDestroy(EquipType::Pumpkin);
    zombie->OnEquipDestroy(EquipType::EnergyShield);
    EXPECT_EQ(zombie->listHpShow, (List<PosShowHP>{{0, ShowHPType::Hat}, {0, ShowHPType::Shield}}));
}

}  // namespace QProject
