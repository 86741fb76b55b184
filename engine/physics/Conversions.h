#pragma once

#include <LinearMath/btVector3.h>

#include "engine/math/Vector3.h"

namespace engine {

/// For the sources of this folder alone, which call the physics library.
inline btVector3 bullet(const Vector3& a) {
    return {a.x, a.y, a.z};
}

}  // namespace engine
