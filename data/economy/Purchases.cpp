/*
 * Answers what the player has bought or owns and whether an offer would still bring something;
 * nothing here changes the data. Past purchases are one string of ids joined by semicolons, which
 * GetPrevPurchasedArr splits for the other methods. Offers are judged by looking up each item's
 * gun or skin and comparing it with the player's inventory.
 */
#include "data/economy/Purchases.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/offers/ConfigRecommend.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/base/Text.h"

namespace QProject {

List<std::string> theme::Purchases::GetPrevPurchasedArr() const {
    // Some writers close the last id with a separator, others don't.
    std::string_view ids = features.prevPurchased;
    // "a;b;" and "a;b" both give two ids, and a lone ";" gives an empty list.
    if (ids.ends_with(';')) ids.remove_suffix(1);
    return ids.empty() ? List<std::string>() : split(ids, ';');
}

List<std::string> theme::Purchases::GetTrimmedPrevPurchasedArr(int limit) const {
    List<std::string> ids = GetPrevPurchasedArr();
    // Drops the oldest ids from the front: with 5 ids and a limit of 3, the first 2 go. The clamp
    // keeps the count valid when there are fewer ids than the limit.
    ids.removeRange(0, std::clamp(ids.size() - limit, 0, ids.size()));
    return ids;
}

std::string theme::Purchases::GetTrimmedPrevPurchase(int limit) const {
    return join(GetTrimmedPrevPurchasedArr(limit), ";");
}

bool theme::Purchases::UserBoughThisSKU(std::string_view sku) const {
    // Compares whole ids, so a product whose id is merely part of another one doesn't match.
    return GetPrevPurchasedArr().contains(std::string(sku));
}

int theme::Purchases::GetGunID(std::string_view sitem) const {
    const Shared<ItemConfig> gun = ConfigManager::instance().configItem()->GetConfigByName(sitem);
    return gun ? gun->idItem : -1;
}

int theme::Purchases::GetSkinIndex(std::string_view sitem, std::string_view icon) const {
    if (GetGunID(sitem) == -1) return -1;
    // An icon ending in "_3" gives 3. Without an underscore, npos + 1 wraps to 0 and the whole
    // name is parsed.
    return parseOr(icon.substr(icon.rfind('_') + 1), -1);
}

bool theme::Purchases::canSkipPromoPack(const RecommendPackRecord& rec,
                                        const ConfigRecommendPackItem& items) const {
    // Stays false for a pack without guns or skins, so such a pack is never skipped.
    bool ownsAny = false;
    for (const Shared<RecommendPackItemRecord>& item : items) {
        if (item->packID != rec.index) continue;
        // One piece of equipment is enough to keep the offer, whatever else the player owns.
        if (item->type == "EQUIPMENT") return false;
        if (item->type == "GUN") {
            if (!userData.Inventory().contains(GetGunID(item->item))) return false;
            ownsAny = true;
        } else if (item->type == "SKIN") {
            const int index = GetSkinIndex(item->item, item->icon);
            const SkinData* skins = userData.GunSkinData().find(item->item);
            if (index == -1 || !skins || !skins->IsEnable(index)) return false;
            ownsAny = true;
        }
    }
    return ownsAny;
}

bool theme::Purchases::IsOfferSkinExistFromUserStock(
    int checkId, const ConfigRecommend& cfRecommend, const ConfigRecommendPack& cfRecommendPack,
    const ConfigRecommendPackItem& cfRecommendPackItem) const {
    const Shared<RecommendRecord> promotion = cfRecommend.GetConfigById(checkId);
    if (!promotion) return false;
    const auto packs = cfRecommendPack.GetListConfigByType(promotion->id);
    // Only the first pack decides, and the check for an empty list must come before it is read.
    return !packs.empty() && canSkipPromoPack(*packs.first(), cfRecommendPackItem);
}

}  // namespace QProject
