#pragma once

#include "core/StateMachine.h"
#include "zombies/body/RovivuPart.h"

namespace QProject {

/// The armour of a boss or a beacon: it takes every hit until it breaks, and grows back. Its owner updates
/// `sm`.
class Protector {
public:
    enum State { STATE_PROTECT = 0, STATE_REGEN = 1, STATE_BROKEN = 2 };

    Protector(Handle<Object> owner, double hp, float kd, bool regeneratesByItself);
    Protector(const Protector&) = delete;

    double curHp, maxHp;
    float curKd = 0, kooldown;       ///< seconds until it has grown back, and how many that takes
    bool autoRegen;                  ///< begins to grow back as soon as it is broken
    bool raidBoss = false;           ///< hits wear it down, and hurt the owner all the same
    Handle<Object> toProtectTarget;  ///< a zombie among them flinches when it breaks
    std::function<void(StateMachine&)> OnStateChangeHandler;
    StateMachine sm;

    /// The damage that gets through. `force`: also while it is down.
    double Take(double dam, RovivuPart part, bool force);
    void SetMaxArmor(double max);  ///< keeps the share that stands

    double GetCurHP() const { return curHp; }
    float GetHpPercent() const { return maxHp > 0 ? float(curHp / maxHp) : 0; }
    float GetKooldownPercent() const { return kooldown > 0 ? curKd / kooldown : 0; }
    /// How much of it stands, or has grown back.
    float ShownShare() const { return IsRegen() ? 1 - GetKooldownPercent() : GetHpPercent(); }
    bool IsProtected() const { return sm.IsCurrentState(STATE_PROTECT); }
    bool IsRegen() const { return sm.IsCurrentState(STATE_REGEN); }
    bool IsBroken() const { return sm.IsCurrentState(STATE_BROKEN); }

    void RegenImmediate();
    void BreakImmediate() { Take(curHp, RovivuPart::None, true); }
    void StartRegen();  ///< when it is broken
    void StopRegen() { autoRegen = false; }
    void OnStateChange(StateMachine& stateMachine);

private:
    void Regenerate(Phase phase);
};

}  // namespace QProject
