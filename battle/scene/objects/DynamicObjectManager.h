#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace QProject {

/// How one thing of a scene stands in battles that use its moving things.
struct DynamicObjectBehavior {
    Handle<SceneObject> obj;
    bool isActive = false;
    bool isUpdatePosition = false, isUpdateRotation = false;
    Vector3 Position, Rotation;  ///< in the axes of its parent, in degrees
    bool isEnableCollider = false;
};

/// The scenery that differs from battle to battle.
class DynamicObjectManager : public Component {
public:
    List<DynamicObjectBehavior> dynamicObjects;
    void UpdateObjectBehavior() const;
};

}  // namespace QProject
