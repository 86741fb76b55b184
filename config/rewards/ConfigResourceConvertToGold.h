#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// The gold that a resource is worth.
struct ConfigResourceConvertToGoldRecord {
    int id = 0;
    std::string type;  ///< GOLD, CASH, DIAMOND, GRENADE, AIDKID, or a kind whose rows differ by their icons
    std::string iconName;
    int value = 0;
    int goldConverted = 0;
};

class ConfigResourceConvertToGold : public KeyedTable<ConfigResourceConvertToGoldRecord, int> {
public:
    ConfigResourceConvertToGold() : KeyedTable("ConfigResourceConvertToGold", "id") {}
    Shared<Row> GetResourceDetail(std::string_view type, std::string_view name) const;
};

/// The consumables that a gun skin is worth.
struct ConvertConsumableRecord {
    std::string picName;
    int skinIndex = 0;
    int type = 0;
    int cashPrice = 0, goldPrice = 0;

    void PrintDebug() const;  ///< to the developers' log
};

class ConfigConvertToConsumableItem : public KeyedTable<ConvertConsumableRecord, std::string> {
public:
    ConfigConvertToConsumableItem() : KeyedTable("ConfigConvertToConsumableItem", "picName") {}
    Shared<Row> GetRecordByPicName(std::string_view picname, int skinindex) const {
        return FirstWhere(
            [&](const Row& row) { return row.picName == picname && row.skinIndex == skinindex; });
    }
    RowList GetRecordsByPicName(std::string_view picname) const { return AllWith(&Row::picName, picname); }
};

/// The unit behind large numbers: row 0 for thousands, 1 for millions, and so on.
struct CurrencyRecord {
    int Id = 0;
    std::string Symboy;
};

class ConfigCurrency : public KeyedTable<CurrencyRecord, int> {
public:
    ConfigCurrency() : KeyedTable("ConfigCurrency", "Id") {}
    Shared<Row> GetRecordById(int id) const { return FindByKey(id); }
};

// --- Ads --------------------------------------------------------------------------------------------------

/// The free cash of the shop, in one row.
struct ConfigFreeCashShopBankRecord {
    bool Enable = false;
    int FreeClaimPerDay = 0;
};

class ConfigFreeCashShopBank : public GConfigDataTable<ConfigFreeCashShopBankRecord> {
public:
    ConfigFreeCashShopBank() : GConfigDataTable("ConfigFreeCashShopBank") {}
    Shared<Row> GetRecord() const { return records.first(); }
};

struct LimitAdsRecord {
    int adsLimitID = 0;
    int adsLimitValue = 0;
};

class ConfigLimitAds : public KeyedTable<LimitAdsRecord, int> {
public:
    ConfigLimitAds() : KeyedTable("ConfigLimitAds", "adsLimitID") {}
    Shared<Row> GetIDAdsRecords(int adsLimitID) const { return FindByKey(adsLimitID); }
    int GetLimitAdsByID(int adsLimitID) const;  ///< 0 without a row

protected:
    void OnDataLoaded() override;
};

}  // namespace QProject
