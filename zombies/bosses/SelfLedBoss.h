#pragma once

#include "zombies/RovivuBase.h"

namespace QProject {

/// Base of the bosses that neither walk like other zombies nor have a state manager.
class SelfLedBoss : public RovivuBase {
public:
    void UpdateInit() override;
    void CacheStateManager() override {}
    void OnNearTargetOffset(const Vector3&) override {}  ///< it alone decides where it is

protected:
    virtual void PrepareLife() = 0;  ///< forgets the last one, and makes its state machine
    /// Starts it or gets it ready by one step; true when it acts in this frame.
    bool GoOnPreparing();
};

}  // namespace QProject
