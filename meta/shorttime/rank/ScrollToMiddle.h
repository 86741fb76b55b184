#pragma once

#include "core/Game.h"

namespace engine {
class SceneObject;
class ScrollView;
}  // namespace engine

namespace QProject {

/// Brings a child of the list's content to the middle of the window, or as near as the ends allow.
void ScrollToMiddle(const Handle<engine::ScrollView>& list, const engine::SceneObject& content,
                    const engine::SceneObject& child, float seconds);

}  // namespace QProject
