#pragma once

#include "config/GConfigDataTable.h"
#include "config/rewards/RewardTypes.h"

namespace QProject {

// More tables that a live event brings in its bundle: odds, and what is sold.

/// The weight of a rarity on a wheel.
struct ConfigELORateRecord {
    int ID = 0;
    std::string strRarity;
    float InitRate = 0;

    QProject::Rarity Rarity = QProject::Rarity::Common;
    void ParseData();
};
struct ConfigELOLuckyWheelRateRecord : ConfigELORateRecord {};
struct ConfigELOWheelOfFortuneRateRecord : ConfigELORateRecord {};

template <class Row>
class RarityRates : public KeyedTable<Row, int> {
public:
    float GetInitRate(Rarity rarity) const {  ///< 0 without a row
        const Shared<Row> row = this->FirstWith(&Row::Rarity, rarity);
        return row ? row->InitRate : 0;
    }

protected:
    explicit RarityRates(std::string name) : KeyedTable<Row, int>(std::move(name), "ID") {}
};

class ConfigELOLuckyWheelRate : public RarityRates<ConfigELOLuckyWheelRateRecord> {
public:
    ConfigELOLuckyWheelRate() : RarityRates("ConfigELOLuckyWheelRate") {}
};
class ConfigELOWheelOfFortuneRate : public RarityRates<ConfigELOWheelOfFortuneRateRecord> {
public:
    ConfigELOWheelOfFortuneRate() : RarityRates("ConfigELOWheelOfFortuneRate") {}
};

/// Tickets for the wheel of fortune that the store sells.
struct ConfigELOEventTicketPackRecord {
    std::string SKU;
    int PackName = 0;  ///< text number
    float Price = 0;
    int Value = 0;  ///< tickets
};

class ConfigELOEventTicketPack : public KeyedTable<ConfigELOEventTicketPackRecord, std::string> {
public:
    ConfigELOEventTicketPack() : KeyedTable("ConfigELOEventTicketPack", "SKU") {}
    Shared<Row> GetConfigBySku(std::string_view sku) const { return FindByKey(sku); }
};

/// What the gacha box can hold.
struct ConfigELOGachaBoxDetailRecord {
    int ID = 0;
    std::string strRarity;
    std::string strRewardType;
    int RewardAmount = 0;
    std::string RewardID;
    float ImageScale = 0;

    QProject::Rarity Rarity = QProject::Rarity::Common;
    ItemType RewardType = ItemType::NONE;
    void ParseData();
    Shared<ConfigELOGachaBoxDetailRecord> Clone() const {
        return Shared<ConfigELOGachaBoxDetailRecord>::make(*this);
    }
};

class ConfigELOGachaBoxDetail : public KeyedTable<ConfigELOGachaBoxDetailRecord, int> {
public:
    ConfigELOGachaBoxDetail() : KeyedTable("ConfigELOGachaBoxDetail", "ID") {}
    RowList GetConfigByRarity(Rarity rarity) const { return AllWith(&Row::Rarity, rarity); }
};

struct ConfigELOGachaBoxRateSkinRecord {
    int ID = 0;
    std::string picName;  ///< a skin key or a gun
    float Rate = 0;       ///< weight
};

class ConfigELOGachaBoxRateSkin : public KeyedTable<ConfigELOGachaBoxRateSkinRecord, int> {
public:
    ConfigELOGachaBoxRateSkin() : KeyedTable("ConfigELOGachaBoxRateSkin", "ID") {}
};

}  // namespace QProject
