#pragma once

#include <functional>

#include "battle/scene/portals/PortalBase.h"

namespace QProject {

class ChildCollision;
class RovivuBase;

/// The end of a portal that swallows the walking zombies near it.
class PortalIn : public PortalBase {
public:
    // Set in the template.
    float BiteRadius = 4;
    int MaxRovivu = 10;                    ///< that it holds at once
    Handle<ChildCollision> childCollider;  ///< its mouth
    Handle<ParticleSystem> bite;

    float delay = 0, countBite = 0;  ///< a count-down since its last release
    std::function<void(const Handle<RovivuBase>&)> OnBiteZb;

    void Init(float delayBegin);
    void SetState(PortalState state) override;
    void OnRovivuInRange(Collider& other);  ///< starts the clip, which tells when it bites
    void ChildTrigger(const std::string& event) override;
    void TriggerBiteFx();
    void TriggerBite();
    bool CanBeHide(const Handle<RovivuBase>& zombie) const;
    void HideRovivu(const Handle<RovivuBase>& zombie);
    const List<Handle<RovivuBase>>& GetHidenZb() const { return hidenRovivu; }
    void Release();

    void frame() override;

private:
    List<Handle<RovivuBase>> hidenRovivu;  ///< swallowed since its last release
};

}  // namespace QProject
