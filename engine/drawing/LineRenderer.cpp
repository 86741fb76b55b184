/*
 * Keeps the points that lines and trails are drawn along. A line's points are set from outside,
 * while a trail records its object's way and is on the drawing's list of trails between enabling
 * and disabling.
 */
#include "engine/drawing/LineRenderer.h"

#include "engine/drawing/Drawing.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"

namespace engine {

// --- Line -------------------------------------------------------------------------------------------------

DESCRIBE(LineRenderer, Renderer) {
    FIELDS(inWorld, loops, width, widthCurve, gradient);
    property("points", &Self::points, &Self::setPoints);
}

// A negative count empties the line like 0, and new points start at zero.
void LineRenderer::setCount(int count) {
    while (points_.size() > std::max(count, 0)) points_.removeAt(points_.size() - 1);
    while (points_.size() < count) points_.add(Vector3::zero());
}

Vector3 LineRenderer::point(int index) const {
    return index >= 0 && index < count() ? points_[index] : Vector3::zero();
}

void LineRenderer::setPoint(int index, const Vector3& point) {
    if (index >= 0 && index < count()) points_[index] = point;
}

void LineRenderer::setColors(const Color& start, const Color& end) {
    gradient = Gradient({{start, 0}, {end, 1}}, {{start.a, 0}, {end.a, 1}});
}

// --- Trail ------------------------------------------------------------------------------------------------

DESCRIBE(TrailRenderer, Renderer) {
    FIELDS(emits, time, width, widthCurve, gradient, pointDistance);
}

void TrailRenderer::record() {
    const float now = clock().time();
    // Old points go even while nothing is emitted, so a stopped trail still shrinks away; with a
    // time of 0 all of them go.
    std::erase_if(points_, [&](const Point& point) { return now - point.time >= time; });
    if (!emits || time <= 0) return;
    const Vector3 here = object().position();
    const bool isFar =
        points_.empty() || squaredDistance(points_.back().position, here) >= pointDistance * pointDistance;
    if (isFar) points_.push_back({here, now});
}

void TrailRenderer::enabled() {
    Renderer::enabled();
    drawing().trails().add(*this);
}

void TrailRenderer::disabled() {
    // Points kept from here would draw a streak if the object were enabled again elsewhere.
    clear();
    drawing().trails().remove(*this);
    Renderer::disabled();
}

}  // namespace engine
