/*
 * Turns its object from the heading it has when `Play` is called to the level direction of a
 * point. `frame` blends the two by the share of time passed, then stops itself.
 */
#include "zombies/normal/RotateToTarget.h"

#include "engine/object/Describe.h"
#include "zombies/RovivuBase.h"
#include "zombies/normal/Leap.h"

namespace QProject {

void RotateToTarget::Play(const Vector3& point, float seconds) {
    cacheForward = object().forward();
    desForward = (point - object().position()).withY(0).normalized();
    timeRotate = seconds;
    counter = 0;
    setEnabled(true);
}

void RotateToTarget::frame() {
    counter += object().component<RovivuBase>()->OwnDeltaTime();
    if (counter >= timeRotate) setEnabled(false);
    object().setForward(lerp(cacheForward, desForward, ShareOf(counter, timeRotate)));
}

DESCRIBE(RotateToTarget, Component) {}

}  // namespace QProject
