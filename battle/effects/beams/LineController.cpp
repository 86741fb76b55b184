/*
 * Sets a line's two points anew in each frame, from one object towards another.
 */
#include "battle/effects/beams/LineController.h"

#include "engine/base/Log.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/object/Describe.h"

namespace QProject {

void LineController::SetLinePoints(const Handle<SceneObject>& startTransform,
                                   const Handle<SceneObject>& endTransform) {
    // The line keeps its last points then, and the warning comes again each frame while an end is
    // missing.
    if (!startTransform || !endTransform)
        return log::warning("Start or end point Transform is not assigned.");
    const Vector3 from = startTransform->position();
    LineRenderer& line = *object().component<LineRenderer>();
    line.setCount(2);
    line.setPoint(0, from);
    // A share of 0.5 stops the line halfway; shares outside 0 to 1 are clamped, so it never
    // overshoots the end.
    line.setPoint(1, mix(from, endTransform->position(), clamp01(endPointDistance)));
}

DESCRIBE(LineController, Component) {
    FIELDS(startPoint, endPoint, endPointDistance);
}

}  // namespace QProject
