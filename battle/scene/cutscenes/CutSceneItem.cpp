/*
 * Describes the fields of the steps, scenarios and sounds that make up a scripted cut-scene. It
 * holds data only: the three kinds of step share a base with the delay at their end, and whoever
 * plays them acts on it.
 */
#include "battle/scene/cutscenes/CutSceneItem.h"

#include "battle/scene/routes/QRoute.h"
#include "engine/animation/AnimationClip.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(CutSceneElemBase, Component) {
    FIELDS(UseBlackScene, EndSceneDelay);
}
DESCRIBE(CutSceneElemSimple, CutSceneElemBase) {
    FIELDS(From, To, MoveSpeed, RotSpeed, MoveDelay, RotateDelay, ForceRotate);
}
DESCRIBE(CutSceneElemRoute, CutSceneElemBase) {
    FIELDS(Route, Speed, Rotate, AutoBrake, DelayBlack);
}
DESCRIBE(CutSceneElemRouteAnim, CutSceneElemBase) {
    FIELDS(Anim, Name);
}
DESCRIBE(CutSceneItem, Component) {
    FIELDS(Elements);
}
DESCRIBE(CutSceneSound, Component) {
    FIELDS(soundid, time);
}

}  // namespace QProject
