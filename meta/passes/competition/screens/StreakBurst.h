#pragma once

#include "core/Game.h"
#include "engine/math/Color.h"

namespace QProject {

/// Bursts on the ultimate streak's ladder. Those that are over are used again.
class StreakBurst {
public:
    /// The player has reached the next step.
    static void PlayNextStreakEffect(SceneObject& player);
    /// Somebody is out; his frame had that colour.
    static void PlayDiedEffect(SceneObject& player, const Color& frame);

private:
    static Handle<SceneObject> Play(const char* path, SceneObject& player, float seconds);
};

}  // namespace QProject
