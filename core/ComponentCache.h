#pragma once

#include "core/Game.h"
#include "engine/object/SceneObject.h"
#include "engine/physics/Collider.h"

namespace QProject {

/// Finds the owner of a collider for the hits of shots. The layer's own look-up is quick enough, and it never
/// answers something that was destroyed, so nothing is remembered here.
template <class T>
class ComponentCache {
public:
    Handle<T> GetComponent(const Handle<SceneObject>& object) const {
        return object ? object->component<T>() : nullptr;
    }
    /// On the collider's object, or the nearest one above.
    Handle<T> GetComponent(const Handle<Collider>& collider) const { return GetComponentInParent(collider); }
    Handle<T> GetComponentInParent(const Handle<SceneObject>& object) const {
        return object ? object->componentUpwards<T>() : nullptr;
    }
    Handle<T> GetComponentInParent(const Handle<Collider>& collider) const {
        return collider ? collider->object().componentUpwards<T>() : nullptr;
    }
};

/// A component that is added when it is missing.
struct MonoUtil {
    template <class T>
    static Handle<T> GetOrAddComponent(const Handle<SceneObject>& object) {
        return object->getOrAdd<T>();
    }
};

}  // namespace QProject
