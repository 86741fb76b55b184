#include "battle/scene/markers/RovivuPlacement.h"

#include "engine/base/Random.h"
#include "engine/object/Describe.h"

namespace QProject {

Handle<SceneObject> RovivuPlacement::GetTargetShouldBeGo() const {
    List<Handle<SceneObject>> targets = Target;
    targets.removeWhere([](const Handle<SceneObject>& target) { return !target; });
    return sharedRandom().pick(targets);
}

float RovivuPlacement::GetHalfWidth() const {
    return object().worldScale().x / 2;
}

float RovivuPlacement::GetHalfLength() const {
    return object().worldScale().z / 2;
}

DESCRIBE(RovivuPlacement, Component) {
    FIELDS(appearanceType, rovivuRotate, Target, longRangeAttack, fallDownHeight, AppearHeight,
           AppearJumpDistance, AppearJumpRunHeight, SkipFalldownStep0);
}

}  // namespace QProject
