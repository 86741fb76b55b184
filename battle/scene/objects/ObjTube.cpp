/*
 * Breaks a tube after a delay, with one effect from each of two sets. The turns are kept in the
 * session's state and not in the tube, which breaks only once.
 */
#include "battle/scene/objects/ObjTube.h"

#include "engine/object/Describe.h"
#include "engine/session/Session.h"

namespace QProject {

void ObjTube::Broken(const Handle<SceneObject>& zombie, float delay) {
    start(BreakLater(zombie, delay));
}

Routine ObjTube::BreakLater(Handle<SceneObject> zombie, float delay) {
    co_await seconds(delay);
    Common& common = sessionState<Common>();
    const Vector3 place = object().position();
    // The zombie may be gone after the delay; then the tube's own rotation serves.
    PlayNext(EffectRoot, common.curEffectIndex, place, zombie ? zombie->rotation() : object().rotation());
    PlayNext(PoisonWaterEffect, common.curWaterEffectIndex, place, std::nullopt);
    if (ShowObj) ShowObj->setActive(true);
    Shatter();
}

DESCRIBE(ObjTube, Glass) {
    FIELDS(ShowObj, PoisonWaterEffect);
}

}  // namespace QProject
