#pragma once

#include "core/Game.h"
#include "engine/math/Color.h"

namespace engine {
class SceneObject;
class Sprite;
}  // namespace engine

namespace QProject {

/// Bursts on the ultimate streak's ladder. Those that are over are used again.
class StreakBurst {
public:
    /// The player has reached the next step.
    static void PlayNextStreakEffect(SceneObject& player);
    /// Somebody is out: his frame, of that colour, and his picture fly to pieces.
    static void PlayDiedEffect(SceneObject& player, const Color& frame, const Handle<Sprite>& avatar);

private:
    static Handle<SceneObject> Play(const char* path, SceneObject& player, float seconds);
};

}  // namespace QProject
