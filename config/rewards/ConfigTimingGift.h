#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// A cell on one of the timing gift's reels.
struct ConfigTGItemData {
    std::uint8_t idItem = 0;
    std::uint8_t spinPanelID = 0;  ///< its reel: 0 cash, 1 gold, 2 consumables
    std::string iconName;
    int amount = 0;
    std::uint8_t colorID = 0;  ///< of the amount
    std::string giftType;      ///< what it gives: "AddPayMoney"
    std::int16_t giftTypeId = 0;
    // Weights. The first of a kind holds for a reel's first spin of the day, the other one afterwards.
    float freeSpinRate0 = 0, freeSpinRate1 = 0;
    float goldSpinRate0 = 0, goldSpinRate1 = 0;
};

class ConfigTimingGiftItem : public KeyedTable<ConfigTGItemData, std::uint8_t> {
public:
    ConfigTimingGiftItem() : KeyedTable("ConfigTimingGiftItem", "idItem") {}
    Shared<Row> GetConfigByID(std::uint8_t idItem) const { return FindByKey(idItem); }
    const RowList& GetAllConfig() const { return records; }
    RowList GetAllItemOfSpin(int spinPanelID) const {
        return AllWith(&Row::spinPanelID, std::uint8_t(spinPanelID));
    }
};

/// How long the player waits for a free spin.
struct ConfigTGFreeTimeData {
    int id = 0;
    int timeToSpin = 0;
};

class ConfigTimingGiftFreeTime : public KeyedTable<ConfigTGFreeTimeData, int> {
public:
    ConfigTimingGiftFreeTime() : KeyedTable("ConfigTimingGiftFreeTime", "id") {}
    Shared<Row> GetConfigByID(int id) const { return FindByKey(id); }
    const RowList& GetAllConfig() const { return records; }
    int getCount() const { return count(); }
    /// By its place in the table. The last one also stands for all that would follow.
    int GetTimeToSpin(int index) const { return records[std::min(index, count() - 1)]->timeToSpin; }
};

/// A bonus for so many spins.
struct ConfigTGBonusRuleData {
    int numSpin = 0;
    int rewardtype = 0;  ///< 0 cash, 1 gold
    int rewardvalue = 0;
    std::string icon;
};

class ConfigTimingGiftBonusRule : public KeyedTable<ConfigTGBonusRuleData, int> {
public:
    ConfigTimingGiftBonusRule() : KeyedTable("ConfigTimingGiftBonusRule", "numSpin") {}
    Shared<Row> GetConfigByID(int numSpin) const { return FindByKey(numSpin); }
    const RowList& GetAllConfig() const { return records; }
};

}  // namespace QProject
