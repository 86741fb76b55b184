/*
 * Turns table rows that hold a placeholder such as "BestOffer" into a concrete gun, skin, glove or
 * sum, and gives what a row holds to the player. ResolvePackItem overwrites the row in place, and
 * CanGivePackItem and GivePackItem read the item, icon, type and amount as it left them. Resolving
 * therefore has to come before giving.
 */
#include "meta/older/shop/cards/PackItems.h"

#include <algorithm>

#include "battle/weapons/GunSkinManager.h"
#include "config/ConfigManager.h"
#include "config/offers/ConfigRecommend.h"
#include "config/offers/ConfigTargetUserOffer.h"
#include "config/skins/ConfigHandSkin.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigUpgradeWeapon.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/economy/TradeOptions.h"
#include "meta/weapons/skins/SkinPictures.h"
#include "services/analytics/UAConversionDataMng.h"

namespace QProject {

namespace {

constexpr std::string_view kBestOffer = "BestOffer", kSegmentOffer = "BestOffer_SegmentLTV",
                           kTrialOffer = "GunTrialOffer";
constexpr int kPlainGun = 0;

struct GunOffer {
    Shared<ItemConfig> gun;
    int skin = kPlainGun;
};

int BestSkin(const std::string& gun) {
    const auto skins = Tables().configItemSkin()->GetSkinRecords(gun);
    // Gives the plain gun when there are no skin records, and also when none of them is picked for
    // sale.
    const auto best = skins.empty() ? nullptr : GunSkinManager::GetBestSkinForSale(skins);
    return best ? best->index : kPlainGun;
}

/// Chosen once for the player, and kept.
GunOffer SegmentOffer() {
    // kUnchanged is passed for the part that a save call doesn't set. kNoSkin records that a skin
    // was looked for and none was found.
    constexpr int kUnchanged = UAConversionDataMng::kNotChosen, kNoSkin = -2;
    UAConversionDataMng& segment = UAConversionDataMng::Instance();
    if (segment.segmentLtv_gunId == UAConversionDataMng::kNotChosen) {
        segment.segmentLtv_gunId = QSystem::instance()->GetBestGunForSale();
        segment.SaveSegmentOfferInfo(segment.segmentLtv_gunId, kUnchanged, "");
    }
    const Shared<ItemConfig> gun = Tables().configItem()->GetConfigByID(segment.segmentLtv_gunId);
    // Skins are looked up by the gun's picName, so without a gun the choice of a skin stays open
    // for a later call.
    if (gun && segment.segmentLtv_gunSkinId == UAConversionDataMng::kNotChosen) {
        const int skin = BestSkin(gun->picName);
        segment.segmentLtv_gunSkinId = skin > kPlainGun ? skin : kNoSkin;
        segment.SaveSegmentOfferInfo(kUnchanged, skin > kPlainGun ? skin : kUnchanged, "");
    }
    // Negative markers become the plain gun here: -2 gives 0, while skin 3 stays 3.
    return {gun, std::max(segment.segmentLtv_gunSkinId, kPlainGun)};
}

GunOffer OfferFor(const RecommendPackItemRecord& row) {
    const auto guns = Tables().configItem();
    const bool isSkin = row.type == "SKIN";
    if (row.item == kTrialOffer) {
        const Shared<ItemConfig> gun = guns->GetConfigByID(QSystem::GetLastGunTrialId());
        const bool hasSkin = isSkin && gun;
        return {gun, hasSkin ? Tables().configGunTrialOfferSkin()->GetSkinOfferByGun(gun->picName) : 0};
    }
    if (isSkin && row.item == kSegmentOffer) return SegmentOffer();
    // A row that names its gun outright yields an offer without a gun, and ResolveGun then leaves
    // the row as the table wrote it.
    if (row.item != kBestOffer) return {};
    if (!isSkin) return {guns->GetConfigByName(Tables().configOfferBaseOnGun()->GetGunOfferBaseOnGunOwned())};
    const Shared<ItemConfig> gun = guns->GetConfigByID(QSystem::instance()->GetBestGunForSale());
    return {gun, gun ? BestSkin(gun->picName) : kPlainGun};
}

void ResolveGun(RecommendPackItemRecord& row) {
    const GunOffer offer = OfferFor(row);
    if (!offer.gun) return;
    row.item = offer.gun->picName;
    row.icon = PictureOfSkin(row.item, offer.skin);
    row.label1 = NameOfSkin(row.item, offer.skin);
    // A SKIN row that ended up with the plain gun must change its type, or GivePackItem would look
    // for a skin index by the icon.
    if (offer.skin == kPlainGun) row.type = "GUN";
}

void ResolveGlove(RecommendPackItemRecord& row) {
    const auto gloves = Tables().configHandSkin();
    const bool isOpen = row.item == kBestOffer || row.item == kSegmentOffer;
    Shared<HandSkinRecord> glove = isOpen ? gloves->GetRandomForSale() : nullptr;
    // Also reached when the random pick finds nothing. If no glove has this name either, the row
    // stays unchanged.
    if (!glove) glove = gloves->GetConfigByName(row.item);
    if (!glove) return;
    row.item = row.icon = glove->picName;
    row.label1 = QUtil::GetString(glove->nameID);
}

/// At least a share of what the next level of the player's strongest gun costs.
void ResolveCash(RecommendPackItemRecord& row) {
    constexpr int kWhole = 100;
    // The placeholder goes even if the sum below stays, so the next card with this row doesn't
    // calculate again.
    row.item = "CASH";
    const auto strongest = QSystem::instance()->GetStrongestGunInventory();
    const auto next =
        strongest ? Tables().configUpgradeItem()->GetConfigByIdLevel(strongest->idItem, strongest->level + 1)
                  : nullptr;
    // totalGold is a percentage of the price: a price of 1000 and a totalGold of 200 give 2000. A
    // row with 500 is then raised to 2000, one with 3000 keeps its own amount and label.
    const int amount = next ? next->price * (row.totalGold / kWhole) : 0;
    if (row.amount >= amount) return;
    row.amount = amount;
    row.label1 = QUtil::GetStringFormatNum(amount);
}

}  // namespace

bool IsGunKind(const RecommendPackItemRecord& row) {
    return row.type == "GUN" || row.type == "SKIN" || row.type == "SKIN_ONLY" || row.type == "GUN_IMAGE";
}

void ResolvePackItem(RecommendPackItemRecord& row) {
    if (row.type == "GUN" || row.type == "SKIN") ResolveGun(row);
    if (row.type == "EQUIPMENT") ResolveGlove(row);
    if (row.type == "CASH" && row.item == kBestOffer) ResolveCash(row);
}

// --- Giving -----------------------------------------------------------------------------------------------

bool CanGivePackItem(const RecommendPackItemRecord& row) {
    const bool isGun = row.type == "GUN" || row.type == "SKIN" || row.type == "SKIN_ONLY";
    // Money needs no lookup, a gun must have an ID. Other types fail here, and one such row keeps
    // BuyInGame from offering the whole pack.
    return row.type == "GOLD" || row.type == "CASH" ||
           (isGun && QSystem::instance()->GetGunID(row.item) >= 0);
}

void GivePackItem(const RecommendPackItemRecord& row) {
    QSystem& system = *QSystem::instance();
    if (row.type == "GOLD") return system.AddPayMoney(row.amount, TradeFeature::Shop);
    if (row.type == "CASH") return system.AddGameMoney(row.amount, TradeFeature::Shop);
    const int skin = row.type == "GUN" ? kPlainGun : system.GetSkinIndex(row.item, row.icon);
    if (row.type == "SKIN_ONLY") return system.UnlockGunSkinOnly(row.item, skin, false);
    // The plain gun is unlocked first and the skin in a second call, so a SKIN row gives both.
    // SKIN_ONLY has already returned above and gives no gun.
    system.UnlockGunByEvent(system.GetGunID(row.item), kPlainGun, false);
    if (skin > kPlainGun) system.UnlockGunByEvent(system.GetGunID(row.item), skin, false);
}

}  // namespace QProject
