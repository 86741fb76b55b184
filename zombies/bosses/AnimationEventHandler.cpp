/*
 * Turns one animator state's progress into events, with Triggered raised once between entry and
 * exit.
 */
#include "zombies/bosses/AnimationEventHandler.h"

#include "engine/object/Describe.h"

namespace QProject {

void AnimationEventHandler::updated(Animator&, const StateInfo& state, int) {
    if (_wasTriggered || state.time < normalizedTriggerTime) return;
    Triggered.raise();
    _wasTriggered = true;
}

void AnimationEventHandler::exited(Animator&, const StateInfo&, int) {
    // Rearms the trigger for the next stay, before listeners hear of the exit.
    _wasTriggered = false;
    Exit.raise();
}

DESCRIBE(AnimationEventHandler, StateHandler) {
    FIELDS(normalizedTriggerTime);
}

}  // namespace QProject
