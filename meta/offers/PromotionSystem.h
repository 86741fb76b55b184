#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"

namespace QProject {

struct ConfigPromotionPacksItemsRecord;
struct ConfigPromotionPacksRecord;

/// Chooses the promotion packs that the player can buy now.
class PromotionSystem {
public:
    static List<Shared<ConfigPromotionPacksRecord>> GetListPromoInShop() {
        UNBUILT("PromotionSystem.GetListPromoInShop");
        return {};
    }
    static List<Shared<ConfigPromotionPacksItemsRecord>> GetListPackItems(
        const Shared<ConfigPromotionPacksRecord>& /*pack*/) {
        UNBUILT("PromotionSystem.GetListPackItems");
        return {};
    }
    static bool HasPiggyBankPack() {
        UNBUILT("PromotionSystem.HasPiggyBankPack");
        return false;
    }
};

}  // namespace QProject
