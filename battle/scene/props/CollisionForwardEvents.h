#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Tells another object of its contacts: "MyOnCollisionEnter", with the collider that was met.
class CollisionForwardEvents : public Component {
public:
    Handle<SceneObject> Target;

    void contactBegan(const Contact& contact) override;
};

}  // namespace QProject
