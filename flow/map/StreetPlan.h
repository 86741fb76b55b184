#pragma once

#include "core/Game.h"
#include "engine/math/Vector2.h"

namespace QProject {

/// Runs from one corner of the plan to another.
struct Street {
    int from = 0, to = 0;
};

/// The main streets of a city, and the ways along them.
class StreetPlan {
public:
    StreetPlan(List<Vector2> corners, List<Street> streets);

    /// Numbers of the streets on the shortest way between the corners that are nearest to two places.
    List<int> WayBetween(Vector2 from, Vector2 to) const;

private:
    int CornerAt(Vector2 place) const;

    List<Vector2> corners;
    List<Street> streets;
};

}  // namespace QProject
