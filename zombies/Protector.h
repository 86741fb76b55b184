#pragma once

#include "core/StateMachine.h"
#include "engine/base/Log.h"
#include "zombies/RovivuPart.h"

namespace QProject {

/// The armour of a boss: it takes every hit until it breaks, and grows back.
class Protector {
public:
    explicit Protector(Handle<Object> owner) : sm(owner) {}

    double curHp = 0, maxHp = 0;
    StateMachine sm;

    /// The damage that gets through.
    double Take(double hitDamage, RovivuPart /*part*/, bool /*force*/) {
        UNBUILT("Protector.Take");
        return hitDamage;
    }
    void SetMaxArmor(double /*max*/) { UNBUILT("Protector.SetMaxArmor"); }
};

}  // namespace QProject
