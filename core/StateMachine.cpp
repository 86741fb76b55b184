#include "core/StateMachine.h"

#include "engine/base/Log.h"

namespace QProject {

void StateMachine::RegisterState(int key, State state, bool allowOverride) {
    if (State* registered = states.find(key)) {
        if (allowOverride) {
            *registered = std::move(state);
        } else {
            log::error("State " + std::to_string(key) + " was registed!!!!");
        }
        return;
    }
    states.add(key, std::move(state));
}

void StateMachine::SwitchState(int key) {
    if (key == cur_state) return;
    if (active_state) (*active_state)(*this, Phase::Exit);
    active_state = nullptr;
    prev_state = cur_state;  // the exit may have changed it
    cur_state = key;
    if (key >= 0) active_state = states.find(key);
    if (active_state) (*active_state)(*this, Phase::Enter);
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
    if (active_state) (*active_state)(*this, p);
}

}  // namespace QProject
