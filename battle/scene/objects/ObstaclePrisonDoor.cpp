/*
 * Uses the base's tween for places instead of angles, so shakeeffect has to be one that moves the
 * door, within its parent.
 */
#include "battle/scene/objects/ObstaclePrisonDoor.h"

#include "engine/object/Describe.h"

namespace QProject {

void ObstaclePrisonDoor::GetAttackEffect() {
    Shake(object().localPosition(), object().localPosition() + moveDir);
}

void ObstaclePrisonDoor::Down() {
    Open(object().localPosition(), moveTarget, TimeOpen);
    ObstacleBase::Down();
}

DESCRIBE(ObstaclePrisonDoor, ObstacleBase) {
    FIELDS(moveDir, moveTarget, TimeOpen);
}

}  // namespace QProject
