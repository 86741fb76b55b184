#pragma once

#include <limits>

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/object/SceneObject.h"

namespace QProject {

/// The hit points of a part that can't be destroyed.
constexpr double kUnlimited = std::numeric_limits<double>::max();

/// The distance on the ground.
inline float WayBetween(const Component& a, const Component& b) {
    return (a.object().position() - b.object().position()).withY(0).length();
}

}  // namespace QProject
