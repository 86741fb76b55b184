#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class ParticleSystem;
}

namespace QProject {

class RovivuBase;

/// Below a zombie that blows itself up without a wind-up: flashes on the last metres of its way, the faster
/// the nearer it comes. It only watches; the zombie's rules know nothing of it.
class BurstWarning : public Component {
public:
    float from = 9, to = 3;  ///< authored: metres to the target at which it begins, and is fastest

    void started() override;
    void frame() override;

private:
    Handle<RovivuBase> zombie;
    Handle<ParticleSystem> flash;  ///< on the same object; each of its particles is one flash
    float untilFlash = 0;          ///< share of the pause between two that is left
};

}  // namespace QProject
