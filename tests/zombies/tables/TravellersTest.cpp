/*
 * Plays scripted battles with the howling boss troll, a ceiling crawler, a bat and six walkers
 * that carry gear, and checks timing, damage and clean-up. The three travellers and the geared
 * walkers each go through a table of rows that EVERY_KIND takes; the behaviour peculiar to one
 * kind has tests of its own. Each such test owns a KindBattle, spawns into it, lets time pass with
 * Run or RunUntil and then reads the zombie's own fields. The troll would call servants and wait
 * for them, so its waits keep resetting the battle's servant state.
 */
#include "battle/effects/SC_EF_LoadEF_01.h"
#include "battle/scene/routes/CrawlRouteManager.h"
#include "battle/scene/routes/QRoute.h"
#include "engine/animation/Animator.h"
#include "tests/support/Allocations.h"
#include "tests/zombies/kinds/EveryKind.h"
#include "zombies/animation/tables/AnimationManager.h"
#include "zombies/body/WeakPoints.h"
#include "zombies/equipment/RovivuEquipment.h"
#include "zombies/kinds/special/RovivuCrawlCeiling.h"
#include "zombies/kinds/special/RovivuDesmodus.h"
#include "zombies/kinds/special/RovivuTroll.h"

namespace QProject {
namespace {

constexpr int kTroll = 1901, kLurker = 601, kVampire = 1501, kDoorman = 161;
constexpr int kPicket = 162, kWarden = 163, kHost = 164, kBouncer = 165, kScarecrow = 166;

/// The servants that it calls would count as left behind.
bool HasStruckAlone(KindBattle& field, const Handle<RovivuBase>& troll) {
    // This predicate has a side effect: each time it is evaluated it clears the servant state, so
    // it has to be polled throughout the wait and not just asked once at the end.
    field.battle().currentRovivuServantState = Gameplay::RovivuServant::None;
    // Both conditions are needed, since the state alone doesn't show that a blow has reached the
    // player.
    return troll->stateManager()->currentState == RovivuState::Increase && field.hitsTaken > 0;
}

// Designated initialisers have to keep the order in which KindRow declares its fields, and a field
// left out keeps its default, so a row names just what sets its kind apart.
EVERY_KIND(Travellers,
           KindRow{.name = "RovivuTroll",
                   .id = kTroll,
                   .isPushed = false,
                   .isBoss = true,
                   .winsBattle = true,
                   .hasDoneJob = HasStruckAlone},
           KindRow{.name = "RovivuCrawlCeiling", .id = kLurker, .place = 1, .isPushed = false},
           KindRow{.name = "RovivuDesmodus", .id = kVampire, .isPushed = false});

class TrollTest : public testing::Test {
protected:
    // Answers false when the state hasn't shown up within the given seconds. Tests use that both
    // ways: a wait that is expected to fail also proves that the state doesn't come too early. A
    // state seen before the troll has started its action doesn't count.
    bool Reaches(RovivuState state, float seconds = 40) {
        const auto isThere = [&] {
            field.battle().currentRovivuServantState = Gameplay::RovivuServant::None;  // it fights alone
            return troll->isStartedAction && troll->stateManager()->currentState == state;
        };
        return field.RunUntil(isThere, seconds);
    }
    /// Until its armour is gone and it has recovered from that.
    void Strip() {
        // Each call reads the armour value afresh and shoots with that much. The stagger and the
        // recovery must then follow in this order, within two seconds each. A failed ASSERT leaves
        // only this helper, and the calling test goes on.
        field.Shoot(*troll, troll->armor);
        field.Shoot(*troll, troll->armor);
        ASSERT_TRUE(Reaches(RovivuState::BeHit, 2));
        ASSERT_TRUE(Reaches(RovivuState::Increase, 2));
        field.Run(0.1f);
    }

    // Declared before the troll because members are initialised in order of declaration, and the
    // troll is spawned into this battle.
    KindBattle field;
    Handle<RovivuTroll> troll = field.Spawn(kTroll).as<RovivuTroll>();
};

TEST_F(TrollTest, LeftAloneItLandsBothBlowsInEveryRoundAndChangesSides) {
    // The round number doubles as the expected route: 0 at first, then 1 once the troll has
    // changed sides.
    for (const int round : {0, 1}) {
        ASSERT_TRUE(Reaches(RovivuState::Howl));
        EXPECT_EQ(troll->currentRoute, round);
        EXPECT_NEAR(troll->routeFactor, 0.4f, 0.01f);
        field.damageTaken = 0;
        ASSERT_TRUE(Reaches(RovivuState::Increase));
        // The counter was cleared at the howl, so this is the first blow alone. By HowlBack the
        // sum must be three times as much: if the first blow takes 100, the second takes 200 and
        // the sum is 300.
        const double blow = field.damageTaken;
        EXPECT_GT(blow, 0);
        // This wait is meant to run out: the troll gathers strength for at least 3.9 seconds
        // before its power hit.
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
    // Slightly more than a tenth of its health breaks one weak point; with 1000 hit points the
    // shot is 101. The head alone must not foil the power hit, so the first wait has to fail and
    // only the arm brings PowFail.
    field.Shoot(*troll, troll->totalHP / 10 + 1, RovivuPart::Head);
    EXPECT_FALSE(Reaches(RovivuState::PowFail, 0.2f));
    field.Shoot(*troll, troll->totalHP / 10 + 1, RovivuPart::RightArmBelow);
    EXPECT_TRUE(Reaches(RovivuState::PowFail, 0.1f));
    ASSERT_TRUE(Reaches(RovivuState::Move));
    EXPECT_EQ(field.damageTaken, 0);
    EXPECT_FALSE(troll->_weakpoint->IsActive);
    EXPECT_EQ(troll->GetCurrentArmorByPercent(), 1);
}

TEST_F(TrollTest, AHitAsItTurnsToHowlDoesntHoldItForEver) {
    constexpr float kHowlPlace = 0.4f;
    ASSERT_TRUE(Reaches(RovivuState::MoveBack));
    // Stops one frame short of the howl. The step is what the last frame covered, so at 0.405 with
    // a step of 0.01 the next frame would reach 0.395, and the loop ends before running it.
    for (float step = 0; troll->routeFactor - step > kHowlPlace;) {
        const float before = troll->routeFactor;
        // The loop steps the battle without Reaches, so it has to keep the servants away itself.
        field.battle().currentRovivuServantState = Gameplay::RovivuServant::None;
        field.Run(0.017f);  // one frame
        step = before - troll->routeFactor;
    }
    ASSERT_FALSE(troll->howlBack);
    // The state manager is hit directly, so the stagger falls exactly between the walk back and
    // the howl. The howl must still come after it.
    troll->stateManager()->BeHit(RovivuPart::BodyUpper, AnimSkill::None, false);
    ASSERT_TRUE(Reaches(RovivuState::HowlBack, 2));
    EXPECT_TRUE(Reaches(RovivuState::Move));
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
    // A round figure makes the drain easy to follow: a shot of 200 leaves 796.5 a second later,
    // slightly less than 800, while the health stays whole.
    troll->armor = troll->currentArmor = 1000;
    field.Shoot(*troll, 200);
    field.Run(1);
    EXPECT_NEAR(troll->currentArmor, 796.5, 0.1);
    EXPECT_EQ(troll->curTotalHP(), troll->totalHP);
    // Exceeds the armour by 200: with 796.5 left the shot is 996.5. The excess must show in the
    // health at once, before another frame runs.
    field.Shoot(*troll, troll->currentArmor + 200);
    EXPECT_NEAR(troll->curTotalHP(), troll->totalHP - 200, 1e-6);
}

TEST_F(TrollTest, FireTakesAFifthAndEndlessDamageNeverHeals) {
    ASSERT_TRUE(Reaches(RovivuState::Increase));
    Strip();
    SkillDamage hit;
    hit.player = field.player();
    hit.skillType = Skill_Type::Fire;
    // The amount is only 1, yet a fifth of the full health goes: 1000 becomes 800. Fire takes a
    // share here and not its stated damage.
    hit.damage = 1;
    troll->BeHitSkill(hit);
    EXPECT_NEAR(troll->curTotalHP(), troll->totalHP * 0.8, 1e-6);
    hit.skillType = Skill_Type::None;
    // Infinity is the edge case, because infinity minus infinity is not a number and compares
    // false with everything. The hit must still end in death.
    hit.damage = std::numeric_limits<double>::infinity();
    troll->BeHitSkill(hit);
    EXPECT_TRUE(troll->isDeadAlready);
}

TEST_F(TrollTest, ItBurstsAsTheBattleIsWonAndLeavesAfterEightSeconds) {
    ASSERT_TRUE(Reaches(RovivuState::Increase));
    const Handle<SceneObject> body = troll->animDead->DoiTuongDeactive, belly = troll->animDead->PosEffect2;
    // Counted before the death, since the burst hangs two more children here and they must be gone
    // again at the end.
    const int bones = belly->childCount();
    ASSERT_TRUE(field.Kill(troll));
    field.Run(3.2f);
    EXPECT_TRUE(body->isActive());
    EXPECT_TRUE(troll->beBoom);
    field.Run(0.5f);
    EXPECT_FALSE(body->isActive());
    EXPECT_FALSE(troll->beBoom);
    field.Run(0.1f);
    EXPECT_TRUE(field.battle().showwingame) << "servants on the field don't hold it up";
    EXPECT_EQ(belly->childCount(), bones + 2);
    // The waits add up to 3.2 + 0.5 + 0.1 + 4 = 7.8 seconds after the kill, so the troll must
    // still be there now and leave within the next four.
    field.Run(4);
    EXPECT_FALSE(troll->isDespawned);
    ASSERT_TRUE(field.RunUntil([&] { return troll->isDespawned; }, 4));
    field.Run(0.1f);
    EXPECT_EQ(belly->childCount(), bones);
}

EVERY_KIND(Geared, KindRow{.name = "RovivuWalk_BehindShield", .id = kDoorman},
           KindRow{.name = "RovivuWalk_BehindSteel", .id = kBouncer},
           KindRow{.name = "RovivuWalk_Helmeted", .id = kPicket},
           KindRow{.name = "RovivuWalk_EnergyShield", .id = kWarden},
           KindRow{.name = "RovivuWalk_Parasite", .id = kHost},
           KindRow{.name = "RovivuWalk_Pumpkin", .id = kScarecrow});

TEST(EnergyShield, TakesWholeHitsAndIsGoneAtOnce) {
    KindBattle field;
    const Handle<RovivuBase> warden = field.Spawn(kWarden);
    field.Run(3);
    const Handle<Equipment> screen = warden->rovivuEquipment->EnergyShieldEquip;
    field.Shoot(*warden, 150);
    EXPECT_EQ(screen->curHP, 50);
    // The first shot left 50, so this one has 100 to spare. The screen swallows that too, and the
    // bearer loses nothing until the screen is gone.
    field.Shoot(*warden, 150);
    EXPECT_EQ(warden->curTotalHP(), warden->totalHP);
    field.Run(0.1f);
    EXPECT_FALSE(screen);
    field.Shoot(*warden, 10);
    EXPECT_EQ(warden->curTotalHP(), warden->totalHP - 10);
}

TEST(Parasite, WakesOnItsFallenHostAndBurstsAtTheSecondDeath) {
    KindBattle field;
    const Handle<RovivuBase> host = field.Spawn(kHost);
    field.Run(3);
    const auto parasite = host->rovivuEquipment->HatEquip.as<ParasiteEquipment>();
    EXPECT_EQ(parasite->curHP, 1.5 * host->totalHP);
    // A shot worth the host's whole health only fells it: ten seconds later it lives on with the
    // parasite awake and no longer counted as a hat. It takes a second kill to remove the
    // parasite.
    field.Shoot(*host, host->totalHP);
    field.Run(10);
    ASSERT_FALSE(host->isDeadAlready);
    EXPECT_EQ(parasite->animatorController->stateName(), "Awake");
    EXPECT_FALSE(host->rovivuEquipment->hasHat);
    ASSERT_TRUE(field.Kill(host));
    field.Run(0.5f);
    EXPECT_FALSE(parasite);
}

TEST(ClassicKinds, NeedNoMemoryWhileTheyChangeGaits) {
    KindBattle field;
    const List<Handle<RovivuBase>> zombies = {field.Spawn(kDoorman), field.Spawn(kPicket, 1),
                                              field.Spawn(kLurker), field.Spawn(kTroll)};
    field.Run(2);
    const auto stopAndGo = [&] {
        for (int round = 0; round < 3; ++round) {
            for (const Handle<RovivuBase>& zombie : zombies) {
                // Forces the stop and applies it at once through the animation manager, so that
                // the state can be checked before any frame has passed; the 20 frames afterwards
                // let the zombie set off again.
                zombie->Idle();
                zombie->animManager->Update();
                ASSERT_EQ(zombie->stateManager()->currentState, RovivuState::Idle);
            }
            field.session.frames(20);
        }
    };
    // The first pass may allocate whatever is set up on first use. Only the second, identical pass
    // is measured.
    stopAndGo();
    const long before = allocations();
    stopAndGo();
    EXPECT_EQ(allocations() - before, 0);
}

TEST(ShieldBearer, ShotsFromAheadMeetItsShield) {
    KindBattle field;
    const Handle<RovivuBase> bearer = field.Spawn(kDoorman);
    field.Run(5);
    const Vector3 eye = field.player()->object().position().withY(1.6f);
    const Vector3 belly = bearer->object().position().withY(0.95f);  // the chest shows as the shield bobs
    List<BulletHit> hits;
    int passed = 0;
    bool isBlocked = false;
    // The ray ends twice as far away as the body, so it passes right through the bearer: from 1.6
    // by way of 0.95 down to 0.3, still above the ground. The only hit must belong to the shield.
    ASSERT_TRUE(bearer->IsBulletHit(eye, eye + (belly - eye) * 2, 0, hits, 5, false, passed, isBlocked));
    ASSERT_EQ(hits.size(), 1);
    EXPECT_EQ(hits[0].hitObject->parent(), bearer->rovivuEquipment->ShieldObject());
}

TEST(CeilingCrawler, WithoutARouteItLeavesTheBattle) {
    KindBattle field;
    field.errors.expect("no route");
    // Emptied before the spawn, so that the crawler finds no route when it comes; the error it
    // reports is announced beforehand.
    CrawlRouteManager::instance()->routes.clear();
    const Handle<RovivuBase> crawler = field.Spawn(kLurker);
    EXPECT_TRUE(field.RunUntil([&] { return crawler->isDespawned; }, 3));
}

TEST(CeilingCrawler, ItsCablesHangOnlyWhereItComes) {
    KindBattle field;
    const Handle<SceneObject> cables = CrawlRouteManager::instance()->cables;
    EXPECT_FALSE(cables->isActive());  // nobody crawls in the first battle
    Gameplay::instance()->maxSpawnRovivu.set(int(RovivuModel::CrawlCeiling), 1);
    // The cables follow the spawn limits only when the manager is initialised, so it runs again
    // after the limit has changed.
    CrawlRouteManager::Init();
    EXPECT_TRUE(cables->isActive());
}

TEST(OldBat, ItsEstimateHoldsAndItFollowsAPlayerWhoHasMoved) {
    KindBattle field;
    const Handle<RovivuDesmodus> bat = field.Spawn(kVampire).as<RovivuDesmodus>();
    field.Run(1);
    // Predicted before the two seconds run, then compared with where the bat really is. With 1000
    // seconds the flight is long over, and the estimate must stop at attack range from the target
    // instead of passing it.
    const Vector3 expected = bat->GetExtimatePositionByTime(2);
    EXPECT_NEAR(distance(bat->GetExtimatePositionByTime(1000), bat->GetTargetPosition()),
                bat->GetAttackRange(), 1e-3);
    field.Run(2);
    EXPECT_LT(distance(bat->object().position(), expected), 0.1f);

    ASSERT_TRUE(field.RunUntil([&] { return field.hitsTaken > 0; }, 40));
    bat->moveSubstate = RovivuDesmodus::MOVE_SUBSTATE::IDLE;  // as when its route ends within reach
    bat->targetDestination = bat->object().position() + Vector3::right() * 6;
    // The new target is six metres away, so the idle bat has to set off again and halt at attack
    // range from it.
    bat->FllowPlayer({}, {});
    EXPECT_TRUE(field.RunUntil([&] { return bat->targetReached; }, 10));
    EXPECT_NEAR(distance(bat->object().position(), bat->targetDestination), bat->GetAttackRange(), 0.1f);
}

}  // namespace
}  // namespace QProject
