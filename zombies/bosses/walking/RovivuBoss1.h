#pragma once

#include "engine/base/Log.h"
#include "zombies/RovivuBase.h"

namespace QProject {

/// The boss that throws stones.
class RovivuBoss1 : public RovivuBase {
public:
    List<Handle<SceneObject>> stones;  ///< active in their flight

    /// None of them while it throws.
    std::optional<List<Handle<SceneObject>>> MissilesToAimAt() const override {
        const bool throws = _stateManager && _stateManager->currentState == RovivuState::Throw;
        return throws ? List<Handle<SceneObject>>() : stones;
    }
    void DestroyAllStones() override { UNBUILT("RovivuBoss1.DestroyAllStones"); }
    float GetCurrentArmorByPercent() const override {  ///< from 0 to 1
        UNBUILT("RovivuBoss1.GetCurrentArmorByPercent");
        return 0;
    }
};

}  // namespace QProject
