#pragma once

#include "engine/object/Component.h"

namespace engine {
class Box;
}

namespace QProject {

/// Points at what the player might want to press. There is one for all screens: `GUIManager::hintArrow`.
class HintArrow : public engine::Component {
public:
    /// From that direction, in degrees. False, and nothing happens, while it points at something.
    bool ShowHint2(const engine::Box& target, float angle);
};

}  // namespace QProject
