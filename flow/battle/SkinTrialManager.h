#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// Skins that the player may try for a battle.
class SkinTrialManager {
public:
    static int GetSkinTrialByGunId(int /*gunId*/) {  ///< 0 without one
        UNBUILT("SkinTrialManager.GetSkinTrialByGunId");
        return 0;
    }
};

}  // namespace QProject
