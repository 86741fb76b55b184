#pragma once

#include "engine/math/Color.h"
#include "engine/object/Component.h"

namespace engine {

/// Draws a coloured line around everything below its object.
class Outline : public Component {
public:
    Color color = Color::white();
    float width = 3;          ///< in pixels of a screen that is 1080 high
    bool seeThrough = false;  ///< also where something stands in front

    void enabled() override;
    void disabled() override;
};

}  // namespace engine
