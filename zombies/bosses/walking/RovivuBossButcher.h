#pragma once

#include "zombies/RovivuBase.h"

namespace QProject {

/// The butcher, who throws poison.
class RovivuBossButcher : public RovivuBase {
public:
    List<Handle<SceneObject>> goPoisons;  ///< active in their flight

    void OnEnterRovivu(const Handle<RovivuBase>& /*zombie*/) { UNBUILT("RovivuBossButcher.OnEnterRovivu"); }
    std::optional<List<Handle<SceneObject>>> MissilesToAimAt() const override { return goPoisons; }
};

}  // namespace QProject
