#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Body;
class ParticleSystem;
}  // namespace engine

namespace QProject {

class PlayerController;

/// A piece of a rocket that flies on from its blast and bursts a moment later.
class RocketLauncherBulletPiece : public Component {
public:
    Handle<Body> rid;
    Handle<ParticleSystem> trail;

    void Setup(const Handle<PlayerController>& playerCtrl, double dam, float time, bool freeze,
               bool powerFirst);
    void frame() override;

private:
    Handle<PlayerController> player;
    double damage = 0;
    bool freezebyskin = false, powerFirstBullet = false;
    float timeremain = 0;  ///< scaled time of its burst
    bool isExplo = true;
};

}  // namespace QProject
