#pragma once

#include "battle/scene/motion/JumpingCurveFactory.h"
#include "battle/scene/routes/WayPointPath.h"
#include "engine/object/Layers.h"

namespace QProject {

/// Where zombies leave their way to jump, climb or attack.
class RovivuWayPoint : public Component {
public:
    bool Snap = false;  ///< it puts itself on walkable ground when it starts
    float JumpRange = 2.5f;
    int ActionType = 0;  ///< 0 jumps down, 1 jumps a wall, 2 the third kind of jump, 3 attacks at once
    Handle<SceneObject> Target;
    bool UseJumpLen = false;          ///< `JumpRange` counts in place of the default
    bool DrawJumpPathGizmos = false;  ///< shows the curve, for those who lay out a scene
    float JumpPathDrawDetail = 0.05f;
    float jumpRangeDefault = 2;
    float checkRange = 35;  ///< how far down it looks for ground
    LayerMask layerMask1 = maskOf({kLayerGround});

    JumpPathInfo GetJumpPathInfo() const;  ///< straight ahead and down to the ground
    /// The point, lifted until it is free of walls.
    static Vector3 CheckJumpDesUnderground(Vector3 point, bool isGroundTilted);

    static void SnapToGround(SceneObject& marker);
    void DrawJumpPath();

    void started() override;
};

}  // namespace QProject
