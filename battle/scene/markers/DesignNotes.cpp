/*
 * Describes markers that hold authored places, distances and steps as plain data. The three kinds
 * of place add no fields to the list they inherit, and the step marker alone acts, when it is
 * created.
 */
#include "battle/scene/markers/DesignNotes.h"

#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(MarkedPlaces, Component) {
    FIELDS(SpawnPoint);
}
DESCRIBE(BarrelSpawnPoint, MarkedPlaces) {}
DESCRIBE(playerMovingPoint, MarkedPlaces) {}
DESCRIBE(sailorJumpPoint, MarkedPlaces) {}
DESCRIBE(NavMeshDistance, Component) {
    FIELDS(source, target, directDistance, groundDistance);
}
DESCRIBE(GetPositionInfo, Component) {}
DESCRIBE(GetPositionInfoRoute, Component) {}
DESCRIBE(GetStepInfo, Component) {
    FIELDS(logStep, stepIndex, positionX, positionY, positionZ, orientationY, orientationOffsetY,
           rotationLimitX, rotationLimitY, quickTurnL, quickTurnM, quickTurnR, playerPos, playerDir);
}

}  // namespace QProject
