/*
 * Fights the two giant ripper bosses and the two small rippers, and checks when their eyes and
 * stones fire, which hits cost them hit points and how a charge is broken. Meet writes the boss
 * string into the selected mission, summons the ripper and waits until its entrance is over; the
 * Shoot helpers then hit chosen parts or eyes, and AwaitAttack steps from one attack to the next.
 * Hits and damage on the player add up over a whole test, so expectations depend on what was
 * fought before them. The EVERY_BOSS rows run the giants through the shared boss checks, with
 * DoingOf telling what they are at.
 */
#include "config/missions/ConfigBattle.h"
#include "data/MissionList.h"
#include "engine/animation/Animator.h"
#include "tests/bosses/EveryBoss.h"
#include "tests/zombies/kinds/Hindrances.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/body/WeakPoints.h"
#include "zombies/bosses/rippers/RovivuRipperElite.h"
#include "zombies/bosses/rippers/RovivuRipperNormal.h"
#include "zombies/bosses/rippers/giants/RovivuRipperBoss.h"
#include "zombies/bosses/rippers/giants/RovivuRipperBoss2023.h"

namespace QProject {
namespace {

using HitType = RovivuRipperBase::HitType;
using Action = RovivuRipperBoss2023::ActionState;

constexpr int kTwinbud = 4001, kThornback = 4101, kRipper = 4201, kRipper2023 = 5001;
// The second boss's own actions are counted from 200, so 205 in the rows below is his action 5.
constexpr int kVolley = 100, kHurl = 101, kGrasp = 200;  // beside the numbers of his states

// The order decides when several things hold at once. A flying stone comes first, then an action
// of the second boss beyond Idle, then a plain attack, and the state number is left for the rest.
// For the first boss the dynamic_cast gives null and that step is passed over.
int DoingOf(RovivuBase& zombie) {
    const auto& boss = static_cast<GiantRipper&>(zombie);
    if (std::ranges::any_of(boss.stoneTFs, &StoneControl::isStoneFlying)) return kHurl;
    const auto* second = dynamic_cast<const RovivuRipperBoss2023*>(&boss);
    if (second && second->CurrentAction() > Action::Idle) return kGrasp + int(second->CurrentAction());
    return boss.IsInAttack() ? kVolley : boss.sm->cur_state;
}

// The function keeps only the pointer, so the text must outlive it, as the string literals used
// here do. The string belongs to the mission and not to the boss, so it has to be written before
// he is summoned.
std::function<void(KindBattle&)> WithBossString(const char* text) {
    return [text](KindBattle&) { QSystem::instance()->missions.GetCurBattleSelect()->bossStr = text; };
}

EVERY_BOSS(Rippers, BossRow{"RovivuRipperBoss", kRipper, DoingOf, {7, 2, 13, kVolley, kHurl}, kVolley, 20},
           BossRow{"RovivuRipperBoss2023",
                   kRipper2023,
                   DoingOf,
                   {7, 2, kVolley, kHurl, 205, 206, 207, 214},
                   kVolley,
                   20},
           BossRow{"RovivuRipperBoss2023_SplitHead",
                   kRipper2023,
                   DoingOf,
                   {7, kVolley, 208, 209, 210, 214},
                   209,
                   15,
                   0,
                   WithBossString("0;1;3;1")});

class Rippers : public testing::Test, public BossBattle {
public:
    using BossBattle::Run;
    // Runs while the battle still exists, so an error logged at any point of a test fails it, even
    // if its own expectations held.
    ~Rippers() override { EXPECT_EQ(Errors(), ""); }

    // Without a boss string the empty one is written, which also clears what an earlier call in
    // the same test left in the mission. If the entrance takes more than 10 seconds the test is
    // marked as failed but goes on with the ripper as it is.
    template <class Kind>
    Kind& Meet(int id, const char* bossStr = "") {
        WithBossString(bossStr)(*this);
        Kind& ripper = *Summon(id).as<Kind>();
        EXPECT_TRUE(RunUntil([&] { return !ripper.IsIn(RovivuState::Appear); }, 10));
        return ripper;
    }
    // Part and point are given separately because rippers with several eyes on one part tell them
    // apart by the point: the twinbud test hits the Head twice, at two different places.
    void ShootAt(RovivuBase& zombie, RovivuPart part, const Vector3& point, double damage) {
        BulletDamage hit;
        hit.player = player();
        hit.damage = damage;
        hit.beHitPart = part;
        hit.pointHit = point;
        hit.gunDmg = true;
        zombie.BeHit(hit);
    }
    void ShootEye(GiantRipper& boss, HitType key, double damage) {
        const EyeControl& eye = *boss.eyeControls.at(key);
        ShootAt(boss, eye.Part->part, eye.gameObject->position(), damage);
    }
    // Lets a running attack end first, so a call made in the middle of one waits for the next and
    // does not return at once.
    void AwaitAttack(RovivuRipperBase& ripper) {
        EXPECT_TRUE(RunUntil([&] { return !ripper.IsInAttack(); }, 30));
        EXPECT_TRUE(RunUntil([&] { return ripper.IsInAttack(); }, 30));
    }
    // Rounds to the nearest half, so that frame timing does not matter: 12.4 doubles to 24.8,
    // rounds to 25 and gives 12.5. Sorting makes the result independent of which eye fires first.
    static List<float> DelaysOf(const GiantRipper& boss) {
        List<float> delays;
        for (const auto& [key, eye] : boss.eyeControls) {
            if (!eye->IsDead()) delays.add(std::round(eye->FiringDelay() * 2) / 2);
        }
        std::sort(delays.begin(), delays.end());
        return delays;
    }
};

// --- The first boss ---------------------------------------------------------------------------------------

TEST_F(Rippers, eyesFireInTurnsSoonerForEachDeadOneAndTogetherEveryThirdTime) {
    // Six living eyes fire one apart, from 12.5 to 17.5. With two dead, the first delay falls by 4
    // to 8.5, two for each lost eye, and the four that are left end at 11.5. The three calls of
    // AwaitAttack stand for three volleys, and in the third all delays are equal.
    auto& boss = Meet<RovivuRipperBoss>(kRipper);
    AwaitAttack(boss);
    EXPECT_EQ(DelaysOf(boss), (List<float>{12.5, 13.5, 14.5, 15.5, 16.5, 17.5}));
    RunUntil([&] { return !boss.IsInAttack(); }, 30);
    EXPECT_EQ(hitsTaken, 6);

    // The boss's whole hit points are far more than the sixth that one eye has, so a single shot
    // kills it.
    ShootEye(boss, HitType::LeftEyeAttack, boss.totalHP);
    ShootEye(boss, HitType::RightDownAttack, boss.totalHP);
    AwaitAttack(boss);
    EXPECT_EQ(DelaysOf(boss), (List<float>{8.5, 9.5, 10.5, 11.5}));
    // A dead eye is not hidden in every case: the left one stays visible, the lower right one
    // goes.
    EXPECT_TRUE(boss.eyeControls.at(HitType::LeftEyeAttack)->gameObject->isActive());
    EXPECT_FALSE(boss.eyeControls.at(HitType::RightDownAttack)->gameObject->isActive());
    AwaitAttack(boss);
    EXPECT_EQ(DelaysOf(boss), (List<float>{8.5, 8.5, 8.5, 8.5}));
}

TEST_F(Rippers, onlyEyesCostHitPointsAndAChargingOneCanBePutOut) {
    auto& boss = Meet<RovivuRipperBoss>(kRipper);
    const double full = boss.totalHP;
    Shoot(boss, 100);
    ShootAt(boss, RovivuPart::Stone, {}, 100);
    EXPECT_EQ(boss.curTotalHP(), full);
    // A stone has a twelfth of the boss's hit points for itself, and what it loses is not taken
    // from him.
    EXPECT_DOUBLE_EQ(boss.stoneControls.at(RovivuPart::Stone)->hp, full / 12 - 100);

    SkillDamage blast;
    blast.player = player();
    blast.damage = 60;
    boss.BeHitSkill(blast);
    // A blast reaches all eyes at once, and 60 points of it cost each eye 15.
    for (const auto& [key, eye] : boss.eyeControls) EXPECT_DOUBLE_EQ(eye->hp, full / 6 - 15) << int(key);

    AwaitAttack(boss);
    const EyeControl& eye = *boss.eyeControls.at(HitType::LeftUpAttack);
    // A charging eye goes out after losing a fifth of its own hit points, and damage counts one
    // and a half times. With 6000 for the boss, an eye has 1000 and must lose 200, so about 133.3
    // are needed. The first shot of 132.3 takes 198.5 and is not enough; the second of 2 takes 3
    // more and passes the mark.
    const double before = boss.curTotalHP(), needed = full / 6 * 0.2 / 1.5;
    ShootEye(boss, eye.hitType, needed - 1);
    EXPECT_NEAR(before - boss.curTotalHP(), 1.5 * (needed - 1), 1e-6);
    EXPECT_FALSE(eye.IsDisabled() || boss.IsIn(RovivuState::BeHit));
    ShootEye(boss, eye.hitType, 2);
    EXPECT_TRUE(eye.IsDisabled() && boss.IsIn(RovivuState::BeHit));
    ASSERT_TRUE(RunUntil([&] { return !boss.IsInAttack(); }, 25));
    // Five of the six eyes still fire, and the one that was put out is ready again once the attack
    // is over.
    EXPECT_EQ(hitsTaken, 5);
    EXPECT_FALSE(eye.IsDisabled());
}

TEST_F(Rippers, theWeakBossHurlsTheStonesThatAreLeftOnce) {
    auto& boss = Meet<RovivuRipperBoss>(kRipper);
    // Destroys one stone beforehand, so it cannot take part in the throw.
    ShootAt(boss, RovivuPart::Enviroment, {}, boss.StoneMaxHp);
    boss.SetCurTotalHP(boss.totalHP * 0.19);
    AwaitAttack(boss);
    EXPECT_EQ(hitsTaken, 1);
    // There was one hit, so that single hit carried twice his normal damage.
    EXPECT_DOUBLE_EQ(damageTaken, 2 * boss.damage);
}

TEST_F(Rippers, aBossWhoseClipsTellNothingGoesOn) {
    auto& boss = Meet<RovivuRipperBoss>(kRipper);
    AwaitAttack(boss);
    // A stopped animator reaches no further events in its clips, so the attack has to end without
    // them. After the speed is restored he must still be able to hit.
    boss.animator->speed = 0;
    EXPECT_TRUE(RunUntil([&] { return !boss.IsInAttack(); }, 31));
    boss.animator->speed = 1;
    EXPECT_TRUE(RunUntil([&] { return hitsTaken > 0; }, 25));
}

// --- The second boss --------------------------------------------------------------------------------------

TEST_F(Rippers, aPooledBossHasTheEyesOfItsNewLevel) {
    // The bosses come one after another from the same pool, with six, two and four eyes, so eyes
    // left over from the one before would show in the count. Killing one eye takes its equal
    // share: five sixths, a half and three quarters remain.
    for (const auto& [text, eyes] : {std::pair{"0;0;3", 6}, {"", 2}, {"0;7;2", 4}}) {
        auto& boss = Meet<RovivuRipperBoss2023>(kRipper2023, text);
        ASSERT_EQ(boss.GetAliveEyes(), eyes) << text;
        ShootEye(boss, HitType::RightUpAttack, boss.totalHP);
        EXPECT_DOUBLE_EQ(boss.curTotalHP(), boss.totalHP * (eyes - 1) / eyes);
        // He has to be gone before the next Meet, or the next boss would not be the reused one.
        // Removing him this way must not count as an end of the battle.
        boss.Despawn(true);
        Run(1);
    }
    EXPECT_EQ(ends, 0);
}

TEST_F(Rippers, aBrokenHandOpensTheBossAndMakesTheNextOneTougher) {
    auto& boss = Meet<RovivuRipperBoss2023>(kRipper2023, "0;1;0");
    // A hand can be hit only while its weak point is active, so shots at it have to wait for this.
    const auto awaitHand = [&](RovivuPart hand) {
        return RunUntil([&] { return boss._weakpoints.at(hand)->IsActive; }, 20);
    };
    ASSERT_TRUE(awaitHand(RovivuPart::RightWing));
    // Until a hand is broken, neither the body nor an eye costs him anything.
    Shoot(boss, 100);
    ShootEye(boss, HitType::LeftUpAttack, 100);
    EXPECT_EQ(boss.curTotalHP(), boss.totalHP);

    const double first = boss.skillWeakpointHp();
    ShootAt(boss, RovivuPart::RightWing, {}, first);
    ASSERT_TRUE(RunUntil([&] { return boss.behitFromAnim; }, 2));
    Shoot(boss, 100);
    // Both the damage to the hand and the shot at the opened body count one and a half times. If
    // the hand took 200, the loss is 1.5 times 300, which is 450.
    EXPECT_NEAR(boss.curTotalHP(), boss.totalHP - 1.5 * (first + 100), 1e-6);

    ASSERT_TRUE(awaitHand(RovivuPart::LeftWing));
    EXPECT_EQ(hitsTaken, 0);
    // Breaking a hand adds a tenth of his total to what the next one can stand. Once a hand gets
    // through and hits the player, the value falls back to the first.
    EXPECT_NEAR(boss.skillWeakpointHp(), first + boss.totalHP * 0.1, 1e-3);
    ASSERT_TRUE(RunUntil([&] { return hitsTaken == 1; }, 10));
    EXPECT_DOUBLE_EQ(boss.skillWeakpointHp(), first);
}

TEST_F(Rippers, bulletsReachAHandOnItsWay) {
    auto& boss = Meet<RovivuRipperBoss2023>(kRipper2023, "0;1;0");
    LetBotFight(true);
    // No shot is aimed by the test here. The bot has to break the moving hand with its own bullets
    // before it lands.
    ASSERT_TRUE(RunUntil([&] { return boss.behitFromAnim; }, 15));
    EXPECT_EQ(hitsTaken, 0);
}

TEST_F(Rippers, nearThePlayerHeStillRestsAndChangesHisPhase) {
    auto& boss = Meet<RovivuRipperBoss2023>(kRipper2023, "0;1;0");
    // Puts him close at once, so that he has no way to walk before he attacks.
    boss.object().setPosition({0, 0, 12});
    ASSERT_TRUE(RunUntil([&] { return boss.behitFromAnim; }, 15));
    Run(2);
    EXPECT_FALSE(boss.IsCharging());
    boss.SetCurTotalHP(boss.totalHP / 2);
    EXPECT_TRUE(RunUntil([&] { return boss.normalAttackCount == 1; }, 15));
}

// --- The small ones ---------------------------------------------------------------------------------------

TEST_F(Rippers, aTwinbudFiresOnlyWhenProvokedAndFlinchesAtItsLastEye) {
    player()->SetPlayerRotation(Quaternion::euler(0, 40, 0));
    auto& twinbud = Meet<RovivuRipperNormal>(kTwinbud);
    EXPECT_FALSE(RunUntil([&] { return twinbud.IsInAttack(); }, 3));
    // Even a single point of damage provokes it; the three seconds before showed that it does not
    // attack unasked.
    Shoot(twinbud, 1);
    ASSERT_TRUE(RunUntil([&] { return twinbud.IsInAttack(); }, 1));
    Run(0.5);
    // The point of the hit chooses the eye. The first hit puts out one laser and the attack goes
    // on with the other; the second leaves none, and only then does it flinch.
    ShootAt(twinbud, RovivuPart::Head, twinbud.fireTFs[0]->position(), 1);
    EXPECT_TRUE(!twinbud.lasers[0]->IsShown() && twinbud.lasers[1]->IsShown());
    EXPECT_TRUE(twinbud.IsIn(RovivuState::Attack));
    ShootAt(twinbud, RovivuPart::Head, twinbud.fireTFs[1]->position(), 1);
    EXPECT_TRUE(twinbud.IsIn(RovivuState::BeHit));

    ASSERT_TRUE(RunUntil([&] { return twinbud.wanderPoints.has_value(); }, 30));
    const int side = twinbud.pointIdx;
    // The index changes when it turns to its other wander point, so it keeps moving while nobody
    // provokes it.
    EXPECT_TRUE(RunUntil([&] { return twinbud.pointIdx != side; }, 10));
    EXPECT_EQ(hitsTaken, 0);
    Shoot(twinbud, 1);
    Run(0.7f);
    // No hit had landed until here, so all the damage comes from the attack that the last shot
    // provoked.
    EXPECT_DOUBLE_EQ(damageTaken, 2 * twinbud.damage);
}

TEST_F(Rippers, aSmallOneThatIsHinderedInItsChargeFiresOnlyAfterwards) {
    constexpr float kIntoCharge = 0.3f, kLongerThanCharge = 5;
    for (const int id : {kTwinbud, kThornback}) {
        for (const Hindrance& hindrance : kHindrances) {
            SCOPED_TRACE(hindrance.name + std::to_string(id));
            auto& ripper = Meet<RovivuRipperBase>(id);
            // RunUntil asks this again and again, and each time it shoots, because a twinbud does
            // not attack unprovoked. The damage is tiny so that many shots hardly wear the ripper
            // down.
            const auto charges = [&] {
                Shoot(ripper, 0.001);
                return ripper.IsInAttack();
            };
            ASSERT_TRUE(RunUntil(charges, 10));
            Run(kIntoCharge);
            // Hits are not reset between the rounds, so each round compares with its own starting
            // count.
            const int before = hitsTaken;
            hindrance.begin(ripper);
            Run(kLongerThanCharge);
            EXPECT_EQ(hitsTaken, before);
            hindrance.end(ripper);
            EXPECT_TRUE(RunUntil([&] { return hitsTaken > before; }, kLongerThanCharge));
            // Removes the ripper before the next one is met, so that later hits can come only from
            // the new one.
            ripper.Despawn(true);
            Run(2);
        }
    }
}

TEST_F(Rippers, aBeamHurtsAZombieInItsWayOnce) {
    auto& thornback = Meet<RovivuRipperElite>(kThornback);
    const Handle<RovivuBase> other = Summon(101, 1);
    Run(3);
    // Enough hit points to survive all sweeps even if each of them hurt.
    other->totalHP = other->curBodyHP = 100'000;
    other->SetCurTotalHP(other->totalHP);
    // Marks the other lasers as having hit already, which leaves the first as the only one to do
    // damage.
    for (int i = 1; i < thornback.lasers.size(); ++i) thornback.lasers[i]->isEyeHit = true;
    RipperLaser& laser = *thornback.lasers[0];
    for (int frame = 0; frame < 30; ++frame) {
        const Vector3 onBeam = lerp(laser.position(), thornback.GetLaserAimPos(), 0.5f);
        // Moves the whole zombie by the distance between its body part and the middle of the beam,
        // so the body part itself ends up on the beam. If the body sits 1 above the root, the root
        // goes 1 below the beam.
        other->object().setPosition(other->object().position() + onBeam -
                                    other->bodyPart->object().position());
        thornback.SweepLaser(laser, 500);
    }
    // Thirty sweeps of 500 would take 15,000, but only one of them may count.
    EXPECT_DOUBLE_EQ(other->curTotalHP(), 99'500);
}

TEST_F(Rippers, aThornbackStrikesWhenNearAndThenEndsItsAttack) {
    player()->SetPlayerRotation(Quaternion::euler(0, 60, 0));
    auto& thornback = Meet<RovivuRipperElite>(kThornback);
    ASSERT_TRUE(RunUntil([&] { return hitsTaken > 0; }, 40));
    EXPECT_EQ(thornback.attackType, RovivuRipperElite::AttackType::Near);
    EXPECT_DOUBLE_EQ(damageTaken, thornback.damage);
    Run(1.1f);
    // The attack must be over soon after the blow, not merely after the next one begins.
    EXPECT_FALSE(thornback.IsInAttack());
}

}  // namespace
}  // namespace QProject
