#pragma once

#include "battle/scene/objects/ObstacleBase.h"

namespace engine {
class Collider;
class ParticleSystem;
}  // namespace engine

namespace QProject {

/// A shutter that rolls up when it gives way, or is torn from its rails.
class ObstacleScrollDoor : public ObstacleBase {
public:
    Handle<TweenComponent> scrollup;
    bool useForce = false;       ///< it is torn out; what follows says how
    Handle<SceneObject> forDir;  ///< where it is pushed, and in which direction
    float Force = 2000;
    Handle<ParticleSystem> DropEff;
    Handle<Collider> PhysicsCol;  ///< of the part that falls

    void started() override;
    void GetAttackEffect() override;
    void Down() override;
};

}  // namespace QProject
