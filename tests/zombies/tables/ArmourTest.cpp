/*
 * Checks what stands between a hit and a zombie's life: a protector with hit points of its own,
 * weak points with markers, and worn pieces of equipment. The protector and the weak points are
 * called directly with chosen damage, while the equipment is tested on a spawned zombie that wears
 * it. Handlers record breaks and state changes, so the order and number of these reports are
 * checked along with the values.
 */
#include "battle/shots/FastCollider.h"
#include "engine/assets/Assets.h"
#include "tests/zombies/RovivuFightTest.h"
#include "zombies/animation/managers/WalkerStateManagers.h"
#include "zombies/body/Protector.h"
#include "zombies/body/WeakPoints.h"
#include "zombies/body/WeakpointUI.h"
#include "zombies/equipment/RovivuEquipment.h"

namespace QProject {
namespace {

using BossArmourTest = RovivuFightTest;

TEST_F(BossArmourTest, SwallowsWholeHitsBreaksAndGrowsBack) {
    Protector armour(zombie, 100, 4, true);
    List<int> states;
    armour.OnStateChangeHandler = [&](StateMachine& sm) { states.add(sm.cur_state); };
    // Take returns the part of the hit that gets through the armour.
    EXPECT_EQ(armour.Take(50, RovivuPart::Head, false), 0);
    // Raising the maximum keeps the share: 50 of 100 are left, which becomes 100 of 200.
    armour.SetMaxArmor(200);
    EXPECT_EQ(armour.GetCurHP(), 100);
    // This hit is swallowed whole though 500 is more than the 100 left; with nothing left, the
    // next 7 pass in full.
    EXPECT_EQ(armour.Take(500, RovivuPart::Head, false), 0);
    EXPECT_EQ(armour.Take(7, RovivuPart::Head, false), 7);
    armour.BreakImmediate();
    // Eight ticks of 0.5 make the 4 seconds given to the constructor; the ninth ends the regrowth
    // at the new maximum.
    for (int tick = 0; tick < 8; ++tick) armour.sm.Update(0.5f);
    EXPECT_TRUE(armour.IsRegen());
    armour.sm.Update(0.5f);
    EXPECT_EQ(armour.GetCurHP(), 200);
    // One BROKEN is expected, though the armour was first emptied by a hit and then broken by a
    // call.
    EXPECT_EQ(states, (List<int>{Protector::STATE_BROKEN, Protector::STATE_REGEN, Protector::STATE_PROTECT}));

    armour.raidBoss = true;
    // With raidBoss set a hit does both: 30 pass through, and 30 come off the 200.
    EXPECT_EQ(armour.Take(30, RovivuPart::Head, false), 30);
    EXPECT_EQ(armour.GetCurHP(), 170);
}

class WeakPointsTest : public RovivuFightTest {
protected:
    static constexpr RovivuPart kHead = RovivuPart::Head, kArm = RovivuPart::RightArmBelow;

    WeakPointsTest() {
        Spawn();
        points.AllWeakpointBreakHandler = [this] { ++allBroken; };
        points.WeakpointBreakHandler = [this](RovivuPart part) { broken.add(part); };
    }

    WeakPointsV2 points{zombie, load<SceneObject>("Prefab/Rovivu/WeakpointUI")->component<WeakpointUI>(), 1};
    List<RovivuPart> broken;
    int allBroken = 0;
};

TEST_F(WeakPointsTest, APartCracksInStagesAndBreaksBeyondItsHitPoints) {
    points.SetWeakPoints(300, {kHead, kArm});
    points.SetWeakPoints(1, {kArm});  // it is open already
    const Handle<WeakpointUI> marker = points.LiveMarker(kHead);
    // The damage adds up to 0, 150 and 300 of 300. Reaching the limit exactly turns the marker red
    // but breaks nothing.
    const std::tuple<double, int, WeakpointUI::State> steps[] = {{0, 1, WeakpointUI::State::Green},
                                                                 {150, 2, WeakpointUI::State::Yellow},
                                                                 {150, 4, WeakpointUI::State::Red}};
    for (const auto& [damage, crack, colour] : steps) {
        points.RecordDmg(kHead, damage);
        EXPECT_EQ(marker->_cacheProp.z, crack);
        EXPECT_EQ(marker->_state, colour);
    }
    EXPECT_TRUE(broken.empty());
    // The blast is shared by the two open parts, 300 each. The head goes to 600 and breaks; the
    // arm lands on exactly 300 and holds, which also shows that the second SetWeakPoints did not
    // lower its limit to 1.
    points.RecordAoeDmg(600);
    EXPECT_EQ(broken, List<RovivuPart>{kHead});
    EXPECT_EQ(allBroken, 0);
    Pass(1.1f);
    EXPECT_FALSE(marker->object().isActive());

    // Its marker marks something else now, which must not keep this set whole.
    WeakPointsV2 others(zombie, load<SceneObject>("Prefab/Rovivu/WeakpointUI")->component<WeakpointUI>(), 1);
    others.SetWeakPoints(10, {RovivuPart::BodyUpper});
    ASSERT_EQ(others.LiveMarker(RovivuPart::BodyUpper), marker);
    // The arm stood right at its limit, so 0.1 is enough to break it.
    points.RecordDmg(kArm, 0.1);
    EXPECT_EQ(allBroken, 1);
}

TEST_F(WeakPointsTest, AHandlerMayCloseTheSetInTheMiddleOfABlast) {
    points.WeakpointBreakHandler = [this](RovivuPart) { points.Deactive(false); };
    points.SetWeakPoints(10, {kHead, kArm});
    // Each part's share of 50 is above its 10. The first break closes the set while the blast is
    // still being dealt out, and the report for the whole set must come just once.
    points.RecordAoeDmg(100);
    EXPECT_FALSE(points.HasWeakPoint());
    EXPECT_EQ(allBroken, 1);
}

TEST_F(WeakPointsTest, TimedMarkersRipenAndLeave) {
    points.SetWeakPoints(3, 4, 1, 100, true, {kHead});
    const Handle<WeakpointUI> marker = points.LiveMarker(kHead);
    // No damage is recorded, so time alone changes the colour; the marker is looked at after 1.5,
    // 3.5 and 4.1 seconds.
    Pass(1.5f);
    EXPECT_EQ(marker->_state, WeakpointUI::State::Yellow);
    Pass(2);
    EXPECT_EQ(marker->_state, WeakpointUI::State::Red);
    Pass(0.6f);
    EXPECT_FALSE(marker->object().isActive());
}

TEST_F(WeakPointsTest, TheOldMarkShowsWhileThereAreWeakPartsAndTotalsAreKeptByPart) {
    WeakPoints old;
    const Handle<SceneObject> mark = create("Mark");
    List<double> totals;
    old.WeakpointReceiveDmgHandler = [&](RovivuPart, double total) { totals.add(total); };
    old.SetDisplay(mark, zombie);
    old.Update();
    EXPECT_FALSE(mark->isActive());
    old.SetWeakPoints(3, {kHead});
    old.Update();
    EXPECT_TRUE(mark->isActive());
    old.RecordDmg(kHead, 5);
    old.RecordDmg(kArm, 1);
    old.RecordDmg(kHead, 5);
    // Setting the weak parts again starts the head's total anew: 5, then 10, then 2 and not 12.
    // The arm is counted without being a weak part.
    old.SetWeakPoints(3, {kHead});
    old.RecordDmg(kHead, 2);
    EXPECT_EQ(totals, (List<double>{5, 1, 10, 2}));
}

/// Cap 60, door 150, pipe with 4 of damage.
class ClassicEquipmentTest : public RovivuFightTest {
protected:
    ClassicEquipmentTest() {
        worn = zombie->object().add<RovivuEquipment>();
        worn->Head = create("Head", zombie->object());
        worn->RightHand = create("Hand", zombie->object());
        // The ids are set before Spawn, so that the zombie wears the pieces from its first life
        // on.
        worn->HatId = 1;
        worn->ShieldId = 4;
        worn->HandWeaponId = 8;
        Spawn();
    }
    Handle<RovivuEquipment> worn;
};

TEST_F(ClassicEquipmentTest, PiecesTakeHitsFlyOffAndAreNewInTheNextLife) {
    EXPECT_EQ(worn->ShieldEquip->curHP, 300);
    EXPECT_EQ(zombie->damage, 4);
    const Handle<SceneObject> cap = worn->HatObject();
    BulletDamage shot;
    shot.player = player;
    shot.beHitPart = RovivuPart::Hat;
    shot.damage = 59;
    zombie->BeHit(shot);
    EXPECT_TRUE(worn->hasHat);
    // 59 of 60 left the cap on. This hit is far larger than the 1 that remains, and the excess is
    // lost instead of reaching the zombie's 1000.
    shot.damage = 500;
    zombie->BeHit(shot);
    EXPECT_FALSE(worn->hasHat);
    EXPECT_EQ(zombie->curTotalHP(), 1000);
    Pass(1.9f);
    EXPECT_TRUE(cap && !cap->parent());
    Pass(0.2f);
    EXPECT_FALSE(cap);

    Spawn();
    EXPECT_EQ(worn->HatEquip->curHP, 60);
    // These counts would grow if pieces of the first life were still attached.
    EXPECT_EQ(worn->RightHand->childCount(), 2);
    EXPECT_EQ(zombie->listParts.size(), 2);
    worn->HandWeaponEquip->DropAndDeactive(true);
    EXPECT_EQ(zombie->damage, 0);
}

TEST_F(ClassicEquipmentTest, AShieldStopsShotsAndItsLossMakesNoCrawlerWalk) {
    const FastColliderNode& capsule = worn->ShieldObject()->componentBelow<FastCollider>()->colliderNodes[1];
    const Vector3 middle = capsule.GetWorldCenter(), across = worn->ShieldObject()->forward();
    List<BulletHit> hits;
    EXPECT_TRUE(worn->ShieldEquip->IsBulletHit(middle + across * 5, middle - across * 5, 0, hits));
    EXPECT_EQ(hits.size(), 1);

    zombie->SetStateManager<RovivuShieldStateManager>();
    worn->BehitForce(EquipType::Shield, {});
    EXPECT_TRUE(zombie->stateManager().as<RovivuWalkStateManager>());

    Spawn();
    // A crawler has to stay one when the shield goes; the handover to the walker seen above
    // belongs to the shield manager.
    zombie->SetStateManager<RovivuCrawlStateManager>();
    worn->Remove(player, EquipType::Shield);
    EXPECT_FALSE(worn->hasShield);
    EXPECT_TRUE(zombie->stateManager().as<RovivuCrawlStateManager>());
}

}  // namespace
}  // namespace QProject
