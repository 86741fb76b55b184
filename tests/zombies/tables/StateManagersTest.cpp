/*
 * Runs the state managers and the animation tables behind them without the rest of a zombie's
 * behaviour, and checks states, locks, clips and timing. A test installs a manager on a fresh
 * puppet and gives it an order such as Move, Attack or BeHit; frames then let the animation
 * machine move through its tables, and the manager's state and the puppet's counters show what
 * came of it. Some orders replace the manager on the way, so after these it has to be asked for
 * again through States. The last tests check how table cells and conditions are read and how parts
 * are numbered.
 */
#include "engine/animation/ClipPlayer.h"
#include "engine/object/Describe.h"
#include "tests/zombies/RovivuFightTest.h"
#include "zombies/animation/managers/BossStateManagers.h"
#include "zombies/animation/managers/CreatureStateManagers.h"
#include "zombies/animation/managers/WalkerStateManagers.h"
#include "zombies/animation/tables/AnimationLoader.h"
#include "zombies/animation/tables/AnimationManager.h"

namespace QProject {

/// A zombie that does only what its tables say, and counts what their clips tell it.
class Puppet : public PlainRovivu {
public:
    int strikes = 0, jumpsEnded = 0;
    void frame() override {
        if (animManager) animManager->Update();
    }
    void AttackDone() override { ++strikes; }
    // Left empty, so nothing follows the death and the last state can still be looked at.
    void DeadDone(float) override {}
    void JumpEndTransform() override { ++jumpsEnded; }
};
DESCRIBE(Puppet, RovivuBase) {}

namespace {

class StateManagersTest : public RovivuFightTest {
protected:
    template <class Manager>
    RovivuStateManager& Install() {
        // A new puppet for each call, so a test may install several managers in turn; puppet then
        // stands for the latest.
        puppet = create("Puppet")->add<Puppet>();
        // Later tests count on both numbers: 3 caps the walking pace, and 1500 is the pause after
        // an attack in milliseconds, read back as an attackTimer of 1.5.
        puppet->maxAnimSpeed = 3;
        puppet->attackSpeed = 1500;
        puppet->SetStateManager<Manager>();
        Pass(0.05f);
        return States();
    }
    // Asks the puppet on each call, because a lost leg or shield makes it swap its manager, and a
    // reference kept from before would still mean the old one.
    RovivuStateManager& States() { return *puppet->stateManager().get(); }
    AnimationManager& Machine() { return *puppet->animManager; }
    std::string Playing() { return Machine().stateData()[Machine().curStateID()].name; }

    /// Seconds until the manager reports that state; 10 when it never does.
    float Await(RovivuState state) {
        float time = 0;
        // The manager may be swapped during a frame, so it is asked for again in each round. One
        // frame counts as a sixtieth of a second.
        for (; time < 10 && States().currentState != state; time += 1 / 60.0f) session.frame();
        return time;
    }

    template <class Manager>
    void LiveThrough() {
        // Names the manager in a failure message, as the same checks run for several of them.
        SCOPED_TRACE(typeid(Manager).name());
        RovivuStateManager& manager = Install<Manager>();
        manager.SetMoveSpeed(1);
        manager.Move();
        EXPECT_LT(Await(RovivuState::Move), 0.1f);
        manager.Attack(manager.ChooseAttack(*puppet));
        EXPECT_LT(Await(RovivuState::Attack), 0.1f);
        // The attack must fall back to Idle without a further order, and tell of at least one
        // strike on the way.
        EXPECT_LT(Await(RovivuState::Idle), 4);
        EXPECT_GE(puppet->strikes, 1);
        // The attack's lock is freed by hand, so the hit below does not depend on how long it
        // would have lasted.
        manager.UnLock(AnimLock::Attacking);
        // The Butcher manager is given a skill of its own to react to; the others share one.
        manager.BeHit(RovivuPart::Head,
                      manager.currentStateManager == StateManagerID::Butcher ? AnimSkill::Butcher1
                                                                             : AnimSkill::RunOutAmor,
                      false);
        EXPECT_LT(Await(RovivuState::BeHit), 0.1f);
        EXPECT_LT(Await(RovivuState::Idle), 2);
        EXPECT_EQ(manager.curLock, AnimLock::None);
        // Death must last: four seconds later the state is still Dead and has not gone back to
        // Idle.
        manager.Dead(RovivuPart::LeftLegBelow, AnimSkill::None, AnimStrength::Normal);
        Pass(4);
        EXPECT_EQ(manager.currentState, RovivuState::Dead);
    }

    Handle<Puppet> puppet;
};

TEST_F(StateManagersTest, TheTablesTakeEachFamilyThroughALife) {
    log::theLog().clear();
    LiveThrough<RovivuWalkStateManager>();
    LiveThrough<RovivuAthleteStateManager>();
    LiveThrough<RovivuScientistStateManager>();
    LiveThrough<RovivuShieldStateManager>();
    LiveThrough<RovivuCrawlStateManager>();
    LiveThrough<RovivuBossStateManager>();
    EXPECT_EQ(log::theLog().count(Log::Level::Error), 0);
    // These have no way to stand there without an entrance, and say so.
    LiveThrough<RovivuButcherStateManager>();
    LiveThrough<RovivuChiefStateManager>();
    LiveThrough<RovivuQueenStateManager>();
    // The log is cleared once, at the start, so this counts the whole test: none from the first
    // six managers and 3 from these three.
    EXPECT_EQ(log::theLog().count(Log::Level::Error), 3);
}

TEST_F(StateManagersTest, AStrikeLandsOnceAtItsShareAndStartsThePause) {
    Install<RovivuWalkStateManager>();  // the second machine must not add the events again
    Install<RovivuWalkStateManager>().Attack(AnimAttackType::RightHandDown);
    // The strike is due at 0.34 * 1.5 = 0.51 seconds, so it has not come at 0.45 but has by 0.60.
    Pass(0.45f);  // 0.34 of 1.5 s
    EXPECT_EQ(Playing(), "Attack.RightHandDown");
    EXPECT_EQ(puppet->strikes, 0);
    Pass(0.15f);
    EXPECT_EQ(puppet->strikes, 1);
    // Idle is reported 0.15 before the 1.5 seconds are over, and 0.6 have passed already, so 0.75
    // remain.
    EXPECT_NEAR(Await(RovivuState::Idle), 1.5f - 0.15f - 0.6f, 0.05f);
    EXPECT_EQ(puppet->strikes, 1);
    EXPECT_FLOAT_EQ(puppet->attackTimer, 1.5f);
}

TEST_F(StateManagersTest, TheGaitAndItsPaceFollowTheSpeed) {
    RovivuStateManager& manager = Install<RovivuWalkStateManager>();
    // The pace is the speed divided by a number that belongs to the group of gaits: a speed of 2
    // gives 2 / 1.8. A speed of 5 is first cut to the 3 of maxAnimSpeed, which gives 3 / 2.6.
    const struct {
        float speed;
        int firstGait;
        float pace;
    } cases[] = {{1.1f, 1, 1.1f}, {2, 4, 2 / 1.8f}, {5, 7, 3 / 2.6f}};
    for (const auto& one : cases) {
        manager.SetMoveSpeed(one.speed);
        manager.Move();
        Pass(0.05f);
        manager.Move();
        Pass(0.5f);
        // Gaits come in groups of three, and any one of the right group will do. Whole division
        // finds the first of the group: gait 5 gives 4 / 3 * 3 + 1 = 4.
        EXPECT_EQ((int(manager.moveType) - 1) / 3 * 3 + 1, one.firstGait);
        for (const Handle<ClipState>& clip : Machine().animation->states()) {
            // Clips that are switched off or lie on another layer need not have this pace.
            if (clip->enabled && clip->layer == 1) {
                EXPECT_FLOAT_EQ(clip->speed, one.pace);
            }
        }
        EXPECT_EQ(manager.currentState, RovivuState::Move);
    }
}

TEST_F(StateManagersTest, ALostLegHandsOverToTheCrawlerInTheMiddleOfAnUpdate) {
    // The last argument tells that the part is lost and not just hit, which for a leg leads to the
    // crawler.
    Install<RovivuWalkStateManager>().BeHit(RovivuPart::LeftLegBelow, AnimSkill::None, true);
    Await(RovivuState::ChangeState);
    EXPECT_EQ(States().curLock, AnimLock::ChangingState);
    Pass(1.5f);
    EXPECT_TRUE(puppet->stateManager().as<RovivuCrawlStateManager>());
    EXPECT_EQ(Playing(), "Crawl.Idle");
    // The walker's clips have to leave together with its manager.
    EXPECT_FALSE(Machine().animation->state("Walk1"));
}

TEST_F(StateManagersTest, ABurstShieldLeavesAWalker) {
    Install<RovivuShieldStateManager>().BeHit(RovivuPart::Shield, AnimSkill::Fire, false);
    // Fire on a shield that holds takes no lock; the loss that follows hands over to the walker.
    EXPECT_EQ(States().curLock, AnimLock::None);
    States().BeHit(RovivuPart::Shield, AnimSkill::None, true);
    Pass(0.1f);
    EXPECT_EQ(Playing(), "Normal.Idle");
}

TEST_F(StateManagersTest, WhoDiesWhileFallingOverStaysDead) {
    RovivuStateManager& manager = Install<RovivuWalkStateManager>();
    manager.BeHit(RovivuPart::RightLegUpper, AnimSkill::None, true);
    Pass(0.3f);
    manager.Dead(RovivuPart::Head, AnimSkill::None, AnimStrength::Normal);
    // Comes after the death and must change nothing, or the handover to the crawler would bring
    // the body back.
    manager.BeHit(RovivuPart::LeftLegUpper, AnimSkill::None, true);
    Pass(3);
    EXPECT_EQ(Playing(), "Dead.SpecState");
}

TEST_F(StateManagersTest, AnAppearanceHoldsItsLockUntilItsEndAndAnUnknownOneHoldsNone) {
    RovivuStateManager& manager = Install<RovivuWalkStateManager>();
    manager.Appear(AnimAppearType::JumpUp);
    EXPECT_EQ(manager.curLock, AnimLock::Appear);
    // The appearance lasts 2.8 seconds and, like the strike above, gives way to Idle 0.15 early.
    // The lock has to be gone by then.
    EXPECT_NEAR(Await(RovivuState::Idle), 2.8f - 0.15f, 0.05f);
    EXPECT_EQ(manager.curLock, AnimLock::None);
    manager.Appear(AnimAppearType::Angry);
    // An appearance that is not supported is logged. It must leave the state as it was and no lock
    // behind, since no end of a clip would come to free it.
    EXPECT_TRUE(log::theLog().contains("Appear type not supported!!!"));
    EXPECT_EQ(manager.currentState, RovivuState::Idle);
    EXPECT_EQ(manager.curLock, AnimLock::None);
}

TEST_F(StateManagersTest, AJumpOverAnObstacleEndsOnceAndHitsDuringItShowNothing) {
    RovivuStateManager& manager = Install<RovivuWalkStateManager>();
    // The jump is started through the machine's own variables, without an order to the manager.
    Machine().SetInteger("CurrentStatus", int(RovivuState::StepUpFenceAndJump));
    Machine().SetInteger("JumpType", int(JumpType::StepUp));
    Pass(0.2f);
    manager.BeHit(RovivuPart::Head, AnimSkill::None, false);
    // 0.2 seconds have passed, so the end comes about 1.1 after the start. If the hit in between
    // had been shown, it would have broken into the jump and upset this time.
    EXPECT_NEAR(Await(RovivuState::JumpEnd), 0.9f, 0.05f);
    EXPECT_EQ(puppet->jumpsEnded, 1);
}

TEST_F(StateManagersTest, AJumpEndsAndAClimbHoldsItsLockOnlyOnTheWay) {
    RovivuStateManager& manager = Install<RovivuWalkStateManager>();
    manager.Jump();
    EXPECT_LT(Await(RovivuState::Jump), 0.1f);
    EXPECT_LT(Await(RovivuState::Idle), 0.7f);
    manager.ClimbDown();
    EXPECT_LT(Await(RovivuState::ClimbDown), 0.7f);
    // The lock covers the climb itself; in the waiting state after it there is none, and ClimbUp
    // can be ordered.
    EXPECT_EQ(manager.curLock, AnimLock::Disappear);
    Pass(1.5f);
    EXPECT_EQ(Playing(), "Normal.Waiting");
    EXPECT_EQ(manager.curLock, AnimLock::None);
    manager.ClimbUp();
    EXPECT_LT(Await(RovivuState::ClimbUp), 0.1f);
    EXPECT_LT(Await(RovivuState::Idle), 1.5f);
    EXPECT_EQ(manager.curLock, AnimLock::None);
}

TEST_F(StateManagersTest, AnIdleZombieLosesItsLocksAfterFiveSeconds) {
    RovivuStateManager& manager = Install<RovivuCrawlStateManager>();
    manager.LockAll();
    // The limit of 1000 ends the loop if the lock is never freed. 300 frames at 60 a second are
    // the 5 seconds expected.
    int frames = 0;
    while (manager.IsLock() && ++frames < 1000) session.frame();
    EXPECT_NEAR(frames, 300, 1);
}

TEST_F(StateManagersTest, ARushEndsOnlyByLightning) {
    RovivuStateManager& manager = Install<RovivuAthleteStateManager>();
    puppet->rushAttack = true;
    puppet->originalSpeed = 1.5f;
    manager.SetMoveSpeed(1.5f);
    manager.BeHit(RovivuPart::Head, AnimSkill::Fire, false);
    // Four times the original 1.5: fire leaves the rush on, while lightning brings the old speed
    // back.
    EXPECT_EQ(puppet->moveSpeed, 6);
    manager.BeHit(RovivuPart::None, AnimSkill::Lightning, false);
    EXPECT_EQ(puppet->moveSpeed, 1.5f);
    Pass(0.05f);
    EXPECT_EQ(Playing(), "BeHit.Lightning");
}

TEST_F(StateManagersTest, AnotherLifeGetsTheClipsOfTablesThatWereReadAgain) {
    Install<RovivuWalkStateManager>().SetAnimationSpeed(0);
    AnimationLoader& loader = AnimationLoader::OfSystem();
    loader.UnLoadAllTransitions();
    loader.UnLoadAllStates();
    loader.UnLoadAllAnimation();
    // The same puppet takes a manager again after the tables were dropped. One strike within 2
    // seconds shows that newly read clips are running, and that the speed of 0 from the life
    // before is not kept.
    puppet->SetStateManager<RovivuWalkStateManager>();
    States().Attack(AnimAttackType::Head);
    Pass(2);
    EXPECT_EQ(puppet->strikes, 1);
}

TEST_F(StateManagersTest, TypeCellsAndConditionsAreRead) {
    using Type = AnimationStateType;
    // The number behind the type is taken as a speed for the moving types: 1.2 and 2 are read,
    // while 0.4 behind an attack leaves the speed at 1. AttackMove counts as Move though it begins
    // with Attack.
    const std::tuple<const char*, Type, float> cells[] = {{"Move|1.2|0.5", Type::Move, 1.2f},
                                                          {"BigAttack|0.4", Type::Attack, 1},
                                                          {"AttackMove|2", Type::Move, 2},
                                                          {"BeHit|0.4", Type::None, 1},
                                                          {"AppearJumpUp", Type::AppearJumpUp, 1}};
    for (const auto& [cell, type, speed] : cells) {
        AnimationStateData state;
        state.ReadType(cell);
        EXPECT_EQ(state.type, type) << cell;
        EXPECT_EQ(state.speed, speed) << cell;
    }

    AnimationVars vars;
    vars.SetInteger("N", 3);
    vars.SetBool("B", true);
    // N is 3 and B is true. ExitTime asks nothing of these variables and so holds; in the fourth
    // text both comparisons are true, 3 = 3 and true != FALSE.
    const std::pair<const char*, bool> conditions[] = {{",,", true},
                                                       {"ExitTime", true},
                                                       {"<int><N><<=><4>", false},
                                                       {"int<N>=<3>,bool<B>!=<FALSE>", true},
                                                       {"<int><N><3>", false},
                                                       {"<int><N><~><3>", false}};
    for (const auto& [text, holds] : conditions) {
        AnimationTransitionsLoader table(AnimGlobalState::Walk, AnimationLoader::OfSystem());
        table.transData.add({.condition = text});
        table.ParseCondition();
        // A text that could not be read may leave no entry 0, so contains is asked before at; a
        // missing entry counts as not holding.
        EXPECT_EQ(table.transCon.contains(0) && table.transCon.at(0).isEligible(&vars), holds) << text;
    }
    EXPECT_TRUE(log::theLog().contains("Format exception. Wrong condition !!!"));
}

TEST(RovivuStateManager, NumbersParts) {
    // None gives 0, as does a part that has no number, and two flags joined together still give a
    // single number.
    const std::pair<RovivuPart, int> cases[] = {{RovivuPart::None, 0},
                                                {RovivuPart::RipperBossBud_RD, 0},
                                                {RovivuPart::RightLegBelow, 11},
                                                {RovivuPart::Shield, 1},
                                                {RovivuPart::LeftArmUpper | RovivuPart::Head, 4}};
    for (const auto& [part, number] : cases) EXPECT_EQ(RovivuStateManager::GetPartNum(part), number);
}

}  // namespace
}  // namespace QProject
