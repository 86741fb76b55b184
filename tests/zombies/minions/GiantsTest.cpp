/*
 * Sends four giants through the test of two lives and then checks what is special about each: its
 * order of states, its armour, its weak points and what it throws. A test takes a giant from
 * Appearing, waits for a state with Reaches and often breaks the armour to drive it on. The player
 * is healed after every frame and his hits are counted, so hitsTaken tells which blows and throws
 * have landed. Shots at an immune giant are lost, so the tests must wait for the right moment.
 */
#include "battle/shots/FastCollider.h"
#include "engine/object/World.h"
#include "tests/zombies/kinds/EveryKind.h"
#include "zombies/body/Protector.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/body/WeakPoints.h"
#include "zombies/bosses/raid/RovivuBossChief.h"
#include "zombies/bosses/raid/RovivuBossRocky.h"
#include "zombies/kinds/giants/JumpPos.h"
#include "zombies/kinds/giants/RovivuChief.h"
#include "zombies/kinds/giants/RovivuSailor.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

namespace {

constexpr int kChief = 2301, kSailor = 2701, kRaidRocky = 2901, kRaidChief = 3001;

class GiantsTest : public KindTest {
protected:
    // The giant is returned while it is still appearing and immune. A test that wants to hurt it
    // has to let that pass first.
    template <class Kind>
    Handle<Kind> Appearing(int id) {
        const Handle<Kind> giant = Spawn(id).template as<Kind>();
        EXPECT_TRUE(Reaches(giant, RovivuState::Appear));
        EXPECT_TRUE(giant->isImmune());
        return giant;
    }
    // True at once if the giant is already in that state, so waiting for a second visit needs
    // another state in between.
    bool Reaches(const Handle<StateWalker>& giant, RovivuState state, float seconds = 40) {
        return RunUntil([&] { return giant->IsIn(state); }, seconds);
    }
    /// The states that it goes through next.
    std::vector<RovivuState> NextStates(const Handle<StateWalker>& giant, std::size_t count) {
        // The present state isn't listed, only the changes after it. They are looked for once a
        // frame, so a state that enters itself again goes unseen. If nothing changes for 15
        // seconds the list stays shorter than asked, and the comparison fails with the states seen
        // so far.
        std::vector<RovivuState> states;
        for (int last = giant->sm->cur_state; states.size() < count; last = giant->sm->cur_state) {
            if (!RunUntil([&] { return giant->sm->cur_state != last; }, 15)) break;
            states.push_back(RovivuState(giant->sm->cur_state));
        }
        return states;
    }
    // Just as much as the armour holds, so that nothing is left over for the health.
    void BreakArmour(RovivuBase& giant) { Shoot(giant, giant.armor); }
};

}  // namespace

// All four are bosses, so a forced blow must not kill them and the test with a decoy passes them
// over. Only the first has to give way to a push. The two raid bosses win the battle by their
// death, so their second life ends with the win.
EVERY_KIND(
    Giants, KindRow{.name = "RovivuChief", .id = kChief, .isBoss = true},
    KindRow{.name = "RovivuSailor", .id = kSailor, .isPushed = false, .isBoss = true},
    KindRow{
        .name = "RovivuBossRocky", .id = kRaidRocky, .isPushed = false, .isBoss = true, .winsBattle = true},
    KindRow{
        .name = "RovivuBossChief", .id = kRaidChief, .isPushed = false, .isBoss = true, .winsBattle = true});

TEST_F(GiantsTest, theChiefsForearmIsWeakOnlyWhileHeStrikes) {
    const auto chief = Appearing<RovivuChief>(kChief);
    ASSERT_TRUE(Reaches(chief, RovivuState::Move));
    EXPECT_FALSE(chief->weakpoints->HasWeakPoint());
    ASSERT_TRUE(Reaches(chief, RovivuState::Attack));
    SkillDamage hit;
    hit.player = player();
    hit.damage = 10.1;
    hit.gunDmg = true;
    // The hit is given no part of the body, yet during the strike its damage is booked on the
    // right forearm.
    chief->BeHitSkill(hit);
    EXPECT_EQ(chief->weakpoints->totalDmgOnpart.get(RovivuPart::RightArmBelow), 80);
    ASSERT_TRUE(Reaches(chief, RovivuState::Idle));
    EXPECT_FALSE(chief->weakpoints->HasWeakPoint());
}

TEST_F(GiantsTest, theChiefStaggersBackOnlyWhenHisArmourBreaks) {
    const auto chief = Appearing<RovivuChief>(kChief);
    ASSERT_TRUE(Reaches(chief, RovivuState::Attack));
    const float before = chief->object().position().z;
    // Half of the armour is not enough: he must go on striking, and only the next shot, which
    // breaks it, throws him back.
    Shoot(*chief, chief->armor / 2);
    Run(0.3f);
    EXPECT_TRUE(chief->IsIn(RovivuState::Attack));
    BreakArmour(*chief);
    ASSERT_TRUE(Reaches(chief, RovivuState::BeHit, 0.5f));
    ASSERT_TRUE(Reaches(chief, RovivuState::Idle));
    // He stands on the far side of the player along z, so a greater z means further away. The full
    // health below shows that the armour took everything.
    EXPECT_GT(chief->object().position().z, before + 0.3f);
    EXPECT_EQ(chief->curTotalHP(), chief->totalHP);
    // The stagger came before his blow landed. The line after it makes sure that he strikes again
    // later and isn't stuck.
    EXPECT_EQ(hitsTaken, 0);
    EXPECT_TRUE(RunUntil([&] { return hitsTaken > 0; }, 10));
}

TEST_F(GiantsTest, theSailorFetchesContainersAndAnswersAStaggerWithHisAnchor) {
    using enum RovivuState;
    const auto sailor = Appearing<RovivuSailor>(kSailor);
    // The second throw has only just begun when the list is full, so a single container has hit by
    // then.
    EXPECT_EQ(NextStates(sailor, 8),
              (std::vector{PickUpItem, Jump, Throw, Howl, Jump, PickUpItem, Jump, Throw}));
    EXPECT_EQ(hitsTaken, 1);
    EXPECT_TRUE(sailor->container->isActive());
    ASSERT_TRUE(Reaches(sailor, Howl));
    // The container in his hands is shot down first, so that it can't add a hit to the count
    // below.
    sailor->obThrow->Behit({0, 1, 9}, sailor->rightAimBoss, DamageType::Normal, nullptr, false);
    BreakArmour(*sailor);
    // No frame has run since the shot, so the break of the armour changes his state at once.
    EXPECT_TRUE(sailor->IsIn(BeHit));
    EXPECT_EQ(NextStates(sailor, 3), (std::vector{Attack, Howl, Jump}));
    EXPECT_EQ(hitsTaken, 2);  // the anchor, but not the container that was shot down
}

TEST_F(GiantsTest, inHisRageTheSailorStrikesThreeTimesAndLeapsBack) {
    const auto sailor = Appearing<RovivuSailor>(kSailor);
    ASSERT_TRUE(Reaches(sailor, RovivuState::Howl));
    BreakArmour(*sailor);
    // With the armour gone this goes to his health: of 1000 he keeps 490, less than half, and the
    // rage begins within the same call.
    Shoot(*sailor, sailor->totalHP * 0.51);
    ASSERT_TRUE(sailor->rageMode);
    ASSERT_TRUE(RunUntil([&] { return hitsTaken == 1; }, 3));
    Run(0.1f);
    EXPECT_FALSE(sailor->container->isActive());  // or it would block the player's view
    ASSERT_TRUE(RunUntil([&] { return sailor->protector->IsProtected(); }, 10));
    BreakArmour(*sailor);  // only that ends his throws
    ASSERT_TRUE(RunUntil([&] { return sailor->rageAttackCount == 1; }, 40));
    EXPECT_TRUE(sailor->curpos->nextpos.empty());

    const std::pair<RovivuPart, float> kWeak[] = {
        {RovivuPart::LeftArmUpper, 20}, {RovivuPart::RightArmUpper, 20}, {RovivuPart::BodyBelow, 10}};
    // Each strike has its own weak part and multiplier. The hits are noted anew in every turn, so
    // that the next blow is awaited and not the last one found again.
    for (const auto& [part, multiplier] : kWeak) {
        const int hits = hitsTaken;
        ASSERT_TRUE(RunUntil([&] { return hitsTaken > hits; }, 3));
        EXPECT_EQ(sailor->weakpoints->GetWeakPart(), part);
        EXPECT_EQ(sailor->weakpoints->weakPointMulti, multiplier);
    }
    ASSERT_TRUE(Reaches(sailor, RovivuState::Jump, 2));
    ASSERT_TRUE(Reaches(sailor, RovivuState::Attack, 3));
    const int hits = hitsTaken;
    Run(7);
    EXPECT_GE(hitsTaken, hits + 3);  // one anchor after the other

    // From here on his second life is checked: the pool must return the same sailor, without his
    // rage and with all four places to leap to, though those of the first life are gone from the
    // scene.
    ASSERT_TRUE(Kill(sailor));
    ASSERT_TRUE(RunUntil([&] { return sailor->isDespawned; }, 6));
    EXPECT_TRUE(world().all<JumpPos>().empty());
    ASSERT_EQ(Appearing<RovivuSailor>(kSailor), sailor);
    EXPECT_FALSE(sailor->rageMode);
    EXPECT_EQ(sailor->jumppos.size(), 4);
}

TEST_F(GiantsTest, aRaidBossDropsInAndIsStunnedByItsArmoursBreak) {
    const auto chief = Appearing<RovivuBossChief>(kRaidChief);
    // It begins 15 metres up and must be on the ground 1.3 seconds later.
    EXPECT_NEAR(chief->object().position().y, 15, 0.1);
    Run(1.3f);
    EXPECT_NEAR(chief->object().position().y, 0, 0.1);
    ASSERT_TRUE(Reaches(chief, RovivuState::Attack));
    EXPECT_EQ(chief->FindCurrentAttackType(false), AnimAttackType::Gun1);

    BreakArmour(*chief);
    Run(4.4f);  // 3 of the stun, and 1.5 until it looks at its animator
    EXPECT_TRUE(chief->IsIn(RovivuState::BeHit));
    EXPECT_EQ(hitsTaken, 0);
    // The break of the armour also changes his attacks: the first gun gives way to the second,
    // even while he is still stunned.
    EXPECT_EQ(chief->FindCurrentAttackType(false), AnimAttackType::Gun2);
    EXPECT_EQ(chief->FindCurrentAttackType(true), AnimAttackType::Knife2);
    // 4.7 seconds after the break, which is just past the 4.5 that stun and look at the animator
    // take together; the check before it came at 4.4.
    Run(0.3f);
    EXPECT_FALSE(chief->IsIn(RovivuState::BeHit));
}

TEST_F(GiantsTest, aRaidBossNeverStandsIdleAfterItsAppearance) {
    // With a fair coin, six lives miss one of its sides only once in 32 runs.
    for (int life = 0; life < 6; ++life) {  // it tosses a coin
        const auto rocky = Appearing<RovivuBossRocky>(kRaidRocky);
        EXPECT_TRUE(
            RunUntil([&] { return rocky->IsIn(RovivuState::Move) || rocky->IsIn(RovivuState::Attack); }, 6));
        rocky->DeadImmediately();
        Run(1);
    }
}

TEST_F(GiantsTest, theChiefsWideLightningSparesThoseBehindHim) {
    const auto chief = Appearing<RovivuBossChief>(kRaidChief);
    // Turned by 0 degrees he has the player behind him, by 180 before him. The hits are counted
    // from the start of the battle, so the second number includes the first.
    for (const auto& [yaw, hits] : {std::pair(0.0f, 0), std::pair(180.0f, 1)}) {
        chief->object().setRotation(Quaternion::euler(0, yaw, 0));
        chief->AttackRandomRovivus();
        Run(0.05f);
        EXPECT_EQ(hitsTaken, hits);
    }
}

TEST_F(GiantsTest, rockysStonesShareHisFreezeAndBreakInHisHand) {
    const auto rocky = Appearing<RovivuBossRocky>(kRaidRocky);
    ASSERT_TRUE(RunUntil([&] { return !rocky->isImmune(); }, 10));
    // Going through Idle makes him begin a new attack now, whatever he was doing.
    rocky->Trigger(RovivuState::Idle);
    rocky->TriggerAttack();
    ASSERT_TRUE(RunUntil([&] { return rocky->currentStone && rocky->currentStone->HasThrown; }, 5));
    const Handle<OBThrowByRovivu> stone = rocky->currentStone;
    EXPECT_TRUE(rocky->bigStones.contains(stone));
    rocky->FreezeRovivu("ice", nullptr);
    // Noted after the freeze while the stone is in the air; it must hang there with him for the
    // whole second.
    const Vector3 place = stone->object().position();
    Run(1);
    EXPECT_LT(distance(place, stone->object().position()), 0.1f);
    rocky->UnfreezeRovivu("ice");
    // He may finish the attack or already hold the next stone; either way the first throw is over
    // before a new attack is forced.
    ASSERT_TRUE(
        RunUntil([&] { return !rocky->IsIn(RovivuState::Attack) || rocky->currentStone->IsHeld(); }, 5));

    rocky->Trigger(RovivuState::Idle);
    rocky->TriggerAttack();
    // The armour must break while the stone is in his hand, as one already thrown is no longer
    // tied to him.
    ASSERT_TRUE(RunUntil([&] { return rocky->currentStone->IsHeld(); }, 5));
    BreakArmour(*rocky);
    Run(0.1f);
    EXPECT_TRUE(rocky->currentStone->isDead);
    EXPECT_TRUE(RunUntil([&] { return hitsTaken == 1; }, 3));
}

TEST_F(GiantsTest, theStarsOfAStunCircleAboveTheHead) {
    for (const int id : {kChief, kSailor}) {
        const auto giant = Appearing<StateWalker>(id);
        ASSERT_TRUE(RunUntil([&] { return !giant->isImmune(); }, 20));
        giant->AddStunEffect(nullptr);
        const FastColliderNode& head = giant->headPart->fastCollider->colliderNodes.first();
        const float size = giant->object().localScale().x;
        // Divided by the giant's size, so that one distance fits both: 0.6 metres on a giant of
        // scale 2 are 0.3.
        const Vector3 way = (giant->stunEff->position() - head.GetWorldFirstPt()) / size;
        EXPECT_NEAR(way.length(), 0.3, 0.1) << id;
        // The stars must lie along the line of the head from its first point to its last, within
        // about 18 degrees, and the check of y below makes sure that this way leads up.
        EXPECT_GT(dot(way.normalized(), (head.GetWorldLastPt() - head.GetWorldFirstPt()).normalized()), 0.95)
            << id;
        EXPECT_GT(way.y, 0.15) << id;
    }
}

}  // namespace QProject
