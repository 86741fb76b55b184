#pragma once

#include "config/offers/ConfigRecommend.h"
#include "data/Stored.h"

namespace QProject {

/// What a player has done at the diamond dealer's.
struct DiamondDealerUserData {
    int iCurrentEventCode = 0;
    List<int> lstPackBought;  ///< tabs whose first pack was bought
    List<int> lstFreePack;    ///< free packs taken, by their index
    int spinCount = 0;
    std::int64_t spinDate = 0;
    std::int64_t eventRemainTime = 0;  ///< server time at the dealer's end, as a file time
    int userRank = 0;                  ///< the player's level when the dealer came

    // A main pack that the player is paying for.
    int openTab = 0;  ///< 0: none
    std::string openProduct;
    int boughtBefore = 0;  ///< times that the product was bought until then
};

/// The packs of the diamond dealer. Each of his tabs has one to buy, and free ones that follow it. No server
/// sends any more packs; whoever opens his popup fills them in.
struct DiamondDealerEventMng {
    using Pack = Shared<RecommendPackRecord>;
    using Items = List<Shared<RecommendPackItemRecord>>;
    static constexpr int MIN_MISSION_REQUEST = 23, MIN_PLAYED_DAY = 3;

    /// What he has with him.
    struct Goods {
        List<Pack> packs;                 ///< their promotion is the tab, from 1 on
        OrderedMap<int, Items> items;     ///< by the pack's index
        List<std::string> lstExtraValue;  ///< by tab, from 0 on
    };
    static Goods& Current();

    static DiamondDealerUserData* GetSaveData();
    static void Save();
    static std::string GetExtraValues(int index);  ///< empty when there is none
    static List<Pack> GetAllPackWithType(int type);
    /// The first free pack of a tab opens with its main pack, each other one with the one before.
    static bool IsOpen(const List<Pack>& tab, int place);
    static bool IsTaken(const Pack& pack);

    /// The store may confirm it after a restart: the next look at his packs finds out.
    static void BeginPurchase(int type, const std::string& sku);
    static void SettlePurchase();
    static void BuyMainPack(int type);   ///< it is paid and granted
    static void GetFreePack(int index);  ///< gives it, once and in its turn
    static void ResetDiamondDealerData();
};

}  // namespace QProject
