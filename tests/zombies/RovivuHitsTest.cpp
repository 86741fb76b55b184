/*
 * Checks how shots find the parts of the zombie and how damage turns into lost limbs and death.
 * Shoot() goes through the geometry in IsBulletHit(), while Hit() skips it and hands a part a Shot
 * whose damage comes from the Turret. Hit points change at once, but reactions and several kinds
 * of death follow with a later frame, so tests call Pass() before they count them. OnHit() keeps
 * the last reported damage in told.
 */
#include <gtest/gtest.h>

#include "battle/IDealDamage.h"
#include "battle/player/PlayerController.h"
#include "battle/shots/BulletHit.h"
#include "battle/shots/FastCollider.h"
#include "battle/shots/Shot.h"
#include "core/definitions/GameState.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "tests/zombies/RovivuTest.h"
#include "zombies/RovivuBehitEvent.h"
#include "zombies/base/Harm.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/equipment/RovivuEquipment.h"

namespace QProject {

/// Deals what the test says.
class Turret : public Component, public IDealDamage {
public:
    double damage = 0;
    DamageType kind = DamageType::Normal;
    bool kills = false;

    // Gives two answers: the amount is returned, and the kind goes out through the reference.
    double GetDamage(DamageType& damageType) override {
        damageType = kind;
        return damage;
    }
    bool IsForcedDead(RovivuPart) override { return kills; }
    void CheckSpecialSkill(const Handle<RovivuBase>&, double) override {}
};
DESCRIBE(Turret, Component) {}
class TestEquipment : public RovivuEquipment {};
DESCRIBE(TestEquipment, Component) {}
class TestHat : public Equipment {};
DESCRIBE(TestHat, Component) {}

namespace {

using enum RovivuPart;

/// The zombie stands 10 in front of the shooter: a head at a height of 2, a trunk and two arms at 1.
class RovivuHitsTest : public RovivuTest {
protected:
    RovivuHitsTest() {
        Pass(0.1f);  // leaves the splash screen
        game->state.gameState = game->state.gameNextState = GameState::GAME_STATE_ACTION_PHRASE;
        turret = create("Turret")->add<Turret>();
        head = AddPart(Head, {0, 2, 10});
        trunk = AddPart(BodyUpper, {0, 1, 10});
        // The arms are 1 and 2 to the side with a radius of 0.3, so a shot along x = 0 at this
        // height meets the trunk alone.
        upperArm = AddPart(LeftArmUpper, {-1, 1, 10});
        foreArm = AddPart(LeftArmBelow, {-2, 1, 10});
        Spawn();
        QSystem::Events().AddEventHandler<&RovivuHitsTest::OnHit>(this);
    }

    Handle<RovivuPartDetectOnHit> AddPart(RovivuPart kind, const Vector3& place) {
        const Handle<SceneObject> bone = create("Bone", zombie->object());
        // Kept inactive while it is put together, so that it becomes active with the capsule and
        // the part's kind already set.
        bone->setActive(false);
        bone->setLocalPosition(place);
        FastColliderNode capsule;
        // Both ends are the same point, so the capsule is a sphere.
        capsule.firstPt = capsule.lastPt = {};
        capsule.radius = 0.3f;
        bone->add<FastCollider>()->colliderNodes.add(capsule);
        const auto part = bone->add<RovivuPartDetectOnHit>();
        part->part = kind;
        bone->setActive(true);
        return part;
    }

    void Hit(const Handle<RovivuPartDetectOnHit>& part, double damage, DamageType kind = DamageType::Normal) {
        // The turret is set up first because it is the dealer named in the shot, the one that
        // supplies amount and kind.
        turret->damage = damage;
        turret->kind = kind;
        Shot shot;
        shot.fromGun = false;
        shot.dameDealer = turret;
        part->BeHit(shot, part->object().position(), Vector3::forward());
    }
    void OnHit(RovivuBehitEvent& event) { told = event.damage; }

    /// Adds what a shot at that height meets; answers how many hits are kept.
    int Shoot(float height, bool isArmorPiercing = false) {
        // bulletHits and penetrateCount belong to the fixture, so hits add up over several calls
        // in one test, while isStopped is dropped here.
        bool isStopped = false;
        const Vector3 from = {0, height, 0}, to = {0, height, 50};
        zombie->IsBulletHit(from, to, 0, bulletHits, 3, isArmorPiercing, penetrateCount, isStopped);
        return bulletHits.size();
    }

    Handle<Turret> turret;
    Handle<RovivuPartDetectOnHit> head, trunk, upperArm, foreArm;
    double told = 0;
    List<BulletHit> bulletHits;
    int penetrateCount = 0;
};

TEST_F(RovivuHitsTest, shotsFindTheirPart) {
    EXPECT_EQ(Shoot(5), 0);
    EXPECT_EQ(Shoot(2), 1);
    EXPECT_EQ(bulletHits.last().hitObject, Handle<SceneObject>(head->object()));
    EXPECT_TRUE(zombie->isHeadshot);
    EXPECT_EQ(Shoot(1), 2);
    EXPECT_EQ(bulletHits.last().hitObject, Handle<SceneObject>(trunk->object()));
    EXPECT_EQ(penetrateCount, 2);
    trunk->DisableDetect();
    EXPECT_EQ(Shoot(1), 2) << "lost parts are passed through";
}

TEST_F(RovivuHitsTest, anImmortalHatStopsOnlyShotsThatMeetIt) {
    const Handle<RovivuEquipment> worn = create("Worn")->add<TestEquipment>();
    worn->HatEquip = create("Hat")->add<TestHat>();
    worn->HatEquip->isImmortal = worn->hasHat = true;
    worn->HatEquip->rigidCollider = worn->HatEquip->object().add<BoxCollider>();
    zombie->rovivuEquipment = worn;
    // An earlier hit in the list must survive a miss. The second shot pierces armour and still
    // ends at the hat: the entry it adds is the hat's, not the head's.
    bulletHits.add({turret->object(), {}, 0, {}});  // somebody in front
    penetrateCount = 1;
    EXPECT_EQ(Shoot(5), 1) << "a miss takes nothing away";
    EXPECT_EQ(Shoot(2, true), 2);
    EXPECT_EQ(bulletHits.last().hitObject, Handle<SceneObject>(worn->HatEquip->object()));
}

TEST_F(RovivuHitsTest, eachPartHasItsOwnHitPoints) {
    Hit(head, 100);
    EXPECT_FLOAT_EQ(zombie->curHeadHP, 700);
    // A head hit counts one and a half times in the total, 1000 - 150 = 850, while the head's own
    // 800 lose just 100. The arm then takes 30 and the trunk 50, which leaves 770.
    EXPECT_EQ(zombie->CurTotalHP(), 850) << "heads count more";
    Hit(foreArm, 30);
    EXPECT_FLOAT_EQ(zombie->curLArmHP, 370);
    EXPECT_FLOAT_EQ(zombie->curLArmHP.old, 400);
    Hit(trunk, 50);
    EXPECT_EQ(zombie->CurTotalHP(), 770);
    EXPECT_EQ(told, 50);
    Pass(0.1f);
    EXPECT_EQ(deaths, 0);
    EXPECT_EQ(zombie->behitCount, 1) << "hits of one frame are one reaction";

    // Uses up the 700 the head has left, and the whole total goes to 0 with it.
    Hit(head, 700);
    EXPECT_TRUE(zombie->_deadbyHead);
    EXPECT_EQ(zombie->CurTotalHP(), 0);
    EXPECT_EQ(deaths, 0) << "it falls with the next frame";
    Pass(0.1f);
    EXPECT_EQ(deaths, 1);
    Hit(head, 10);
    // Still the 700 of the hit before, which was reported without the head's extra half.
    EXPECT_EQ(told, 700) << "the dead take no hits";
}

TEST_F(RovivuHitsTest, aLimbIsLostOnceAndAsAWhole) {
    int losses = 0;
    zombie->OnMissPartChange.add([&] { ++losses; });
    // Upper and lower arm draw on the same 400: neither hit is enough alone, but together they
    // take the arm off. The third finds it already lost and is not counted again.
    Hit(upperArm, 300);
    Hit(foreArm, 300);
    Hit(upperArm, 1);
    EXPECT_EQ(zombie->numOfDeadPart, 1);
    Pass(0.1f);
    EXPECT_EQ(losses, 1);
    EXPECT_FALSE(upperArm->fastCollider->isActive || foreArm->fastCollider->isActive);
    EXPECT_TRUE(trunk->fastCollider->isActive);

    // Two losses are preset and the leg has half a point left, so a hit of 1 makes the third.
    zombie->numOfDeadPart = 2;
    zombie->curRLegHP = 0.5;
    Hit(AddPart(RightLegBelow, {1, 0, 10}), 1);
    Pass(0.1f);
    EXPECT_EQ(deaths, 1) << "three lost limbs kill";
}

TEST_F(RovivuHitsTest, killsThatQueueNoReactionKillToo) {
    turret->kills = true;
    zombie->beingFrozen = true;
    zombie->freezeReason = "ice";
    BulletDamage flame;
    flame.damage = 5000;
    flame.beHitPart = BodyUpper;
    flame.byFlameThrower = true;
    // Goes to the zombie directly instead of through Hit(). The death must be counted with no
    // frame in between.
    zombie->BeHit(flame);
    EXPECT_EQ(deaths, 1) << "the frozen shatter at once";
    EXPECT_TRUE(zombie->isDeadByIceExplosion);

    Spawn();
    // kills is still set, so a single point of damage empties the total at once; the death is
    // counted after the frame.
    Hit(trunk, 1);
    EXPECT_EQ(zombie->CurTotalHP(), 0) << "a forced kill takes all";
    Pass(0.1f);
    EXPECT_EQ(deaths, 2);

    Spawn();
    zombie->harm.BeHitTechPoison(nullptr, 2000);
    Pass(0.1f);
    EXPECT_EQ(deaths, 3);
}

TEST_F(RovivuHitsTest, aFrozenZombieCountsEachHitOnce) {
    zombie->beingFrozen = true;
    Hit(trunk, 1);
    // Half a second goes by after each hit, and the count must not rise by itself in that time.
    Pass(0.5f);
    EXPECT_EQ(zombie->behitCount, 1);
    Hit(trunk, 1);
    Pass(0.5f);
    EXPECT_EQ(zombie->behitCount, 2);
}

TEST_F(RovivuHitsTest, explosionsHurtAllOfIt) {
    SkillDamage blast;
    blast.skill = AnimSkill::Fire;
    blast.skillType = Skill_Type::FireEnvir;
    blast.damage = 300;
    zombie->BeHitSkill(blast);
    // The blast takes 300 from the total and from the head's 800 but leaves the arm at 400.
    // ReduceHPBySkill() below takes its 100 from the arm too.
    EXPECT_EQ(zombie->CurTotalHP(), 700);
    EXPECT_FLOAT_EQ(zombie->curHeadHP, 500);
    EXPECT_FLOAT_EQ(zombie->curLArmHP, 400);
    zombie->ReduceHPBySkill(AnimSkill::Fire, 100);
    EXPECT_FLOAT_EQ(zombie->curLArmHP, 300);
    EXPECT_TRUE(zombie->BeHitWithoutAnim(nullptr, 100));
    EXPECT_EQ(zombie->CurTotalHP(), 500);
    EXPECT_EQ(deaths, 0);

    // The total is still 500 here, so 401 cannot use it up: the death has to come from the head's
    // own points.
    blast.damage = 401;  // more than the head's rest
    zombie->BeHitSkill(blast);
    EXPECT_EQ(deaths, 1);
    EXPECT_FALSE(zombie->BeHitWithoutAnim(nullptr, 100));

    Spawn();
    EXPECT_TRUE(zombie->BeHitWithoutAnim(nullptr, 1000));
    Pass(0.1f);
    EXPECT_EQ(deaths, 2);
}

TEST_F(RovivuHitsTest, blockedHitsDoNoHarm) {
    // A part of this kind stops the bullet and takes no damage. IsBulletHit() is called directly
    // below because Shoot() does not hand out isStopped.
    trunk->part = NonHit;
    bool isStopped = false;
    zombie->IsBulletHit({0, 1, 0}, {0, 1, 50}, 0, bulletHits, 3, false, penetrateCount, isStopped);
    EXPECT_TRUE(isStopped);
    Hit(trunk, 100);
    EXPECT_EQ(zombie->CurTotalHP(), 1000);
    // Brings back the kind that AddPart() gave the part.
    trunk->RestorePart();
    EXPECT_EQ(trunk->part, BodyUpper);
}

TEST_F(RovivuHitsTest, aPushLastsHalfASecond) {
    zombie->PushBackV2({0, 0, 1}, 5, true);
    // The two checks, at 0.45 s and 0.55 s, lie on either side of the half second.
    Pass(0.45f);
    EXPECT_TRUE(zombie->isPushBack);
    Pass(0.1f);
    EXPECT_FALSE(zombie->isPushBack);
}

}  // namespace
}  // namespace QProject
