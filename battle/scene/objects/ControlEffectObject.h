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

private:
    bool CountMark();
    EffectID MarkOf(GunType type, float way) const;
    void Show(const PlayerController& player, EffectID mark, const Vector3& point);

    Handle<Collider> boxCollider;
    int marksInFrame = 0, countedFrame = 0;
};

}  // namespace QProject
