#pragma once

#include "config/GConfigDataTable.h"
#include "config/rewards/RewardTypes.h"

namespace QProject {

enum class EventID : std::int32_t;

// The tables of the live events. Each event brings its own in a bundle.

// --- Lucky wheel ------------------------------------------------------------------------------------------

struct ConfigELOLuckyWheelDetailRecord {
    int ID = 0;
    std::string strType;
    std::string Val;  ///< the item: a gun, a skin key, a card ...
    int Amount = 0;
    std::string strRarity;
    float IconScale = 0;

    ItemType Type = ItemType::NONE;
    QProject::Rarity Rarity = QProject::Rarity::Common;
    void ParseData();
};

class ConfigELOLuckyWheelDetail : public GConfigDataTable<ConfigELOLuckyWheelDetailRecord> {
public:
    ConfigELOLuckyWheelDetail() : GConfigDataTable("ConfigELOLuckyWheelDetail") {}
    List<std::string> GetListSkins() const;
};

struct ConfigELOLuckyWheelPriceRecord {
    int ID = 0;  ///< rewards collected so far
    int Price = 0;
};

class ConfigELOLuckyWheelPrice : public KeyedTable<ConfigELOLuckyWheelPriceRecord, int> {
public:
    ConfigELOLuckyWheelPrice() : KeyedTable("ConfigELOLuckyWheelPrice", "ID") {}
    Shared<Row> GetConfigById(int id) const { return FindByKey(id); }
};

// --- Step-up purchase -------------------------------------------------------------------------------------

/// Look of a step's frame.
enum class ELO_SUPContainObjectStyle : std::int32_t {
    Gray = 0,
    Green = 1,
    Blue = 2,
    Orange = 3,
    BigOrange = 4
};
/// How a step is paid.
enum class ELO_SUPItemType : std::int32_t { Free = 0, WatchAds = 1, Gold = 2, IAP = 3 };

struct ConfigELOStepUpPurchaseItemsRecord {
    int ID = 0;
    int ItemDetail = 0;  ///< its group of rewards
    std::string str_ELO_SUPContainObjectStyle;
    std::string str_ELO_SUPItemType;
    std::string Val;   ///< store product
    float Amount = 0;  ///< price in gold

    QProject::ELO_SUPContainObjectStyle ELO_SUPContainObjectStyle = QProject::ELO_SUPContainObjectStyle::Gray;
    QProject::ELO_SUPItemType ELO_SUPItemType = QProject::ELO_SUPItemType::Free;
    void ParseData();
};

class ConfigELOStepUpPurchaseItems : public KeyedTable<ConfigELOStepUpPurchaseItemsRecord, int> {
public:
    ConfigELOStepUpPurchaseItems() : KeyedTable("ConfigELOStepUpPurchaseItems", "ID") {}
    Shared<Row> GetConfigById(int id) const { return FindByKey(id); }
    Shared<Row> GetConfigBySKU(std::string_view sku) const { return FirstWith(&Row::Val, sku); }
};

struct ConfigELOStepUpPurchaseItemDetailRecord {
    int ID = 0;  ///< the group
    std::string str_Type;
    std::string Val;
    int Amount = 0;

    ItemType Type = ItemType::NONE;
    void ParseData();
};

class ConfigELOStepUpPurchaseItemDetail : public GConfigDataTable<ConfigELOStepUpPurchaseItemDetailRecord> {
public:
    ConfigELOStepUpPurchaseItemDetail() : GConfigDataTable("ConfigELOStepUpPurchaseItemDetail") {}
    RowList GetConfigById(int id) const { return AllWith(&Row::ID, id); }
};

// --- Wheel of fortune -------------------------------------------------------------------------------------

struct ConfigELOWheelOfFortuneDetailRecord {
    int ID = 0;
    std::string strType;
    std::string Val;
    int RewardAmount = 0;
    int Capacity = 0;  ///< how often it can be won
    std::string strRarity;
    float IconScale = 0;

    ItemType Type = ItemType::NONE;
    QProject::Rarity Rarity = QProject::Rarity::Common;
    void ParseData();
};

class ConfigELOWheelOfFortuneDetail : public KeyedTable<ConfigELOWheelOfFortuneDetailRecord, int> {
public:
    ConfigELOWheelOfFortuneDetail() : KeyedTable("ConfigELOWheelOfFortuneDetail", "ID") {}
    Shared<Row> GetConfigByID(int id) const { return FindByKey(id); }
    /// What can still be won. The history holds how often each row was, by its place in the table.
    RowList GetConfigRemainRewards(const List<int>& spinHistory) const;
    int CountRemainWins(const List<int>& spinHistory) const;
};

// --- Gacha box --------------------------------------------------------------------------------------------

struct ConfigELOGachaBoxRateRecord {
    int Level = 0;
    int LevelUpPoint = 0;  ///< points that lead to the next level
    float RateCommon = 0, RateUncommon = 0, RateRare = 0, RateLegendary = 0, RateMythic = 0;
};

class ConfigELOGachaBoxRate : public KeyedTable<ConfigELOGachaBoxRateRecord, int> {
public:
    ConfigELOGachaBoxRate() : KeyedTable("ConfigELOGachaBoxRate", "Level") {}
    /// Beyond the table its last row. A developer's own rates replace those of the row.
    Shared<Row> GetConfigByLevel(int level) const;
    int GetMaxLevel() const;
};

// --- Exchange spin ----------------------------------------------------------------------------------------

struct ConfigELOExchangeSpinRewardRecord {
    int ID = 0;
    std::string StrType;
    std::string RewardID;
    std::string SpriteName;
    float IconScaleX = 0, IconScaleY = 0;
    int RewardAmount = 0;
    int ReceiveTimes = 0;  ///< how often it can be received
    float Rate = 0;        ///< weight

    ItemType Type = ItemType::NONE;
    void ParseData();
};

class ConfigELOExchangeSpinRewards : public KeyedTable<ConfigELOExchangeSpinRewardRecord, int> {
public:
    ConfigELOExchangeSpinRewards() : KeyedTable("ConfigELOExchangeSpinRewards", "ID") {}
    Shared<Row> GetConfigById(int id) const { return FindByKey(id); }
};

struct ConfigELOExchangeSpinMilestoneRecord {
    int ID = 0;
    int SpinRequire = 0;
    std::string RewardTypeStr;
    std::string RewardID;
    int RewardAmount = 0;

    ItemType RewardType = ItemType::NONE;
    void ParseData();
};

class ConfigELOExchangeSpinMilestones : public KeyedTable<ConfigELOExchangeSpinMilestoneRecord, int> {
public:
    ConfigELOExchangeSpinMilestones() : KeyedTable("ConfigELOExchangeSpinMilestones", "ID") {}
    Shared<Row> GetConfigById(int id) const { return FindByKey(id); }
};

struct ConfigELOExchangeSpinExchangeRewardRecord {
    int ID = 0;
    std::string StrType;
    std::string RewardID;
    std::string SpriteName;
    float IconScaleX = 0, IconScaleY = 0;
    int RewardAmount = 0;
    int ExchangeTimes = 0;  ///< how often it can be exchanged
    int CrystalCost = 0;

    ItemType Type = ItemType::NONE;
    void ParseData();
};

class ConfigELOExchangeSpinExchangeRewards
    : public KeyedTable<ConfigELOExchangeSpinExchangeRewardRecord, int> {
public:
    ConfigELOExchangeSpinExchangeRewards() : KeyedTable("ConfigELOExchangeSpinExchangeRewards", "ID") {}
    Shared<Row> GetConfigById(int id) const { return FindByKey(id); }
};

// --- The schedule -----------------------------------------------------------------------------------------

/// An event that is planned, by the server or for new players.
struct ConfigEventLiveOpsRecord {
    std::string EventName;
    int EventNameDes = 0;  ///< text number
    std::string strEventType;
    std::int64_t EventStartTimeStamp = 0, EventEndTimeStamp = 0;  ///< Unix seconds
    std::string BundleConfigName;
    std::string BundleIntro;

    EventID EventLiveOpsType{};
    bool IsLocal = false;  ///< planned here, for a new player
    bool IsActivated(std::int64_t realTimestampSec) const {
        return EventStartTimeStamp <= realTimestampSec && realTimestampSec <= EventEndTimeStamp;
    }
    bool IsPassed(std::int64_t realTimestampSec) const { return EventEndTimeStamp < realTimestampSec; }
};

}  // namespace QProject
