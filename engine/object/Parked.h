#pragma once

#include "engine/object/SceneObject.h"

namespace engine {

/// Pools park what is not in use in a far corner of space, active as it is. There it takes part in no
/// contact, query, crowd or sound.
inline bool isParked(const SceneObject& object) {
    constexpr float kParkedFrom = 999;
    const Vector3 place = object.position();
    return place.x >= kParkedFrom && place.y >= kParkedFrom && place.z >= kParkedFrom;
}

}  // namespace engine
