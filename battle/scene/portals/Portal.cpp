/*
 * Drives a group of portal ends through one shared state machine, which frame() advances in scaled
 * time. Every state passes itself on to the ends, which open, close or bite accordingly. Swallowed
 * zombies are reported through OnBiteZb and parked in hidenRovivu; they come back when the clip of
 * portOut calls OnShowZb, not at the change to Release itself. Init() must run before the rest, as
 * it builds the machine and the callbacks.
 */
#include "battle/scene/portals/Portal.h"

#include "battle/Gameplay.h"
#include "battle/gameplay/Happening.h"
#include "battle/scene/portals/PortalIn.h"
#include "battle/scene/portals/PortalOut.h"
#include "core/TimeScaleManager.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "zombies/walker/RovivuWalkingBase.h"

namespace QProject {

void Portal::Init() {
    log::info(" PORTAL INIT ");
    hidenRovivu.clear();
    for (const Handle<PortalIn>& port : portsIn) {
        port->Init(DelayBegin);
        port->Release();
        port->OnBiteZb = [this](const Handle<RovivuBase>& zombie) { OnBiteZb(zombie); };
    }
    portOut->Init();
    portOut->OnShowZb = [this] { OnReleaseZb(); };

    sm = std::make_unique<StateMachine>(this);
    int key = int(PortalState::None);
    // The keys are counted up from None, so this list must keep the order of PortalState; a swap
    // would run the wrong handler for a state.
    for (const auto state : {&Portal::StateNone, &Portal::StateBegin, &Portal::StateBite, &Portal::StateHide,
                             &Portal::StateRelease}) {
        sm->RegisterState(key++, [this, state](StateMachine&, Phase phase) { (this->*state)(phase); });
    }
    SwitchTo(PortalState::None);
    sm->OnStateChanged.add(this, &Portal::OnChangestate);
}

void Portal::OnChangestate(StateMachine& machine) {
    log::info(format("OnChangestate {0} {1} ", State(), PortalState(machine.prev_state)));
}

void Portal::ActivePortal() {
    // Restarting only from None lets this be called with each wave without cutting a running round
    // short.
    if (sm && State() == PortalState::None) SwitchTo(PortalState::Begin);
}

void Portal::Reset() {
    log::info("reset: portal");
    if (sm) SwitchTo(PortalState::None);
}

void Portal::frame() {
    if (sm) sm->Update(TimeScaleManager::ScaleDeltaTime());
}

// --- Its round --------------------------------------------------------------------------------------------

void Portal::SetStateForPortal() {
    for (const Handle<PortalIn>& port : portsIn) port->SetState(State());
    portOut->SetState(State());
}

// Enter passes the state on and sets the timer, Update counts it down, and other phases do
// nothing. One timer is enough because each state sets it anew on entering.
bool Portal::IsOver(Phase phase, float seconds) {
    if (phase == Phase::Enter) {
        SetStateForPortal();
        timer = seconds;
    }
    if (phase != Phase::Update) return false;
    timer -= sm->deltaTime;
    return timer < 0;
}

void Portal::StateNone(Phase /*phase*/) {
    SetStateForPortal();
}

void Portal::StateBegin(Phase phase) {
    if (IsOver(phase, float(HideZbTime))) SwitchTo(PortalState::Bite);
}

void Portal::StateBite(Phase phase) {
    // A full portal closes at the next update, not within the bite, so one bite may bring in more
    // than MaxReleaseZb. After a catch it goes on to Hide; with nobody caught it starts over at
    // Begin.
    const bool isFull = phase == Phase::Update && hidenRovivu.size() >= MaxReleaseZb;
    if (IsOver(phase, float(BiteTime)) || isFull)
        SwitchTo(hidenRovivu.empty() ? PortalState::Begin : PortalState::Hide);
}

void Portal::StateHide(Phase phase) {
    if (IsOver(phase, float(HideZbTime))) SwitchTo(PortalState::Release);
}

void Portal::StateRelease(Phase phase) {
    if (IsOver(phase, ReleaseTime)) SwitchTo(PortalState::Begin);
    // Comes last because DoRelease() may itself switch the state. On Enter, IsOver() has only set
    // the timer and answers false.
    if (phase == Phase::Enter) DoRelease();
}

void Portal::DoRelease() {
    if (hidenRovivu.empty()) return SwitchTo(PortalState::Begin);
    log::info(" PORTAL RELEASE ");
    portOut->Release();
    // This empties the maws' own lists; hidenRovivu stays filled until ReleaseZb(), so the zombies
    // are still protected while the clip plays.
    for (const Handle<PortalIn>& port : portsIn) port->Release();
}

// --- Its zombies ------------------------------------------------------------------------------------------

bool Portal::IsProtected(const Handle<RovivuBase>& zombie) const {
    if (!hidenRovivu.contains(zombie)) return false;
    log::info("zb protected: " + zombie->object().name());
    return true;
}

void Portal::OnBiteZb(const Handle<RovivuBase>& zombie) {
    // Each maw keeps a list of its own, so two of them may report the same zombie.
    if (!hidenRovivu.contains(zombie)) hidenRovivu.add(zombie);
    zombie->LockRovivu(false, nullptr);
    zombie->object().setPosition(Gameplay::ROVIVU_HIDDEN_PLACE);
    if (const auto walker = zombie.as<RovivuWalkingBase>()) walker->curWayPoint = nullptr;
}

void Portal::ReleaseZb() {
    constexpr float kRagdollSeconds = 2;
    countRagdoll = kRagdollSeconds;
    // Loops over a copy, so that nothing the calls below do to hidenRovivu can upset the loop. A
    // zombie may have ceased to exist while hidden, hence the test.
    for (const Handle<RovivuBase>& zombie : List(hidenRovivu)) {
        if (!zombie) continue;
        zombie->UnlockRovivu();
        const Vector3 place = portOut->object().position() + gameRandom().insideUnitSphere();
        zombie->object().setPosition(place);
        zombie->LookAtTarget();
        // Only after the move, so that the walker's navigation is checked against its new place.
        if (const auto walker = zombie.as<RovivuWalkingBase>()) walker->CheckResetNavPos();
        Happening::Tell(HappeningKind::Portal);
    }
    hidenRovivu.clear();
}

void Portal::CheckRemoveRagdoll() {
    if (countRagdoll <= 0) return;
    countRagdoll -= TimeScaleManager::ScaleDeltaTime();
    if (countRagdoll > 0) return;
    for (const Handle<RovivuBase>& zombie : ragdollZb) {
        if (zombie && !zombie->isDead()) zombie->RemoveRagdoll(false);
    }
    ragdollZb.clear();
}

DESCRIBE(Portal, Component) {
    FIELDS(BiteTime, HideZbTime, MaxReleaseZb, DelayBegin, ReleaseTime, portsIn, portOut);
}

}  // namespace QProject
