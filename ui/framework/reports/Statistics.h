#pragma once

#include "engine/base/List.h"

namespace Wrenkit {

/// Puts values into groups, so that statistics have few different ones.
class Statistics {
public:
    /// The highest level that is not above the value, 0 below all of them. They are given in rising order.
    static int GroupingValue(int value, const engine::List<int>& playTimeGroupLevels);
    /// Cut toward zero to a multiple of the step; a step of 0 gives 0.
    static int GroupWithStep(int value, int groupingStep);
};

}  // namespace Wrenkit
