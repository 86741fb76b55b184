/*
 * Drives two bosses, the kinds 2401 and 2501, through a running battle and checks their attacks,
 * phases, armour, weak points and heads. Both fixtures spawn their boss while the fixture is being
 * built, so a test body starts with it already in the field. From there a test lets battle time
 * pass until an animator state shows or the player is harmed, then looks at the boss's own
 * numbers. Queen tests that need her ready go through Appeared first, and those about her Utimate
 * phase go through BreakArmour, which calls it.
 */
#include "battle/shots/FastCollider.h"
#include "engine/drawing/Renderer.h"
#include "engine/object/World.h"
#include "tests/zombies/kinds/EveryKind.h"
#include "tests/zombies/second/SecondField.h"
#include "zombies/body/Protector.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/body/WeakPoints.h"
#include "zombies/kinds/special/QueenRootBase.h"
#include "zombies/kinds/special/RovivuGiantSnake.h"
#include "zombies/kinds/special/RovivuGiantSnakeHead.h"
#include "zombies/kinds/special/RovivuQueen.h"

namespace QProject {

EVERY_KIND(OldBosses, KindRow{.name = "RovivuQueen", .id = 2401, .isPushed = false, .isBoss = true},
           KindRow{.name = "RovivuGiantSnake", .id = 2501, .place = 104, .isBoss = true});

namespace {

class QueenTest : public SecondField {
protected:
    // The waits run one after the other: && starts looking for Idle once HowlLoop has been seen,
    // so the Idle found here is the one that follows the howl.
    void Appeared() { ASSERT_TRUE(Plays(queen, "HowlLoop") && Plays(queen, "Idle") && !queen->isImmune()); }
    void BreakArmour() {
        Appeared();
        ASSERT_TRUE(Plays(queen, "Attack"));
        // The armour is broken while she is in Attack. Dizzy has to show within 3 seconds with her
        // down at height 0, and the howl after it opens the phase checked at the end.
        queen->protector->BreakImmediate();
        ASSERT_TRUE(Plays(queen, "Dizzy", 3));
        EXPECT_NEAR(queen->object().position().y, 0, 0.1f);
        ASSERT_TRUE(Plays(queen, "HowlLoop"));
        field.Run(0.2f);
        EXPECT_EQ(queen->curPhase(), RovivuQueen::QueenPhase::Utimate);
    }

    const Handle<RovivuQueen> queen = Come<RovivuQueen>(2401);
};

TEST_F(QueenTest, throwsPoisonThenHowlsUpALightningInTurn) {
    Appeared();
    const double blow = queen->damage;
    for (int round = 1; round <= 2; ++round) {
        ASSERT_TRUE(Plays(queen, "Move") && Plays(queen, "HowlLoop"));
        field.Run(4);
        // One round costs the player two blows, the poison and then the lightning. Here the
        // lightning of the round is still to come, so the sum is 1 blow in round one and 3 in
        // round two.
        EXPECT_EQ(field.damageTaken, (2 * round - 1) * blow) << "two flasks of half her damage";
        EXPECT_EQ(NextHit(3), blow);
    }
}

TEST_F(QueenTest, aFifthOfHerLifeBreaksOffTheLightning) {
    Appeared();
    ASSERT_TRUE(Plays(queen, "HowlLoop"));
    field.Run(0.2f);
    // 0.19 of her life stays under the fifth and must not interrupt the howl; the next 0.02 brings
    // the sum to 0.21 and does.
    queen->ReceiveDmg(queen->totalHP * 0.19);
    EXPECT_FALSE(Plays(queen, "Behit_Start", 0.5f));
    queen->ReceiveDmg(queen->totalHP * 0.02);
    EXPECT_TRUE(Plays(queen, "Behit_Start", 0.5f));
    EXPECT_TRUE(Plays(queen, "Move", 3));
}

TEST_F(QueenTest, withoutArmourSheFallsAndComesBackWithACharge) {
    BreakArmour();
    EXPECT_EQ(NextHit(), 2 * queen->damage);
    EXPECT_LT(queen->curDistanceToTarget, 5.5f);
    EXPECT_TRUE(field.RunUntil([&] { return queen->protector->IsProtected(); }, 10));
}

TEST_F(QueenTest, breakingAllWeakPointsStopsTheCharge) {
    BreakArmour();
    for (const RovivuPart part : {RovivuPart::Head, RovivuPart::LeftWing, RovivuPart::RightWing}) {
        // Checked before each break: the phase has to outlast the first two parts and end with the
        // third.
        EXPECT_EQ(queen->curPhase(), RovivuQueen::QueenPhase::Utimate);
        queen->_weakpoint->RecordDmg(part, queen->totalHP + 1);
    }
    EXPECT_EQ(queen->curPhase(), RovivuQueen::QueenPhase::BasicAtt);
    EXPECT_TRUE(Plays(queen, "Attack"));
}

TEST_F(QueenTest, thePlayersArmsAreHiddenWhileHeWatchesHerAppear) {
    const Handle<Renderer> arm = field.player()->hand->find("Grip/Right")->component<Renderer>();
    field.Run(1);
    EXPECT_FALSE(arm->isEnabled());
    Appeared();
    field.Run(0.6f);
    EXPECT_TRUE(arm->isEnabled());
}

TEST_F(QueenTest, realShotsReachEachWeakPoint) {
    BreakArmour();
    for (const RovivuPart part : {RovivuPart::Head, RovivuPart::LeftWing, RovivuPart::RightWing}) {
        EXPECT_EQ(queen->curPhase(), RovivuQueen::QueenPhase::Utimate);
        // One short of her whole life, where the test without shots goes one above it, so the
        // break is left to the real shot that follows.
        queen->_weakpoint->RecordDmg(part, queen->totalHP - 1);
        FireAt(queen->GetPart(part)->fastCollider->GetWorldCenter());
        // The last break may close the whole set, after which the part need not be reported as
        // broken; an inactive set counts as well.
        EXPECT_TRUE(queen->_weakpoint->IsBroken(part) || !queen->_weakpoint->IsActive) << int(part);
        field.Run(0.1f);
    }
    EXPECT_EQ(queen->curPhase(), RovivuQueen::QueenPhase::BasicAtt);
}

TEST_F(QueenTest, sheFightsWithoutAWay) {
    destroy(&QueenRootBase::OfBattle()->object());
    EXPECT_GT(NextHit(), 0);
}

TEST_F(QueenTest, aRootFeedsTheArmourUntilAThirdIsLeft) {
    Appeared();
    const Handle<QueenRootBase> root = QueenRootBase::OfBattle();
    root->AttachRovivu(queen);
    field.Run(0.1f);
    EXPECT_EQ(queen->protector->maxHp, queen->armor * 10);
    // 0.3 lies just below a third, so this break must also break the root and bring the armour
    // back from ten times her armor value to the plain one.
    queen->SetCurTotalHP(queen->totalHP * 0.3);
    queen->protector->BreakImmediate();
    field.Run(0.1f);
    EXPECT_TRUE(root->sm->IsCurrentState(QueenRootBase::STATE_BROKEN));
    EXPECT_EQ(queen->protector->maxHp, queen->armor);
}

class SnakeTest : public SecondField {
protected:
    void Hit(const Handle<RovivuGiantSnakeHead>& head, RovivuPart part, double damage) {
        // Two steps make one hit: the event names the part struck, and the harm then comes off the
        // life of the whole snake.
        snake->ThrowRovivuPartHitEvent(head->colliders.at(part), damage);
        snake->SetCurTotalHP(snake->curTotalHP() - damage);
    }

    const Handle<RovivuGiantSnake> snake = Come<RovivuGiantSnake>(2501);
};

TEST_F(SnakeTest, whenTheLastHeadDiesThreeMoreComeOut) {
    field.Run(3);
    EXPECT_TRUE(snake->hidingHeads.contains(snake->heads[1]) && snake->hidingHeads.contains(snake->heads[2]));
    // A copy, because the snake's own list may change as heads die inside the loop.
    const RovivuGiantSnake::Heads out = snake->attackingHeads;
    ASSERT_GE(out.size(), 3);
    for (const auto& head : out) Hit(head, RovivuPart::Head, snake->totalHP / 7 + 0.01);
    field.Run(4);
    // Seven heads share the life, so a seventh and a little more kills one. With 3 out at first, 4
    // are left: 3 attack and 1 hides. With 5 out, 2 would be left and both attack.
    EXPECT_EQ(snake->attackingHeads.size(), std::min(3, 7 - out.size()));
    EXPECT_EQ(snake->attackingHeads.size() + snake->hidingHeads.size(), 7 - out.size());
    EXPECT_GT(NextHit(), 0);
}

TEST_F(SnakeTest, withoutAHeadItDiesAndIsCounted) {
    field.Run(3);
    const int counted = field.battle().currentRovivuDestroyed;
    for (const auto& head : snake->heads) head->hp = 0;
    EXPECT_TRUE(field.RunUntil([&] { return snake->isDespawned; }, 10));
    EXPECT_EQ(field.battle().currentRovivuDestroyed, counted + 1);
}

// Uses the plain fixture, since SnakeTest would spawn the snake before the hole could be turned.
TEST_F(SecondField, theSnakeComesUpInItsHoleAndFacesThePlayerWhereverThatLies) {
    const Handle<SceneObject> hole = world().find("RovivuSpawnPoint_104");
    hole->setEulerAngles({0, 90, 0});  // turned with the player's place
    const Handle<RovivuBase> snake = field.Spawn(2501, 104);
    field.Run(1);
    EXPECT_EQ(snake->object().position(), hole->position());
    // A product of -1 means opposite directions: the snake looks against the hole's forward.
    EXPECT_NEAR(dot(snake->object().forward(), hole->forward()), -1, 0.001f);
}

TEST_F(SnakeTest, twoHitsOnTheThroatDriveAHeadBackAndItPaysForOtherHarm) {
    Handle<RovivuGiantSnakeHead> head;
    ASSERT_TRUE(field.RunUntil(
        [&] {
            // A head with knockback above 0 may not be out yet, so the search is repeated while
            // the battle runs; if several are out, the last one is taken.
            for (const auto& one : snake->attackingHeads) head = one->knockback > 0 ? one : head;
            return bool(head);
        },
        10));
    Hit(head, RovivuPart::BodyBelow, 1);
    Hit(head, RovivuPart::BodyBelow, 1);
    EXPECT_TRUE(field.RunUntil([&] { return snake->hidingHeads.contains(head); }, 2));
    snake->SetCurTotalHP(snake->curTotalHP() - 100);
    field.Run(0.1f);
    // The head began with a seventh of the life. The two throat hits took 1 each, and the 100
    // taken without a part event went to it as well, which makes 102.
    EXPECT_NEAR(head->hp, snake->totalHP / 7 - 102, 0.001);
}

}  // namespace
}  // namespace QProject
