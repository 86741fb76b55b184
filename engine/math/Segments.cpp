#include "engine/math/Segments.h"

namespace engine {
namespace {

/// Where on the way from `start` along `way` a point is nearest, 0 to 1.
float partOfWay(Vector3 start, Vector3 way, Vector3 point) {
    const float size = dot(way, way);
    return size > 0.0f ? clamp01(dot(point - start, way) / size) : 0.0f;
}

}  // namespace

Vector3 closestPoint(Vector3 start, Vector3 end, Vector3 point) {
    const Vector3 way = end - start;
    return start + way * partOfWay(start, way, point);
}

SegmentGap closestPoints(Vector3 firstStart, Vector3 firstEnd, Vector3 secondStart, Vector3 secondEnd) {
    const Vector3 first = firstEnd - firstStart;
    const Vector3 second = secondEnd - secondStart;
    const Vector3 between = firstStart - secondStart;
    const float a = dot(first, first);
    const float b = dot(first, second);
    const float c = dot(second, second);

    // Start where the endless lines come closest. Parallel ones do so everywhere, a point has no line.
    constexpr float kParallel = 1e-6f;  // of the squared sine between them; below it is rounding
    const float slant = a * c - b * b;
    float onFirst = 0.0f;
    if (slant > kParallel * a * c) {
        onFirst = clamp01((b * dot(second, between) - c * dot(first, between)) / slant);
    }

    // Then let each end settle to what is nearest to the other.
    const Vector3 nearSecond =
        secondStart + second * partOfWay(secondStart, second, firstStart + first * onFirst);
    const Vector3 nearFirst = firstStart + first * partOfWay(firstStart, first, nearSecond);
    return {squaredDistance(nearFirst, nearSecond), nearFirst, nearSecond};
}

}  // namespace engine
