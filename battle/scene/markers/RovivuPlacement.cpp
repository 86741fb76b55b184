/*
 * Answers questions about a spawn point from its authored data: which target a zombie heads for
 * first, and how large the covered ground is.
 */
#include "battle/scene/markers/RovivuPlacement.h"

#include "engine/base/Random.h"
#include "engine/object/Describe.h"

namespace QProject {

Handle<SceneObject> RovivuPlacement::GetTargetShouldBeGo() const {
    List<Handle<SceneObject>> targets = Target;
    // Empty entries go from a copy, so they are never picked and the authored list stays whole.
    targets.removeWhere([](const Handle<SceneObject>& target) { return !target; });
    return sharedRandom().pick(targets);
}

float RovivuPlacement::GetHalfWidth() const {
    // World scale includes the parents; a scale of 6 gives 3, taking the object as one unit wide
    // at scale 1.
    return object().worldScale().x / 2;
}

float RovivuPlacement::GetHalfLength() const {
    return object().worldScale().z / 2;
}

DESCRIBE_ENUM(AppearanceType, Normal, ClimbUp, Falldown, Jump, CreepOut, Jump_Window_1, Jump_Window_2,
              Jump_Window_3, Jump_Window_4, Angry, Jump_Tube, Jump_Container, Jump_Lancan, JumpUp,
              FallDown_Ragdoll, Jump_Any_Height, Broken_Ceiling);

DESCRIBE(RovivuPlacement, Component) {
    FIELDS(appearanceType, rovivuRotate, Target, longRangeAttack, fallDownHeight, AppearHeight,
           AppearJumpDistance, AppearJumpRunHeight, SkipFalldownStep0);
}

}  // namespace QProject
