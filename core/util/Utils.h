#pragma once

#include "core/Game.h"

namespace engine {
class SceneObject;
class TweenComponent;
}  // namespace engine

namespace GFramework {

/// What several features ask of the player's country, and of objects and tweens.
struct Utils {
    // As found out from the network; false until then.
    static bool is_JP_KR();
    static bool is_KR();
    static bool isThailand();

    /// The names from below `relativeTo` down to the object, joined by "/"; from the root, with a "/" in
    /// front, when it doesn't stand below.
    static std::string GetSceneObjectRelativeName(const engine::Handle<engine::SceneObject>& object,
                                                  const engine::Handle<engine::SceneObject>& relativeTo);

    /// Chains tweens: starts this one after `currentDelay` and answers the delay of the next. One that is
    /// hidden takes no time.
    static float UpdateTweenerDelay(const engine::Handle<engine::TweenComponent>& tweener, float currentDelay,
                                    float delayOffset, bool advance);
};

}  // namespace GFramework

namespace QProject {

/// Places in one group of several, as scenes hold them.
struct ListT {
    List<Handle<SceneObject>> transforms;
};

}  // namespace QProject
