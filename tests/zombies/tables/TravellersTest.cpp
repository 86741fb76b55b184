#include "battle/scene/routes/CrawlRouteManager.h"
#include "battle/scene/routes/QRoute.h"
#include "tests/zombies/kinds/EveryKind.h"
#include "zombies/body/WeakPoints.h"
#include "zombies/equipment/RovivuEquipment.h"
#include "zombies/kinds/special/RovivuCrawlCeiling.h"
#include "zombies/kinds/special/RovivuDesmodus.h"
#include "zombies/kinds/special/RovivuTroll.h"

namespace QProject {
namespace {

constexpr int kTroll = 1901, kLurker = 601, kVampire = 1501, kDoorman = 161;

/// The servants that it calls would count as left behind.
bool HasStruckAlone(KindBattle& field, const Handle<RovivuBase>& troll) {
    field.battle().currentRovivuServantState = Gameplay::RovivuServant::None;
    return troll->stateManager()->currentState == RovivuState::Increase && field.hitsTaken > 0;
}

EVERY_KIND(Travellers,
           KindRow{.name = "RovivuTroll", .id = kTroll, .winsBattle = true, .hasDoneJob = HasStruckAlone},
           KindRow{.name = "RovivuCrawlCeiling", .id = kLurker, .place = 1},
           KindRow{.name = "RovivuDesmodus", .id = kVampire});

class TrollTest : public testing::Test {
protected:
    bool Reaches(RovivuState state, float seconds = 40) {
        const auto isThere = [&] {
            field.battle().currentRovivuServantState = Gameplay::RovivuServant::None;  // it fights alone
            return troll->isStartedAction && troll->stateManager()->currentState == state;
        };
        return field.RunUntil(isThere, seconds);
    }
    /// Until its armour is gone and it has recovered from that.
    void Strip() {
        field.Shoot(*troll, troll->armor);
        field.Shoot(*troll, troll->armor);
        ASSERT_TRUE(Reaches(RovivuState::BeHit, 2));
        ASSERT_TRUE(Reaches(RovivuState::Increase, 2));
        field.Run(0.1f);
    }

    KindBattle field;
    Handle<RovivuTroll> troll = field.Spawn(kTroll).as<RovivuTroll>();
};

TEST_F(TrollTest, LeftAloneItLandsBothBlowsInEveryRoundAndChangesSides) {
    for (const int round : {0, 1}) {
        ASSERT_TRUE(Reaches(RovivuState::Howl));
        EXPECT_EQ(troll->currentRoute, round);
        EXPECT_NEAR(troll->routeFactor, 0.4f, 0.01f);
        field.damageTaken = 0;
        ASSERT_TRUE(Reaches(RovivuState::Increase));
        const double blow = field.damageTaken;
        EXPECT_GT(blow, 0);
        EXPECT_FALSE(Reaches(RovivuState::PowHit, 3.9f));
        ASSERT_TRUE(Reaches(RovivuState::HowlBack));
        EXPECT_NEAR(field.damageTaken, 3 * blow, 0.01);
        EXPECT_NEAR(troll->routeFactor, 0.4f, 0.01f);
    }
    EXPECT_EQ(KindBattle::Errors(), "");
}

TEST_F(TrollTest, BreakingBothWeakPointsFoilsThePowerHit) {
    ASSERT_TRUE(Reaches(RovivuState::Increase));
    Strip();
    field.damageTaken = 0;
    field.Shoot(*troll, troll->totalHP / 10 + 1, RovivuPart::Head);
    EXPECT_FALSE(Reaches(RovivuState::PowFail, 0.2f));
    field.Shoot(*troll, troll->totalHP / 10 + 1, RovivuPart::RightArmBelow);
    EXPECT_TRUE(Reaches(RovivuState::PowFail, 0.1f));
    ASSERT_TRUE(Reaches(RovivuState::Move));
    EXPECT_EQ(field.damageTaken, 0);
    EXPECT_FALSE(troll->_weakpoint->IsActive);
    EXPECT_EQ(troll->GetCurrentArmorByPercent(), 1);
}

TEST_F(TrollTest, ArmourAbsorbsAtOnceAndDrainsOverFrames) {
    ASSERT_TRUE(Reaches(RovivuState::Move));
    BulletDamage early;
    early.damage = troll->totalHP;
    early.beHitPart = RovivuPart::Head;
    early.player = field.player();
    troll->BeHit(early);
    EXPECT_EQ(troll->reducedamage, 0) << "nothing hurts it on its way in";

    ASSERT_TRUE(Reaches(RovivuState::Attack));
    troll->armor = troll->currentArmor = 1000;
    field.Shoot(*troll, 200);
    field.Run(1);
    EXPECT_NEAR(troll->currentArmor, 796.5, 0.1);
    EXPECT_EQ(troll->curTotalHP(), troll->totalHP);
    field.Shoot(*troll, troll->currentArmor + 200);
    EXPECT_NEAR(troll->curTotalHP(), troll->totalHP - 200, 1e-6);
}

TEST_F(TrollTest, FireTakesAFifthAndEndlessDamageNeverHeals) {
    ASSERT_TRUE(Reaches(RovivuState::Increase));
    Strip();
    SkillDamage hit;
    hit.player = field.player();
    hit.skillType = Skill_Type::Fire;
    hit.damage = 1;
    troll->BeHitSkill(hit);
    EXPECT_NEAR(troll->curTotalHP(), troll->totalHP * 0.8, 1e-6);
    hit.skillType = Skill_Type::None;
    hit.damage = std::numeric_limits<double>::infinity();
    troll->BeHitSkill(hit);
    EXPECT_TRUE(troll->isDeadAlready);
}

EVERY_KIND(Geared, KindRow{.name = "RovivuWalk_BehindShield", .id = kDoorman});

TEST(ShieldBearer, ShotsFromAheadMeetItsShield) {
    KindBattle field;
    const Handle<RovivuBase> bearer = field.Spawn(kDoorman);
    field.Run(5);
    const Vector3 eye = field.player()->object().position().withY(1.6f);
    const Vector3 chest = bearer->object().position().withY(1.15f);
    List<BulletHit> hits;
    int passed = 0;
    bool isBlocked = false;
    ASSERT_TRUE(bearer->IsBulletHit(eye, eye + (chest - eye) * 2, 0, hits, 5, false, passed, isBlocked));
    ASSERT_EQ(hits.size(), 1);
    EXPECT_EQ(hits[0].hitObject->parent(), bearer->rovivuEquipment->ShieldObject());
}

TEST(CeilingCrawler, WithoutARouteItLeavesTheBattle) {
    KindBattle field;
    field.errors.expect("no route");
    CrawlRouteManager::instance()->routes.clear();
    const Handle<RovivuBase> crawler = field.Spawn(kLurker);
    EXPECT_TRUE(field.RunUntil([&] { return crawler->isDespawned; }, 3));
}

TEST(OldBat, ItsEstimateHoldsAndItFollowsAPlayerWhoHasMoved) {
    KindBattle field;
    const Handle<RovivuDesmodus> bat = field.Spawn(kVampire).as<RovivuDesmodus>();
    field.Run(1);
    const Vector3 expected = bat->GetExtimatePositionByTime(2);
    EXPECT_NEAR(distance(bat->GetExtimatePositionByTime(1000), bat->GetTargetPosition()),
                bat->GetAttackRange(), 1e-3);
    field.Run(2);
    EXPECT_LT(distance(bat->object().position(), expected), 0.1f);

    ASSERT_TRUE(field.RunUntil([&] { return field.hitsTaken > 0; }, 40));
    bat->moveSubstate = RovivuDesmodus::MOVE_SUBSTATE::IDLE;  // as when its route ends within reach
    bat->targetDestination = bat->object().position() + Vector3::right() * 6;
    bat->FllowPlayer({}, {});
    EXPECT_TRUE(field.RunUntil([&] { return bat->targetReached; }, 10));
    EXPECT_NEAR(distance(bat->object().position(), bat->targetDestination), bat->GetAttackRange(), 0.1f);
}

}  // namespace
}  // namespace QProject
