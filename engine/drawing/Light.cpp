/*
 * Describes a light's fields and keeps the drawing's list of lights in step: enabling adds the
 * light, disabling removes it.
 */
#include "engine/drawing/Light.h"

#include "engine/drawing/Drawing.h"
#include "engine/object/Describe.h"

namespace engine {

DESCRIBE_ENUM(LightKind, Directional, Point, Spot);
DESCRIBE(Light, Component) {
    FIELDS(kind, color, intensity, range, angle, castsShadows);
}

void Light::enabled() {
    drawing().lights().add(*this);
}
void Light::disabled() {
    drawing().lights().remove(*this);
}

}  // namespace engine
