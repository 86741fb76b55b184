/*
 * Tests three bosses whose actions follow scripts, from the parts up to whole fights. The action
 * script and the relay of animation states are driven by hand, without a boss. The fights summon a
 * boss, wait until it is idle, trigger one action and watch what becomes of it. Most blows are
 * announced by a slow moment in which the weak points can be shot, and the damage taken tells
 * whether the blow landed. The rows at the top also send the three through the tests shared by all
 * bosses.
 */
#include "battle/hud/MainUIEvent.h"
#include "core/definitions/GameState.h"
#include "data/MissionList.h"
#include "data/PlayerPrefs.h"
#include "engine/object/World.h"
#include "tests/bosses/EveryBoss.h"
#include "zombies/body/Protector.h"
#include "zombies/body/WeakPoints.h"
#include "zombies/bosses/AnimationEventHandler.h"
#include "zombies/bosses/phased/RovivuChief2023.h"
#include "zombies/bosses/phased/RovivuRocky2022.h"
#include "zombies/bosses/phased/RovivuSailor2022.h"

namespace QProject {
namespace {

constexpr int kSailor = 4301, kRocky = 4401, kChief = 4701;

// The cast is not checked, so the number in a row must belong to the class named here.
template <class Boss>
int ActionOf(RovivuBase& boss) {
    return int(static_cast<Boss&>(boss).CurrentAction());
}

// The single number after each list is the attack during which the battle is lost, and it is one
// of the list. Patience and spawn point keep their defaults.
EVERY_BOSS(Scripted,
           BossRow{"RovivuRocky2022",
                   kRocky,
                   ActionOf<RovivuRocky2022>,
                   {2, 3, 5, 6, 9, 10, 11, 12, 13, 14, 15, 16, 18, 19},
                   5},
           BossRow{"RovivuChief2023",
                   kChief,
                   ActionOf<RovivuChief2023>,
                   {3, 4, 6, 9, 10, 11, 12, 15, 16, 17, 19, 21, 22, 23},
                   9},
           BossRow{"RovivuSailor2022",
                   kSailor,
                   ActionOf<RovivuSailor2022>,
                   {2, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 17, 18, 19, 20, 21, 22, 23, 24, 27, 28, 30},
                   21});

// --- Scripts ----------------------------------------------------------------------------------------------

TEST(BossScripts, loopUntilAPhaseBegins) {
    // The letters go on from 4, so none of them is 0, which Next gives when nothing is left.
    enum { kEntrance = 1, kLoop, kEnd, A, B, C, D, E };
    struct Case {
        const char* what;
        ActionScript::Rules rules;
        List<int> script;
        List<int> before, after;  ///< what comes before and after the first change of phase
    };
    // The entrance is never handed out: the first Next gives what follows it. In the second case A
    // and B repeat until the phase changes. That happens after an A, and the script goes straight
    // on to C without the B. C is played once as the opening, and then D repeats. With no further
    // block, the change of phase leaves the old loop running.
    const Case cases[] = {{"a block that is a loop as a whole",
                           {kLoop, kEnd, true},
                           {kEntrance, E, kLoop, A, B, kEnd, C, D, kEnd},
                           {E, A, B, A},
                           {C, D, C, D}},
                          {"one with an opening",
                           {kLoop, kEnd},
                           {kEntrance, kLoop, A, B, kEnd, C, kLoop, D, kEnd},
                           {A, B, A},
                           {C, D, D}},
                          {"one that begins with its loop",
                           {kLoop, kEnd, false, true},
                           {kEntrance, kLoop, A, kEnd, kLoop, C, D, kEnd},
                           {A, A},
                           {C, D, C}},
                          {"no further block", {kLoop, kEnd}, {kEntrance, kLoop, A, B, kEnd}, {A}, {B, A}},
                          {"no loop at all", {kLoop, kEnd}, {kEntrance, A}, {A, 0}, {0}}};
    Session session;
    for (const Case& one : cases) {
        ActionScript script(one.rules, one.script);
        for (const int action : one.before) EXPECT_EQ(script.Next(), action) << one.what;
        script.FindExpectedNextPhaseAction(1);
        for (const int action : one.after) EXPECT_EQ(script.Next(), action) << one.what;
    }
}

TEST(BossStateRelay, tellsOnceInEachStay) {
    Session session;
    Animator& animator = *create("Boss")->add<Animator>();
    AnimationEventHandler relay;
    relay.normalizedTriggerTime = 0.5f;
    std::string told;
    relay.Entered.add([&] { told += "in "; });
    relay.Triggered.add([&] { told += "now "; });
    relay.Exit.add([&] { told += "out "; });
    // The times reached are 0, 1, 2, then 0, 0.2, 0.4, then 0, 0.25, 0.5. The first stay passes
    // the trigger twice but tells it once, the second never gets there, and the third shows that
    // exactly 0.5 is enough. The relay is used again each time, so entering must make it ready
    // anew.
    for (const float longest : {2.0f, 0.4f, 0.5f}) {
        relay.entered(animator, {}, 0);
        for (const float share : {0.0f, 0.5f, 1.0f}) relay.updated(animator, {{}, {}, share * longest}, 0);
        relay.exited(animator, {}, 0);
    }
    EXPECT_EQ(told, "in now out in out in now out ");
}

// --- Fights -----------------------------------------------------------------------------------------------

class ScriptedFight : public testing::Test, public BossBattle {
public:
    using KindBattle::Run;

    /// At rest after its entrance.
    template <class Boss>
    Boss& Resting(int id) {
        // The number must belong to the class, since the cast is not checked. Waiting for rest
        // lets each test trigger its action from the same state.
        Boss& boss = static_cast<Boss&>(*Summon(id));
        if (!RunUntil([&] { return boss.IsIn(Boss::ActionState::Idle); }, 15)) throw Error("it never rests");
        return boss;
    }
    /// Stands it so near before the player.
    void BringNear(RovivuBase& boss, float metres) {
        // The boss keeps its own height and is turned by 180 degrees, so that it looks back along
        // the line at the player.
        const Vector3 player = this->player()->object().position().withY(boss.object().position().y);
        boss.object().place(player + Vector3::forward() * metres, Quaternion::euler(0, 180, 0));
    }
    // Goes over a copy of the list, because the shots can change the list itself.
    void BreakWeakPoints(RovivuBase& boss) {
        for (const RovivuPart part : List(boss._weakpoint->GetWeakPoints()))
            Shoot(boss, QSystem::instance()->missions.GetBossWeapointHpRate() * 2.5, part);
    }
    template <class Boss>
    void Announce(Boss& boss, typename Boss::ActionState blow) {
        // Counting starts anew, so a later check sees only the damage of this blow. The slowed
        // animation is the sign that the blow is announced. A failure here ends only this
        // function, and the test that called it goes on.
        damageTaken = 0;
        boss.Trigger(blow);
        ASSERT_TRUE(RunUntil([&] { return boss._animator->speed < 0.11f; }, 3));
    }
    template <class Boss>
    void AwaitRest(Boss& boss) {
        ASSERT_TRUE(RunUntil([&] { return boss.IsIn(Boss::ActionState::Idle); }, 12));
    }
};

TEST_F(ScriptedFight, rockysBlowLandsUnlessItsWeakPointBreaks) {
    RovivuRocky2022& rocky = Resting<RovivuRocky2022>(kRocky);
    Announce(rocky, RockyAction::MeleeLeftHand);
    EXPECT_EQ(rocky._weakpoint->GetWeakPoints(), List<RovivuPart>{RovivuPart::LeftArmBelow});
    AwaitRest(rocky);
    // Nobody shot at the weak point, so the blow lands in full.
    EXPECT_EQ(damageTaken, 14);
    EXPECT_FALSE(rocky._weakpoint->IsActive);

    Run(0.3f);
    Announce(rocky, RockyAction::MeleeRightHand);
    BreakWeakPoints(rocky);
    // Checked without a frame in between: breaking the weak point ends the slow motion at once,
    // while the stun needs a moment to show.
    EXPECT_EQ(rocky._animator->speed, 1);
    Run(0.5f);
    EXPECT_EQ(rocky._animator->stateName(), "Stun");
    AwaitRest(rocky);
    EXPECT_EQ(damageTaken, 0);
}

TEST_F(ScriptedFight, rockysEyeStunsNobodyAndClosesAgain) {
    RovivuRocky2022& rocky = Resting<RovivuRocky2022>(kRocky);
    rocky.Trigger(RockyAction::EyeOpen);
    ASSERT_TRUE(RunUntil([&] { return rocky._weakpoint->HasWeak(RovivuPart::Special); }, 2));
    // While the eye is open, even normal hits count as critical.
    EXPECT_EQ(rocky.GetCustomDmgType(DamageType::Normal), DamageType::Critical);
    BreakWeakPoints(rocky);
    Run(3.5f);
    // Breaking the eye leads to panting and not to the stun that a broken arm brings.
    EXPECT_EQ(rocky._animator->stateName(), "Pant");
    AwaitRest(rocky);
    EXPECT_FALSE(rocky._weakpoint->IsActive);
}

TEST_F(ScriptedFight, rockysUltimateTakesHalfOfThePlayersHitPoints) {
    RovivuRocky2022& rocky = Resting<RovivuRocky2022>(kRocky);
    Announce(rocky, RockyAction::Ultimate);
    // There is nothing to shoot during this announcement, so the blow cannot be averted.
    EXPECT_FALSE(rocky._weakpoint->IsActive);
    ASSERT_TRUE(RunUntil([&] { return damageTaken > 0; }, 8));
    EXPECT_EQ(damageTaken, kPlayersHP / 2);
}

TEST_F(ScriptedFight, theFirstLookAtRockysEyeGivesTheViewBack) {
    RovivuRocky2022& rocky = Resting<RovivuRocky2022>(kRocky);
    const Camera& camera = *player()->mainCamera;
    // The view is noted before the action, so the end can be compared with what the player had.
    const float opening = camera.fieldOfView;
    const Vector3 place = camera.object().localPosition();
    rocky.Trigger(RockyAction::MeleeTwoHands);
    Run(1.6f);
    EXPECT_NEAR(camera.fieldOfView, opening - 5, 0.01f);
    AwaitRest(rocky);
    EXPECT_NEAR(camera.fieldOfView, opening, 0.01f);
    EXPECT_LT(distance(camera.object().localPosition(), place), 0.001f);
    EXPECT_TRUE(MainUIEvent::instance()->controllUI->isActiveSelf());
    // The pref records that this look has been shown.
    EXPECT_EQ(PlayerPrefs::GetInt("pref_Rocky2022_0"), 1);
}

TEST_F(ScriptedFight, eachHitBeginsOnePhaseAtMost) {
    RovivuRocky2022& rocky = Resting<RovivuRocky2022>(kRocky);
    // A tenth of the hit points lies below the limits of both changes of phase, yet each hit moves
    // on by one only. The third hit finds no further phase.
    rocky.SetCurTotalHP(rocky.totalHP * 0.1);
    for (const int phase : {1, 2, 2}) {
        Shoot(rocky, 1);
        EXPECT_EQ(rocky._curMainPhase, phase);
    }
    EXPECT_TRUE(battle().forceStop_Spawn);
}

TEST_F(ScriptedFight, aBossInThePoolHearsNoHits) {
    RovivuRocky2022& rocky = Resting<RovivuRocky2022>(kRocky);
    rocky.SetCurTotalHP(1);
    rocky.Despawn(true);
    Run(1);
    // With 1 hit point left, the boss would change its phase if it still heard of hits on others.
    // That would stop the spawning, as the test before this one shows.
    Shoot(*Summon(101), 1);
    EXPECT_FALSE(battle().forceStop_Spawn);
}

TEST_F(ScriptedFight, aLostEventHoldsNeitherTheFightNorTheWin) {
    RovivuRocky2022& rocky = Resting<RovivuRocky2022>(kRocky);
    rocky.Trigger(RockyAction::ThrowStone);
    // Without its animator no event of the throw arrives, so only a time limit can bring the boss
    // back to rest. The animator stays off for the death as well.
    rocky._animator->setEnabled(false);
    EXPECT_TRUE(RunUntil([&] { return rocky.IsIn(RockyAction::Idle); }, 31));
    ASSERT_TRUE(Kill(&rocky));
    EXPECT_TRUE(RunUntil([&] { return ends == 1; }, 10));
}

TEST_F(ScriptedFight, theWinWaitsForTheMenuAndOutlivesTheBoss) {
    RovivuChief2023& chief = Resting<RovivuChief2023>(kChief);
    ASSERT_TRUE(Kill(&chief));
    // The boss leaves before the win is due, so the win cannot depend on it.
    chief.Despawn(true);
    QSystem::instance()->SwitchState(GameState::GAME_STATE_IGM);
    // Eight seconds in the menu decide nothing. Once the action goes on, the win comes within
    // five.
    Run(8);
    EXPECT_EQ(ends, 0);
    QSystem::instance()->SwitchState(GameState::GAME_STATE_ACTION_PHRASE);
    Run(5);
    EXPECT_EQ(ends, 1);
}

TEST_F(ScriptedFight, theChiefsFirstPhaseEndsOnlyWithHisBaton) {
    RovivuChief2023& chief = Resting<RovivuChief2023>(kChief);
    // Unlike Rocky, he does not change his phase at a hit, however low his hit points are.
    chief.SetCurTotalHP(chief.totalHP / 2);
    Shoot(chief, 1);
    EXPECT_EQ(chief._curMainPhase, 0);
    // Three metres are within his reach, so the blow begins at once. From five he would walk up
    // first.
    BringNear(chief, 3);
    Announce(chief, ChiefAction::MeleeAttackLeftDropBaton);
    BreakWeakPoints(chief);
    ASSERT_TRUE(RunUntil([&] { return chief.IsIn(ChiefAction::PickUpBaton); }, 15));
    // The baton is out of his hand until he has picked it up, and only then does the phase change.
    EXPECT_FALSE(chief._baton->isActiveSelf());
    AwaitRest(chief);
    EXPECT_TRUE(chief._baton->isActiveSelf());
    EXPECT_EQ(chief._curMainPhase, 1);
    EXPECT_EQ(damageTaken, 0);
}

TEST_F(ScriptedFight, outOfReachTheChiefWalksUpFirst) {
    RovivuChief2023& chief = Resting<RovivuChief2023>(kChief);
    BringNear(chief, 5);
    chief.Trigger(ChiefAction::MeleeAttackRight);
    // The action is replaced within Trigger itself, before any frame has passed. What he does
    // while walking depends on the blow: the advanced one brings up the shield.
    EXPECT_EQ(chief.CurrentAction(), ChiefAction::HeadWeakPoint);
    chief.Trigger(ChiefAction::MeleeAttackLeftAdvanced);
    EXPECT_EQ(chief.CurrentAction(), ChiefAction::ShieldUp);
    EXPECT_TRUE(chief._shieldOnHand->isActiveSelf());
    ASSERT_TRUE(RunUntil([&] { return damageTaken > 0; }, 15));
    // The blow that was asked for still follows after the walk.
    EXPECT_EQ(damageTaken, 20);
}

TEST_F(ScriptedFight, theSailorsAnchorCanBeShotAside) {
    RovivuSailor2022& sailor = Resting<RovivuSailor2022>(kSailor);
    // He is armed before his attacks with the anchor are tried.
    sailor.Trigger(SailorAction::Arming);
    AwaitRest(sailor);
    Run(0.3f);
    Announce(sailor, SailorAction::AttackRangedFront);
    BreakWeakPoints(sailor);
    // The stun begins with the shot itself, without a frame in between.
    EXPECT_EQ(sailor.CurrentAction(), SailorAction::Stun);
    AwaitRest(sailor);
    EXPECT_EQ(damageTaken, 0);

    Run(0.3f);
    Announce(sailor, SailorAction::AttackRangedLeft);
    AwaitRest(sailor);
    // Each light blow takes a third of 21, so two of them make 14.
    EXPECT_NEAR(damageTaken, 2 * 21 / 3.0, 0.001) << "two light blows";
}

TEST_F(ScriptedFight, theSailorTurnsBeforeHeLeapsAndHangsWhileSlowed) {
    RovivuSailor2022& sailor = Resting<RovivuSailor2022>(kSailor);
    sailor.Trigger(SailorAction::JumpPoint);
    // Either side will do, since only the turn before the leap matters here.
    EXPECT_TRUE(sailor.IsIn(SailorAction::TurnLeft) || sailor.IsIn(SailorAction::TurnRight));
    ASSERT_TRUE(RunUntil([&] { return sailor.object().position().y > 1; }, 4));
    // Slowed twice in a row, he must hang still, and a single return to speed 1 must set him free
    // again.
    sailor.SetAnimationSpeed(0.2f);
    sailor.SetAnimationSpeed(0.1f);
    const Vector3 place = sailor.object().position();
    Run(0.5f);
    // Compared exactly, because he must not sink even a little while slowed.
    EXPECT_EQ(sailor.object().position(), place);
    sailor.SetAnimationSpeed(1);
    // The interrupted leap still ends at its goal, to within a centimetre.
    AwaitRest(sailor);
    EXPECT_LT(distance(sailor.object().position(), world().find("SailorAppear")->child(1)->position()),
              0.01f);
}

}  // namespace
}  // namespace QProject
