#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class ParticleSystem;
}

namespace QProject {

/// Switches particle systems on for a use, and off again when their last particle has ended. Placed by hand.
class ParticleActivatonController : public Component {
public:
    static void Active(const Handle<ParticleSystem>& sys);  ///< without a controller it stays on
    static bool IsAlive(const ParticleSystem& sys);

    void late() override;

private:
    List<Handle<ParticleSystem>> particleSystem;  ///< watched
    float countTime = 0;                          ///< seconds since they were looked at
};

}  // namespace QProject
