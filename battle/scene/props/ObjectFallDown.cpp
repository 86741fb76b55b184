/*
 * Lowers its object in two timed phases, both counted from the moment it is enabled: Fall brings
 * it down by Distance at a steady rate, then Sink eases it one unit deeper. Both write the whole
 * local position, and Sink runs second, so where they overlap its value wins.
 */
#include "battle/scene/props/ObjectFallDown.h"

#include <algorithm>

#include "engine/base/Easing.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"

namespace QProject {

void ObjectFallDown::enabled() {
    currentTime = currentTimeDisable = 0;
    delay = Delay;
    delayDisable = DelayDisable;
    object().setLocalPosition({});
}

void ObjectFallDown::frame() {
    Fall(clock().deltaTime());
    Sink(clock().deltaTime());
}

void ObjectFallDown::Fall(float delta) {
    if (delay > 0) delay -= delta;
    if (delay > 0 || currentTime >= Duration) return;
    currentTime += delta;
    object().setLocalPosition({0, -Distance * std::min(currentTime / Duration, 1.0f), 0});
}

void ObjectFallDown::Sink(float delta) {
    constexpr float kDepth = 1;
    // With DelayDisable 3 and DurationTotal 5 the sinking lasts 2 seconds. If nothing is left, the
    // check below returns before the division.
    const float lasts = DurationTotal - DelayDisable;
    if (delayDisable > 0) delayDisable -= delta;
    if (delayDisable > 0 || currentTimeDisable >= lasts) return;
    currentTimeDisable += delta;
    const float share = ease(Easing::InSine, std::min(currentTimeDisable / lasts, 1.0f));
    object().setLocalPosition({0, -Distance - kDepth * share, 0});
}

DESCRIBE(ObjectFallDown, Component) {
    FIELDS(Delay, Duration, Distance, DelayDisable, DurationTotal);
}

}  // namespace QProject
