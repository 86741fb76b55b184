#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// A slot of a mystery spin.
struct ConfigMysteryRewardRecord {
    int id = 0;  ///< number of the slot; in the file spin * 100 + slot
    int type = 0;
    std::string picName;
    int subId = 0;  ///< not 0: cash, as so many percent of the next gun upgrade
    int slotId = 0;
    std::string name;
    int price = 0;
    int num = 0;  ///< amount
    int gold = 0;
    std::string priceUs;
    std::uint8_t weight = 0;
    std::uint8_t typeWeight = 0;
    std::string rarity;
    int availableAfterTurn = 0;

    int GetTypeReward() const { return type; }
    int GetNumber() const { return num; }
    const std::string& GetName() const { return name; }
    int GetMoneyByUpgradeGunCash() const;
};

class ConfigMysteryReward : public KeyedTable<ConfigMysteryRewardRecord, int> {
public:
    ConfigMysteryReward() : KeyedTable("ConfigMysteryReward", "id") {}

    OrderedMap<int, RowList> dicRecords;  ///< by spin

    Shared<Row> GetConfigById(int id) const { return FindByKey(id); }  ///< by the number in the file
    RowList GetRecordsBySpinId(int spinid) const { return dicRecords.get(spinid); }

protected:
    void OnDataLoaded() override;
};

struct ConfigSpinRecord {
    int id = 0;
    std::string name;
    bool killtrak = false;
    std::string btnsprite;
    std::string textcolor, textcolordis;
    std::string extend;  ///< further settings: mission:12|...

    int unlockmission = 0;
    void ParseData();
};

class ConfigSpin : public GConfigDataTable<ConfigSpinRecord> {
public:
    ConfigSpin() : GConfigDataTable("ConfigSpin") {}
    Shared<Row> GetConfigById(int id) const { return FirstWith(&Row::id, id); }
};

}  // namespace QProject
