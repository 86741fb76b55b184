#pragma once

#include <concepts>
#include <cstdint>
#include <limits>

namespace engine {

// Rounding goes to the nearest number, halves to the even neighbour: 2.5 gives 2 and 3.5 gives 4.

double roundEven(double value);
float roundEven(float value);
double roundEven(double value, int decimals);       ///< 0 to 15 decimals
double roundToMultiple(double value, double unit);  ///< to whole hundreds with a unit of 100

/// A number as a `Whole`: whole numbers keep their low bits, others are cut towards zero. Beyond the range
/// they stop at its nearest end; not-a-number and both infinities give the smallest number there is.
template <std::integral Whole, class Number>
constexpr Whole toWhole(Number value) {
    if constexpr (std::integral<Number>) {
        return static_cast<Whole>(value);
    } else if constexpr (sizeof(Whole) < sizeof(std::int32_t)) {
        return static_cast<Whole>(toWhole<std::int32_t>(value));  // short ones take the low bits of that
    } else {
        using Limits = std::numeric_limits<Whole>;
        constexpr double kEnd = 2.0 * static_cast<double>(Limits::max() / 2 + 1);  // max() itself rounds up
        const double real = value;
        const bool isFinite = real - real == 0.0;
        if (!isFinite || real <= static_cast<double>(Limits::min())) return Limits::min();
        return real < kEnd ? static_cast<Whole>(real) : Limits::max();
    }
}

constexpr std::int8_t toSByte(auto value) {
    return toWhole<std::int8_t>(value);
}
constexpr std::uint8_t toByte(auto value) {
    return toWhole<std::uint8_t>(value);
}
constexpr std::int16_t toShort(auto value) {
    return toWhole<std::int16_t>(value);
}
constexpr std::uint16_t toUShort(auto value) {
    return toWhole<std::uint16_t>(value);
}
constexpr std::int32_t toInt(auto value) {
    return toWhole<std::int32_t>(value);
}
constexpr std::uint32_t toUInt(auto value) {
    return toWhole<std::uint32_t>(value);
}
constexpr std::int64_t toLong(auto value) {
    return toWhole<std::int64_t>(value);
}
constexpr std::uint64_t toULong(auto value) {
    return toWhole<std::uint64_t>(value);
}

/// For clocks, where a time that is not finite counts as none.
constexpr std::int64_t toLongOrZero(double value) {
    return value - value == 0.0 ? toLong(value) : 0;
}

/// Whole numbers whose quotient C++ forms without turning a negative one into a huge positive one.
template <class A, class B>
concept Divisible = std::integral<A> && std::integral<B> &&
    (std::signed_integral<decltype(A{} / B{})> || (std::unsigned_integral<A> && std::unsigned_integral<B>));

/// Cuts towards zero; by 0 gives 0.
template <class A, class B>
requires Divisible<A, B>
constexpr auto divide(A a, B b) -> decltype(a / b) {
    if (b == 0) return 0;
    if constexpr (std::signed_integral<B>) {
        if (b == -1) return -static_cast<decltype(a / b)>(a);  // smallest / -1 stays smallest
    }
    return a / b;
}

/// What divide() leaves over, with the sign of `a`; by 0 that is all of `a`.
template <class A, class B>
requires Divisible<A, B>
constexpr auto remainder(A a, B b) -> decltype(a % b) {
    if (b == 0) return a;
    if constexpr (std::signed_integral<B>) {
        if (b == -1) return 0;
    }
    return a % b;
}

// For real numbers the first one decides between single and double precision. Where C's own remainder, which
// is another, gets in the way, the compiler asks for engine::remainder.

float remainder(float a, float b);  ///< has the sign of `a`
double remainder(double a, double b);
float power(float base, float exponent);
double power(double base, double exponent);

}  // namespace engine
