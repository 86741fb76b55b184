/*
 * Draws a shaking arc through a line's points. frame() lets t grow by speed per second and calls
 * Redraw() once it passes 1.
 */
#include "battle/effects/beams/LightningEffect.h"

#include "core/TimeScaleManager.h"
#include "engine/base/Random.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/object/Describe.h"

namespace QProject {

void LightningEffect::started() {
    line = object().component<LineRenderer>();
    line->setCount(numPoints);
}

void LightningEffect::frame() {
    if (!startPoint || !midPoint || !endPoint) return;
    t += TimeScaleManager::ScaleDeltaTime() * speed;
    if (t <= 1) return;
    // Starting again from 0 drops the excess, so a long frame brings one new shape and not
    // several.
    t = 0;
    Redraw();
}

void LightningEffect::Redraw() {
    const Vector3 from = startPoint->position(), over = midPoint->position(), to = endPoint->position();
    line->setPoint(0, from);
    line->setPoint(numPoints - 1, to);
    for (int i = 1; i < numPoints - 1; ++i) {
        const float share = float(i) / float(numPoints - 1);
        // A quadratic Bezier curve: halfway it is a quarter of each end and half of the middle
        // point, so the arc bends towards that point without reaching it. Only inner points are
        // shaken; the ends stay attached.
        const Vector3 onCurve = mix(mix(from, over, share), mix(over, to, share), share);
        line->setPoint(i, onCurve + sharedRandom().insideUnitSphere() * displacement);
    }
}

DESCRIBE(LightningEffect, Component) {
    FIELDS(startPoint, midPoint, endPoint, numPoints, displacement, speed);
}

}  // namespace QProject
