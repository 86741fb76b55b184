/*
 * Faces its object to the main camera and scales it by its depth; without a main camera it stays
 * as it was.
 */
#include "ui/framework/WorldSpaceCanvas.h"

#include "engine/drawing/Camera.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"

namespace Wrenkit::UI {

void WorldSpaceCanvas::late() {
    const engine::Handle<engine::Camera> camera = engine::mainCamera();
    if (!camera) return;
    const engine::SceneObject& eye = camera->object();
    object().setRotation(eye.rotation());
    // Depth along the view axis, not straight distance: scale 0.01 at depth 10 gives 0.1.
    const float away = dot(object().position() - eye.position(), eye.forward());
    object().setLocalScale(engine::Vector3::one() * (scale * away));
}

DESCRIBE(WorldSpaceCanvas, engine::Component) {
    FIELDS(scale);
}

}  // namespace Wrenkit::UI
