#pragma once

#include "zombies/walker/RovivuManagedWalker.h"

namespace QProject {

/// The ordinary zombie of the first generation: walks to the player, breaks what is in its way, strikes.
class RovivuWalk : public RovivuManagedWalker {
public:
    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::Homeless; }
    float AGENT_HEIGHT() const override { return 2; }
    float AGENT_RADIUS() const override;  ///< larger with a shield or at a run
    int AGENT_PRIORITY() const override { return 50; }

    void CacheStateManager() override;  ///< with a shield, that of those who carry one
    void SetAgentPriority(int val) override;
    void WarpOutRovivu(const Vector3& warpOutPos) override;

protected:
    void StateJumpEnd() override;

private:
    bool HasShield() const;
};

/// A classic walker whose hands end in fingers.
class RovivuFingered : public RovivuWalk {
public:
    std::string GetLeftHandPath() const override;
    std::string GetRightHandPath() const override;
};

}  // namespace QProject
