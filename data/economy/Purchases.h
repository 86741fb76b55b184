#pragma once

#include "core/Game.h"
#include "core/system/SystemTheme.h"

namespace QProject {

class ConfigRecommend;
class ConfigRecommendPack;
class ConfigRecommendPackItem;
struct RecommendPackRecord;

namespace theme {

/// What was bought, and what an offer would still bring.
class Purchases : public SystemTheme {
public:
    using SystemTheme::SystemTheme;

    /// Store products bought, oldest first.
    List<std::string> GetPrevPurchasedArr() const;
    List<std::string> GetTrimmedPrevPurchasedArr(int limit) const;  ///< the last ones only
    std::string GetTrimmedPrevPurchase(int limit) const;            ///< joined by ";"
    bool UserBoughThisSKU(std::string_view sku) const;

    int GetGunID(std::string_view sitem) const;  ///< of the gun with that picture name, or -1
    /// The number at the end of the icon's name; -1 without one, or without the gun.
    int GetSkinIndex(std::string_view sitem, std::string_view icon) const;
    /// The player owns all guns and skins of the pack, and it holds nothing else of use.
    bool canSkipPromoPack(const RecommendPackRecord& rec, const ConfigRecommendPackItem& items) const;
    /// The same for the first pack of a recommendation.
    bool IsOfferSkinExistFromUserStock(int checkId, const ConfigRecommend& cfRecommend,
                                       const ConfigRecommendPack& cfRecommendPack,
                                       const ConfigRecommendPackItem& cfRecommendPackItem) const;

    // Purchases by promotion are no longer recorded.
    bool IsBoughtRecommendPack(int /*packID*/, auto /*type*/) const { return false; }
    bool IsBoughtAnyPackInPromoType(int /*packID*/, auto /*type*/) const { return false; }
    bool IsBoughtPackInPromoType(int /*packID*/, int /*packIndex*/, auto /*type*/) const { return false; }
    bool IsBoughtAllPackInPromoType(int /*packID*/, auto /*type*/) const { return false; }
    bool IsIgnoredPackInPromoType(int /*packID*/, int /*packIndex*/, auto /*type*/) const { return false; }
    List<Shared<RecommendPackRecord>> GetPromoRecommend(int /*promoType*/, auto /*type*/) const { return {}; }
    List<Shared<RecommendPackRecord>> GetPromoRecommendById(int /*packId*/, auto /*type*/) const {
        return {};
    }
    static List<Shared<RecommendPackRecord>> GetSpecialCashPackFromUserData() { return {}; }
};

}  // namespace theme
}  // namespace QProject
