#pragma once

#include "config/offers/ConfigPromotionPacks.h"
#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/session/Session.h"

namespace QProject {

struct ConfigPromotionPacksItemsRecord;
struct ConfigPromotionPacksRecord;

/// Chooses the promotion packs that the player can buy now.
class PromotionSystem {
public:
    // Battles until packs with guns, and packs with skins, may come up.
    static int& count_CheckGunRecommend() { return sessionState<Counters>().guns; }
    static int& count_CheckSkinCombo() { return sessionState<Counters>().skins; }

    static List<Shared<ConfigPromotionPacksRecord>> GetListPromoInShop() {
        UNBUILT("PromotionSystem.GetListPromoInShop");
        return {};
    }
    static List<Shared<ConfigPromotionPacksItemsRecord>> GetListPackItems(
        const Shared<ConfigPromotionPacksRecord>& pack) {
        UNBUILT("PromotionSystem.GetListPackItems");
        return pack->items;
    }
    /// Notes that it was bought, so that it isn't offered again.
    static void RecordPack(std::string_view /*sku*/, bool /*fromIAP*/) {
        UNBUILT("PromotionSystem.RecordPack");
    }
    static bool HasUnlockedRemoveAdsPack() {
        UNBUILT("PromotionSystem.HasUnlockedRemoveAdsPack");
        return false;
    }
    static void FirstTimeCheckPromo() { UNBUILT("PromotionSystem.FirstTimeCheckPromo"); }
    static void CheckUnlockPromotionPacks() { UNBUILT("PromotionSystem.CheckUnlockPromotionPacks"); }
    static void CheckShowPromotionPacks() { UNBUILT("PromotionSystem.CheckShowPromotionPacks"); }
    /// Packs come up after so many battles.
    static void CalculatePacingMission() { UNBUILT("PromotionSystem.CalculatePacingMission"); }
    static bool IsSubscriptionAdsForever() {  ///< the player never sees ads
        UNBUILT("PromotionSystem.IsSubscriptionAdsForever");
        return false;
    }
    static bool HasPiggyBankPack() {
        UNBUILT("PromotionSystem.HasPiggyBankPack");
        return false;
    }

private:
    struct Counters {
        int guns = 0, skins = 0;
    };
};

}  // namespace QProject
