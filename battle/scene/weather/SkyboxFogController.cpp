/*
 * Feeds the distance of the fog's end through a curve into the sky material's fog value, but only
 * in frames where that distance has changed.
 */
#include "battle/scene/weather/SkyboxFogController.h"

#include "engine/drawing/Material.h"
#include "engine/drawing/SceneSettings.h"
#include "engine/object/Describe.h"

namespace QProject {

void SkyboxFogController::started() {
    material = sceneSettings().sky;
}

void SkyboxFogController::frame() {
    const float end = sceneSettings().fogEnd;
    if (!material || end == lastFogEndDistance) return;
    lastFogEndDistance = end;
    material->set("_fogDis", distanceVsIntensityMapping.evaluate(end));
}

DESCRIBE(SkyboxFogController, Component) {
    FIELDS(distanceVsIntensityMapping);
}

}  // namespace QProject
