#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Camera;
}  // namespace engine

namespace QProject {

class FastCollider;
class RovivuBase;

/// The mark of the bee gun, which follows what the next bee will fly to.
class BeegunCrosshair : public Component {
public:
    Handle<SceneObject> crosshair;  ///< what is seen of it, below its object; authored
    int zOrder = 0;                 ///< marks with a higher one lie over others

    void Init();  ///< for the player's camera
    // Without a collider the mark stays as it is.
    void SetTarget(const Handle<RovivuBase>& targetZb, int order);
    void SetTarget(const Handle<FastCollider>& collider, int order);
    void Invisible();
    void UpdateTargetPosition();

    void started() override;
    void frame() override { UpdateTargetPosition(); }

private:
    Handle<Camera> playerCam;
    Handle<FastCollider> followed;  ///< by its first capsule
};

}  // namespace QProject
