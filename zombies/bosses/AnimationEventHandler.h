#pragma once

#include "core/Game.h"
#include "engine/animation/StateHandler.h"
#include "engine/base/Event.h"

namespace QProject {

/// Tells what happens to one state of an animator.
class AnimationEventHandler : public StateHandler {
public:
    float normalizedTriggerTime = 0;   ///< authored: the share of the state at which `Triggered` is raised
    Event<> Entered, Triggered, Exit;  ///< each once in a stay, also when the state loops

    void entered(Animator&, const StateInfo&, int) override { Entered.raise(); }
    void updated(Animator&, const StateInfo& state, int) override;
    void exited(Animator&, const StateInfo&, int) override;

private:
    bool _wasTriggered = false;
};

}  // namespace QProject
