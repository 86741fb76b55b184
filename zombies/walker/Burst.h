#pragma once

#include <string_view>

#include "core/Game.h"
#include "engine/object/SceneObject.h"

namespace QProject {

class RovivuBase;

/// The steps of a zombie that blows itself up. Each kind takes those that it needs, with its own values.
class Burst {
public:
    /// Has five copies of the effect made in advance; nothing for an empty path.
    static void Prepare(std::string_view effect);
    /// Shows and plays the effect where the zombie stands.
    static Handle<SceneObject> Show(const RovivuBase& zombie, std::string_view effect, float scale = 1);
    /// The battle counts the zombie as dead, and nothing hits it any more.
    static void CountAsDead(RovivuBase& zombie);
    /// Its target takes its damage, when that is at most so far away.
    static void HurtTarget(RovivuBase& zombie, float range);
    /// All living zombies that are nearer take the blow without flinching, as if the player had dealt it.
    static void HurtZombies(const RovivuBase& zombie, float range, double blow);
};

}  // namespace QProject
