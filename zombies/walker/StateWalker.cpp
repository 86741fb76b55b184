/*
 * Hooks a state machine and an animator into the walker's step-by-step initialisation, then passes
 * state changes and speed on to them.
 */
#include "zombies/walker/StateWalker.h"

#include "engine/animation/Animator.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"

namespace QProject {

void StateWalker::UpdateInit() {
    const InitState step = initRovivuState;
    RovivuWalkingBase::UpdateInit();
    if (step == InitState::INIT_STEP_SUB_1) {
        // Until the next step makes a new machine, `SwitchTo` does nothing and `IsIn` is false,
        // also within `BeginLife`.
        sm.reset();
        animator = object().component<Animator>();
        if (animator) {
            animator->setEnabled(true);
            animator->speed = 1;
        }
        ListenOnce(OnRovivuDie, &StateWalker::OnDied);
        ListenOnce(OnSpeedChanged, &StateWalker::OnSpeed);
        ListenOnce(OnHpDecreased, &StateWalker::OnHurt);
        BeginLife();
    } else if (step == InitState::INIT_STEP_SUB_2) {
        // Must exist before `InitStateMachine`, because `Register` uses `sm` unchecked.
        sm.emplace(this);
        InitStateMachine();
    }
}

void StateWalker::SwitchTo(RovivuState state) {
    if (sm && !IsIn(RovivuState::Dead)) sm->SwitchState(int(state));
}

void StateWalker::OnSpeed() {
    // With an original speed of 2 and a move speed of 1, the animator plays at 0.5.
    if (animator) animator->speed = SpeedShare();
}

bool StateWalker::IsPlaying(NameId animatorState) const {
    return animator && animator->state().is(animatorState);
}

void StateWalker::PlaceAtStart() {
    object().place(rovivuStartPos, Quaternion::euler(0, rovivuRotateY, 0));
}

DESCRIBE(StateWalker, RovivuWalkingBase) {}

}  // namespace QProject
