/*
 * Turns trigger events into calls on the height controller of the zombie inside. The controller is
 * looked up on the collider's own object, and other colliders are ignored.
 */
#include "battle/scene/markers/MapHieghtController.h"

#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/physics/Collider.h"
#include "zombies/body/RovivuHieghtController.h"

namespace QProject {

void MapHieghtController::triggerEntered(Collider& other) {
    if (const auto zombie = other.object().component<RovivuHieghtController>()) zombie->ObjEnter(heightPlus);
}

void MapHieghtController::triggerStayed(Collider& other) {
    // Passes the height again, so a change to heightPlus reaches zombies already inside.
    if (const auto zombie = other.object().component<RovivuHieghtController>()) zombie->ObjStay(heightPlus);
}

void MapHieghtController::triggerLeft(Collider& other) {
    if (const auto zombie = other.object().component<RovivuHieghtController>()) zombie->ObjExit();
}

DESCRIBE(MapHieghtController, Component) {
    FIELDS(heightPlus);
}

}  // namespace QProject
