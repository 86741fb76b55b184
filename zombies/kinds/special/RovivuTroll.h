#pragma once

#include "engine/base/Log.h"
#include "zombies/RovivuBase.h"

namespace QProject {

/// The troll.
class RovivuTroll : public RovivuBase {
public:
    std::optional<Vector3> FireOffsetOnBody() const override { return Vector3(0, -1.2f, 0); }
    float GetCurrentArmorByPercent() const override {  ///< from 0 to 1
        UNBUILT("RovivuTroll.GetCurrentArmorByPercent");
        return 0;
    }
};

}  // namespace QProject
