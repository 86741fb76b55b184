/*
 * Lets props act during a cut-scene, at once or after a delay, and puts them back afterwards.
 * Action leads to the Act of the derived class, which turns the object or breaks it, and Done
 * restores it if isStoreOriginal is set.
 */
#include "battle/scene/cutscenes/CutSceneObjAction.h"

#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"

namespace QProject {

void CutSceneObjAction::Action() {
    if (StartTime <= 0) return Act();
    start(ActionByTime(StartTime));
}

Routine CutSceneObjAction::ActionByTime(float time) {
    co_await seconds(time);
    Act();
}

void CutSceneObjActionRotate::PlayTweenRotate() {
    OriginalRotation = Obj->localEulerAngles();
    // Angles less than 0.00001 degrees apart are set directly, as there is nothing to turn
    // through.
    if ((from - to).squaredLength() < 1e-10f) return Obj->setLocalEulerAngles(from);
    rotate = tweenComponent(*Obj, TweenedProperty::Rotation);
    rotate->from = {from.x, from.y, from.z, 0};
    rotate->to = {to.x, to.y, to.z, 0};
    rotate->duration = duration;
    rotate->style = style;
    rotate->playForward();
    rotate->reset();
}

void CutSceneObjActionRotate::Done() {
    if (rotate) rotate->setEnabled(false);
    // The rotation is empty if the cut-scene ended before the prop's start time; then there is
    // nothing to restore.
    if (isStoreOriginal && OriginalRotation) Obj->setLocalEulerAngles(*OriginalRotation);
}

void CutSceneWindowBreak::WindowBroken() {
    Obj->setActive(false);
    BrokenEffect->setActive(true);
    BrokenEffect->place(Obj->position(), EffectDir->rotation());
    stopParticles(BrokenEffect);
    playParticles(BrokenEffect);
}

void CutSceneWindowBreak::Done() {
    if (isStoreOriginal) Obj->setActive(true);
}

DESCRIBE(CutSceneObjAction, Component) {
    FIELDS(Obj, isStoreOriginal, StartTime);
}
DESCRIBE(CutSceneObjActionRotate, CutSceneObjAction) {
    FIELDS(from, to, duration, style);
}
DESCRIBE(CutSceneWindowBreak, CutSceneObjAction) {
    FIELDS(BrokenEffect, EffectDir);
}

}  // namespace QProject
