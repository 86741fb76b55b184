#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"

namespace QProject {

class PlayerController;

/// A clock over a place that slows and hurts the zombies below it.
class DeathTimer : public Component {
public:
    /// None while its bundle isn't there.
    static Handle<DeathTimer> CreateObject() {
        UNBUILT("DeathTimer.CreateObject");
        return {};
    }
    void Init(const Handle<PlayerController>& /*player*/, double /*damagePerSecond*/,
              std::uint8_t /*lifetime*/, float /*slowRate*/) {
        UNBUILT("DeathTimer.Init");
    }
};

}  // namespace QProject
