#pragma once

#include "core/Game.h"
#include "core/definitions/DamageType.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"

namespace QProject {

/// The wave of a sound gun.
class ShockWave : public Component {
public:
    double damage = 0;
    DamageType damType = DamageType::Normal;

    void AddKill() { UNBUILT("ShockWave.AddKill"); }  ///< it has killed a zombie
};

}  // namespace QProject
