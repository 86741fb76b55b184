/*
 * Fights the bosses that walk, the thrower, the butcher and the surgeon, and checks their armour,
 * immunity, attacks, recovery and bars. Tests summon a boss, wait for the state in which a rule
 * applies, and then compare his hit points or the player's hits before and after. Amounts are
 * taken from the boss's own values, such as a share of his armour, so they hold whatever his level
 * gives him. Waits have upper limits in seconds, which also catch a boss who gets stuck.
 */
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/gauges/BossHP.h"
#include "battle/scene/markers/ButcherPlaces.h"
#include "engine/animation/Animator.h"
#include "engine/object/World.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Label.h"
#include "tests/bosses/EveryBoss.h"
#include "zombies/bosses/walking/RovivuBoss1.h"
#include "zombies/bosses/walking/RovivuBossButcher.h"
#include "zombies/bosses/walking/RovivuBossSurgeon.h"

namespace QProject {
namespace {

constexpr int kThrower = 901, kButcher = 2101, kSurgeon = 3201;

// Above the state numbers used in the rows, so it cannot be mistaken for one of them.
constexpr int kRestAfterHit = 100;

// Idle alone would not show whether he ever got through to the player, so resting after a hit gets
// a number of its own. It serves the butcher and the surgeon; the thrower keeps his state in a
// state manager and has his own watcher.
int OwnStateOf(RovivuBase& boss) {
    const auto& walker = static_cast<StateWalker&>(boss);
    return boss.hasAttackPlayer && walker.IsIn(RovivuState::Idle) ? kRestAfterHit : walker.sm->cur_state;
}

EVERY_BOSS(Walking,
           BossRow{"RovivuBoss1",
                   kThrower,
                   [](RovivuBase& boss) { return int(boss.stateManager()->currentState); },
                   {1, 2, 3, 11},
                   11},
           BossRow{"RovivuBossButcher", kButcher, OwnStateOf, {1, 3, 7, 10, kRestAfterHit}, 3},
           BossRow{"RovivuBossSurgeon", kSurgeon, OwnStateOf, {1, 2, 3, 7, kRestAfterHit}, 3});

class WalkingFight : public testing::Test, public BossBattle {
public:
    using KindBattle::Run;
};

TEST_F(WalkingFight, theThrowersArmourAbsorbsBreaksAndGrowsAgain) {
    auto& boss = static_cast<RovivuBoss1&>(*Summon(kThrower));
    Run(0.5f);
    Shoot(boss, boss.armor * 0.75);
    // Together the shots are worth one and a half times the armour, for example 1500 against 1000.
    // The 500 too many are lost and do not reach his hit points.
    Shoot(boss, boss.armor * 0.75);
    EXPECT_EQ(boss.curTotalHP(), boss.totalHP) << "it has not drained yet";
    ASSERT_TRUE(RunUntil([&] { return boss.stateManager()->currentState == RovivuState::BeHit; }, 2));
    const float near = boss.object().position().z;
    Run(0.4f);
    // The stagger throws him back, away from the player, by more than 0.3.
    EXPECT_GT(boss.object().position().z, near + 0.3f);
    Shoot(boss, 100);
    // Without armour a shot costs its full damage, until the armour is back within nine seconds.
    EXPECT_EQ(boss.curTotalHP(), boss.totalHP - 100);
    EXPECT_TRUE(RunUntil([&] { return boss.currentBossState == RovivuBoss1::eBossState::HaveArmor; }, 9));
}

TEST_F(WalkingFight, theThrowerArmsEachStoneInTurn) {
    auto& boss = static_cast<RovivuBoss1&>(*Summon(kThrower));
    EXPECT_TRUE(boss.GetWeakPointColliers().empty());
    EXPECT_TRUE(RunUntil([&] { return !boss.GetWeakPointColliers().empty(); }, 16)) << "guns aim for a stone";
    EXPECT_TRUE(RunUntil([&] { return hitsTaken == 2; }, 16));
    EXPECT_EQ(boss.GetAttackType(), AnimAttackType::ThrowStone);
}

TEST_F(WalkingFight, theThrowerStrikesFromTheEdgeOfHisReach) {
    auto& boss = static_cast<RovivuBoss1&>(*Summon(kThrower));
    ASSERT_TRUE(RunUntil([&] { return boss.stateManager()->currentState == RovivuState::Attack; }, 60));
    // Stones may have hit on his way, so only hits from here on count as strikes.
    const int before = hitsTaken;
    Run(20);
    EXPECT_GE(hitsTaken - before, 4);
    // He stops where his reach ends, measured from the edge of his body: attack range plus his own
    // radius.
    EXPECT_NEAR(distance(boss.object().position(), boss.GetTargetPosition()),
                boss.GetAttackRange() + boss.AGENT_RADIUS(), 0.5f);
}

TEST_F(WalkingFight, theButcherIsImmuneFromAStaggerToHisNextJump) {
    auto& boss = static_cast<RovivuBossButcher&>(*Summon(kButcher));
    EXPECT_TRUE(boss.isImmune());
    ASSERT_TRUE(RunUntil([&] { return boss.IsIn(RovivuState::Idle); }, 8));
    // A tenth more than his armour, so that one shot breaks it and staggers him.
    Shoot(boss, boss.armor * 1.1);
    ASSERT_TRUE(RunUntil([&] { return boss.IsIn(RovivuState::BeHit); }, 1));
    // The immunity comes during the stagger and must last only until the jump begins, and he hides
    // soon after.
    ASSERT_TRUE(RunUntil([&] { return boss.isImmune(); }, 3));
    ASSERT_TRUE(RunUntil([&] { return boss.IsIn(RovivuState::Jump); }, 1));
    EXPECT_FALSE(boss.isImmune());
    EXPECT_TRUE(RunUntil([&] { return boss.IsBossHiding(); }, 2));
}

TEST_F(WalkingFight, thoseWhoKeepToTheirPlacesAreNotTakenForStuck) {
    const List<Handle<RovivuBase>> bosses = {Summon(kButcher), Summon(kSurgeon), Summon(kThrower)};
    // Long enough for a check on stuck zombies to act on a boss who hardly leaves his place; the
    // three share one battle.
    Run(70);
    for (const Handle<RovivuBase>& boss : bosses) EXPECT_FALSE(boss->isDeadAlready) << boss->object().name();
}

TEST_F(WalkingFight, aClipThatNeverEndsDoesNotHoldTheButcher) {
    auto& boss = static_cast<RovivuBossButcher&>(*Summon(kButcher));
    // A clip of one second would now last a thousand, so he can reach Idle in time only if a state
    // ends without its clip.
    boss.animator->speed = 0.001f;
    EXPECT_TRUE(RunUntil([&] { return boss.IsIn(RovivuState::Idle); }, 21));
}

TEST_F(WalkingFight, theSurgeonFightsWithWhatIsLeftAndPaysForNewArms) {
    using Action = RovivuBossSurgeon::ActionType;
    auto& boss = static_cast<RovivuBossSurgeon&>(*Summon(kSurgeon));
    // The surgeon has protected parts only while he charges, so a list that is not empty stands
    // for a charge.
    const auto charges = [&] { return !boss.protectedPart.empty(); };
    ASSERT_TRUE(RunUntil(charges, 15));
    Shoot(boss, 101);
    // While he charges, a shot costs half, rounded down: 101 becomes 50.
    EXPECT_EQ(boss.curTotalHP(), boss.totalHP - 50);
    // Uses up what protects the charge, on one of the protected parts, so the attack must come to
    // nothing.
    Shoot(boss, boss.GetProtectorHp(), boss.protectedPart.first());
    Run(4);
    EXPECT_EQ(damageTaken, 0) << "the charge was broken";

    // With the left arm gone he fights on with the drill. Losing the right one as well makes him
    // charge for new arms.
    Shoot(boss, boss.curLArmHP, RovivuPart::LeftArmBelow);
    ASSERT_TRUE(RunUntil([&] { return boss.lastActionType == Action::Drill && hitsTaken > 0; }, 20));
    Shoot(boss, boss.curRArmHP, RovivuPart::RightArmBelow);
    Run(0.1f);
    ASSERT_TRUE(RunUntil(charges, 4));
    EXPECT_FLOAT_EQ(boss.totalChargeTime, 5.8f);
    Shoot(boss, boss.GetProtectorHp());
    ASSERT_FALSE(charges());
    ASSERT_TRUE(RunUntil(charges, 5));
    // A broken recovery is tried again, and the second attempt takes one second less, 4.8 after
    // 5.8.
    EXPECT_FLOAT_EQ(boss.totalChargeTime, 4.8f);
    const double before = boss.curTotalHP();
    ASSERT_TRUE(RunUntil([&] { return boss.IsIn(RovivuState::Idle); }, 7));
    // New arms cost a fifth of his total, cut to a whole number: a total of 1234 would cost 246.
    // The price is taken only when the recovery succeeds.
    EXPECT_EQ(boss.curTotalHP(), before - std::trunc(boss.totalHP * 0.2f));
    EXPECT_EQ(boss.currentBodyState, RovivuBossSurgeon::BossSurgeonState::CompleteBody);

    ASSERT_TRUE(Kill(&boss));
    Run(1);
    EXPECT_TRUE(boss.IsIn(RovivuState::Dead)) << "he has no arms, and grows none";
}

TEST_F(WalkingFight, aRecoveryThatTheSurgeonCannotPayForWinsTheBattle) {
    auto& boss = static_cast<RovivuBossSurgeon&>(*Summon(kSurgeon));
    // Shots at the arms count only once he can be hurt.
    ASSERT_TRUE(RunUntil([&] { return !boss.isImmune(); }, 10));
    Shoot(boss, boss.curLArmHP, RovivuPart::LeftArmBelow);
    Shoot(boss, boss.curRArmHP, RovivuPart::RightArmBelow);
    // A tenth is less than the fifth that new arms cost, so the recovery kills him. That death
    // must end the battle once, as a win.
    boss.SetCurTotalHP(boss.totalHP * 0.1);
    ASSERT_TRUE(RunUntil([&] { return boss.isDeadAlready; }, 12));
    Run(6);
    EXPECT_EQ(ends, 1);
    EXPECT_TRUE(QSystem::instance()->state.isWin);
}

TEST_F(WalkingFight, theThrowersArmourStopsEverySkillButTheBoneCorpse) {
    auto& boss = static_cast<RovivuBoss1&>(*Summon(kThrower));
    Run(0.5f);
    // Sends one skill hit of 10 and returns what it cost him in hit points, so the armour's share
    // does not show.
    const auto lossBy = [&](Skill_Type skill) {
        const double before = boss.curTotalHP();
        SkillDamage hit;
        hit.player = player();
        hit.skillType = skill;
        hit.damage = 10;
        boss.BeHitSkill(hit);
        return before - boss.curTotalHP();
    };
    EXPECT_EQ(lossBy(Skill_Type::None), 0);
    EXPECT_EQ(lossBy(Skill_Type::BoneCorpse), 10);
    // Fire does not go by the 10 points of the hit but takes a fifth of his total, and what
    // exceeds the armour gets through. With 10,000 hit points and 1500 armour that is 500.
    EXPECT_DOUBLE_EQ(lossBy(Skill_Type::Fire), boss.totalHP / 5 - boss.armor);
}

TEST_F(WalkingFight, theButcherFallsIntoAHoleBesideHim) {
    auto& boss = static_cast<RovivuBossButcher&>(*Summon(kButcher));
    ASSERT_TRUE(RunUntil([&] { return boss.IsIn(RovivuState::Idle); }, 8));
    const Vector3 hole = ButcherMovement::instance()->HidePos.first()->position();
    // One step behind the hole and at ground level, near enough for him to slip in without a jump.
    boss.object().setPosition(hole.withY(0) + Vector3::back());
    Run(0.4f);
    EXPECT_LT(distance(boss.object().position(), hole), 0.1f);
    EXPECT_FALSE(boss.IsIn(RovivuState::Jump));
}

TEST_F(WalkingFight, everyBossShowsItsNameAndItsBarUntilItIsGone) {
    const std::pair<int, const char*> bosses[] = {
        {kThrower, "ROCKY"},      {kButcher, "THE BUTCHER"}, {2301, "THE CHIEF"},
        {2401, "THE WASP QUEEN"}, {2501, "THE HYDRA"},       {2701, "THE SAILOR"},
        {2901, "LAVA ROCKY"},     {4401, "THE STONE GIANT"}, {5201, "THE BAT QUEEN"},
        {4201, "THE RIPPER"},     {5001, "THE ELDER RIPPER"}};
    for (const auto& [id, name] : bosses) {
        const Handle<RovivuBase> boss = Summon(id);
        const Handle<BossHP> bar = world().first<BossHP>();
        ASSERT_TRUE(bar) << name;
        EXPECT_EQ(bar->bossName->text(), name);
        boss->SetCurTotalHP(boss->totalHP * 0.55);
        // The bar does not show the plain share: at 55 percent of his hit points it stands at one
        // half.
        EXPECT_NEAR(bar->bossHP->value(), 0.5f, 0.001f) << name;
        boss->DoDespawn();
        Run(0.1f);
        // The bar must be gone before the next boss comes, or the search for the first bar could
        // find the old one.
        EXPECT_FALSE(world().first<BossHP>()) << name;
    }
}

}  // namespace
}  // namespace QProject
