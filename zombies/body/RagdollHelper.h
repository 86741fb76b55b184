#pragma once

#include <vector>

#include "core/Game.h"
#include "engine/math/Quaternion.h"
#include "engine/object/Component.h"

namespace QProject {

/// Leads a body from the pose in which it lay back into its animation.
class RagdollHelper {
public:
    explicit RagdollHelper(const SceneObject& zombie);  ///< whose first child is the skeleton

    float ragdollToVeltrixBlendTime = 0.5f;  ///< seconds
    bool IsPlaying = false;

    void Setup();  ///< takes the present pose, and begins
    void Blend();  ///< after the animation of each frame

private:
    struct BodyPart {
        Handle<SceneObject> transform;
        Vector3 storedPosition;
        Quaternion storedRotation;
    };
    void AddParts(const Handle<SceneObject>& bone);

    std::vector<BodyPart> bodyParts;
    float ragdollingEndTime = 0;  ///< scaled time
};

}  // namespace QProject
