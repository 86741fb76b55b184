/*
 * Describes the fog, ambient light, sky and vignette fields of a scene, and lists a SceneSettings
 * with drawing() from its enabling until it is disabled.
 */
#include "engine/drawing/SceneSettings.h"

#include "engine/drawing/Drawing.h"
#include "engine/object/Describe.h"

namespace engine {

DESCRIBE_ENUM(FogMode, Linear, ExponentialSquared);
DESCRIBE_ENUM(AmbientMode, Flat, ThreeWay);
DESCRIBE(SceneSettings, Component) {
    FIELDS(fog, fogMode, fogColor, fogDensity, fogStart, fogEnd);
    FIELDS(ambientMode, ambientSky, ambientEquator, ambientGround, ambientIntensity, sky, vignette);
}

void SceneSettings::enabled() {
    drawing().settings().add(*this);
}
void SceneSettings::disabled() {
    drawing().settings().remove(*this);
}

}  // namespace engine
