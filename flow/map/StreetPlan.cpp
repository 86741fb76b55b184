/*
 * Finds the shortest way along a city's streets between two places and returns it as street
 * indexes, in order from start to goal. Both places are first moved to their nearest corner.
 * Streets can be walked in both directions.
 */
#include "flow/map/StreetPlan.h"

#include <limits>
#include <utility>

namespace QProject {

StreetPlan::StreetPlan(List<Vector2> corners, List<Street> streets)
    : corners(std::move(corners)), streets(std::move(streets)) {}

// Needs at least one corner, which WayBetween checks before it calls. Of two equally near corners
// the lower index wins.
int StreetPlan::CornerAt(Vector2 place) const {
    int nearest = 0;
    for (int i = 1; i < corners.size(); ++i) {
        if ((corners[i] - place).length() < (corners[nearest] - place).length()) nearest = i;
    }
    return nearest;
}

/// Lengths spread from the end over all streets, until none gets shorter; then each street that leads down is
/// on the way.
List<int> StreetPlan::WayBetween(Vector2 from, Vector2 to) const {
    List<int> way;
    if (corners.empty()) return way;
    const auto lengthOf = [&](const Street& street) {
        return (corners[street.from] - corners[street.to]).length();
    };
    List<float> left = List<float>::filled(corners.size(), std::numeric_limits<float>::infinity());
    left[CornerAt(to)] = 0;
    for (bool isShorter = true; isShorter;) {
        isShorter = false;
        for (const Street& street : streets) {
            const float length = lengthOf(street);
            for (const auto& [here, there] :
                 {std::pair(street.from, street.to), std::pair(street.to, street.from)}) {
                // An equal length is no gain, which lets the rounds come to an end. With 5 left
                // there and a street of 3, a corner at 10 drops to 8; one at 8 stays.
                if (left[there] + length >= left[here]) continue;
                left[here] = left[there] + length;
                isShorter = true;
            }
        }
    }

    int corner = CornerAt(from);
    while (left[corner] > 0) {
        const int street = streets.findIndex([&](const Street& one) {
            // -1 marks a street that doesn't touch this corner, and is tested before it could be
            // used as an index.
            const int next = one.from == corner ? one.to : one.to == corner ? one.from : -1;
            return next >= 0 && left[next] + lengthOf(one) == left[corner];
        });
        if (street < 0) break;  // no street leads there
        way.add(street);
        // The street may have been entered at either end, so the way goes on at the other one.
        corner = streets[street].from == corner ? streets[street].to : streets[street].from;
    }
    return way;
}

}  // namespace QProject
