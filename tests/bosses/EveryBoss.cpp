/*
 * Takes a boss, described by a row of the parameter table, through whole battles. One test watches
 * for each listed action, sends the boss away, summons it again and lets the bot beat it. The
 * other loses the battle in the middle of an attack and then leaves the map. A counter fed by the
 * game's end event tells how often a battle was decided, and both tests check that no thrown
 * things or weak point marks remain.
 */
#include "tests/bosses/EveryBoss.h"

#include <set>

#include "battle/BattleEvent.h"
#include "battle/bot/PlayerAutoPlay.h"
#include "battle/hud/MainUIEvent.h"
#include "core/definitions/GameState.h"
#include "engine/object/World.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/WeakPoints.h"
#include "zombies/body/WeakpointUI.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

BossBattle::BossBattle() {
    // Starts in the last wave, so that no later one keeps the boss's death from winning the
    // battle.
    battle().currWaveBattle = battle().numberWaveBattle - 1;
    QSystem::Events().AddEventHandler<&BossBattle::OnEnd>(this);
}

BossBattle::~BossBattle() {
    // The handler is bound to this object, so it has to go before the object does.
    QSystem::Events().RemoveEventHandler<&BossBattle::OnEnd>(this);
}

// Throws instead of asserting, since the fatal assertions of the test framework only work in
// functions that return nothing.
Handle<RovivuBase> BossBattle::Summon(int id, int place) {
    const Handle<RovivuBase> boss = Spawn(id, place);
    if (!RunUntil([&] { return boss->isStartedAction; }, 2))
        throw Error("the boss never begins: " + Errors());
    return boss;
}

void BossBattle::LetBotFight(bool fights) {
    PlayerAutoPlay::ofMainPlayer()->isAutoPlayBattle = fights;
}

namespace {

void ExpectNothingLeftBehind() {
    // Thrown things may stay in the world as long as they are inactive, but the marks must be gone
    // altogether.
    for (const Handle<OBThrowByRovivu>& thing : world().all<OBThrowByRovivu>())
        EXPECT_FALSE(thing->isActive) << thing->object().name();
    EXPECT_TRUE(world().all<WeakpointUI>().empty());
}

}  // namespace

TEST_P(EveryBoss, showsAllThatItCanDoAndFallsToTheBotInItsSecondLife) {
    const BossRow& row = GetParam();
    BossBattle field;
    if (row.prepare) row.prepare(field);
    const Handle<RovivuBase> boss = field.Summon(row.id, row.place);

    // The player only watches, while its hit points fall step by step.
    // In each action it gets a blow that kills others at once.
    std::set<int> unseen(row.actions.begin(), row.actions.end());
    // The last step is one tenth, so these steps never bring the boss to zero. The loop ends early
    // once each action has been seen. Running out of patience is no failure in itself and only
    // leads to the next tenth.
    for (int tenths = 10; tenths > 0 && !unseen.empty(); --tenths) {
        const double wanted = boss->totalHP * tenths / 10;
        field.RunUntil(
            [&] {
                // Erasing succeeds only the first time an action is seen, so the deadly blow falls
                // once for each.
                if (unseen.erase(row.action(*boss)) > 0) field.StrikeDead(*boss);
                if (boss->curTotalHP() > wanted) {
                    boss->SetCurTotalHP(wanted);
                    // Setting the hit points alone is no hit. This tiny shot lets the boss react
                    // to the new amount: of 1000 hit points it goes on with 900 in the second
                    // round.
                    field.Shoot(*boss, 0.001);
                }
                return unseen.empty();
            },
            row.patience);
    }
    EXPECT_EQ(unseen, std::set<int>());
    EXPECT_FALSE(boss->isDead());
    EXPECT_GT(field.damageTaken, 0);

    boss->Despawn(true);
    field.Run(8);
    ASSERT_TRUE(boss->isDespawned);
    ASSERT_EQ(field.ends, 0) << "a boss that merely goes away wins nothing";
    ExpectNothingLeftBehind();

    // The same object comes back, so what its first life left behind would show in the second,
    // beginning with its hit points.
    ASSERT_EQ(field.Summon(row.id, row.place), boss);
    EXPECT_EQ(boss->curTotalHP(), boss->totalHP);
    field.LetBotFight(true);
    const auto hasFallen = [&] {
        field.battle().currWaveBattle = field.battle().numberWaveBattle - 1;  // servants come by waves
        return boss->isDeadAlready;
    };
    ASSERT_TRUE(field.RunUntil(hasFallen, 500)) << boss->curTotalHP() << " are left";
    const double before = field.damageTaken;
    // Returns false each time, so the run lasts its full ten seconds with a blow at each check.
    const auto strikeOn = [&] {
        field.player()->BeHit(1, RovivuModel::None, nullptr, false);
        return false;
    };
    field.RunUntil(strikeOn, 10);
    EXPECT_EQ(field.damageTaken, before) << "the player can still die after the boss";
    EXPECT_EQ(field.ends, 1);
    EXPECT_TRUE(QSystem::instance()->state.isWin);
    ExpectNothingLeftBehind();
    for (const Log::Line& line : log::theLog().lines())
        EXPECT_EQ(line.text.find("is stuck"), line.text.npos) << line.text;
}

TEST_P(EveryBoss, leavesNothingWhenTheBattleIsLostInItsAttack) {
    const BossRow& row = GetParam();
    BossBattle field;
    if (row.prepare) row.prepare(field);
    const Handle<RovivuBase> boss = field.Summon(row.id, row.place);
    ASSERT_TRUE(field.RunUntil([&] { return row.action(*boss) == row.attack; }, 90));
    // One second on, the attack is under way and not merely chosen.
    field.Run(1);
    field.battle().Lose();
    field.session.frames(60);
    // A boss may have no single set of weak points, so the handle is tested first.
    EXPECT_FALSE(boss->_weakpoint && boss->_weakpoint->IsActive) << "its marks stay behind the outcome";
    for (const auto& [part, points] : boss->_weakpoints) EXPECT_FALSE(points->IsActive) << int(part);
    field.session.frames(540);
    EXPECT_EQ(field.ends, 1);
    EXPECT_FALSE(QSystem::instance()->state.isWin);

    // Loading a map has to clear away the bosses too, whatever they were doing.
    QSystem::instance()->SwitchState(GameState::GAME_STATE_LOADING_MAP);
    field.session.frames(300);
    EXPECT_TRUE(world().all<RovivuBase>().empty());
    ExpectNothingLeftBehind();
}

}  // namespace QProject
