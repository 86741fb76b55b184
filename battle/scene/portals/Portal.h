#pragma once

#include <memory>

#include "battle/scene/portals/PortalBase.h"
#include "core/StateMachine.h"

namespace QProject {

class PortalIn;
class PortalOut;
class RovivuBase;

struct PortalConfig {
    int HideRovivuTime = 0, MaxRovivuHide = 0;
};

/// Maws that swallow zombies, and the one that spits them out elsewhere. From the first wave on it goes
/// round: Begin, Bite, and when it has caught somebody Hide and Release.
class Portal : public Component {
public:
    // Set in the template. Times in seconds.
    int BiteTime = 10;     ///< that the maws stay open
    int HideZbTime = 1;    ///< before they open, and after they have closed
    int MaxReleaseZb = 5;  ///< with so many they close early
    float DelayBegin = 2;
    float ReleaseTime = 1;
    List<Handle<PortalIn>> portsIn;
    Handle<PortalOut> portOut;
    PortalConfig config;

    List<Handle<RovivuBase>> hidenRovivu;  ///< parked far away, where nothing hurts them
    List<Handle<RovivuBase>> ragdollZb;    ///< to be put on their feet after a release

    void Init();
    void ActivePortal();  ///< unless it goes round already
    void Reset();         ///< stops it; who is hidden stays so
    PortalState State() const { return sm ? PortalState(sm->cur_state) : PortalState::None; }
    bool IsProtected(const Handle<RovivuBase>& zombie) const;
    void OnBiteZb(const Handle<RovivuBase>& zombie);
    void OnReleaseZb() { ReleaseZb(); }
    void ReleaseZb();
    void InitTestData() { config = {10, 2}; }
    void CheckRemoveRagdoll();

    void frame() override;

private:
    void StateNone(Phase phase);
    void StateBegin(Phase phase);
    void StateBite(Phase phase);
    void StateHide(Phase phase);
    void StateRelease(Phase phase);
    bool IsOver(Phase phase, float seconds);  ///< runs a state that lasts so long
    void SwitchTo(PortalState state) { sm->SwitchState(int(state)); }
    void SetStateForPortal();
    void DoRelease();
    void OnChangestate(StateMachine& machine);

    std::unique_ptr<StateMachine> sm;
    float timer = 0, countRagdoll = 0;
};

}  // namespace QProject
