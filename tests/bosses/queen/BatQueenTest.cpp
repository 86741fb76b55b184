/*
 * Plays the bat queen through simulated battles and checks how her action script runs, what
 * breaking her weak points does, how her sucking ends, what her double is worth and whether her
 * fog is taken back. The script test works on a bare QueenScript, while the fixture summons a live
 * queen before each test body runs. A test can then replace her action list through Play, run the
 * battle until the awaited action or state comes up, and act on her at that moment. Limits passed
 * to RunUntil are in seconds of battle time.
 */
#include "battle/hud/MainUIEvent.h"
#include "battle/player/PlayerController.h"
#include "engine/object/World.h"
#include "flow/battle/Popup_ReviveView.h"
#include "tests/bosses/EveryBoss.h"
#include "zombies/body/WeakPoints.h"
#include "zombies/bosses/queen/RovivuQueen2024.h"

namespace QProject {
namespace {

constexpr int kBatQueen = 5201;

// Loops over a list of its own, so that recording damage may change the weak points without
// upsetting the loop. The damage is far above what any test needs to break a point in one go.
void BreakHerWeakPoints(RovivuBase& queen) {
    for (const RovivuPart part : List(queen._weakpoint->GetWeakPoints()))
        queen._weakpoint->RecordDmg(part, 1e9);
}

/// She sucks blood until somebody stops her.
int WatchQueen(RovivuBase& boss) {
    auto& queen = static_cast<RovivuQueen2024&>(boss);
    if (queen.activeBs) BreakHerWeakPoints(queen);
    return int(queen.CurrentAction());
}

// The numbers in braces are what WatchQueen returns, that is QueenAction values as integers.
EVERY_BOSS(Queen, BossRow{"RovivuQueen2024", kBatQueen, WatchQueen, {4, 6, 8, 9, 10, 11, 16}, 4, 25});

TEST(QueenScripts, changePhaseAtTheEndOfALoop) {
    using enum QueenAction;
    Session session;
    QueenScript script;
    // A lower ratio does not cut a loop short. At 0.6 the first loop still gives its Scratch, and
    // only then come BloodBlind and the second loop. The list has no third loop, so at 0.3 the
    // script ends the second with BloodSucking and starts again from the first, which is why the
    // last step is Scratch.
    script.actionPhase.PhaseHp = {1, 0.6f, 0.3f};
    for (const QueenAction action :
         {BeginLoop, Move, Scratch, EndLoop, BloodBlind, BeginLoop, Move, BloodSucking, EndLoop})
        script.actionPhase.ActionPhases.add(int(action));
    const std::pair<float, QueenAction> steps[] = {
        {1, Move},      {0.8f, Scratch},       {0.8f, Move},  {0.6f, Scratch},      {0.6f, BloodBlind},
        {0.45f, Move},  {0.45f, BloodSucking}, {0.45f, Move}, {0.3f, BloodSucking}, {0.3f, Move},
        {0.1f, Scratch}};
    for (const auto& [ratio, action] : steps) {
        script.phaseIndex = script.GetPhaseIndex(ratio);
        EXPECT_EQ(script.GetNextAction(), action) << ratio;
    }
}

class BatQueen : public testing::Test, public BossBattle {
public:
    using KindBattle::Run;
    // Summoned as a member, after the BossBattle base is built, so the reference is valid in every
    // test body.
    RovivuQueen2024& queen = static_cast<RovivuQueen2024&>(*Summon(kBatQueen));

    // Rewrites the live script between the loop marks, so the given actions repeat for as long as
    // the battle runs.
    void Play(std::initializer_list<QueenAction> loop) {
        List<int>& actions = queen.script.actionPhase.ActionPhases;
        actions = {int(QueenAction::BeginLoop)};
        for (const QueenAction action : loop) actions.add(int(action));
        actions.add(int(QueenAction::EndLoop));
    }
};

TEST_F(BatQueen, fallsOutOfABrokenDiveButOnlyReelsWhenHerSuckingIsBroken) {
    Play({QueenAction::Move, QueenAction::Scratch, QueenAction::Move, QueenAction::BloodSucking});
    ASSERT_TRUE(RunUntil([&] { return queen.IsIn(QueenAction::Scratch); }, 10));
    BreakHerWeakPoints(queen);
    EXPECT_TRUE(RunUntil([&] { return queen.object().position().y < 0.1f; }, 2));
    EXPECT_EQ(damageTaken, 0);

    ASSERT_TRUE(RunUntil([&] { return queen.activeBs; }, 12));
    // Leaves room for the healing to show. Two hits a second give four in 2.2 seconds, and the
    // rise from 0.9 to 0.904 makes that a thousandth of her total for each hit.
    queen.SetCurTotalHP(queen.totalHP * 0.9);
    Run(2.2f);
    EXPECT_EQ(hitsTaken, 4) << "twice in a second";
    EXPECT_NEAR(queen.curTotalHP(), queen.totalHP * 0.904, 0.01);
    BreakHerWeakPoints(queen);
    EXPECT_FALSE(queen.activeBs);
    EXPECT_TRUE(RunUntil([&] { return queen.IsInState(RovivuState::Idle); }, 1.3f));
    // Still in the air, unlike after the broken dive above.
    EXPECT_GT(queen.object().position().y, 1);
}

TEST_F(BatQueen, letsGoOfAPlayerWhomSheHasSuckedDryAndFightsOnWhenHeGetsUp) {
    Play({QueenAction::Move, QueenAction::BloodSucking, QueenAction::Move, QueenAction::Scratch});
    ASSERT_TRUE(RunUntil([&] { return queen.activeBs; }, 12));
    const MainUIEvent& hud = *MainUIEvent::instance();
    QSystem::instance()->state.curBattleIDSelect = 30;  // the first ones spare the player
    player()->SetCurHP(1);
    for (int frame = 0; frame < 120 && !player()->isDead(); ++frame) session.frame();
    ASSERT_TRUE(player()->isDead());
    world().first<Popup_ReviveView>()->ReviveAndClose();
    session.frames(2);
    EXPECT_FALSE(queen.activeBs);
    EXPECT_FALSE(hud.tweenLowHPTip->isActiveSelf());
    ASSERT_TRUE(RunUntil([&] { return queen.IsIn(QueenAction::Scratch); }, 12));
    EXPECT_TRUE(RunUntil([&] { return queen.IsInState(RovivuState::Idle); }, 10));
    EXPECT_FALSE(queen.activeBs);
}

TEST_F(BatQueen, herDoubleKeepsToOtherPointsAndItsDeathWinsNothing) {
    const Handle<RovivuQueen2024> replica = queen.Replica;
    // With a single phase, the drop to a quarter of her hit points below cannot move the script
    // on.
    queen.script.actionPhase.PhaseHp = {1};
    EXPECT_TRUE(replica->isImmune());
    queen.SetCurTotalHP(queen.totalHP * 0.25);
    ASSERT_TRUE(RunUntil([&] { return replica->ReplicaReady; }, 12));
    EXPECT_EQ(replica->totalHP, queen.ReplicaHp());
    // Watches for the full 15 seconds: the two must at no time share an attack point.
    EXPECT_FALSE(RunUntil([&] { return replica->lastestAttackIndex == queen.lastestAttackIndex; }, 15));
    ASSERT_TRUE(Kill(replica));
    Run(10);
    EXPECT_EQ(ends, 0);
    ASSERT_TRUE(replica->isDespawned);
    EXPECT_TRUE(Summon(kBatQueen)->IsBoss()) << "the pool gives it out as a queen";
}

TEST_F(BatQueen, takesHerFogAlong) {
    const SceneSettings& scene = sceneSettings();
    // std::tuple copies the three values, so they stay as they were although scene is a reference
    // to the live settings.
    const auto before = std::tuple(scene.fog, scene.fogMode, scene.fogEnd);
    Play({QueenAction::HideBegin, QueenAction::Move, QueenAction::Move, QueenAction::Move});
    ASSERT_TRUE(RunUntil([&] { return scene.fogEnd == HidingFog::FOG_END_DISTANCE; }, 12));
    // Ends the battle while the fog is still up, so the old settings must come back without her
    // finishing the hiding.
    battle().Lose();
    session.frames(5);
    EXPECT_EQ(std::tuple(scene.fog, scene.fogMode, scene.fogEnd), before);
}

}  // namespace
}  // namespace QProject
