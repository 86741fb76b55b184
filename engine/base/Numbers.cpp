/*
 * Rounds real numbers with std::nearbyint, whose halves go to even in the default rounding mode,
 * and passes remainders and powers on to the C library.
 */
#include "engine/base/Numbers.h"

#include <cmath>

#include "engine/base/Error.h"

namespace engine {

double roundEven(double value) {
    return std::nearbyint(value);
}
float roundEven(float value) {
    return std::nearbyint(value);
}

double roundEven(double value, int decimals) {
    constexpr double kPowers[] = {1e0, 1e1, 1e2,  1e3,  1e4,  1e5,  1e6,  1e7,
                                  1e8, 1e9, 1e10, 1e11, 1e12, 1e13, 1e14, 1e15};
    if (decimals < 0 || decimals > 15)
        throw ArgumentError("Rounding to " + std::to_string(decimals) + " decimals");
    constexpr double kNoDecimalsLeft = 1e16;  // so large a number is whole already
    // Written as a negation so that not-a-number returns here too, like the infinities.
    if (!(std::abs(value) < kNoDecimalsLeft)) return value;
    // 0.125 to 2 decimals: 12.5 becomes 12, which gives 0.12.
    return std::nearbyint(value * kPowers[decimals]) / kPowers[decimals];
}

// 250 with a unit of 100: 2.5 becomes 2, which gives 200.
double roundToMultiple(double value, double unit) {
    return std::nearbyint(value / unit) * unit;
}

// By 0 this gives not-a-number, while the whole-number template gives `a`.
float remainder(float a, float b) {
    return std::fmod(a, b);
}
double remainder(double a, double b) {
    return std::fmod(a, b);
}
float power(float base, float exponent) {
    return std::pow(base, exponent);
}
double power(double base, double exponent) {
    return std::pow(base, exponent);
}

}  // namespace engine
