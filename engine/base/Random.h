#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <utility>

#include "engine/math/Vector2.h"
#include "engine/math/Vector3.h"

namespace engine {

/// A stream of random numbers. The same seed gives the same numbers on every machine. Each call draws once,
/// whatever it answers, unless it says otherwise.
class Random {
public:
    explicit Random(std::uint64_t seed) : state_(seed) {}

    /// A generator made from this goes on with the same numbers.
    std::uint64_t state() const { return state_; }

    /// `from` can come up, `to` cannot unless both are the same.
    int range(int from, int to);
    /// Both ends can come up.
    float range(float from, float to);
    /// 0 to count - 1; 0 when there is nothing to choose from.
    int below(int count) { return range(0, count > 0 ? count : 0); }
    int nonNegative();
    float unit();          ///< 0 to 1, both included
    float unitBelowOne();  ///< 0 to 1 without 1 itself

    // Evenly spread. These three draw until a point fits.
    Vector2 insideUnitCircle();
    Vector3 insideUnitSphere();
    Vector3 onUnitSphere();

    /// Any element, or an empty value when there is none.
    template <class List>
    typename List::value_type pick(const List& list) {
        const std::size_t index = static_cast<std::size_t>(below(static_cast<int>(list.size())));
        return list.empty() ? typename List::value_type{} : list[index];
    }

    /// Puts a list into any order, each as likely as the others. Draws once for each element but the first.
    template <class List>
    void shuffle(List& list) {
        using std::swap;
        for (int last = static_cast<int>(list.size()) - 1; last > 0; --last) {
            swap(list[static_cast<std::size_t>(last)], list[static_cast<std::size_t>(below(last + 1))]);
        }
    }

    /// The index of an element, each as likely as its weight says; -1 when there is no weight at all.
    template <class List>
    int weighted(const List& weights) {
        return weighted(weights, [](const auto& weight) { return weight; });
    }

    /// The same for rows that hold their weight: weighted(rows, [](const Row& row) { return row.rate; }).
    template <class List, class WeightOf>
    int weighted(const List& rows, WeightOf weightOf) {
        double total = 0.0;
        for (const auto& row : rows) total += weightOf(row) > 0 ? weightOf(row) : 0;

        const double drawn = fraction() * total;
        double sum = 0.0;
        int index = 0;
        int found = -1;
        for (const auto& row : rows) {
            if (weightOf(row) > 0) {
                found = index;
                sum += weightOf(row);
                if (drawn < sum) break;
            }
            ++index;
        }
        return found;
    }

    /// A name for something that must never meet its like: 32 small hexadecimal digits. Draws twice; its
    /// generator should serve nothing else.
    std::string identifier();

private:
    std::uint64_t next();
    double fraction();  // 0 to 1 without 1, finer than a float can hold

    std::uint64_t state_;
};

/// The two streams of the session: the one that everything may draw from, and the game's own.
Random& sharedRandom();
Random& gameRandom();

}  // namespace engine
