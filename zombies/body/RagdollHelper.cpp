/*
 * Blends the pose stored by Setup into the animated one. Setup must run while the body still has
 * its lying pose, and Blend then mixes it over what the animation has just written.
 */
#include "zombies/body/RagdollHelper.h"

#include "core/TimeScaleManager.h"
#include "engine/math/Math.h"
#include "engine/object/SceneObject.h"

namespace QProject {

RagdollHelper::RagdollHelper(const SceneObject& zombie) {
    AddParts(zombie.children().first());
}

void RagdollHelper::AddParts(const Handle<SceneObject>& bone) {
    // Leaves out the whole branch below an inactive bone.
    if (!bone->isActive()) return;
    bodyParts.push_back({bone, {}, {}});
    for (const Handle<SceneObject>& child : bone->children()) AddParts(child);
}

void RagdollHelper::Setup() {
    IsPlaying = true;
    ragdollingEndTime = TimeScaleManager::ScaledTime();
    std::erase_if(bodyParts, [](const BodyPart& part) { return !part.transform; });
    for (BodyPart& part : bodyParts) {
        part.storedPosition = part.transform->localPosition();
        part.storedRotation = part.transform->localRotation();
    }
}

void RagdollHelper::Blend() {
    // Falls from 1 to 0: after 0.125 of 0.5 seconds it is 0.75, so three quarters of the lying
    // pose remain. At 0 the animation stands unmixed and IsPlaying ends.
    const float weight =
        clamp01(1 - (TimeScaleManager::ScaledTime() - ragdollingEndTime) / ragdollToVeltrixBlendTime);
    for (const auto& [bone, position, rotation] : bodyParts) {
        if (!bone) continue;  // an effect that hung there
        bone->setLocalPosition(lerp(bone->localPosition(), position, weight));
        bone->setLocalRotation(slerp(bone->localRotation(), rotation, weight));
    }
    IsPlaying = weight > 0;
}

}  // namespace QProject
