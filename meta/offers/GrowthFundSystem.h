#pragma once

#include "core/Game.h"
#include "data/Stored.h"

namespace QProject {

/// An offer that is bought once and pays gold as the player gets on. Its popup comes when it unlocks, and
/// once more when its time begins to run out.
class GrowthFundSystem {
public:
    static constexpr int missionUnlock = 12;

    static constexpr Stored<bool> purchased_growthfund{"purchased_growthfund"};
    static constexpr StoredRecord<List<int>> lst_claim_id_growthfund{"lst_claim_id_growthfund"};
    static constexpr Stored<bool> isShowPopUp_GrowthFund{"show_growth_fund_popup"};
    /// Calendar ticks by the server's clock; 0: it doesn't run out.
    static constexpr Stored<std::int64_t> growthFund_ExpireTime{"growth_fund_expire_time"};

    static bool UnlockedGrowthFund();
    static bool IsExpired();
    static std::int64_t TicksLeft();  ///< while it runs out
    static bool HasReachedThisMission(int mission);
    static bool HasClaimThisId(int id);
    static bool HasClaimAllReward();  ///< all that the player has reached

    static void CheckShowPopUp_GrowthFund();
    static void ShowPopUpGrowthFund();
    static void OnPurchaseGrowthFundComplete();
    static bool OnClaimReward(int id);  ///< false, and no gold, unless the reward is due
    static void CheckNotification();    ///< a reminder for tomorrow while gold waits, or is near
    static void SaveDataGrowthFund();

    // For the developer console.
    static void ResetData();
    static void ForcePopUp();
    static void ForceBuy();
    static void ForceCanClaimReward(int mission);
};

}  // namespace QProject
