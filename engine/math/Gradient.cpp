/*
 * Blends colour and alpha separately, each along its own list of keys that the constructor sorts
 * by time, and joins the two results.
 */
#include "engine/math/Gradient.h"

#include <algorithm>

namespace engine {
namespace {

template <class Key>
void sortByTime(std::vector<Key>& keys) {
    std::stable_sort(keys.begin(), keys.end(), [](const Key& a, const Key& b) { return a.time < b.time; });
}

/// Blends the two keys around a time; beyond the ends the last one holds.
template <class Key, class Value>
Value valueAt(const std::vector<Key>& keys, Value Key::*value, float time, Value without) {
    if (keys.empty()) return without;
    // The first key later than `time`. Of keys at the same time the last one wins, which makes a
    // hard change and keeps the divisor below above 0.
    const auto next = std::find_if(keys.begin(), keys.end(), [=](const Key& key) { return time < key.time; });
    if (next == keys.begin()) return keys.front().*value;
    if (next == keys.end()) return keys.back().*value;
    const Key& from = *(next - 1);
    return lerp(from.*value, (*next).*value, (time - from.time) / (next->time - from.time));
}

}  // namespace

Gradient::Gradient(std::vector<ColorKey> colors, std::vector<AlphaKey> alphas)
    : colors_(std::move(colors)), alphas_(std::move(alphas)) {
    sortByTime(colors_);
    sortByTime(alphas_);
}

Color Gradient::evaluate(float time) const {
    // The alpha blended from the colour keys is replaced here.
    return valueAt(colors_, &ColorKey::color, time, Color::white())
        .withAlpha(valueAt(alphas_, &AlphaKey::alpha, time, 1.0f));
}

}  // namespace engine
