/*
 * Runs an object's states: a switch sends Exit to the active callback, changes the keys, looks up
 * the next callback, sends it Enter and then raises OnStateChanged.
 */
#include "core/StateMachine.h"

#include "engine/base/Log.h"

namespace QProject {

void StateMachine::RegisterState(int key, State state, bool allowOverride) {
    if (states.contains(key) && !allowOverride) {
        log::error("State " + std::to_string(key) + " was registed!!!!");
        return;
    }
    states.set(key, std::make_shared<const State>(std::move(state)));
}

void StateMachine::SwitchState(int key) {
    if (key == cur_state) return;
    UpdatePhase(Phase::Exit);
    active_state = nullptr;
    prev_state = cur_state;  // the exit may have changed it
    cur_state = key;
    if (key >= 0) active_state = states.get(key);
    UpdatePhase(Phase::Enter);
    OnStateChanged.raise(*this);
}

void StateMachine::Reset() {
    cur_state = -1;
    prev_state = -1;
}

void StateMachine::Update(float delta) {
    deltaTime = delta;
    UpdatePhase(Phase::Update);
}

void StateMachine::UpdatePhase(Phase p) {
    // The local copy keeps the callback alive while it runs, even if it calls SwitchState, which
    // clears active_state.
    if (const auto running = active_state) (*running)(*this, p);
}

}  // namespace QProject
