#pragma once

#include "zombies/RovivuBase.h"

namespace QProject {

/// The old bat.
class RovivuDesmodus : public RovivuBase {
public:
    RovivuLivingState StateOnField() const override { return RovivuLivingState::ROVIVU_INITIALIZED; }
    bool FollowsRoute() const override { return true; }
    bool MayJoinRouteFromSpawnPoint() const override { return true; }
    void SetRoute(int /*route*/) override { UNBUILT("RovivuDesmodus.SetRoute"); }
};

}  // namespace QProject
