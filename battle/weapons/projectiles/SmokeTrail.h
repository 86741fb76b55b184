#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

namespace engine {
class TrailRenderer;
}  // namespace engine

namespace QProject {

class GunController;

/// The streak of smoke behind the bullet of a heavy rifle.
class SmokeTrail : public Component {
public:
    enum class eState : std::int32_t { Start = 0, Moving = 1, TimeOut = 2, None = 3 };

    float speed = 100;            ///< metres in a second; authored
    Handle<TrailRenderer> trail;  ///< none: the first below it
    eState currentState = eState::Start;
    float duration = 0;  ///< seconds of its glide

    void Init(const Handle<GunController>& gun, const Vector3& des);  ///< it glides far beyond that
    void frame() override;

private:
    Handle<GunController> gunController;  ///< whose pool takes it back
    Tween tweener;
    float lifeTime = 0;  ///< seconds so far
};

}  // namespace QProject
