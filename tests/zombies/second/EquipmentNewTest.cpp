/*
 * Checks the pieces that zombies carry: what they add to a hit, what changes when one is lost, how
 * damage falls on them and how they return in the next life. The last test sends a zombie over a
 * wall instead. Come brings a zombie on, Piece finds one of its pieces, and NextHit waits for the
 * next hit on the player and gives its damage. Remove ends a life, after which the same object can
 * come again.
 */
#include "battle/scene/routes/WayPointPath.h"
#include "config/zombies/ConfigEquipment.h"
#include "config/zombies/ConfigRovivu.h"
#include "engine/object/World.h"
#include "tests/zombies/second/SecondField.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/equipment/EquipmentNew.h"

namespace QProject {
namespace {

class EquipmentNewTest : public SecondField {
protected:
    static constexpr int kCook = 5301, kCarver = 5302, kRioter = 1702, kDriller = 3803;
    static constexpr int kShield = 2, kRightKnife = 4, kLeftKnife = 5;

    // The pieces are keyed by 16-bit ids, hence the cast.
    static Handle<EquipmentNew> Piece(const Handle<RovivuNormalNew>& zombie, int id) {
        return zombie->rovivuEquipmentNew->dicCurEquipmentNew.get(std::uint16_t(id));
    }
};

TEST_F(EquipmentNewTest, aLostKnifeTakesItsBonusAndAnimationsAlongAndIsBackInTheNextLife) {
    const auto carver = Come(kCarver);
    const Handle<EquipmentNew> knife = Piece(carver, kLeftKnife);
    EXPECT_EQ(carver->equipmentState, EquipmentState::Twin_Knives);
    // Each of the two knives adds 4 to the damage of the row.
    EXPECT_EQ(NextHit(), carver->rovivuConfig->damage + 4 + 4);

    knife->BeHit(1e6, false);
    EXPECT_EQ(knife->CurHP, 0);
    EXPECT_FALSE(carver->Equipped(EquipmentTypeNew::L_Knife));
    // The bonus and the stance go at once, but the object takes its time: at 2.9 seconds the knife
    // is in its Dead state, and by 4.1 it is switched off.
    field.Run(2.9f);
    EXPECT_EQ(knife->CurState, EquipmentNew::MyState::Dead);
    EXPECT_EQ(carver->equipmentState, EquipmentState::R_Knife);
    field.Run(1.2f);
    EXPECT_FALSE(knife->object().isActive());
    EXPECT_EQ(NextHit(), carver->rovivuConfig->damage + 4);

    Remove(carver);
    // The same carver has to come back, with the same knife at full hit points and in the left
    // hand again. A different object would prove nothing about the restoring.
    ASSERT_EQ(Come(kCarver), carver);
    EXPECT_EQ(Piece(carver, kLeftKnife), knife);
    EXPECT_EQ(knife->CurHP, 40 * carver->biashealth);
    EXPECT_EQ(knife->object().parent()->name(), "Bone_ChefWeapon_L");
}

TEST_F(EquipmentNewTest, piecesOfAnotherRowStayBehind) {
    const auto carver = Come(kCarver);
    // The carver is set up again under the cook's row without being removed first, so its knives
    // are still known to it but must be switched off.
    carver->Init(kCook, 1, nullptr, 0);
    carver->StartAction(kCook, AppearanceType::Normal, {0, 0, 19}, 0, 0);
    EXPECT_EQ(carver->GetAttackRange(), 3);
    EXPECT_FALSE(Piece(carver, kRightKnife)->object().isActive());
}

TEST_F(EquipmentNewTest, aBlastIsSharedAndAnyOtherSkillHitsEachInFull) {
    const auto carver = Come(kCarver);
    const Handle<EquipmentNew> left = Piece(carver, kLeftKnife), right = Piece(carver, kRightKnife);
    left->CurHP = 25, right->CurHP = 100;
    // With 1 as the last argument the right knife loses 25 of the 100, while the left one's 25 hit
    // points are used up. With 0, below, the right knife loses the whole 30, from 75 to 45.
    carver->rovivuEquipmentNew->BehitSkill(100, false, 1);
    EXPECT_FALSE(left->IsLive());
    EXPECT_EQ(right->CurHP, 75) << "the other's end doesn't change its share";
    carver->rovivuEquipmentNew->BehitSkill(30, false, 0);
    EXPECT_EQ(right->CurHP, 45);
}

TEST_F(EquipmentNewTest, aTaserShocksOnceFromAfar) {
    const auto rioter = Come(kRioter);
    EXPECT_EQ(rioter->equipmentState, EquipmentState::Taser_Shield);
    constexpr int kShock = 8;
    EXPECT_EQ(NextHit(), rioter->damage + kShock);
    EXPECT_GT(rioter->curDistanceToTarget, 5);
    // The taser is spent after one shock. What remains is the shield alone, so the next hit comes
    // without the extra 8 and from close up.
    field.Run(1.2f);
    EXPECT_EQ(rioter->equipmentState, EquipmentState::L_Shield);
    EXPECT_TRUE(Piece(rioter, kShield)->IsLive());
    EXPECT_EQ(NextHit(), rioter->damage);
    EXPECT_LT(rioter->curDistanceToTarget, 3);
}

TEST_F(EquipmentNewTest, aShieldTakesTheBulletForItsBearer) {
    const auto rioter = Come(kRioter);
    ASSERT_TRUE(field.RunUntil([&] { return rioter->curDistanceToTarget < 7; }, 30));
    // The shot is aimed at the body itself, so the zombie keeps its full hit points only if the
    // shield catches it.
    FireAt(rioter->bodyPart->object().position());
    EXPECT_LT(Piece(rioter, kShield)->CurHP, Piece(rioter, kShield)->MaxHP);
    EXPECT_EQ(rioter->curTotalHP(), rioter->totalHP);
}

TEST_F(EquipmentNewTest, aDrillHurtsByItsBonusAgainAndAgain) {
    Come(kDriller);
    EXPECT_EQ(NextHit(), 2);
    EXPECT_EQ(NextHit(0.3f), 2);
}

using WallJumpTest = SecondField;

TEST_F(WallJumpTest, aZombieClimbsOverAndWalksOn) {
    const auto zombie = Come(101);
    const Handle<WayPointPath> way = create("Wall")->add<WayPointPath>();
    way->object().setPosition({0.5f, 0, 17});
    way->myType = WayPointPath::MyType::WallJump;
    // The first two points are the start and the end on the ground, the other two lie between them
    // at a height of 3.
    way->AutoGenerateNode({0.5f, 0, 17}, {0.5f, 0, 14}, {0.5f, 3, 16}, {0.5f, 3, 15});
    zombie->WayPointPath = way;
    ASSERT_TRUE(Plays(zombie, "WallAcross"));
    // When the crossing clip starts, the zombie must already be at the height of the wall.
    EXPECT_NEAR(zombie->object().position().y, way->GetMid1Position().y, 0.05f);
    // The zombie lets go of the way once it is over, and by then it has to be at its end.
    ASSERT_TRUE(field.RunUntil([&] { return !zombie->WayPointPath; }, 5));
    EXPECT_LT(distance(zombie->object().position(), way->GetEndPosition()), 0.05f);
    EXPECT_EQ(NextHit(), zombie->rovivuConfig->damage);
}

}  // namespace
}  // namespace QProject
