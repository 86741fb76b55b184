/*
 * Loads the gun skin tables and answers which skins a gun has and which of them the shop lists. A
 * skin is identified by gun and index, joined by SkinKey into one text that the index of the main
 * table, the promotions and the collections share. OnDataLoaded builds that index from the loaded
 * rows, so it must have run before GetSkinRecord is used. The shop's list combines this table with
 * the sale table and the running promotions.
 */
#include "config/skins/ConfigWeaponSkin.h"

#include "config/ConfigManager.h"
#include "config/TableClass.h"
#include "config/offers/ConfigPromotionPacks.h"
#include "config/skins/ConfigSkinForSale.h"
#include "core/definitions/PriceType.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "meta/offers/PromotionSystem.h"

namespace QProject {

DESCRIBE(WeaponSkinRecord) {
    FIELDS(picName, index, indexInShop, nameID, hintID, detailID, numOfPart, goldBonusDailyQuest, clipSizeExt,
           criticalRateBonus, headShotRate, flashEffectColor, bulletTrailColor, fireRateBonus,
           accuracyRateBonus, iceBulletRate, freezeTime, headshotCashBonus, buffStarLevel, penetrateBonus,
           damageBonus, bonusDPS, reloadBonus, cashBonus, bonusDPSPercentage, videoBundle);
    // An empty cell in these number columns is read as 0. The index column isn't among them, nor
    // are the text columns.
    whenEmpty("0", {"indexInShop",
                    "nameID",
                    "hintID",
                    "numOfPart",
                    "goldBonusDailyQuest",
                    "clipSizeExt",
                    "criticalRateBonus",
                    "headShotRate",
                    "fireRateBonus",
                    "accuracyRateBonus",
                    "iceBulletRate",
                    "freezeTime",
                    "headshotCashBonus",
                    "buffStarLevel",
                    "penetrateBonus",
                    "damageBonus",
                    "bonusDPS",
                    "reloadBonus",
                    "cashBonus",
                    "bonusDPSPercentage"});
}
DESCRIBE(WeaponSkinToxicRecord) {
    FIELDS(picName, index, damageRate, damageTime);
}
DESCRIBE(WeaponSkinConvertRecord) {
    FIELDS(picName, index, toGold);
}
DESCRIBE(ConfigSkinCollectionRecord) {
    FIELDS(ID, Bonus, NameLocalize, Skin1, Skin2, Skin3, Skin4, Skin5, Skin6, Skin7, Skin8);
}
DESCRIBE(ConfigFreeSkinRecord) {
    FIELDS(Mission, PicName, TutorialDesc);
}
static const RegisterTable<ConfigWeaponSkin> kConfigWeaponSkin("ConfigWeaponSkin");
static const RegisterTable<ConfigWeaponSkinToxic> kConfigWeaponSkinToxic("ConfigWeaponSkinToxic");
static const RegisterTable<ConfigWeaponSkinConvert> kConfigWeaponSkinConvert("ConfigWeaponSkinConvert");
static const RegisterTable<ConfigSkinCollection> kConfigSkinCollection("ConfigSkinCollection");
static const RegisterTable<ConfigFreeSkin> kConfigFreeSkin("ConfigFreeSkin");

std::string SkinKey(std::string_view picName, int index) {
    return std::string(picName) + "_" + std::to_string(index);
}

// Cuts at the last "_" and only when a number follows. Sniper_AWM_2 gives Sniper_AWM and 2, while
// Sniper_AWM stays whole without a skin, because AWM isn't a number.
SkinKeyParts::SkinKeyParts(std::string_view key) : gun(key) {
    const std::size_t cut = key.rfind('_');
    int index = 0;
    if (cut == key.npos || !tryParse(key.substr(cut + 1), index)) return;
    gun = key.substr(0, cut);
    skin = index;
}

void ConfigWeaponSkin::OnDataLoaded() {
    KeyedTable::OnDataLoaded();
    // Emptied first, so skins of an earlier load don't remain. The key holds the index too,
    // because picName alone is the same for all skins of a gun.
    dicRecords.clear();
    for (const Shared<Row>& skin : records) dicRecords.set(SkinKey(skin->picName, skin->index), skin);
}

Shared<WeaponSkinRecord> ConfigWeaponSkin::GetSkinRecord(std::string_view picName, int index) const {
    return dicRecords.get(SkinKey(picName, index));
}

OrderedMap<int, Shared<WeaponSkinRecord>> ConfigWeaponSkin::GetSkinRecords(std::string_view picName) const {
    OrderedMap<int, Shared<Row>> skins;
    for (const Shared<Row>& skin : records) {
        // Index 0, the gun without a skin, is kept; negative indexes are left out.
        if (skin->picName == picName && skin->index >= 0) skins.set(skin->index, skin);
    }
    return skins;
}

int ConfigWeaponSkin::GetSkinNameResourceId(std::string_view picName, int index) const {
    const Shared<Row> skin = GetSkinRecord(picName, index);
    return skin ? skin->nameID : -1;
}

List<int> ConfigWeaponSkin::GetSkinIdWitRuleFilterAsList(std::string_view picName,
                                                         int ignoredDeltaWithNewest) const {
    List<int> skins;
    // The newest rows are counted over the whole table, not per gun: with 100 rows and 10 ignored,
    // rows 0 to 89 are searched. Ignoring as many rows as there are, or more, gives an empty list.
    // The number must not be negative, or the loop would run past the last row.
    for (int i = 0; i < count() - ignoredDeltaWithNewest; ++i) {
        if (records[i]->picName == picName) skins.add(records[i]->index);
    }
    return skins;
}

namespace {

bool IsInPromotion(const std::string& skinKey) {
    for (const Shared<ConfigPromotionPacksRecord>& pack : PromotionSystem::GetListPromoInShop()) {
        for (const Shared<ConfigPromotionPacksItemsRecord>& item : PromotionSystem::GetListPackItems(pack)) {
            // For a weapon skin, gunPic holds the whole skin key and not just the gun.
            if (item->itemType == ItemType::WEAPON_SKIN && item->gunPic == skinKey) return true;
        }
    }
    return false;
}

// Decides by price type, after ownership. Skins won in the tower or through these passes aren't
// listed until owned, and an Offer skin is listed only while a promotion in the shop contains it.
bool IsListed(const SkinForSaleRecord& sale) {
    if (sale.IsOwned()) return true;  // however it was won
    const auto price = PriceType(sale.pricetype);
    switch (price) {
        case PriceType::UnlockAtTower:
        case PriceType::RewardTowerPass:
        case PriceType::RewardQuestPass:
            return false;
        case PriceType::Offer:
            return IsInPromotion(SkinKey(sale.picName, sale.skinIndex));
        default:
            // The running season's reward is listed even with a negative price type or
            // HideFromShop.
            return (sale.pricetype >= 0 && price != PriceType::HideFromShop) || sale.IsSeasonReward();
    }
}

}  // namespace

// Starts at index 1, as 0 is the gun without a skin. A skin needs a sale row that its pass or cup
// doesn't hide, and must then pass IsListed. Asking the sale table may also remove its unused
// rows.
ConfigWeaponSkin::RowList ConfigWeaponSkin::GetSkinRecordsForSaleByPicName(std::string_view picName) const {
    const Shared<ConfigSkinForSale> sales = ConfigManager::instance().configSkinForSale();
    return AllWhere([&](const Row& skin) {
        if (skin.picName != picName || skin.index < 1) return false;
        const Shared<SkinForSaleRecord> sale = sales->GetRecordByPicName(picName, skin.index);
        return sale && IsListed(*sale);
    });
}

void ConfigSkinCollectionRecord::ParseData() {
    // Cleared so that parsing the same record again doesn't double the list.
    SkinRequired.clear();
    for (const std::string* skin : {&Skin1, &Skin2, &Skin3, &Skin4, &Skin5, &Skin6, &Skin7, &Skin8}) {
        // Unused columns are skipped, so the size of the list is the number of skins needed.
        if (!skin->empty()) SkinRequired.add(*skin);
    }
}

int ConfigFreeSkin::GetMissionBySkin(std::string_view picName) const {
    const Shared<Row> skin = FirstWith(&Row::PicName, picName);
    return skin ? skin->Mission : 0;
}

}  // namespace QProject
