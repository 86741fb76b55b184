#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// An offer that is bought once and pays gold as the player gets on.
class GrowthFundSystem {
public:
    static bool UnlockedGrowthFund() {
        UNBUILT("GrowthFundSystem.UnlockedGrowthFund");
        return false;
    }
    static bool purchased_growthfund() {
        UNBUILT("GrowthFundSystem.purchased_growthfund");
        return false;
    }
    static void CheckShowPopUp_GrowthFund() { UNBUILT("GrowthFundSystem.CheckShowPopUp_GrowthFund"); }
    /// All that the player has reached.
    static bool HasClaimAllReward() {
        UNBUILT("GrowthFundSystem.HasClaimAllReward");
        return true;
    }
};

}  // namespace QProject
