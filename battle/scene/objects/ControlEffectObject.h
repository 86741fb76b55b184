#pragma once

#include "battle/scene/objects/EffectType.h"
#include "battle/weapons/GunTypes.h"
#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace engine {
class Collider;
}

namespace QProject {

enum class EffectID : std::int32_t;
class PlayerController;

/// Scenery that shows where bullets hit it.
class ControlEffectObject : public Component {
public:
    EffectType effectType = EffectType::Wall;  ///< what it is made of; authored

    /// `way`: how far the shot went.
    void BeHit(const Handle<PlayerController>& player, const Vector3& pointHit, GunType type, float way);
    // The mark of a near shot that nobody has worked out, however many there are in this frame.
    void SimulateBeHit(const Handle<PlayerController>& player, const Vector3& pointHit, GunType type);
    /// The same in the open, as if there were such a surface.
    static void SimulateBeHitAtPoint(const Handle<PlayerController>& player, const Vector3& pointHit,
                                     GunType type, EffectType effType);

private:
    bool CountMark();
    bool FindCollider();
    /// `thing` may be none.
    static void Show(const PlayerController& player, EffectID mark, const Vector3& point,
                     const Handle<SceneObject>& thing, const Handle<Collider>& surface);

    Handle<Collider> boxCollider;
    int marksInFrame = 0, countedFrame = 0;
};

}  // namespace QProject
