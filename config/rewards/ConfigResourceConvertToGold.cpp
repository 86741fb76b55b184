/*
 * Maps and registers the tables for converting resources to gold and skins to consumables, for
 * currency units, the shop's free cash and the ad limits. The lookups defined here search rows
 * that are already loaded: one picks a resource by type and, where needed, by icon, the other
 * reads an ad limit by its id. The ad limits are also written to the log after loading.
 */
#include "config/rewards/ConfigResourceConvertToGold.h"

#include "config/TableClass.h"
#include "core/CDebug.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ConfigResourceConvertToGoldRecord) {
    FIELDS(id, type, iconName, value, goldConverted);
}
DESCRIBE(ConvertConsumableRecord) {
    FIELDS(picName, skinIndex, type, cashPrice, goldPrice);
}
DESCRIBE(CurrencyRecord) {
    FIELDS(Id, Symboy);
}
DESCRIBE(ConfigFreeCashShopBankRecord) {
    FIELDS(Enable, FreeClaimPerDay);
}
DESCRIBE(LimitAdsRecord) {
    FIELDS(adsLimitID, adsLimitValue);
}
static const RegisterTable<ConfigResourceConvertToGold> kToGold("ConfigResourceConvertToGold");
static const RegisterTable<ConfigConvertToConsumableItem> kToConsumable("ConfigConvertToConsumableItem");
static const RegisterTable<ConfigCurrency> kConfigCurrency("ConfigCurrency");
static const RegisterTable<ConfigFreeCashShopBank> kConfigFreeCashShopBank("ConfigFreeCashShopBank");
static const RegisterTable<ConfigLimitAds> kConfigLimitAds("ConfigLimitAds");

Shared<ConfigResourceConvertToGoldRecord> ConfigResourceConvertToGold::GetResourceDetail(
    std::string_view type, std::string_view name) const {
    // For these types the name is ignored and the first row of the type is returned: "GOLD" with
    // any name finds the same row. Other types need both type and icon to match. A new type with a
    // single row belongs in this list, or callers must pass its exact icon name.
    const bool isOneOfAKind =
        type == "GOLD" || type == "CASH" || type == "DIAMOND" || type == "GRENADE" || type == "AIDKID";
    return FirstWhere(
        [&](const Row& row) { return row.type == type && (isOneOfAKind || row.iconName == name); });
}

void ConvertConsumableRecord::PrintDebug() const {
    CDebug::Log(format("==> {0}; {1}; {2}; {3}; {4}", picName, skinIndex, type, cashPrice, goldPrice));
}

void ConfigLimitAds::OnDataLoaded() {
    KeyedTable::OnDataLoaded();
    for (const Shared<Row>& limit : records) {
        log::info(format("LimitAdsRecord:\n--- adsLimitID:{0}\n--- adsLimitValue:{1}\n", limit->adsLimitID,
                         limit->adsLimitValue));
    }
}

int ConfigLimitAds::GetLimitAdsByID(int adsLimitID) const {
    const Shared<Row> limit = GetIDAdsRecords(adsLimitID);
    // A missing row and a row with limit 0 look the same to the caller; GetIDAdsRecords tells them
    // apart.
    return limit ? limit->adsLimitValue : 0;
}

}  // namespace QProject
