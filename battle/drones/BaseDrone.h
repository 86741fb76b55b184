#pragma once

#include "battle/IDealDamage.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"

namespace QProject {

/// A drone that fights beside its player.
class BaseDrone : public Component, public IDealDamage {
public:
    double GetDamage(DamageType& /*damageType*/) override {
        UNBUILT("BaseDrone.GetDamage");
        return 0;
    }
    bool IsForcedDead(RovivuPart /*part*/) override { return false; }
    void CheckSpecialSkill(const Handle<RovivuBase>& /*zom*/, double /*damage*/) override {}
};

}  // namespace QProject
