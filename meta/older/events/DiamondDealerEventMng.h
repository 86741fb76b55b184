#pragma once

#include "config/offers/ConfigRecommend.h"

namespace QProject {

/// What a player has done at the diamond dealer's. No player has such a record any more.
struct DiamondDealerUserData {
    int iCurrentEventCode = 0;
    List<int> lstPackBought, lstFreePack;
    int spinCount = 0;
    std::int64_t spinDate = 0, eventRemainTime = 0;
    int userRank = 0;  ///< the player's level when the dealer came
};

/// The packs of the diamond dealer, who doesn't come any more: his popup finds no packs, and its buttons have
/// nothing to sell.
struct DiamondDealerEventMng {
    static constexpr int MIN_MISSION_REQUEST = 23, MIN_PLAYED_DAY = 3;

    static Shared<DiamondDealerUserData> GetSaveData() { return nullptr; }
    static std::string GetExtraValues(int /*index*/) { return {}; }
    static List<Shared<RecommendPackRecord>> GetAllPackWithType(int /*type*/) { return {}; }
    static void BuyMainPack(int /*type*/) {}
    static void GetFreePack(int /*index*/) {}
    static void ResetDiamondDealerData() {}
};

}  // namespace QProject
