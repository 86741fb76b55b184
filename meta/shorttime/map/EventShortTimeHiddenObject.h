#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/math/Curve.h"
#include "engine/object/Component.h"

namespace engine {
class Renderer;
class SpriteRenderer;
}  // namespace engine

namespace QProject {

/// Floats above a zombie's head for a while; who kills the zombie in that time gets more tokens.
class EventShortTimeHiddenObject : public Component {
public:
    // Set in the template.
    float _rotateSpeed = 90;                        ///< degrees per second
    Handle<Renderer> _renderer;                     ///< the body; by itself the first mesh
    Handle<SpriteRenderer> _spriteRenderer;         ///< always faces the player
    Curve _alphaCurve = Curve::linear(0, 1, 1, 0);  ///< over the warning, from 0 to 1

    /// Times are in seconds; it begins to fade after `warningTime`. `onDispose` is called when its time is
    /// up.
    void Init(const Handle<SceneObject>& target, float lifeTime, float warningTime,
              const std::function<void()>& onDispose);
    void Dispose();  ///< unseen until the next Init
    void SetAlpha(float value);

    void created() override;
    void frame() override;

private:
    void FollowTarget();
    void FacePlayer();

    Handle<SceneObject> _target;
    float _lifeTime = 0, _warningTime = 0;
    float _timer = 0;  ///< seconds since Init
    std::function<void()> _onDispose;
    bool _isDisposed = true;
};

}  // namespace QProject
