#pragma once

#include <vector>

namespace engine {

/// A value at a time, with the slope in which the curve arrives and leaves. An infinite slope makes a step.
struct CurveKey {
    float time = 0.0f;
    float value = 0.0f;
    float inSlope = 0.0f;
    float outSlope = 0.0f;
};

/// A value over time, authored as keys: cubic between them; before the first and after the last the end
/// value holds. Without keys it is 0.
class Curve {
public:
    Curve() = default;
    explicit Curve(std::vector<CurveKey> keys);

    static Curve constant(float value);
    static Curve linear(float fromTime, float fromValue, float toTime, float toValue);
    static Curve easeInOut(float fromTime, float fromValue, float toTime, float toValue);

    float evaluate(float time) const;

    void add(CurveKey key);  ///< after the keys of the same time
    const std::vector<CurveKey>& keys() const { return keys_; }
    bool empty() const { return keys_.empty(); }
    float firstTime() const { return empty() ? 0.0f : keys_.front().time; }
    float lastTime() const { return empty() ? 0.0f : keys_.back().time; }

private:
    std::vector<CurveKey> keys_;  // in order of time
};

}  // namespace engine
