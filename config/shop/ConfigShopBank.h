#pragma once

#include "config/GConfigDataTable.h"
#include "config/rewards/RewardTypes.h"
#include "config/shop/ShopBankCategoryType.h"

namespace QProject {

/// A category of the shop: how its items are laid out, and the bundles that it needs.
struct ConfigShopBankViewRecord {
    int id = 0;
    std::string itemType;  ///< a ShopBankCategoryType
    std::string categoryName;
    bool isShow = false;
    int rowNum = 0, maxColumn = 0;
    std::string spacingBetweenColumn, itemPerColumn, itemSpacingInColumn;  ///< lists
    std::string iconName;
    int rowPaddingTop = 0, rowPaddingBot = 0;
    std::string requiredBundleName;  ///< a list
    bool defaultShow = false;
    bool controlChildSize_Width = false, controlChildSize_Height = false;
    bool useChildScale_Width = false, useChildScale_Height = false;
    bool childForceExpand_Width = false, childForceExpand_Height = false;
    int horizontalFit = 0, verticalFit = 0;
};

class ConfigShopBankView : public GConfigDataTable<ConfigShopBankViewRecord> {
public:
    ConfigShopBankView() : GConfigDataTable("ConfigShopBankView") {}

    RowList list_ConfigShopbankViewRecord;  ///< shown ones

    /// The last shown row of the category; a new one when there is none.
    Shared<Row> GetRecordByType(ShopBankCategoryType itemType) const;
    List<std::string> GetRequiredBundleNames(ShopBankCategoryType itemType) const;

protected:
    void OnDataLoaded() override { list_ConfigShopbankViewRecord = AllWith(&Row::isShow, true); }
};

struct ConfigShopBankItemRecord {
    int id = 0;
    std::string sku;  ///< store product or item
    std::string desc, title;
    int itemValue = 0;     ///< what it gives
    int itemFormatId = 0;  ///< its ConfigShopBankFormatItem
    float price = 0;
    std::string priceUnit;
    float fakePrice = 0;  ///< crossed out
    std::string backGroundImage, itemImage;
    float itemSizeScale = 0, itemImagePosY = 0;
    std::string bannerDesc, specialDesc;
    bool isShow = false;
    std::string itemReward, itemRewardAmount;
    int levelUnlocked = 0;
};

/// The items of one category.
class ConfigShopBankItem : public GConfigDataTable<ConfigShopBankItemRecord> {
public:
    ConfigShopBankItem() : GConfigDataTable("ConfigShopBankItem") {}

    RowList list_ConfigShopbankGoldCashItemRecord;  ///< shown ones

    Shared<Row> GetConfigBySku(std::string_view sku) const { return FirstWith(&Row::sku, sku); }
    Shared<Row> GetConfigByIndex(int index) const { return records[index]; }

protected:
    void OnDataLoaded() override { list_ConfigShopbankGoldCashItemRecord = AllWith(&Row::isShow, true); }
};

/// What a product gives on top.
struct ConfigShopBankItemExtraRecord {
    int id = 0;
    std::string sku;
    std::string str_itemType;
    int amount = 0;

    ItemType itemType = ItemType::NONE;
    void ParseData();
};

class ConfigShopBankItemExtra : public GConfigDataTable<ConfigShopBankItemExtraRecord> {
public:
    ConfigShopBankItemExtra() : GConfigDataTable("ConfigShopBankItemExtra") {}
    RowList GetAllConfigBySku(std::string_view sku) const { return AllWith(&Row::sku, sku); }
};

/// Size of an item's cell.
struct ConfigShopBankFormatItemRecord {
    int id = 0;
    float width = 0;
    float height = 0;
};

class ConfigShopBankFormatItem : public GConfigDataTable<ConfigShopBankFormatItemRecord> {
public:
    ConfigShopBankFormatItem() : GConfigDataTable("ConfigShopBankFormatItem") {}
    Shared<Row> GetRecordById(int id) const { return LastWith(&Row::id, id); }
};

/// Cash rewards grow with the player's highest mission.
struct ConfigShopBankCashProgressionRecord {
    int MaxMissionID = 0;  ///< first mission of the row
    float Multiplier = 0;
};

class ConfigShopBankCashProgression : public GConfigDataTable<ConfigShopBankCashProgressionRecord> {
public:
    ConfigShopBankCashProgression() : GConfigDataTable("ConfigShopBankCashProgression") {}
    /// In the short-time event always the first row, unless forced.
    Shared<Row> GetConfigById(int id, bool forceCheck) const;
};

/// A factor on the first purchase of a product.
struct CashGoldFirstPurchaseRecord {
    std::string sku;
    int priceType = 0;
    float additionalResource = 0;
};

class ConfigCashGoldFirstPurchase : public KeyedTable<CashGoldFirstPurchaseRecord, std::string> {
public:
    ConfigCashGoldFirstPurchase() : KeyedTable("ConfigCashGoldFirstPurchase", "sku") {}
    Shared<Row> GetConfigBySku(std::string_view sku) const { return FindByKey(sku); }
};

struct CashGoldPromotionRecord {
    std::string sku;
    int additionalResource = 0;
};

class ConfigCashGoldPromotion : public KeyedTable<CashGoldPromotionRecord, std::string> {
public:
    ConfigCashGoldPromotion() : KeyedTable("ConfigCashGoldPromotion", "sku") {}
    Shared<Row> GetConfigBySku(std::string_view sku) const { return FindByKey(sku); }
};

/// A mission at which the growth fund pays.
struct ConfigGrowthFundRecord {
    int id = 0;
    int mission = 0;
    int rewardAmount = 0;
    std::string imageReward;
    float imgPosY = 0;
    std::string desc;
};

class ConfigGrowthFund : public KeyedTable<ConfigGrowthFundRecord, int> {
public:
    ConfigGrowthFund() : KeyedTable("ConfigGrowthFund", "id") {}
    Shared<Row> GetRecordById(int id) const { return FirstWith(&Row::id, id); }
    int GetTotalReward() const;
};

struct ConfigShopBankGrowthFundExpireRecord {
    int id = 0;
    int expireMission = 0;  ///< winning it starts the countdown
    int expireTimeInMinute = 0;
};

class ConfigShopBankGrowthFundExpire : public GConfigDataTable<ConfigShopBankGrowthFundExpireRecord> {
public:
    ConfigShopBankGrowthFundExpire() : GConfigDataTable("ConfigShopBankGrowthFundExpire") {}
    Shared<Row> GetConfigByIndex(int index) const { return records[index]; }
    Shared<Row> GetConfig() const { return records.first(); }
};

}  // namespace QProject
