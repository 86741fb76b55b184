#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"

namespace QProject {

class PlayerController;

/// A fire that burns all zombies around it.
class FlameDamage : public Component {
public:
    void Init(double /*dam*/, float /*range*/, const Handle<PlayerController>& /*player*/) {
        UNBUILT("FlameDamage.Init");
    }
};

}  // namespace QProject
