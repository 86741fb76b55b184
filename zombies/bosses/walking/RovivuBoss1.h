#pragma once

#include "engine/base/Log.h"
#include "zombies/RovivuBase.h"

namespace QProject {

/// The boss that throws stones.
class RovivuBoss1 : public RovivuBase {
public:
    List<Handle<SceneObject>> stones;  ///< active in their flight

    float GetCurrentArmorByPercent() const {  ///< from 0 to 1
        UNBUILT("RovivuBoss1.GetCurrentArmorByPercent");
        return 0;
    }
};

}  // namespace QProject
