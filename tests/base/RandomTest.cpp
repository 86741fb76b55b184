/*
 * Checks the random generator, first for exact repeatability and then for fair distribution. The
 * statistical tests draw tens of thousands of values from fixed seeds and compare counts with
 * their expected share within a tolerance, so a given generator passes or fails the same way on
 * each run. A change to the algorithm or to the number of draws per call can shift these results.
 */
#include "engine/base/Random.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <set>
#include <vector>

using namespace engine;

namespace {

/// How often each of `Count` values came up in many draws.
template <int Count, class Draw>
std::array<int, Count> tally(Draw draw, int draws = 60000) {
    std::array<int, Count> times{};
    // at() throws for a draw outside 0 to Count - 1, so the tally checks the range as well.
    for (int i = 0; i < draws; ++i) ++times.at(static_cast<std::size_t>(draw()));
    return times;
}

}  // namespace

TEST(Random, RepeatsWithTheSameSeedOnEveryMachine) {
    Random random(42);
    // These exact values pin the algorithm down; a different one would break every sequence
    // repeated from a seed.
    EXPECT_EQ(random.below(1000000), 741564);
    EXPECT_EQ(random.range(-5.0f, 5.0f), -3.40089607f);

    // A generator built from another's state continues its sequence.
    Random again(random.state());
    for (int i = 0; i < 5; ++i) EXPECT_EQ(random.nonNegative(), again.nonNegative());
}

TEST(Random, NeighbouringSeedsHaveNothingInCommon) {
    int seed = 0;
    // Every draw is the first one of a new seed, so weak mixing of seeds 0, 1, 2 and so on would
    // show as uneven counts.
    for (const int times : tally<10>([&] { return Random(static_cast<std::uint64_t>(seed++)).below(10); })) {
        EXPECT_NEAR(times, 6000, 400);
    }
}

TEST(Random, WholeRangesIncludeOnlyTheirStart) {
    Random random(1);
    for (const int times : tally<6>([&] { return random.range(-2, 4) + 2; })) EXPECT_NEAR(times, 10000, 500);
    // With the ends reversed the start still counts and the end does not: 5, 4 and 3, shifted to
    // 2, 1 and 0.
    for (const int times : tally<3>([&] { return random.range(5, 2) - 3; })) EXPECT_NEAR(times, 20000, 700);
    EXPECT_EQ(random.range(7, 7), 7);
    EXPECT_EQ(random.below(0), 0);
    EXPECT_EQ(random.below(-3), 0);

    constexpr int kSmallest = std::numeric_limits<int>::min();
    constexpr int kLargest = std::numeric_limits<int>::max();
    int negative = 0;
    // The width of this range does not fit an int, so a signed subtraction would overflow.
    for (int i = 0; i < 1000; ++i) negative += random.range(kSmallest, kLargest) < 0;
    EXPECT_NEAR(negative, 500, 80);
}

TEST(Random, RealRangesReachBothEnds) {
    Random random(2);
    EXPECT_EQ(random.range(0.3f, 0.3f), 0.3f);
    double sum = 0;
    for (int i = 0; i < 50000; ++i) {
        const float drawn = random.range(3.0f, -1.0f);
        EXPECT_TRUE(drawn >= -1.0f && drawn <= 3.0f);
        sum += drawn;
    }
    EXPECT_NEAR(sum / 50000, 1.0, 0.03);

    float lowest = 1, highest = 0, highestBelowOne = 0;
    // The exact ends are rare among floats, so the loop draws until both have come up, with a
    // limit that keeps it finite.
    for (int i = 0; i < 100'000'000 && !(lowest == 0 && highest == 1); ++i) {
        const float drawn = random.unit();
        lowest = std::min(lowest, drawn);
        highest = std::max(highest, drawn);
        highestBelowOne = std::max(highestBelowOne, random.unitBelowOne());
    }
    EXPECT_EQ(lowest, 0.0f);
    EXPECT_EQ(highest, 1.0f);
    EXPECT_LT(highestBelowOne, 1.0f);
}

TEST(Random, FillsDiscAndBallEvenly) {
    Random random(3);
    constexpr int kPoints = 40000;
    int innerDisc = 0, innerBall = 0;
    Vector3 sum;
    for (int i = 0; i < kPoints; ++i) {
        const float inDisc = random.insideUnitCircle().length();
        const float inBall = random.insideUnitSphere().length();
        EXPECT_LE(std::max(inDisc, inBall), 1.00001f);
        // Half the radius holds a quarter of the disc's area and an eighth of the ball's volume.
        // Drawing the radius evenly would crowd the centre.
        innerDisc += inDisc < 0.5f;
        innerBall += inBall < 0.5f;

        const Vector3 direction = random.onUnitSphere();
        EXPECT_NEAR(direction.length(), 1.0f, 1e-5f);
        sum += direction;
    }
    EXPECT_NEAR(innerDisc, kPoints / 4, 400);
    EXPECT_NEAR(innerBall, kPoints / 8, 350);
    EXPECT_LT(sum.length() / kPoints, 0.02f);
}

TEST(Random, ShufflesIntoEveryOrderAlike) {
    Random random(4);
    const auto orders = tally<6>([&] {
        std::vector<int> cards{0, 1, 2};
        random.shuffle(cards);
        // Numbers the six orders from 0 to 5: {2, 0, 1} gives 4 and {2, 1, 0} gives 5.
        return cards[0] * 2 + (cards[1] > cards[2]);
    });
    for (const int times : orders) EXPECT_NEAR(times, 10000, 500);
}

TEST(Random, PicksAnElementOrNone) {
    Random random(5);
    const std::vector<int> list{0, 1, 2, 3};
    for (const int times : tally<4>([&] { return random.pick(list); })) EXPECT_NEAR(times, 15000, 600);
    // An empty list yields the element type's default value, here a null pointer.
    EXPECT_EQ(random.pick(std::vector<const int*>{}), nullptr);
}

TEST(Random, PicksByWeight) {
    Random random(6);
    // Zero and negative weights count as nothing, so the total is 60 and 60000 draws give index 1
    // about 10000 hits.
    const std::vector<int> weights{0, 10, -5, 30, 20, 0};
    const auto times = tally<6>([&] { return random.weighted(weights); });
    EXPECT_EQ(times[0] + times[2] + times[5], 0);
    EXPECT_NEAR(times[1], 10000, 500);
    EXPECT_NEAR(times[3], 30000, 700);
    EXPECT_EQ(random.weighted(std::vector<float>{0.0f, 0.0f}), -1);
    EXPECT_EQ(random.weighted(std::vector<float>{}), -1);
}

TEST(Random, NamesAreUnique) {
    Random random(7);
    std::set<std::string> names;
    for (int i = 0; i < 1000; ++i) names.insert(random.identifier());
    EXPECT_EQ(names.size(), 1000u);
    EXPECT_EQ(names.begin()->size(), 32u);
    EXPECT_EQ(names.begin()->find_first_not_of("0123456789abcdef"), std::string::npos);
}
