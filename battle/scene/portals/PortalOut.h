#pragma once

#include <functional>

#include "battle/scene/portals/PortalBase.h"

namespace QProject {

/// The end of a portal that spits the zombies out. Its clip shows it, and tells when.
class PortalOut : public PortalBase {
public:
    Handle<ParticleSystem> puke;
    std::function<void()> OnShowZb;

    void Init() { HidePortal(); }
    void Release();
    void ChildTrigger(const std::string& event) override;
    void TriggerRelease();
    void TriggerPuke();
    void TriggerEnd() { HidePortal(); }
};

}  // namespace QProject
