/*
 * Gives both kinds of portal end their common ground: events of the model's clips arrive at the
 * virtual ChildTrigger(), where each kind picks out its own, and the model slides between its two
 * markers within moveDur seconds.
 */
#include "battle/scene/portals/PortalBase.h"

#include "core/components/Forwarders.h"
#include "engine/animation/Animator.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/tween/Tween.h"

namespace QProject {

void PortalBase::created() {
    if (animListener) animListener->AnimTrigger = [this](const std::string& event) { ChildTrigger(event); };
}

void PortalBase::MovePortal(const Vector3& position) {
    tweenPosition(model, position, moveDur);
}

DESCRIBE_ENUM(PortalState, None, Begin, Bite, Hide, Release);
DESCRIBE(PortalBase, Component) {
    FIELDS(animListener, anim, showPos, hidePos, moveDur, model, idleFx);
}

}  // namespace QProject
