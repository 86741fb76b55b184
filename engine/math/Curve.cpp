/*
 * Evaluates a curve through keys that the constructor and `add` keep in order of time, which the
 * binary searches need. The factories only choose keys and slopes; `evaluate` does the blending.
 */
#include "engine/math/Curve.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

bool isEarlier(const CurveKey& a, const CurveKey& b) {
    return a.time < b.time;
}
bool isBefore(float time, const CurveKey& key) {
    return time < key.time;
}

}  // namespace

Curve::Curve(std::vector<CurveKey> keys) : keys_(std::move(keys)) {
    std::stable_sort(keys_.begin(), keys_.end(), isEarlier);
}

Curve Curve::constant(float value) {
    return Curve({{0.0f, value}});
}

Curve Curve::linear(float fromTime, float fromValue, float toTime, float toValue) {
    const float slope = fromTime == toTime ? 0.0f : (toValue - fromValue) / (toTime - fromTime);
    return Curve({{fromTime, fromValue, slope, slope}, {toTime, toValue, slope, slope}});
}

Curve Curve::easeInOut(float fromTime, float fromValue, float toTime, float toValue) {
    // The slopes stay 0, so the curve leaves and arrives flat.
    return Curve({{fromTime, fromValue}, {toTime, toValue}});
}

float Curve::evaluate(float time) const {
    if (keys_.empty()) return 0.0f;
    // The first key later than `time`: of several keys at one time the last counts, and `to` lies
    // later than `from`.
    const auto next = std::upper_bound(keys_.begin(), keys_.end(), time, isBefore);
    if (next == keys_.begin()) return keys_.front().value;
    if (next == keys_.end()) return keys_.back().value;

    const CurveKey& from = *(next - 1);
    const CurveKey& to = *next;
    // Must come before the cubic, where infinity times 0 would give not-a-number.
    if (std::isinf(from.outSlope) || std::isinf(to.inSlope)) return from.value;

    const float span = to.time - from.time;
    const float t = (time - from.time) / span;
    const float t2 = t * t;
    const float t3 = t2 * t;
    // Slopes are per unit of time while t runs from 0 to 1, hence `span`. From 0 to 10 with flat
    // ends, t = 0.25 gives 10 * 0.15625 = 1.5625.
    return from.value * (2.0f * t3 - 3.0f * t2 + 1.0f) + from.outSlope * span * (t3 - 2.0f * t2 + t) +
           to.value * (3.0f * t2 - 2.0f * t3) + to.inSlope * span * (t3 - t2);
}

void Curve::add(CurveKey key) {
    keys_.insert(std::upper_bound(keys_.begin(), keys_.end(), key, isEarlier), key);
}

}  // namespace engine
