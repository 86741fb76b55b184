#pragma once

#include "engine/math/Color.h"
#include "engine/object/Component.h"

namespace engine {

enum class LightKind : std::uint8_t {
    Directional,  ///< like the moon: everywhere, along the object's forward axis
    Point,
    Spot,  ///< a cone along the forward axis
};

class Light : public Component {
public:
    LightKind kind = LightKind::Point;
    Color color = Color::white();
    float intensity = 1;
    float range = 10;           ///< where a point or spot light has faded out
    float angle = 60;           ///< full opening of a spot light, in degrees
    bool castsShadows = false;  ///< for directional lights; the first that does gets them

    void enabled() override;
    void disabled() override;
};

}  // namespace engine
