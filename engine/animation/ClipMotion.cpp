/*
 * Finds, in each row of key times, the key at or before a moment and the share of the way to the
 * next.
 */
#include "engine/animation/ClipMotion.h"

#include <algorithm>

namespace engine {

void ClipMotion::seek(float time, std::vector<KeyPlace>& places) const {
    places.resize(times.size());
    for (std::size_t i = 0; i < times.size(); ++i) {
        const std::vector<float>& row = times[i];
        const int last = static_cast<int>(row.size()) - 2;  // the last key that has another after it
        int key = std::min(places[i].key, last);
        // Time went back, as when a clip loops, so the search starts over.
        if (time < row[std::size_t(key)]) key = 0;
        while (key < last && row[std::size_t(key) + 1] <= time) ++key;
        const float from = row[std::size_t(key)];
        const float to = row[std::size_t(key) + 1];
        // Between keys at 1 and 3, time 1.5 gives 0.25.
        places[i] = {key, time <= from ? 0.0f : time < to ? (time - from) / (to - from) : 1.0f};
    }
}

}  // namespace engine
