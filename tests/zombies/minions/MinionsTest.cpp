/*
 * Runs five kinds of minion through a simulated battle and checks how they fall, flinch, scream,
 * strengthen one another, burst, land from a height and get past a fence. A test brings its
 * zombies on with Walking, which waits for them to be in Move, then provokes them with shots or
 * direct calls and lets time pass with Run, RunUntil or Reaches. Hits on the player pile up in
 * hitsTaken and damageTaken for the whole test, so tests with several rounds compare against a
 * value noted earlier or reset it. The seconds given to a wait are an upper limit, not the
 * expected duration.
 */
#include "battle/scene/objects/ObstacleBase.h"
#include "battle/scene/routes/RovivuWayPoint.h"
#include "engine/animation/Animator.h"
#include "engine/assets/Assets.h"
#include "engine/navigation/NavAgent.h"
#include "engine/object/World.h"
#include "tests/zombies/kinds/EveryKind.h"
#include "zombies/effects/RovivuBuff.h"
#include "zombies/kinds/minions/RovivuEliteSpitter.h"
#include "zombies/kinds/minions/RovivuNurse.h"
#include "zombies/kinds/minions/RovivuPatient.h"
#include "zombies/kinds/minions/RovivuScreamer.h"
#include "zombies/kinds/minions/RovivuSinger.h"

namespace QProject {

namespace {

constexpr int kStoker = 5101, kScreamer = 3901, kNurse = 801, kPatient = 3101, kSinger = 2601;

class MinionsTest : public KindTest {
protected:
    // A failure to get to Move is noted with EXPECT, because an ASSERT can't be used in a function
    // that returns a value. The handle comes back in either case.
    template <class Kind>
    Handle<Kind> Walking(int id, int place = 0) {
        const Handle<Kind> zombie = Spawn(id, place).template as<Kind>();
        EXPECT_TRUE(Reaches(zombie, RovivuState::Move));
        return zombie;
    }
    // The answer is false when the time runs out, and the caller decides whether that ends the
    // test (ASSERT) or is just noted (EXPECT).
    bool Reaches(const Handle<StateWalker>& zombie, RovivuState state, float seconds = 40) {
        return RunUntil([&] { return zombie->IsIn(state); }, seconds);
    }
    // The agent is warped along with the object so that navigation and the visible position agree
    // on the place.
    static void Put(const Handle<StateWalker>& zombie, const Vector3& place) {
        zombie->object().setPosition(place);
        zombie->navAgent->warp(place);
    }
    // Counts direct children that have a "Sparks" below them. The bool adds 0 or 1, so one aura
    // counts once however many effects it holds.
    static int Auras(const Handle<RovivuBase>& zombie) {
        int auras = 0;
        for (const Handle<SceneObject>& child : zombie->object().children())
            auras += bool(child->find("Sparks"));
        return auras;
    }
};

}  // namespace

EVERY_KIND(Minions, KindRow{.name = "RovivuEliteSpitter", .id = kStoker},
           KindRow{.name = "RovivuScreamer", .id = kScreamer}, KindRow{.name = "RovivuNurse", .id = kNurse},
           KindRow{.name = "RovivuPatient", .id = kPatient}, KindRow{.name = "RovivuSinger", .id = kSinger});

TEST_F(MinionsTest, aMinionThatWasThrownDownStandsUpWhereItLiesAndGoesOn) {
    const auto screamer = Walking<RovivuScreamer>(kScreamer);
    screamer->WaitToLieDown(0);
    ASSERT_TRUE(Reaches(screamer, RovivuState::LieDown, 3));
    EXPECT_TRUE(screamer->myRagdoll);
    // A hit on a lying minion must neither make it flinch nor get it up early: 1.9 seconds later
    // it is still a ragdoll, and at 2.9 it is playing its way up.
    Shoot(*screamer, 1);
    Run(1.9f);
    EXPECT_TRUE(screamer->IsIn(RovivuState::LieDown) && screamer->myRagdoll);
    Run(1);
    EXPECT_TRUE(screamer->animator->stateName().starts_with("StandUp_0"));
    // Standing up isn't enough: it has to walk on and hurt the player.
    EXPECT_TRUE(RunUntil([&] { return hitsTaken > 0; }, 40));
}

TEST_F(MinionsTest, aMinionWhoseDeathNobodyToldStopsFighting) {
    const auto nurse = Walking<RovivuNurse>(kNurse);
    // The flag and the empty hit points are set by hand, with no killing shot, so Dead finds a
    // zombie that already counts as dead and must still bring it to the Dead state.
    nurse->ForceDead = true;
    nurse->SetCurTotalHP(0);
    nurse->Dead(RovivuPart::None, AnimSkill::None, AnimStrength::Normal);
    EXPECT_TRUE(nurse->IsIn(RovivuState::Dead));
}

TEST_F(MinionsTest, theSpitterRagesOnceAndThenBurnsEverySecond) {
    const auto spitter = Walking<RovivuEliteSpitter>(kStoker);
    ASSERT_TRUE(Reaches(spitter, RovivuState::Howl));
    // This hit breaks off the first howl. A broken howl doesn't count as the rage, so wasAngry
    // stays false and the spitter howls again below.
    Shoot(*spitter, 1);
    EXPECT_TRUE(spitter->IsIn(RovivuState::BeHit));
    EXPECT_FALSE(spitter->wasAngry);

    ASSERT_TRUE(Reaches(spitter, RovivuState::Howl));
    ASSERT_TRUE(Reaches(spitter, RovivuState::Attack));
    // Nothing has landed when the attack begins, so the four hits counted after it all belong to
    // this one attack.
    EXPECT_EQ(hitsTaken, 0);
    ASSERT_TRUE(Reaches(spitter, RovivuState::Idle));
    EXPECT_EQ(hitsTaken, 4);  // at 0, 1, 2 and 3 of its 3.5 seconds
    // The first state after the pause must be Attack: another Howl here would mean that it rages
    // twice.
    ASSERT_TRUE(RunUntil([&] { return !spitter->IsIn(RovivuState::Idle); }, 5));
    EXPECT_TRUE(spitter->IsIn(RovivuState::Attack));

    ASSERT_TRUE(Kill(spitter));
    ASSERT_TRUE(RunUntil([&] { return spitter->isDespawned; }, 10));
    // The next spawn must hand back the same object. With a different one, the check of wasAngry
    // would say nothing about the flag being reset between lives.
    ASSERT_EQ(Walking<RovivuEliteSpitter>(kStoker), spitter);
    EXPECT_FALSE(spitter->wasAngry);
}

TEST_F(MinionsTest, aTenthOfTheSpittersHitPointsPutsItsFlameOut) {
    const auto spitter = Walking<RovivuEliteSpitter>(kStoker);
    ASSERT_TRUE(RunUntil([&] { return hitsTaken == 1; }, 40));
    // Losses add up during the attack: 6% isn't enough to stop it, but 5% more makes 11%, which is
    // past the tenth, and the spitter flinches.
    Shoot(*spitter, spitter->totalHP * 0.06);
    EXPECT_TRUE(spitter->IsIn(RovivuState::Attack));
    EXPECT_FALSE(spitter->CanCancelAttack());
    Shoot(*spitter, spitter->totalHP * 0.05);
    EXPECT_TRUE(spitter->IsIn(RovivuState::BeHit));
    ASSERT_TRUE(Reaches(spitter, RovivuState::Idle));
    // The flame went out before its second burn, so the count is still the 1 that was waited for
    // above.
    EXPECT_EQ(hitsTaken, 1);
    EXPECT_FLOAT_EQ(spitter->delayAttackTime, 1.5f);
}

TEST_F(MinionsTest, theScreamHastensThoseNearbyOnceAfterTwoSeconds) {
    const auto screamer = Walking<RovivuScreamer>(kScreamer);
    const auto near = Walking<RovivuNurse>(kNurse), far = Walking<RovivuNurse>(kNurse);
    // This puts near about 2.2 metres from the screamer (the root of 1 + 4) and far 12 metres from
    // it, one inside the reach of the scream and one outside.
    Put(screamer, {0, 0, 14});
    Put(near, {1, 0, 12});
    Put(far, {0, 0, 26});
    const float speed = near->originalSpeed;

    // A loss of 24% gives an ordinary flinch. With 2% more the total is 26%, and the scream
    // starts.
    Shoot(*screamer, screamer->totalHP * 0.24);
    EXPECT_TRUE(screamer->IsIn(RovivuState::BeHit));
    Shoot(*screamer, screamer->totalHP * 0.02);
    ASSERT_TRUE(screamer->IsIn(RovivuState::Howl));
    Run(1.9f);
    EXPECT_EQ(near->originalSpeed, speed);
    // A hit in the middle of the scream must not break it off: at 1.9 + 3.4 = 5.3 seconds it is
    // still howling.
    Shoot(*screamer, 1);
    Run(3.4f);
    EXPECT_TRUE(screamer->IsIn(RovivuState::Howl));
    // Exactly double shows that the haste was applied once. Applying it again on top would give
    // more.
    EXPECT_FLOAT_EQ(near->originalSpeed, 2 * speed);
    EXPECT_EQ(far->originalSpeed, speed);
    EXPECT_EQ(Auras(near), 1);
    // The screamer wears an aura too, though the scream is its own.
    EXPECT_EQ(Auras(screamer), 1);

    Run(0.4f);
    Shoot(*screamer, 1);  // it flinches again, though the scream cut its last flinch short
    EXPECT_TRUE(screamer->IsIn(RovivuState::BeHit));
    // An aura must not stay on a zombie that has left the field, or the next life of that object
    // would start with it.
    near->Despawn(true);
    Run(1);
    EXPECT_EQ(Auras(near), 0);
}

TEST_F(MinionsTest, aScreamerThatIsKilledInItsScreamFallsAfterIt) {
    const auto screamer = Walking<RovivuScreamer>(kScreamer);
    // 30% starts the scream and the second shot kills. At 5.4 seconds the screamer counts as dead
    // but is still howling; at 5.7 it has gone over to Dead, without becoming a ragdoll.
    Shoot(*screamer, screamer->totalHP * 0.3);
    Shoot(*screamer, screamer->totalHP);
    Run(5.4f);
    EXPECT_TRUE(screamer->isDeadAlready && screamer->IsIn(RovivuState::Howl));
    Run(0.3f);
    EXPECT_TRUE(screamer->IsIn(RovivuState::Dead));
    EXPECT_FALSE(screamer->myRagdoll);
}

TEST_F(MinionsTest, theNurseStrikesFromEightMetresAndShoutsInCompany) {
    const auto alone = Walking<RovivuNurse>(kNurse);
    ASSERT_TRUE(RunUntil([&] { return hitsTaken > 0; }, 40));
    EXPECT_NEAR(distance(alone->object().position(), alone->GetTargetPosition()), 8, 0.1);
    // With no other zombie in the field the nurse goes straight to its attack and doesn't shout.
    EXPECT_FALSE(alone->hasShout);

    const double plain = alone->damage;
    const auto patient = Walking<RovivuPatient>(kPatient);
    // Noted before the shout, because the shout marks the patient with the buff but must leave its
    // damage as it was, while the nurse gains a flat 20.
    const double patients = patient->damage;
    ASSERT_TRUE(Reaches(alone, RovivuState::Howl));
    Run(6.9f);
    EXPECT_EQ(alone->damage, plain + 20);
    EXPECT_TRUE(patient->HaveShoutBuff);
    EXPECT_EQ(patient->damage, patients);

    const auto second = Walking<RovivuNurse>(kNurse);
    ASSERT_TRUE(Reaches(second, RovivuState::Attack));
    EXPECT_FALSE(second->hasShout) << "they have it from the first one";
}

TEST_F(MinionsTest, thePatientsBurstTakesAShareOfThoseAround) {
    struct Case {
        bool isShouted;
        RovivuPart shotIn;
        double share;
    };
    // A shot in the head prevents the burst. A shot in the body lets it take a fifth of the full
    // hit points of those in reach, and a shout beforehand doubles that to two fifths.
    for (const Case& one : {Case{false, RovivuPart::Head, 0}, Case{false, RovivuPart::BodyUpper, 0.2},
                            Case{true, RovivuPart::BodyUpper, 0.4}}) {
        const auto patient = Walking<RovivuPatient>(kPatient);
        const auto near = Walking<RovivuEliteSpitter>(kStoker), far = Walking<RovivuEliteSpitter>(kStoker);
        const Vector3 place = player()->object().position().withY(0) + Vector3(0, 0, 2);
        for (const auto& still : {near, far}) still->LockRovivu(false, nullptr);
        Put(patient, place);
        // The reach lies between the two: near stands 2.8 metres from the patient and far about
        // 3.4 (the root of 4 + 7.84). The player is 2 metres away and so is hit as well.
        Put(near, place + Vector3(0, 0, 2.8f));
        Put(far, place + Vector3(2, 0, 2.8f));
        if (one.isShouted) patient->Shouted(BuffType::Speed, 1);
        // The three cases share one player, so the damage of the case before has to be cleared.
        damageTaken = 0;

        // Ten times its hit points kill the patient whichever part is hit.
        Shoot(*patient, 10 * patient->totalHP, one.shotIn);
        ASSERT_TRUE(RunUntil([&] { return patient->isDespawned; }, 10));
        EXPECT_NEAR(damageTaken, one.share * kPlayersHP, 1);
        EXPECT_NEAR(near->totalHP - near->curTotalHP(), one.share * near->totalHP, 1);
        EXPECT_EQ(far->curTotalHP(), far->totalHP);
        // The two bystanders are removed and given a second to go, so that they don't take part in
        // the next case.
        for (const auto& still : {near, far}) still->DeadImmediately();
        Run(1);
    }
}

TEST_F(MinionsTest, afterWaitingThePatientHaltsAtTheFourthStop) {
    const auto patient = Walking<RovivuPatient>(kPatient);
    patient->WaitOtherRovivus();
    // After WaitOtherRovivus the first three stops leave the speed alone and the fourth sets it to
    // 0. A single resume is then enough to restore it, however many stops came before.
    for (int stop = 0; stop < 3; ++stop) patient->StopInternalMovement();
    EXPECT_EQ(patient->navAgent->speed, patient->moveSpeed);
    patient->StopInternalMovement();
    EXPECT_EQ(patient->navAgent->speed, 0);
    patient->ResumeInternalMovement();
    EXPECT_EQ(patient->navAgent->speed, patient->moveSpeed);
}

TEST_F(MinionsTest, oneSingersHowlAngersAllOnce) {
    const auto first = Walking<RovivuSinger>(kSinger), second = Walking<RovivuSinger>(kSinger, 1);
    const auto nurse = Walking<RovivuNurse>(kNurse, 2);
    Shoot(*first, 1);
    // Only the first singer was shot, yet both must howl and both agents must run at double speed.
    for (const auto& singer : {first, second}) {
        EXPECT_TRUE(singer->IsIn(RovivuState::Howl));
        EXPECT_FLOAT_EQ(singer->navAgent->speed, 2 * singer->originalSpeed);
    }
    // A zombie of another kind is hastened too, but by half and not to double.
    EXPECT_FLOAT_EQ(nurse->moveSpeed, 1.5f * nurse->originalSpeed);
    ASSERT_TRUE(Reaches(first, RovivuState::Run, 3));
    // The anger is used up by now, so a second hit gives a plain flinch and then the run goes on,
    // with no new howl.
    Shoot(*first, 1);
    EXPECT_TRUE(first->IsIn(RovivuState::BeHit));
    EXPECT_TRUE(Reaches(first, RovivuState::Run, 3));
}

TEST_F(MinionsTest, theEndOfADeadSingersClipOnlyDespawnsIt) {
    const auto singer = Walking<RovivuSinger>(kSinger);
    ASSERT_TRUE(Kill(singer));
    int switches = 0;
    // The counter is attached after the kill, so the change to Dead isn't counted. From here on
    // the end of the clip may despawn the singer but must not switch its state.
    singer->sm->OnStateChanged.add([&](StateMachine&) { ++switches; });
    singer->EndAnimCallback();
    Run(1);
    EXPECT_TRUE(singer->isDespawned);
    EXPECT_EQ(switches, 0);
}

TEST_F(MinionsTest, aMinionLandsWhateverOvertakesItInTheAir) {
    for (const double share : {0.0, 0.01, 0.3}) {  // nothing, a flinch, its scream
        SCOPED_TRACE(share);
        const auto screamer = Walking<RovivuScreamer>(kScreamer);
        const Handle<SceneObject> ledge = create("Ledge");
        // The ledge is 5 metres up, and the check after half a second makes sure that the screamer
        // is still above 3 metres when it is shot.
        ledge->place({0, 5, 12}, Quaternion::euler(0, 180, 0));
        ledge->add<RovivuWayPoint>();
        screamer->JumpDown(ledge);
        Run(0.5f);
        ASSERT_GT(screamer->object().position().y, 3);
        // A share of 0 means no shot at all, not a shot without damage.
        if (share > 0) Shoot(*screamer, share * screamer->totalHP);
        Run(1);
        EXPECT_NEAR(screamer->object().position().y, 0, 0.2);
        // hitsTaken isn't reset between the rounds, so the proof that the screamer fights on after
        // landing is a count higher than this one.
        const int hits = hitsTaken;
        EXPECT_TRUE(RunUntil([&] { return hitsTaken > hits; }, 30));
        screamer->DeadImmediately();
        Run(1);
    }
}

TEST_F(MinionsTest, eachKnocksDownTheFenceThatHoldsItAndWalksOn) {
    for (const int id : {kStoker, kScreamer, kNurse, kPatient, kSinger}) {
        SCOPED_TRACE(id);
        const Handle<SceneObject> place =
            world().copy(load<SceneObject>("Prefabs/Street/Fence"),
                         player()->object().position().withY(0) + Vector3(0, 0, 15), Quaternion::identity());
        const Handle<ObstacleBase> fence = place->componentBelow<ObstacleBase>();
        const auto zombie = Walking<StateWalker>(id);
        const int hits = hitsTaken;
        zombie->AttackObstacle(fence);
        EXPECT_TRUE(RunUntil([&] { return fence->State == ObstacleState::Down; }, 60));
        // The zombie is still on the far side when the fence goes down, so it really was held and
        // didn't walk through.
        EXPECT_GT(zombie->object().position().z, place->position().z);
        // Blows at the fence must not count as hits on the player. Those may come only after it is
        // down.
        EXPECT_EQ(hitsTaken, hits);
        EXPECT_TRUE(RunUntil([&] { return hitsTaken > hits; }, 40));
        zombie->DeadImmediately();
        // The fence is taken away along with the zombie, since the next kind gets its own at the
        // same spot.
        destroy(place);
        Run(1);
    }
}

TEST_F(MinionsTest, anIdleAuraGoesOnlyToTheNextBuffOfItsColour) {
    const auto haste = load<SceneObject>("Effects/Rovivus/Aura/Haste");
    const auto fury = load<SceneObject>("Effects/Rovivus/Aura/Fury");
    std::vector<Handle<SceneObject>> auras;
    for (const Handle<SceneObject>& look : {haste, fury, haste}) {
        const auto zombie = Walking<RovivuPatient>(kPatient);
        // The second call finds the aura already there and must not add another.
        for (int shout = 0; shout < 2; ++shout) RovivuBuff::Instance()->AddFx(zombie, look);
        ASSERT_EQ(Auras(zombie), 1);
        // A newly attached aura is the last child, which is how the test gets hold of it.
        auras.push_back(zombie->object().children().last());
        zombie->DeadImmediately();
        Run(1);
    }
    // The haste aura is idle when fury is asked for, but it has the wrong look, so fury gets
    // another object. The third zombie asks for haste and gets the first one back.
    EXPECT_NE(auras[1], auras[0]);
    EXPECT_EQ(auras[2], auras[0]);
}

TEST_F(MinionsTest, aSingerFollowsItsScriptToStand) {
    const auto singer = Walking<RovivuSinger>(kSinger);
    // The behaviour is set first because Idle is the call that acts on it. The position is
    // compared exactly: the singer mustn't drift at all in three seconds.
    singer->curBehavior = RovivuBehavior::Stand;
    singer->Idle();
    const Vector3 place = singer->object().position();
    Run(3);
    EXPECT_TRUE(singer->IsIn(RovivuState::Stand));
    EXPECT_EQ(singer->object().position(), place);
}

}  // namespace QProject
