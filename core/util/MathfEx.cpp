/*
 * Measures a point against a segment, looks up sines and cosines, and rounds floats to
 * thousandths. Sin and Cos share one pair of tables, filled on the first call and only read
 * afterwards.
 */
#include "core/util/MathfEx.h"

#include <cmath>

#include "engine/base/Numbers.h"

namespace GFramework {

float MathfEx::SqrDistancePointToSegment(const engine::Vector3& point, const engine::Vector3& lineP1,
                                         const engine::Vector3& lineP2, int& closestPoint) {
    const engine::Vector3 line = lineP2 - lineP1;
    const float along = dot(point - lineP1, line);
    // Compares with the squared length to save a division: on a segment 2 long, `along` runs from
    // 0 to 4, so 3 gives 4. A segment without length gives 1.
    closestPoint = along <= 0 ? 1 : along >= line.squaredLength() ? 2 : 4;
    return squaredDistance(point, engine::closestPoint(lineP1, lineP2, point));
}

namespace {

struct Waves {
    float sinTable[SinCosTable::TABLE_SIZE];
    float cosTable[SinCosTable::TABLE_SIZE];

    Waves() {
        constexpr float kStep = MathfEx::TWO_PI / SinCosTable::TABLE_SIZE;
        float angle = 0;
        for (int i = 0; i < SinCosTable::TABLE_SIZE; ++i, angle += kStep) {
            sinTable[i] = float(std::sin(double(angle)));
            cosTable[i] = float(std::cos(double(angle)));
        }
    }
};

const Waves& TheWaves() {
    static const Waves waves;
    return waves;
}

int EntryOf(float radians) {
    // A negative angle leaves a negative remainder, which must be wrapped before it can index the
    // table: -0.5 gives -286, then 3314.
    const int entry = int(radians * SinCosTable::TABLE_CONSTANT) % SinCosTable::TABLE_SIZE;
    return entry < 0 ? entry + SinCosTable::TABLE_SIZE : entry;
}

}  // namespace

float SinCosTable::Sin(float radians) {
    return TheWaves().sinTable[EntryOf(radians)];
}
float SinCosTable::Cos(float radians) {
    return TheWaves().cosTable[EntryOf(radians)];
}

float FixRound::FloatValue::Round(float value) {
    constexpr float kHair = 0.00001f;
    return float(engine::roundEven(double(value + kHair), 3));
}

}  // namespace GFramework
