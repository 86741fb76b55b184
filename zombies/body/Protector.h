#pragma once

#include "core/StateMachine.h"
#include "engine/base/Log.h"
#include "zombies/body/RovivuPart.h"

namespace QProject {

/// The armour of a boss: it takes every hit until it breaks, and grows back.
class Protector {
public:
    explicit Protector(Handle<Object> owner) : sm(owner) {}

    enum State { STATE_PROTECT = 0, STATE_REGEN = 1, STATE_BROKEN = 2 };

    double curHp = 0, maxHp = 0;
    float curKd = 0, kooldown = 0;  ///< seconds until it has grown back, and how many that takes
    StateMachine sm;

    /// How much of it stands, or has grown back.
    float ShownShare() const {
        if (sm.IsCurrentState(STATE_REGEN)) return kooldown > 0 ? 1 - curKd / kooldown : 1;
        return maxHp > 0 ? float(curHp / maxHp) : 0;
    }

    /// The damage that gets through.
    double Take(double hitDamage, RovivuPart /*part*/, bool /*force*/) {
        UNBUILT("Protector.Take");
        return hitDamage;
    }
    void SetMaxArmor(double /*max*/) { UNBUILT("Protector.SetMaxArmor"); }
};

}  // namespace QProject
