#pragma once

#include <optional>

#include "core/Game.h"
#include "engine/session/Session.h"

namespace QProject {

class ConfigRecommend;
class ConfigRecommendPack;
class ConfigRecommendPackItem;
class SaleOffOfferSegment;
enum class SaleOffType : std::int32_t;
struct RecommendPackID;
struct RecommendPackRecord;

/// The older offers: every kind has a table of its offers, one of their packs, and one of what is in these.
/// Most lists for a player are empty by now, since PromotionSystem took over.
class RecommendPackMng {
public:
    enum class TYPE : std::int32_t {
        NONE = -1,
        OTHER = 0,
        STARTER = 1,
        TRIGGER = 2,
        PERMANENT = 3,
        EVENT_TOKEN = 4,
        EVENT_SKIN = 5,
        SPECIALOFFERS = 6,
        SPEICAL_CASH = 7,
        SPECIALOFFERSFORM2 = 8,
        EVENT_EQUIPMENT = 9,
        CHALLENGE = 10,
        EVENT_SKIN_SALEOFF = 11,
        STARTER_PAYUSER = 12,
        SPECIALOFFERS00 = 13,
        SPECIALOFFERS01 = 14,
        SPECIALOFFERS02 = 15,
        SPECIALOFFERS03 = 16,
        SPECIALOFFERS04 = 17,
        SPECIALOFFERS05 = 18,
        SPECIALOFFERSFREE = 19,
        SPECIALOFFERSPAID = 20,
        MONKEY_EVENT_TOKEN = 21,
        STATIC_SELLING = 22,
        PIGGYBANK = 23,
        SCHEDULEEVENT = 24,
        DIAMOND = 25,
        EVENT_BATTLE_PASS = 26,
        SPECIAL_JOURNEY = 27,
        FIREBASE_TRIGGER = 28,
        TARGET_USER_OFFER = 29,
        SEGMENT_OFFER = 30,
        GUN_TRIAL_OFFER = 31,
        LEGACY_SPIN_OFFER = 32,
        FREE_OFFER = 33,
        FIRST_CONVERSION = 34,
        GOLDPACK = 35,
        CASHPACK = 36,
        TECHOFFER = 37,
        DRONES = 38,
        DIAMOND_DEALER = 39,
        FREE_DIAMOND_DEALER_PACK = 40,
        EVENT_PACK_2 = 41
    };
    using Packs = List<RecommendPackID>;
    using PackRows = List<Shared<RecommendPackRecord>>;

    /// The tables of a kind; each may be missing.
    struct TableSet {
        Shared<ConfigRecommend> recommend;
        Shared<ConfigRecommendPack> packs;
        Shared<ConfigRecommendPackItem> items;
    };

    static void Init() { isBattleWin() = true; }
    static bool& isBattleWin() { return sessionState<Run>().isBattleWin; }  ///< no battle was lost yet

    // --- Tables and packs (RecommendPackMng.cpp) ----------------------------------------------------------

    static TableSet GetConfigRecommendSet(TYPE type);
    // Guns and boosts in the packs of a starter, trigger or permanent offer, as often as they are in there.
    static List<int> GetGunIDFromPack(int packID, TYPE type);
    static List<int> GetBoostIDFromPack(int packID, TYPE type);
    static int GetPackIndexWithLowestPrice(const PackRows& packs);  ///< its place in the list
    static std::string GetUniqueID(TYPE type, int packId, int packIndex);
    // Neither is asked of the player any more.
    static constexpr bool HaveGunOrBoostOnPack(const List<int>& /*guns*/, const List<int>& /*boosts*/) {
        return false;
    }
    static constexpr bool OwnedItemInPack(const auto& /*items*/) { return false; }

    // --- Offers for the player (PlayerOffers.cpp) ---------------------------------------------------------

    static int CurTargetUserOfferPackId();  ///< worked out once in a run; below 1: none
    static Packs GetTargetUserOfferPack();
    static Packs GetFirstConversionOfferPack();
    static Packs GetPermanentPack();
    static List<int> GetInvalidBattlePack35Ids(int battlePassIdType);
    static List<int> GetInvalidBattlePackPlusIds(int battlePassIdType);
    static SaleOffOfferSegment GetUserSegment(SaleOffType saleOffType);
    static void OnPurchased(int packID, int packIndex, TYPE type, bool isForSpecialOffer);

    // No player gets these any more.
    static Packs GetRecommendPack();
    static Packs GetStarterAndSpeicalOffer();
    static Packs GetStarterPackFromUserData();
    static Packs GetBattlePassPacks();
    static Packs GetBattlePassX2TokenPacks();
    static Packs GetSegmentOfferPacks();
    static Packs GetSpecialJourneyPacks();
    static Packs GetGunTrialOfferPack();
    static Packs GetFreeOfferPack();
    static Packs GetTechOfferPackId();
    static PackRows GetCurrentTechRecommendPacks() { return {}; }
    static constexpr int CurGunTrialOfferPackId() { return 0; }
    static constexpr int GetBattlePassNewUserSkinPackId() { return 0; }
    static constexpr bool IsSaleOffBattlePassPlus() { return false; }
    static constexpr int BattlePassPlusSaleOffIndex() { return 3; }
    static constexpr int CalculateTechRecommendPackId() { return -1; }

    // --- All offers of a kind, for the developer (PlayerOffers.cpp) ---------------------------------------

    static Packs GetRecommendPackForCheat(int packtype);  ///< 1 to 14
    static Packs GetStarterPackFullForCheat();

private:
    struct Run {
        bool isBattleWin = true;
        std::optional<int> targetUserOffer;
    };
};

/// One offer.
struct RecommendPackID {
    int packID = 0;      ///< the offer's id, or its pack's index
    int facepackID = 0;  ///< not in use
    RecommendPackMng::TYPE type = RecommendPackMng::TYPE::NONE;
};

}  // namespace QProject
