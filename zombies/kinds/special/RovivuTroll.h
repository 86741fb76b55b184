#pragma once

#include "engine/base/Log.h"
#include "zombies/RovivuBase.h"

namespace QProject {

/// The troll.
class RovivuTroll : public RovivuBase {
public:
    float GetCurrentArmorByPercent() const {  ///< from 0 to 1
        UNBUILT("RovivuTroll.GetCurrentArmorByPercent");
        return 0;
    }
};

}  // namespace QProject
