#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/tween/Sequence.h"

namespace QProject {

/// A card that has just been made turns and grows into its place.
inline void PopIn(Component& card) {
    constexpr float kDelay = 0.1f, kSeconds = 0.2f;
    SceneObject& object = card.object();
    object.setLocalScale({});
    object.setLocalEulerAngles({0, 0, -90});
    Sequence(&card)
        .wait(kDelay)
        .append(tweenScale(object, 1, kSeconds))
        .join(tweenLocalRotation(object, {}, kSeconds));
}

}  // namespace QProject
