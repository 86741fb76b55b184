/*
 * Samples a path at even fractions into two lists and answers by blending neighbouring samples.
 * CalculateSegments has to run before a position or orientation is asked for, and again after the
 * path changes; GetLength asks the path itself.
 */
#include "battle/scene/routes/QRoute.h"

#include <algorithm>

#include "engine/object/Describe.h"
#include "engine/path/Path.h"

namespace QProject {

namespace {

template <class Sample>
Sample BetweenSamples(const List<Sample>& samples, float t) {
    const int segments = samples.size() - 1;
    // With 33 samples, t = 0.51 gives 16.32: 32% of the way from sample 16 to 17.
    const float place = float(segments) * clamp01(t);
    const int before = int(place);
    // At t = 1 there is no next sample to blend with.
    if (before >= segments) return samples.last();
    return lerp(samples[before], samples[before + 1], place - float(before));
}

}  // namespace

void QRoute::created() {
    if (!spline) spline = object().component<Path>();
}

void QRoute::CalculateSegments() {
    positions.clear();
    orientations.clear();
    if (!spline) return;
    const int segments = std::max(numSegments, 1);
    for (int i = 0; i <= segments; ++i) {
        const float fraction = float(i) / float(segments);
        positions.add(spline->positionAt(fraction));
        orientations.add(spline->rotationAt(fraction));
    }
}

Vector3 QRoute::GetPositionOnRoute(float t) const {
    return BetweenSamples(positions, t);
}

Quaternion QRoute::GetOrientationOnRoute(float t) const {
    return BetweenSamples(orientations, t);
}

float QRoute::GetLength() const {
    return spline->length();
}

DESCRIBE(QRoute, Component) {
    FIELDS(spline, numSegments);
}

}  // namespace QProject
