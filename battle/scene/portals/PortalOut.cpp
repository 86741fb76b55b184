/*
 * Lets the clip set the pace of a release: Release() only starts it, and its events then free the
 * zombies through OnShowZb, play the puke effect and lower the model again.
 */
#include "battle/scene/portals/PortalOut.h"

#include "engine/animation/Animator.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"

namespace QProject {

void PortalOut::Release() {
    anim->setTrigger("Release");
}

void PortalOut::ChildTrigger(const std::string& event) {
    if (event == "TriggerRelease") TriggerRelease();
    if (event == "TriggerPuke") TriggerPuke();
    if (event == "TriggerEnd") TriggerEnd();
}

void PortalOut::TriggerRelease() {
    if (OnShowZb) OnShowZb();
}

void PortalOut::TriggerPuke() {
    if (puke) puke->play();
}

DESCRIBE(PortalOut, PortalBase) {
    FIELDS(puke);
    OPERATIONS(TriggerRelease, TriggerPuke, TriggerEnd);
}

}  // namespace QProject
