/*
 * Shifts an item by a time-based offset that wraps at length.
 */
#include "ui/widgets/effects/ScrollBackGround.h"

#include <cmath>

#include "core/TimeScaleManager.h"
#include "engine/object/Describe.h"

namespace QProject {

void ScrollBackGround::frame() {
    if (length <= 0) return;
    const float passes = speed * TimeScaleManager::ScaledTime() / float(length);
    // Speed 50, length 200, time 5: 1.25 passes, so 50 units. floor() keeps the offset from going
    // negative when speed is.
    item->setLocalPosition(initPos + Vector3{(passes - std::floor(passes)) * float(length), 0, 0});
}

DESCRIBE(ScrollBackGround, Component) {
    FIELDS(item, length, speed);
}

}  // namespace QProject
