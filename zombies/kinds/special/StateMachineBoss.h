#pragma once

#include "core/StateMachine.h"
#include "zombies/RovivuBase.h"

namespace QProject {

/// Base of the bosses that neither walk nor have a state manager: a state machine of their own leads them.
class StateMachineBoss : public RovivuBase {
public:
    Shared<StateMachine> sm;  ///< by `RovivuState`; a new one in each life

    void UpdateInit() override;
    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    void CacheStateManager() override {}
    void OnNearTargetOffset(const Vector3&) override {}  ///< it alone decides where it is

protected:
    virtual void BeginLife() = 0;  ///< forgets the last one and registers its states
    /// Starts it or gets it ready by one step; true when it acts in this frame.
    bool GoOnPreparing();
    bool IsIn(RovivuState state) const { return sm && sm->IsCurrentState(int(state)); }
    void SwitchTo(RovivuState state) { sm->SwitchState(int(state)); }

    template <class Boss>
    void Register(RovivuState state, void (Boss::*step)(Phase)) {
        sm->RegisterState(int(state), [this, step](StateMachine&, Phase phase) {
            (static_cast<Boss*>(this)->*step)(phase);
        });
    }
};

}  // namespace QProject
