#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/object/Handle.h"

namespace engine {
class SceneObject;
}

/// Messages, rewards, badges and tooltips, which stand on other screens, as the player sees them there.
struct WidgetExhibit {
    std::string name;
    std::function<engine::Handle<engine::SceneObject>()> open;
    std::function<void()> close;
};

std::vector<WidgetExhibit> widgetExhibits();
