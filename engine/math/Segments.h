#pragma once

#include "engine/math/Vector3.h"

namespace engine {

/// Where two lines of limited length come closest.
struct SegmentGap {
    float squaredDistance = 0.0f;
    Vector3 onFirst;
    Vector3 onSecond;
};

/// Either segment may be a single point.
SegmentGap closestPoints(Vector3 firstStart, Vector3 firstEnd, Vector3 secondStart, Vector3 secondEnd);

/// The point of a segment that is nearest to another point.
Vector3 closestPoint(Vector3 start, Vector3 end, Vector3 point);

}  // namespace engine
