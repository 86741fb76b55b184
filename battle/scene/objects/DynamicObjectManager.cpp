/*
 * Puts the listed scene objects into their authored state in one pass. Values are set and not
 * added, so running it again gives the same result. Entries without an object are passed over.
 */
#include "battle/scene/objects/DynamicObjectManager.h"

#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"

namespace QProject {

void DynamicObjectManager::UpdateObjectBehavior() const {
    for (const DynamicObjectBehavior& one : dynamicObjects) {
        if (!one.obj) continue;
        one.obj->setActive(one.isActive);
        if (one.isUpdatePosition) one.obj->setLocalPosition(one.Position);
        if (one.isUpdateRotation) one.obj->setLocalEulerAngles(one.Rotation);
        // This one has no flag like those of position and rotation: an entry left at its default
        // switches the box off.
        if (const auto box = one.obj->component<BoxCollider>()) box->setEnabled(one.isEnableCollider);
    }
}

DESCRIBE(DynamicObjectBehavior) {
    FIELDS(obj, isActive, isUpdatePosition, Position, isUpdateRotation, Rotation, isEnableCollider);
}
DESCRIBE(DynamicObjectManager, Component) {
    FIELDS(dynamicObjects);
}

}  // namespace QProject
