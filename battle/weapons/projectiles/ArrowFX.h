#pragma once

#include "battle/weapons/projectiles/ArrowPath.h"
#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class TrailRenderer;
class TweenComponent;
}  // namespace engine

namespace QProject {

class GunController;

/// The light that whirls along beside a mystic arrow.
class ArrowFX : public Component {
public:
    // Authored.
    float lifeTime = 1;  ///< seconds
    Vector3 scaleArrow = {0.1f, 0.1f, 0.1f};
    Handle<TrailRenderer> trail;
    Handle<TweenComponent> tween;  ///< spins it

    void Init(int indexOrbit);  ///< along that line of the main player's gun
    void ActiveTween(bool active);

    void frame() override;

private:
    ArrowPath path;
    Handle<GunController> gunController;  ///< whose pool takes it back
};

}  // namespace QProject
