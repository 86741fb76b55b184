/*
 * Checks the number helpers whose results are fixed where plain C++ leaves them undefined or
 * rounds differently: ties, conversions out of range, division by zero and overflow.
 */
#include "engine/base/Numbers.h"

#include <gtest/gtest.h>

#include <cmath>

#include "engine/base/Error.h"

using namespace engine;

namespace {

constexpr double kInfinity = std::numeric_limits<double>::infinity();
constexpr int kSmallest = std::numeric_limits<int>::min();
constexpr int kLargest = std::numeric_limits<int>::max();

}  // namespace

TEST(Numbers, RoundHalvesToTheEvenNeighbour) {
    EXPECT_EQ(roundEven(2.5), 2);
    EXPECT_EQ(roundEven(3.5f), 4);
    EXPECT_EQ(roundEven(-2.5), -2);
    EXPECT_EQ(roundEven(0.125, 2), 0.12);
    // The float sum lies slightly above 1.2345, so it is no tie and goes up.
    EXPECT_EQ(roundEven(1.23449f + 0.00001f, 3), 1.235);
    EXPECT_EQ(roundEven(1e300, 15), 1e300);
    EXPECT_TRUE(std::isnan(roundEven(std::nan(""), 2)));
    // 12.5 hundreds go to the even 12, and 13.5 below to the even 14.
    EXPECT_EQ(roundToMultiple(1250, 100), 1200);
    EXPECT_EQ(roundToMultiple(1350, 100), 1400);
    EXPECT_THROW(roundEven(1.0, 16), ArgumentError);
}

TEST(Numbers, CutToWholeNumbersWithinTheirRange) {
    EXPECT_EQ(toInt(3.99), 3);
    EXPECT_EQ(toInt(-3.99f), -3);
    EXPECT_EQ(toInt(2147483647.5), kLargest);
    EXPECT_EQ(toInt(-2147483648.5), kSmallest);
    EXPECT_EQ(toInt(1e20), kLargest);
    EXPECT_EQ(toInt(-1e20), kSmallest);
    // Positive infinity gives the smallest value too, unlike the finite 1e20, which stops at the
    // largest.
    for (const double odd : {std::nan(""), kInfinity, -kInfinity}) {
        EXPECT_EQ(toInt(odd), kSmallest);
        EXPECT_EQ(toLong(odd), std::numeric_limits<std::int64_t>::min());
        EXPECT_EQ(toUInt(odd), 0u);
        EXPECT_EQ(toLongOrZero(odd), 0);
    }
    EXPECT_EQ(toLong(9223372036854775808.0), std::numeric_limits<std::int64_t>::max());
    EXPECT_EQ(toULong(18446744073709551616.0), std::numeric_limits<std::uint64_t>::max());
    EXPECT_EQ(toUInt(-1.0), 0u);
}

TEST(Numbers, KeepLowBitsWhenNarrowed) {
    // Narrow types wrap instead of stopping at their limits: 70000 - 65536 = 4464, and 200 - 256 =
    // -56.
    EXPECT_EQ(toUShort(70000.0), 4464);
    EXPECT_EQ(toByte(-1.0), 255);
    EXPECT_EQ(toInt(std::int64_t{0x1'0000'0005}), 5);
    EXPECT_EQ(toSByte(200), -56);
}

TEST(Numbers, DivideByAnything) {
    EXPECT_EQ(divide(-7, 2), -3);
    EXPECT_EQ(remainder(-7, 2), -1);
    EXPECT_EQ(divide(7, 0), 0);
    // Quotient 0 and remainder 7 keep the rule that quotient times divisor plus remainder gives
    // the dividend.
    EXPECT_EQ(remainder(7, 0), 7);
    // The true quotient, 2^31, does not fit an int, and the plain division would be undefined.
    EXPECT_EQ(divide(kSmallest, -1), kSmallest);
    EXPECT_EQ(remainder(kSmallest, -1), 0);
    EXPECT_EQ(divide(std::int64_t{-8}, 2u), -4);
    EXPECT_EQ(engine::remainder(-7.5, 2.0), -1.5);
    EXPECT_EQ(engine::remainder(3.0f, 2.0f), 1.0f);  // the C function of that name gives -1
}

TEST(Numbers, TakePowersInThePrecisionOfTheBase) {
    EXPECT_EQ(power(1.1f, 2), std::pow(1.1f, 2.0f));
    EXPECT_NE(power(1.1, 2), power(1.1f, 2));
}
