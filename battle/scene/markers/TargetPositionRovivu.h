#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace QProject {

/// The point that zombies walk to: the ground under the player. Its object follows it. The scene has one;
/// without it the battle makes one.
class TargetPositionRovivu : public Component {
public:
    static Handle<TargetPositionRovivu> instance();

    static Vector3 Position() { return instance()->position; }
    static void SetPos(const Vector3& place);
    static Handle<SceneObject> getTarget() { return instance()->object(); }

    float radius = 1.5f;  ///< in which they stand around it

    void started() override { Follow(); }
    void frame() override { Follow(); }

private:
    void Follow();
    Vector3 position;
};

}  // namespace QProject
