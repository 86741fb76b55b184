/*
 * Breaks a window, either by a zombie or by a shot. Both ways meet in Break, which tests whether
 * the window is still whole and, if asked, the direction, before it plays the effect and shatters
 * the pane.
 */
#include "battle/scene/objects/ObjWindow.h"

#include "core/definitions/QDefine.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"

namespace QProject {

void ObjWindow::started() {
    Glass::started();
    object().setTag(QDefine::WindowTag);
}

bool ObjWindow::CheckDirForBroken(const SceneObject& thing) const {
    constexpr float kStraightEnough = 0.8f;
    // 0.8 is the cosine of about 37 degrees. The absolute value lets things come from either side.
    return std::abs(dot(object().forward(), thing.forward())) >= kStraightEnough;
}

void ObjWindow::Broken(const Handle<SceneObject>& zombie) {
    Break(*zombie, object().position(), zombie->rotation());
}

void ObjWindow::BrokenFrom(const Handle<SceneObject>& source) {
    // Obj must be set here, as its place is where the effect appears and what it is aimed at.
    const Vector3 pane = Obj->position();
    Break(*source, pane, Quaternion::fromTo(source->position(), pane));
}

void ObjWindow::Break(const SceneObject& by, const Vector3& position, const Quaternion& rotation) {
    if (!object().isActiveSelf()) return;  // later blasts still find one that is broken
    if (checkDir && !CheckDirForBroken(by)) return;
    PlayNext(EffectRoot, sessionState<Common>().curEffectIndex, position, rotation);
    Shatter();
}

DESCRIBE(ObjWindow, Glass) {
    FIELDS(checkDir);
}

}  // namespace QProject
