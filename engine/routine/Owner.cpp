/*
 * Finds the scene object an owner stands for, and tests whether it lies under another.
 */
#include "engine/routine/Owner.h"

#include "engine/object/Component.h"

namespace engine {

const SceneObject* Owner::placeOf(const Handle<Object>& thing) {
    const Object* owner = thing.get();
    const auto* component = dynamic_cast<const Component*>(owner);
    return component ? &component->object() : dynamic_cast<const SceneObject*>(owner);
}

// The test of thing_ must come before place_ is followed, which is a bare pointer.
bool Owner::isBelow(const SceneObject& root) const {
    return place_ && thing_ && place_->isChildOf(root);
}

}  // namespace engine
