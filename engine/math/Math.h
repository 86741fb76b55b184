#pragma once

namespace engine {

inline constexpr float kPi = 3.14159274f;
inline constexpr float kRadiansPerDegree = kPi / 180.0f;
inline constexpr float kDegreesPerRadian = 180.0f / kPi;

/// Two vectors, colours or sizes are the same when their squared distance is below this.
inline constexpr float kSameSquaredDistance = 1e-10f;

/// Vectors up to this length have no direction.
inline constexpr float kShortestDirection = 1e-5f;

/// <cmath> is among the heaviest standard headers and nearly every file includes the vectors.
inline float squareRoot(float value) {
    return __builtin_sqrtf(value);
}

/// Holds `value` between two bounds. Where they cross, a value below both becomes the lowest.
template <class Number>
constexpr Number clamp(Number value, decltype(Number{}) lowest, decltype(Number{}) highest) {
    return value < lowest ? lowest : value > highest ? highest : value;
}

/// Holds `value` between 0 and 1; not-a-number gives 0.
constexpr float clamp01(float value) {
    return value > 0.0f ? (value < 1.0f ? value : 1.0f) : 0.0f;
}
constexpr double clamp01(double value) {
    return value > 0.0 ? (value < 1.0 ? value : 1.0) : 0.0;
}

/// The value a part `t` of the way from `from` to `to`, for any `t`: easings that overshoot need it.
constexpr float mix(float from, float to, float t) {
    return from + (to - from) * t;
}
constexpr double mix(double from, double to, double t) {
    return from + (to - from) * t;
}

/// Like mix(), with `t` held between 0 and 1.
constexpr float lerp(float from, float to, float t) {
    return mix(from, to, clamp01(t));
}
constexpr double lerp(double from, double to, double t) {
    return mix(from, to, clamp01(t));
}

/// Where `value` lies between `from` and `to`, 0 to 1; 0 when both are the same.
constexpr float inverseLerp(float from, float to, float value) {
    return from == to ? 0.0f : clamp01((value - from) / (to - from));
}

/// Goes from `from` towards `to` by at most `step` and never past it.
constexpr float moveTowards(float from, float to, float step) {
    const float way = to - from;
    if ((way < 0.0f ? -way : way) <= step) return to;
    return way < 0.0f ? from - step : from + step;
}

/// The same to the last bit. The == of vectors, colours and rotations allows for rounding.
template <class Value>
bool sameBits(const Value& a, const Value& b) {
    return __builtin_memcmp(&a, &b, sizeof(Value)) == 0;
}

/// Differ by no more than rounding: below a millionth of the larger one.
bool approximately(float a, float b);

/// Wraps `value` into [0, length); 0 for a length of 0.
float repeat(float value, float length);

/// Runs from 0 to `length` and back again as `value` grows.
float pingPong(float value, float length);

/// The shortest turn in degrees from one heading to another, -180 to 180.
float deltaAngle(float from, float to);

/// Blends headings in degrees the shorter way round.
float lerpAngle(float from, float to, float t);

}  // namespace engine
