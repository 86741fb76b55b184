/*
 * Reduces numbers to a few group values, by levels or by a step.
 */
#include "ui/framework/reports/Statistics.h"

#include <cstdint>

namespace Wrenkit {

int Statistics::GroupingValue(int value, const engine::List<int>& playTimeGroupLevels) {
    for (int i = playTimeGroupLevels.size() - 1; i >= 0; --i) {
        if (playTimeGroupLevels[i] <= value) return playTimeGroupLevels[i];
    }
    return 0;
}

int Statistics::GroupWithStep(int value, int groupingStep) {
    if (groupingStep == 0) return 0;
    // In 64 bits the lowest int divided by -1 does not overflow.
    return int(std::int64_t(value) / groupingStep * groupingStep);
}

}  // namespace Wrenkit
