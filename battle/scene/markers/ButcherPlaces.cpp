/*
 * Gives access to the places a butcher uses, through the first instance the world finds of each
 * component, and checks whether a position is at a shooting place.
 */
#include "battle/scene/markers/ButcherPlaces.h"

#include "engine/object/Describe.h"
#include "engine/object/World.h"

namespace QProject {

Handle<ButcherMovement> ButcherMovement::instance() {
    return world().first<ButcherMovement>();
}

void ButcherMovement::created() {
    if (instance().get() != this) destroy(&object());
}

Handle<ButcherPositionManager> ButcherPositionManager::instance() {
    return world().first<ButcherPositionManager>();
}

void ButcherPositionManager::created() {
    if (instance().get() != this) destroy(&object());
}

bool ButcherPositionManager::IsAtPos(const Vector3& position, int index) const {
    // The index counts from 0 and must be in the list. A distance of exactly 1 is already too far.
    return distance(position, GunAttackPos[index]->position()) < 1;
}

DESCRIBE(ButcherMovement, Component) {
    FIELDS(BeginAppearPos, AppearPos, HidePos, ShowAfterPos);
}
DESCRIBE(ButcherPositionManager, Component) {
    FIELDS(AppearPos, GunAttackPos, MovingCheckPoint, DrewBackDir, Target);
}

}  // namespace QProject
