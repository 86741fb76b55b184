/*
 * Slides its object along its forward direction and back until Open starts both door halves and
 * switches the object off.
 */
#include "battle/scene/objects/ObjTrainDoor.h"

#include <cmath>

#include "battle/weapons/ammunition/HandleKey.h"
#include "core/TimeScaleManager.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/tween/TweenComponent.h"

namespace QProject {

void ObjTrainDoor::Open() {
    log::info("door was opened");
    TweenDoor1->setEnabled(true);
    TweenDoor2->setEnabled(true);
    object().setActive(false);
}

void ObjTrainDoor::frame() {
    const float step = speed * TimeScaleManager::ScaleDeltaTime();
    object().move(object().forward() * step);
    movedistance += step;
    // The way is negative while speed is, hence the absolute value. At the default speed and
    // distance it turns after about a second.
    if (std::abs(movedistance) <= distance) return;
    movedistance = 0;
    speed = -speed;
}

DESCRIBE(ObjTrainDoor, Component) {
    FIELDS(TweenDoor1, TweenDoor2, speed, distance);
    OPERATIONS(Open);
}

}  // namespace QProject
