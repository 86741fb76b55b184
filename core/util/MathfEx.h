#pragma once

#include "engine/math/Segments.h"

namespace GFramework {

/// Angles, and distances for the quick hit tests.
struct MathfEx {
    static constexpr float PI = engine::kPi, HALF_PI = PI / 2, TWO_PI = PI * 2;
    static constexpr float DEGREE_PER_PI = engine::kDegreesPerRadian;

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

/// Of angles in radians, read from tables with an entry for each tenth of a degree: that at the angle or
/// just before it.
struct SinCosTable {
    static constexpr int TABLE_SIZE = 3600;
    static constexpr float TABLE_CONSTANT = TABLE_SIZE / MathfEx::TWO_PI;  ///< entries per radian

    static float Sin(float radians);
    static float Cos(float radians);
};

/// Rounds to thousandths, a hair upwards, so that sums of floats come out as they were meant.
struct FixRound {
    struct FloatValue {
        static float Round(float value);
    };
    struct Vector3Value {
        static engine::Vector3 Round(const engine::Vector3& value) {
            return {FloatValue::Round(value.x), FloatValue::Round(value.y), FloatValue::Round(value.z)};
        }
    };
    struct Vector2Value {
        static engine::Vector2 Round(const engine::Vector2& value) {
            return {FloatValue::Round(value.x), FloatValue::Round(value.y)};
        }
    };
};

}  // namespace GFramework
