#pragma once

#include <optional>

#include "core/StateMachine.h"
#include "engine/animation/NameId.h"
#include "zombies/walker/RovivuWalkingBase.h"

namespace engine {
class Animator;
}

namespace QProject {

/// Base of the walkers whose behaviour is a state machine of their own, keyed by `RovivuState`. Most of them
/// drive an animator from it and have no state manager.
class StateWalker : public RovivuWalkingBase {
public:
    std::optional<StateMachine> sm;  ///< made anew for each life
    Handle<Animator> animator;

    void UpdateInit() override;
    void CacheStateManager() override {}
    bool IsIn(RovivuState state) const { return sm && sm->IsCurrentState(int(state)); }

protected:
    virtual void BeginLife() {}           ///< the first of its own steps of the initialisation
    virtual void InitStateMachine() = 0;  ///< the second: registers its states

    template <class Kind>
    void Register(RovivuState state, void (Kind::*handler)(Phase)) {
        const auto call = [self = static_cast<Kind*>(this), handler](StateMachine&, Phase phase) {
            (self->*handler)(phase);
        };
        sm->RegisterState(int(state), call);
    }
    /// A state's handlers may switch again. Nothing leads out of the death.
    void SwitchTo(RovivuState state);

    /// The core has counted its death.
    virtual void OnDied() {}
    virtual void OnHurt(RovivuPart /*part*/, double /*damage*/) {}
    virtual void OnSpeed();  ///< the animator keeps pace
    float SpeedShare() const { return originalSpeed > 0 ? moveSpeed / originalSpeed : 1; }

    bool IsPlaying(NameId animatorState) const;
    void PlaceAtStart();

private:
    template <class... Arguments>
    void ListenOnce(Event<Arguments...>& event, void (StateWalker::*handler)(Arguments...)) {
        event.remove(this, handler);
        event.add(this, handler);
    }
};

}  // namespace QProject
