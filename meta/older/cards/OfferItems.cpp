/*
 * Swaps placeholder names in a pack's item row, such as "BestOffer", for a real gun, skin or
 * amount of cash, and finds the picture for a name. ResolveOfferItem picks a helper by the row's
 * type and placeholder, and the helper writes its result into the row itself. Once a gun or skin
 * has been written, a second call finds no placeholder and leaves the row alone. The choice for
 * the player's segment lives in UAConversionDataMng, which is asked before a new choice is made.
 */
#include "meta/older/cards/OfferItems.h"

#include "battle/weapons/GunSkinManager.h"
#include "config/ConfigManager.h"
#include "config/offers/ConfigRecommend.h"
#include "config/offers/ConfigTargetUserOffer.h"
#include "config/skins/ConfigHandSkin.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigUpgradeWeapon.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/weapons/GunOrder.h"
#include "engine/base/Format.h"
#include "engine/drawing/Sprite.h"
#include "meta/events/EventStatics.h"
#include "services/analytics/UAConversionDataMng.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

using Item = RecommendPackItemRecord;

constexpr int kNotChosen = UAConversionDataMng::kNotChosen;
constexpr int kGunWithoutSkins = -2;

Shared<ItemConfig> GunWithId(int id) {
    return Tables().configItem()->GetConfigByID(id);
}

void TakeGun(Item& item, const ItemConfig& gun) {
    item.type = "GUN";
    item.item = item.icon = gun.picName;
    item.label1 = QUtil::GetString(gun.idName);
}

/// Skin 0 is the plain gun.
void TakeSkin(Item& item, const std::string& gun, int skin, int nameId) {
    item.item = gun;
    // Skin 3 of a gun named "rifle" gets the icon "rifle_3"; 0 and below give plain "rifle".
    item.icon = skin > 0 ? format("{0}_{1}", gun, skin) : gun;
    item.label1 = QUtil::GetString(nameId);
}

Shared<WeaponSkinRecord> BestSkinOf(const ItemConfig& gun) {
    const auto skins = Tables().configItemSkin()->GetSkinRecords(gun.picName);
    return skins.empty() ? nullptr : GunSkinManager::GetBestSkinForSale(skins);
}

// --- By what the item stands for --------------------------------------------------------------------------

void TakeBestGun(Item& item) {
    const std::string name = Tables().configOfferBaseOnGun()->GetGunOfferBaseOnGunOwned();
    // Written before the lookup, so the row carries the name even when the item table has no such
    // gun; type and label1 then stay as they were.
    item.item = item.icon = name;
    if (const auto gun = Tables().configItem()->GetConfigByName(name)) TakeGun(item, *gun);
}

void TakeBestSkin(Item& item, const ItemConfig& gun) {
    const Shared<WeaponSkinRecord> skin = BestSkinOf(gun);
    // Without a skin the row turns from "SKIN" into "GUN", as TakeGun sets the type too.
    skin ? TakeSkin(item, gun.picName, skin->index, skin->nameID) : TakeGun(item, gun);
}

/// The player's segment keeps the gun and skin that were once chosen for it.
void TakeSkinOfSegment(Item& item) {
    UAConversionDataMng& segment = UAConversionDataMng::Instance();
    if (segment.segmentLtv_gunId == kNotChosen)
        segment.SaveSegmentOfferInfo(QSystem::instance()->gunOrder.GetBestGunForSale(), kNotChosen, "");
    const Shared<ItemConfig> gun = GunWithId(segment.segmentLtv_gunId);
    if (!gun) return;
    if (segment.segmentLtv_gunSkinId == kNotChosen) {
        const Shared<WeaponSkinRecord> best = BestSkinOf(*gun);
        // The field in memory gets -2 for a gun without skins, which tells "looked, found none"
        // from "not looked yet". SaveSegmentOfferInfo is given kNotChosen in that case, not the
        // -2.
        segment.segmentLtv_gunSkinId = best ? best->index : kGunWithoutSkins;
        segment.SaveSegmentOfferInfo(kNotChosen, best ? best->index : kNotChosen, "");
    }
    const int chosen = segment.segmentLtv_gunSkinId;
    const auto skin = chosen > 0 ? Tables().configItemSkin()->GetSkinRecord(gun->picName, chosen) : nullptr;
    // Has to come before TakeSkin, which would show the plain gun too but leave the row's type at
    // "SKIN".
    if (chosen == kGunWithoutSkins) return TakeGun(item, *gun);
    TakeSkin(item, gun->picName, chosen, skin ? skin->nameID : gun->idName);
}

void TakeSkinOnTrial(Item& item, const ItemConfig& gun) {
    const int skin = Tables().configGunTrialOfferSkin()->GetSkinOfferByGun(gun.picName);
    skin == 0 ? TakeGun(item, gun)
              : TakeSkin(item, gun.picName, skin, GunSkinManager::GetNameID(gun.picName, skin));
}

void TakeSkinOfSpin(Item& item) {
    const SkinKeyParts key(EventStatics::MysteryEventTrialSkin);
    const int skin = key.skin.value_or(0);
    TakeSkin(item, key.gun, skin, GunSkinManager::GetNameID(key.gun, skin));
}

/// Gloves are no longer in the game: their table is empty, and the row stays as it is.
bool TakeGlove(Item& item) {
    const auto gloves = Tables().configHandSkin();
    UAConversionDataMng& segment = UAConversionDataMng::Instance();
    const bool isOfSegment = item.item == "BestOffer_SegmentLTV";
    Shared<HandSkinRecord> glove;
    if (isOfSegment) glove = gloves->GetConfigByName(segment.segmentLtv_glovesName);
    // Sources are tried in order: the segment's saved gloves, a random pair for either
    // placeholder, then the row's own name. Only a random pair drawn for the segment is saved.
    if (!glove && (isOfSegment || item.item == "BestOffer")) {
        glove = gloves->GetRandomForSale();
        if (glove && isOfSegment) segment.SaveSegmentOfferInfo(kNotChosen, kNotChosen, glove->picName);
    }
    if (!glove) glove = gloves->GetConfigByName(item.item);
    if (!glove) return false;
    item.item = item.icon = glove->picName;
    item.label1 = QUtil::GetString(glove->nameID);
    return true;
}

/// At least a share of what the next level of the player's strongest gun costs.
void RaiseCash(Item& item) {
    constexpr int kPercent = 100;
    item.item = "CASH";
    const auto gun = QSystem::instance()->gunOrder.GetStrongestGunInventory();
    const auto next =
        gun ? Tables().configUpgradeItem()->GetConfigByIdLevel(gun->idItem, gun->level + 1) : nullptr;
    // With totalGold 200 and a next level that costs 3000, worth is 2 * 3000 = 6000: an amount of
    // 5000 is raised to that, one of 8000 stays with its label. Without a gun or a next level
    // worth is 0.
    const std::int64_t worth = next ? std::int64_t(item.totalGold / kPercent) * next->price : 0;
    if (item.amount >= worth) return;
    item.amount = int(worth);
    item.label1 = QUtil::GetStringFormatNum(item.amount);
}

}  // namespace

bool ResolveOfferItem(Item& item) {
    const bool isSkin = item.type == "SKIN";
    const std::string wanted = item.item;
    if (item.type == "EQUIPMENT") return TakeGlove(item);
    if (item.type == "CASH" && wanted == "BestOffer") RaiseCash(item);
    // A "CASH" row leaves here even after RaiseCash: its amount and label may be new, but its icon
    // is not.
    if (!isSkin && item.type != "GUN") return false;

    if (wanted == "GunTrialOffer") {
        const auto gun = GunWithId(QSystem::GetLastGunTrialId());
        if (gun) isSkin ? TakeSkinOnTrial(item, *gun) : TakeGun(item, *gun);
    } else if (wanted == "BestOffer" && !isSkin) {
        TakeBestGun(item);
    } else if (wanted == "BestOffer") {
        if (const auto gun = GunWithId(QSystem::instance()->gunOrder.GetBestGunForSale()))
            TakeBestSkin(item, *gun);
    } else if (wanted == "BestOffer_SegmentLTV" && isSkin) {
        TakeSkinOfSegment(item);
    } else if (wanted == "LegacySpinOffer" && isSkin) {
        TakeSkinOfSpin(item);
    } else {
        // The segment and spin placeholders count for skins only, so a "GUN" row with one of them
        // ends here unchanged.
        return false;
    }
    return true;
}

Handle<Sprite> PictureOfOffer(std::string_view name) {
    const Handle<GUIManager> screens = GUIManager::Instance();
    if (const Handle<Sprite> gun = GUIManager::GetSpriteGunShop(name)) return gun;
    // AtlasBase comes first, so it wins when both atlases have the name. An atlas that is null is
    // passed over.
    for (const Handle<SpriteAtlas>& atlas : {screens->AtlasBase, screens->AtlasRGBA}) {
        if (const Handle<Sprite> sprite = atlas ? atlas->sprite(name) : nullptr) return sprite;
    }
    return nullptr;
}

}  // namespace QProject
