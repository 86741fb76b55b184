#pragma once

#include "core/StateMachine.h"
#include "zombies/bosses/SelfLedBoss.h"

namespace QProject {

/// Base of the older bosses that a state machine of their own leads.
class StateMachineBoss : public SelfLedBoss {
public:
    Shared<StateMachine> sm;  ///< by `RovivuState`; a new one in each life

    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;

protected:
    void PrepareLife() final;
    virtual void BeginLife() = 0;  ///< forgets the last one and registers its states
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
