#include "core/util/MathfEx.h"

#include <cmath>

#include "engine/base/Numbers.h"

namespace GFramework {

float MathfEx::SqrDistancePointToSegment(const engine::Vector3& point, const engine::Vector3& lineP1,
                                         const engine::Vector3& lineP2, int& closestPoint) {
    const engine::Vector3 line = lineP2 - lineP1;
    const float along = dot(point - lineP1, line);
    closestPoint = along <= 0 ? 1 : along >= line.squaredLength() ? 2 : 4;
    return squaredDistance(point, engine::closestPoint(lineP1, lineP2, point));
}

float SinCosTable::Sin(float radians) {
    return std::sin(radians);
}
float SinCosTable::Cos(float radians) {
    return std::cos(radians);
}

float FixRound::Round(float value) {
    constexpr float kHair = 0.00001f;
    return float(engine::roundEven(double(value + kHair), 3));
}

}  // namespace GFramework
