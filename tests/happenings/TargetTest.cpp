/*
 * Plays two shooting-target battles up to their outcome, one with targets that fall when hit and
 * one with targets that keep their health. The tests take the targets from the battle's own list,
 * follow their state with Until and strike them by calling Behit, so no aiming or shot is
 * involved.
 */
#include "battle/scene/objects/TargetObject.h"
#include "flow/battle/ControlResult.h"
#include "tests/happenings/SceneBattle.h"

namespace QProject {

using ShootingTargets = SceneBattle;
using TargetState = TargetObject::ObjectState;

TEST_F(ShootingTargets, standUpAndFallAndTheLastOneWins) {
    Begin(8, MissionType::CrossbowEventTrialTarget);
    const List<Handle<TargetObject>> targets = Battle().targetObjects;
    // The result is dropped on purpose: this wait ends when the first target shows, so that the
    // next one measures just the time until it is active.
    Until([&] { return targets[0]->IsOnShow(); });
    EXPECT_NEAR(Until([&] { return targets[0]->status == TargetState::Active; }), 0.5, 0.04);
    for (const Handle<TargetObject>& target : targets) {
        EXPECT_LT(Until([&] { return target->IsOnShow(); }), 2.1);  // nobody waits long for the next
        for (int hits = target->hp; hits > 0; --hits) {
            // Asked before every hit, the last one of the last target included, so nothing but
            // that final hit may decide the battle.
            EXPECT_FALSE(Battle().HasOutcome());
            target->Behit(target->object().position() + Vector3::up());
        }
        EXPECT_EQ(target->status, target->Id == 1 ? TargetState::Hit : TargetState::Done);
    }
    EXPECT_TRUE(Battle().showwingame);
    // This target is down already; one of the counts below would be too high if the extra hit were
    // counted.
    targets[0]->Behit({});
    EXPECT_EQ(TargetObject::GetNumofObjectDestroyed(1), 4);
    EXPECT_EQ(TargetObject::GetNumofObjectDestroyed(2), 2);
    ControlResult::ResetScore();
    EXPECT_EQ(TargetObject::GetNumofObjectDestroyed(1), 0);
}

TEST_F(ShootingTargets, bullseyesTakeNoHarmAndLeaveAtAnEndOfTheirWay) {
    Begin(14, MissionType::CrossbowEventTrialBullseye);
    const Handle<TargetObject> first = Battle().targetObjects[0], blinking = Battle().targetObjects[2];
    Until([&] { return first->status == TargetState::Active; });
    // The hit comes first, so the time measured below also shows that it doesn't send the target
    // away early.
    first->Behit({});
    EXPECT_NEAR(Until([&] { return !first->IsOnShow(); }), 9.7, 0.1);  // there and back, though it has 7 s
    EXPECT_EQ(first->hp, 1);

    Until([&] { return !blinking->goObject->isActiveSelf(); });
    EXPECT_NEAR(blinking->duration, 2, 0.02);
    // The wait before it ended in the frame of the hiding, so this measures one dark span from its
    // start.
    EXPECT_NEAR(Until([&] { return blinking->goObject->isActiveSelf(); }), 0.3, 0.04);
    Until([] { return Battle().HasOutcome(); });
    EXPECT_TRUE(Battle().showwingame);
}

}  // namespace QProject
