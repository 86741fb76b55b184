/*
 * Keeps a set of ids as a flat, sorted list of interval ends, two entries to an interval. Init
 * accepts a list in that form or rebuilds it; Add then keeps intervals apart by at least one
 * missing id. Lookups rely on this: a binary search counts the boundaries below an id, and an odd
 * count means that it lies inside an interval.
 */
#include "data/BattleCompleted.h"

#include <algorithm>
#include <limits>

#include "engine/base/Log.h"

namespace QProject {

namespace {

bool IsInOrder(const List<int>& boundaries) {
    if (boundaries.size() % 2 != 0) return false;
    for (int i = 0; i < boundaries.size(); i += 2) {
        if (boundaries[i] > boundaries[i + 1]) return false;
        // Touching intervals such as [1, 3, 4, 6] are refused too, as Add would have joined them.
        // The sum is in 64 bits because the largest int plus 1 would overflow.
        if (i > 0 && std::int64_t(boundaries[i - 1]) + 1 >= boundaries[i]) return false;
    }
    return true;
}

/// The same ids as proper intervals. A boundary without partner stands for itself.
List<int> PutInOrder(const List<int>& boundaries) {
    List<std::pair<int, int>> intervals;
    for (int i = 0; i < boundaries.size(); i += 2) {
        intervals.add(std::minmax({boundaries[i], boundaries[std::min(i + 1, boundaries.size() - 1)]}));
    }
    intervals.sort();
    List<int> ordered;
    for (const auto& [first, last] : intervals) {
        // Overlapping or touching intervals merge: [4, 6, 1, 3] is sorted to 1 to 3 and 4 to 6,
        // and ends as [1, 6].
        if (!ordered.empty() && std::int64_t(ordered.last()) + 1 >= first) {
            ordered.last() = std::max(ordered.last(), last);
        } else {
            ordered.add(first);
            ordered.add(last);
        }
    }
    return ordered;
}

}  // namespace

void BattleCompleted::Init(List<int> boundaries) {
    if (IsInOrder(boundaries)) {
        listVal = std::move(boundaries);
    } else {
        log::warning("The saved list of completed battles was damaged and has been put in order.");
        listVal = PutInOrder(boundaries);
    }
}

bool BattleCompleted::Add(int id) {
    int place;  // number of boundaries below the id; odd inside of an interval
    // In [1, 5, 8, 8] the id 3 has one boundary below it and is inside; 6 has two and is free.
    if (listVal.search(id, place) || place % 2 == 1) return false;

    const bool meetsLower = place > 0 && listVal[place - 1] == id - 1;
    const bool meetsUpper = place < listVal.size() && listVal[place] == id + 1;
    if (meetsLower && meetsUpper) {
        // The id fills the last gap between two intervals: 6 added to [1, 5, 7, 9] drops 5 and 7
        // and leaves [1, 9].
        listVal.removeRange(place - 1, 2);
    } else if (meetsLower) {
        listVal[place - 1] = id;
    } else if (meetsUpper) {
        listVal[place] = id;
    } else {
        // Goes in twice, as first and last id of a new interval. `place` is even here, so the
        // pairs after it stay aligned.
        listVal.insert(place, id);
        listVal.insert(place, id);
    }
    return true;
}

bool BattleCompleted::Contains(int id) const {
    int place;
    return listVal.search(id, place) || place % 2 == 1;
}

List<int> BattleCompleted::GetBattlesUnCompleted(int count) const {
    List<int> missing;
    const auto addFrom = [&](std::int64_t first, std::int64_t end) {
        for (std::int64_t id = first; id < end && missing.size() < count; ++id) missing.add(int(id));
    };
    // One past the largest int, so that this id can be listed as well; the loop counts in 64 bits
    // to reach the end without overflow.
    constexpr std::int64_t kEnd = std::int64_t(std::numeric_limits<int>::max()) + 1;
    if (listVal.empty()) addFrom(1, kEnd);
    for (int i = 1; i < listVal.size(); i += 2) {
        addFrom(std::int64_t(listVal[i]) + 1, i + 1 < listVal.size() ? listVal[i + 1] : kEnd);
    }
    return missing;
}

}  // namespace QProject
