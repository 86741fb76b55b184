/*
 * Swallows zombies in two steps. A walker that touches the mouth while the state is Bite only
 * starts the clip; the clip's "TriggerBite" event then takes the walkers within BiteRadius,
 * whether they touched the mouth or not. Each is noted here and reported through OnBiteZb, whose
 * receiver hides it.
 */
#include "battle/scene/portals/PortalIn.h"

#include "core/TimeScaleManager.h"
#include "core/components/Forwarders.h"
#include "core/system/QSystem.h"
#include "engine/animation/Animator.h"
#include "engine/base/Log.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "zombies/pool/RovivuPoolManager.h"
#include "zombies/walker/RovivuWalkingBase.h"

namespace QProject {

void PortalIn::Init(float delayBegin) {
    childCollider->TriggerEnter = [this](Collider& other) { OnRovivuInRange(other); };
    delay = countBite = delayBegin;
}

void PortalIn::frame() {
    countBite -= TimeScaleManager::ScaleDeltaTime();
}

void PortalIn::SetState(PortalState state) {
    State = state;
    // The other states leave the model and idleFx as they are.
    if (state != PortalState::Bite && state != PortalState::Hide) return;
    state == PortalState::Bite ? ShowPortal() : HidePortal();
    if (idleFx) idleFx->object().setActive(state == PortalState::Bite);
}

void PortalIn::OnRovivuInRange(Collider& other) {
    log::info("go in portal: " + other.object().name());
    if (State == PortalState::Bite && CanBeHide(other.object().component<RovivuBase>()))
        anim->setTrigger("Bite");
}

void PortalIn::ChildTrigger(const std::string& event) {
    if (event == "TriggerBiteFx") TriggerBiteFx();
    if (event == "TriggerBite") TriggerBite();
}

void PortalIn::TriggerBiteFx() {
    if (bite) bite->play();
}

void PortalIn::TriggerBite() {
    // Hide is let through: a clip that started just before the maw closed still gets its catch.
    if (State == PortalState::None) return;  // the battle has ended in mid-bite: nobody would let them out
    RovivuPoolManager::Rovivus near;
    QSystem::instance()->RovivuPool()->GetRovivuInHorizontalRange(object().position(), BiteRadius, near);
    for (const Handle<RovivuBase>& zombie : near) HideRovivu(zombie);
}

bool PortalIn::CanBeHide(const Handle<RovivuBase>& zombie) const {
    return zombie.as<RovivuWalkingBase>() && hidenRovivu.size() < MaxRovivu;
}

void PortalIn::HideRovivu(const Handle<RovivuBase>& zombie) {
    // Room is checked anew for each zombie: with MaxRovivu 10 and 8 already held, only the first
    // two of four walkers are taken.
    if (!CanBeHide(zombie) || hidenRovivu.contains(zombie)) return;
    hidenRovivu.add(zombie);
    if (OnBiteZb) OnBiteZb(zombie);
}

void PortalIn::Release() {
    // Without this the maw would stay full, and would refuse a zombie it had swallowed in an
    // earlier round.
    hidenRovivu.clear();
    countBite = delay;
}

DESCRIBE(PortalIn, PortalBase) {
    FIELDS(BiteRadius, MaxRovivu, childCollider, bite);
    OPERATIONS(TriggerBiteFx, TriggerBite);
}

}  // namespace QProject
