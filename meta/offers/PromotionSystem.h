#pragma once

#include <functional>

#include "core/Game.h"
#include "data/Stored.h"
#include "engine/base/Date.h"
#include "engine/base/OrderedMap.h"

namespace QProject {

struct ConfigPiggyBankRecord;
struct ConfigPromotionPacksItemsRecord;
struct ConfigPromotionPacksRecord;
struct ConfigPromotionPacksTriggerRecord;

/// What is saved of a pack that has opened for the player.
struct PromoPacksData {
    std::string sku;
    bool limitShow = false;  ///< it has used its single popup, or may never pop up
    // Copied from its row.
    int priorityPopUp = 0, orderInShop = 0, pacingMission = 0;
    Date date_EndPromo;              ///< by the device's clock; not set: it never ends
    bool waitPacingMission = false;  ///< held back from popups and, but for a piggy bank, from the shop
    List<Shared<ConfigPromotionPacksItemsRecord>> items;  ///< as they were when it opened

    bool IsRunning() const;  ///< its end has not come
};

/// Chooses the promotion packs that the player can buy now. A pack is first unlocked, then listed in the
/// shop, from where it pops up and gets its icon on the map, and at last bought. The tables and the player's
/// data decide; no server does.
class PromotionSystem {
public:
    using Pack = Shared<ConfigPromotionPacksRecord>;
    using Packs = List<Pack>;
    using Items = List<Shared<ConfigPromotionPacksItemsRecord>>;
    using UnlockedPacks = OrderedMap<std::string, Shared<PromoPacksData>>;

    static constexpr std::string_view FOREVER_ADS_SKU_20 = "com.tessaline.promo.adsfree.20lifetime";
    static constexpr std::string_view LIMITDAY_ADS_SKU_7D = "com.tessaline.promo.adsfree.7d";
    // For the first and the second half of a season.
    static constexpr std::string_view SEASON_PASS_SKIN_PACK = "com.tessaline.event.seasonpass.exclusivepack";
    static constexpr std::string_view SEASON_PASS_SKIN_PACK_SALE_OFF =
        "com.tessaline.event.seasonpass.exclusivepack.saleoff";

    // --- What is saved (PromotionSystem.cpp) --------------------------------------------------------------

    static UnlockedPacks& Dic_PromoPacksUnlocked();  ///< by product, in the order of their popups
    static void SetDicPromoPacksUnlocked(UnlockedPacks packs);
    static List<std::string>& Lst_PromoSkuOwned();  ///< packs that are bought only once, and were
    static void Setlst_PromoSkuOwned(List<std::string> skus);
    static constexpr Stored<std::string> current_ads_sku{"current_ads_sku"};  ///< what keeps the ads away
    static std::string CurrentForeverAdsSKU();
    static bool ShowBannerDoubleReward();  ///< that popup was queued
    static void SetShowBannerDoubleReward(bool wasQueued);
    static void SavePromoData();  ///< with the whole game

    // --- Purchases ----------------------------------------------------------------------------------------

    /// Notes a pack as bought, and saves. Its grant calls this; screens only show.
    static void RecordPack(const std::string& sku, bool fromIAP);
    /// The same for a pack whose goods an event hands out itself.
    static void OnPurchasePromoPacksComplete(const std::string& sku,
                                             const std::function<void()>& callBack = {});
    static bool OwnedThisPromo(const std::string& sku) { return Lst_PromoSkuOwned().contains(sku); }
    static bool UserOwnedSkinOrWeapon(const std::string& sku);  ///< the player has what the pack is about
    static bool IsSubscriptionAdsForever();                     ///< the player never sees ads
    static bool HasCardItems(const std::string& sku);
    static bool IsSeasonPassSkinPackSku(std::string_view sku) {
        return IsSeasonPassSkinPackWeek1Sku(sku) || IsSeasonPassSkinPackWeek2Sku(sku);
    }
    static bool IsSeasonPassSkinPackWeek1Sku(std::string_view sku) { return sku == SEASON_PASS_SKIN_PACK; }
    static bool IsSeasonPassSkinPackWeek2Sku(std::string_view sku) {
        return sku == SEASON_PASS_SKIN_PACK_SALE_OFF;
    }
    static Pack IsPackGunRecommend(std::string_view sku);
    static Pack PackOf(std::string_view sku);  ///< its row, or none
    static Date MondayNextWeek();

    // --- The piggy bank -----------------------------------------------------------------------------------

    static Shared<ConfigPiggyBankRecord> CurrentPiggyBank();  ///< the row of the player's level
    static bool UnlockPiggyBank();
    static bool IsPiggyBankFull();
    static void SetPiggyBankCountDown();  ///< it is full: the time to buy it runs
    static void OnPurchasePiggyBankComplete();
    static void ResetPiggyBank_Progress();

    // --- Unlocking (PromotionUnlocks.cpp) -----------------------------------------------------------------

    // Battles until packs with guns, and packs with skins, may come up.
    static int& count_CheckGunRecommend() { return run().battlesToGuns; }
    static int& count_CheckSkinCombo() { return run().battlesToSkins; }

    static void CheckUnlockPromotionPacks();
    static void CheckTriggerPromotionPacks();  ///< takes those away again whose trigger or time hasn't come
    /// A season of the daily pass is over: the pack of its skins, if it is unlocked, runs from now on.
    static void RestartSeasonSkinPack(const std::string& sku);

    // --- What is on offer (PromotionShopList.cpp) ---------------------------------------------------------

    static Packs GetListPromoInShop();
    static void CheckExpirePromotionPacks(Packs& lst_PromoInShop);
    static Packs ApplySomeFilter(Packs lstPromoInShop);  ///< one starter pack only, and no gun beside its gun
    static bool IsFilterStarterPack();                   ///< one is owned
    static bool IsSKUStarterPack(std::string_view sku);
    static bool IsSKUStarterPackGun(std::string_view sku);
    static std::string GetCurrentGunRecPromoSku();  ///< the pack of the best gun; empty without one
    /// As it is shown and granted. Empty, and logged, when its data are bad.
    static Items GetListPackItems(const Pack& config);
    static Items GetListPackItems(std::string_view sku) { return GetListPackItems(PackOf(sku)); }
    static bool HaveRequiredBundle(const std::string& sku);
    static bool HasPiggyBankPack();
    static bool HasUnlockedRemoveAdsPack();
    static bool IsBoughtForNow(const std::string& sku);  ///< a pack of the day or the season

    // --- Popups (PromotionPopups.cpp) ---------------------------------------------------------------------

    static List<std::string>& lst_PromoPackAvailable() { return run().available; }  ///< since the last battle
    static List<std::string>& ForceShowNextTimeWorldMapPromoPacks() { return run().forced; }
    static void CalculatePacingMission();  ///< a battle begins; packs come up after so many
    static void FirstTimeCheckPromo();
    static void CheckShowPromotionPacks();
    static void ShowPopUpPromotionPacks();  ///< the first of each layer, two at most
    static void ForceShowPopUp(const std::string& sku);
    static void CheckShowDoubleReward();  ///< in every frame of the map
    /// When that was last season's pack of skins, they count as past ones from now on.
    static void OnPackRanOut(const std::string& sku);

    // --- For developers (PromotionSystem.cpp) -------------------------------------------------------------

    static void ClearOwnedSku();
    static void ClearOwnedSku(const std::string& sku);
    static void ClearUnlockedPromo();
    static void ClearAllRemoveAdsPurchase();
    static void CheatResetAll_PiggyBank();
    static void Cheat_PiggyBankAddLevel(int level);
    static void Cheat_PiggyBankStep(int step);
    static void Cheat_PiggyBankLastChance(std::int64_t seconds);

private:
    /// Begins anew with each run of the game.
    struct Run {
        OrderedMap<std::string, int> dic_PromoPacksMissionPacing;  ///< battles since each was registered
        // Until when a pack stays away, by the server's clock.
        OrderedMap<std::string, Date> dic_PromoPacksDelayTime, dic_PromoPacksCooldownTime;
        int battlesToGuns = 0, battlesToSkins = 0;
        List<std::string> available, forced;
        bool checkFirstTime = true;
        bool isHeldBack = false;  ///< other popups greeted the player, so this battle doesn't count
    };
    static Run& run();

    static void SortUnlocked();
    static bool HasBlankGun(const Items& items);
    static void StartCooldown(const ConfigPromotionPacksTriggerRecord& trigger);
    static bool IsHeldBack(const ConfigPromotionPacksTriggerRecord& trigger);
    static bool IsItsTurn(ConfigPromotionPacksRecord& pack);
    static bool IsListed(ConfigPromotionPacksRecord& pack);
    static bool ShowForcedPack();
    static void RegisterForPopups();
    static bool MayPopUp(ConfigPromotionPacksRecord& pack);
    static void PacePiggyBank(const ConfigPromotionPacksRecord& pack, PromoPacksData& data, int& battles);
    static void PacePack(ConfigPromotionPacksRecord& pack, PromoPacksData& data, int battles);
};

}  // namespace QProject
