#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// The energy that battles of the short-time event cost.
class EventShortTimeEnergyController {
public:
    static void OnAdsRewarded() { UNBUILT("EventShortTimeEnergyController.OnAdsRewarded"); }
    static bool StartBattle() {  ///< spends it; false when there is none left
        UNBUILT("EventShortTimeEnergyController.StartBattle");
        return true;
    }
};

}  // namespace QProject
