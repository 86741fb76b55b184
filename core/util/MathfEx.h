#pragma once

#include "engine/math/Segments.h"

namespace GFramework {

/// Distances for the quick hit tests.
struct MathfEx {
    static bool Approx(const engine::Vector3& a, const engine::Vector3& b, float range) {
        return engine::squaredDistance(a, b) < range * range;
    }
    /// `closestPoint` says where the segment is nearest: 1 and 2 its ends, 4 between them.
    static float SqrDistancePointToSegment(const engine::Vector3& point, const engine::Vector3& lineP1,
                                           const engine::Vector3& lineP2, int& closestPoint);
    static engine::SegmentGap SqrDistanceSegmentToSegment(const engine::Vector3& start1,
                                                          const engine::Vector3& end1,
                                                          const engine::Vector3& start2,
                                                          const engine::Vector3& end2) {
        return engine::closestPoints(start1, end1, start2, end2);
    }
};

/// Of angles in radians.
struct SinCosTable {
    static float Sin(float radians);
    static float Cos(float radians);
};

/// Rounds to thousandths, a hair upwards, so that sums of floats come out as they were meant.
struct FixRound {
    static float Round(float value);
    static engine::Vector2 Round(const engine::Vector2& value) { return {Round(value.x), Round(value.y)}; }
    static engine::Vector3 Round(const engine::Vector3& value) {
        return {Round(value.x), Round(value.y), Round(value.z)};
    }
};

}  // namespace GFramework
