#pragma once

#include "battle/weapons/projectiles/Payload.h"
#include "core/Game.h"
#include "core/definitions/DamageType.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"

namespace QProject {

/// A flame of a flame thrower.
class Flame : public Component {
public:
    double damage = 0;
    DamageType damType = DamageType::Normal;

    void Init(const Payload& /*shot*/, const Vector3& /*des*/) { UNBUILT("Flame.Init"); }
    void AddKill() { UNBUILT("Flame.AddKill"); }  ///< it has killed a zombie
};

}  // namespace QProject
