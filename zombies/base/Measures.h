#pragma once

#include <limits>

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/object/SceneObject.h"

namespace QProject {

/// The hit points of a part that can't be destroyed.
constexpr double kUnlimited = std::numeric_limits<double>::max();

/// The scale of an effect that is as large as a thing. Such effects are made 300 times smaller than they
/// show.
inline Vector3 EffectScaleOf(const SceneObject& thing) {
    return thing.worldScale() / 0.003333333f;
}

/// The distance on the ground.
inline float WayBetween(const Component& a, const Component& b) {
    return (a.object().position() - b.object().position()).withY(0).length();
}

}  // namespace QProject
