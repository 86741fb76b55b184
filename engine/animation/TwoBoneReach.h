#pragma once

#include "engine/object/Component.h"

namespace engine {

/// Bends an arm or a leg, after the clips have posed it, so that its end reaches a target. The joint keeps
/// pointing to the side where the clip has it; a target that is too far away stretches the limb towards it.
class TwoBoneReach : public Component {
public:
    Handle<SceneObject> root, mid, tip;  ///< shoulder, elbow, hand; each hangs below the one before
    Handle<SceneObject> target;          ///< without one it does nothing
    float weight = 1;                    ///< 0 leaves the pose alone

    void late() override;
};

}  // namespace engine
