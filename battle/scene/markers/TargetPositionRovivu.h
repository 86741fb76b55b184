#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace QProject {

/// The point that zombies walk to: the ground under the player. Its object follows it. The scene has one;
/// without it the battle makes one.
class TargetPositionRovivu : public Component {
public:
    static constexpr float INCLINED_MAP_RADIUS = 2.5f, DEFAULT_MAP_RADIUS = 1.5f;

    static Handle<TargetPositionRovivu> instance();

    static Vector3 Position() { return instance()->position; }
    static Vector3 PlayerStartPos();  ///< where the player is
    static void SetPos(const Vector3& place);
    static Handle<SceneObject> getTarget() { return instance()->object(); }

    float radius = DEFAULT_MAP_RADIUS;  ///< in which they stand around it

    void started() override { Follow(); }
    void frame() override { Follow(); }

private:
    void Follow();
    Vector3 position;
};

}  // namespace QProject
