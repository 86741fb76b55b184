#pragma once

#include "config/GConfigDataTable.h"
#include "config/rewards/RewardTypes.h"

// The tables that only a short-time event has. Its bundle lends them while the player is in its special
// space.

namespace QProject {

// --- Battles ----------------------------------------------------------------------------------------------

/// How zombies drop tokens.
struct TokenDropRecord {
    int ID = 0;
    int Min = 0, Max = 0;  ///< in one drop; both can come
    float Rate = 0;        ///< per cent of the zombies killed
};

class ConfigESTTokenDrop : public KeyedTable<TokenDropRecord, int> {
public:
    ConfigESTTokenDrop() : KeyedTable("ConfigESTTokenDrop", "ID") {}
    Shared<Row> GetConfigByID(int id) const { return FindByKey(id); }
    Shared<Row> GetDefaultConfig() const { return FindByKey(0); }
};

/// When a zombie carries a hidden object. Times are in seconds.
struct HiddenObjectRecord {
    int ID = 0;
    int MissionPacing = 0;  ///< only every so many new missions have one
    int DelayStartBattle = 0;
    int DelayInBattle = 0;  ///< from one appearance to the next
    int LifeTime = 0;
    int WarningTime = 0;  ///< after its appearance; then it begins to fade
};

class ConfigESTHiddenObject : public KeyedTable<HiddenObjectRecord, int> {
public:
    ConfigESTHiddenObject() : KeyedTable("ConfigESTHiddenObject", "ID") {}
    Shared<Row> GetConfigByID(int id) const { return FindByKey(id); }
    Shared<Row> GetDefaultConfig() const { return FindByKey(0); }
};

/// What adds to the tokens of a battle.
struct TokenBoosterRecord {
    std::string ID;
    float BoostValue = 0;  ///< per cent of the tokens dropped
};

class ConfigESTTokenBooster : public KeyedTable<TokenBoosterRecord, std::string> {
public:
    ConfigESTTokenBooster() : KeyedTable("ConfigESTTokenBooster", "ID") {}
    Shared<Row> GetConfigByID(std::string_view id) const { return FindByKey(id); }
    Shared<Row> GetTokenBoostConfig() const { return FindByKey("TokenBoost"); }             ///< it is bought
    Shared<Row> GetHiddenObjectBoosterConfig() const { return FindByKey("HiddenObject"); }  ///< it was shot
};

// --- Slot machine -----------------------------------------------------------------------------------------

struct SpinMachineLevelRecord {
    int MachineLevel = 0;  ///< a new event begins at 0
    int Slot = 0;          ///< reels that turn
    int SpinCost = 0;      ///< coins
    float RewardFactor = 0;
    int LevelUpCost = 0;  ///< tokens, for the next level
};

class ConfigESTSpinMachineLevel : public KeyedTable<SpinMachineLevelRecord, int> {
public:
    ConfigESTSpinMachineLevel() : KeyedTable("ConfigESTSpinMachineLevel", "MachineLevel") {}

    int MaxLevel = 1;  ///< the highest, and at least 1

    Shared<Row> GetConfigByMachineLevel(int level) const { return FindByKey(level); }

protected:
    void OnDataLoaded() override;
};

/// What the machine gives before its factors.
struct SpinMachineRewardBaseRecord {
    int ID = 0;
    int Cash = 0;
    int CardCommon = 0, CardUncommon = 0, CardRare = 0, CardLegendary = 0;
    int Gold = 0;
    int PremiumBox = 0, UltraBox = 0;

    OrderedMap<SpinMachineRewardType, int> Amounts;  ///< the same by type
    void ParseData();
};

class ConfigESTSpinMachineRewardBase : public KeyedTable<SpinMachineRewardBaseRecord, int> {
public:
    ConfigESTSpinMachineRewardBase() : KeyedTable("ConfigESTSpinMachineRewardBase", "ID") {}
    Shared<Row> GetConfigByID(int id) const { return FindByKey(id); }
    Shared<Row> GetDefaultConfig() const { return FindByKey(0); }
};

/// A row of symbols that wins.
struct SpinMachineRewardPatternRecord {
    int ID = 0;
    int MachineSlot = 0;           ///< for a machine with so many reels
    std::string RewardPatternStr;  ///< "Gold|Cash|Gold"
    std::string RewardStr;
    float RewardFactor = 0;
    float Rate = 0;  ///< per cent

    SpinMachineRewardType RewardType{};
    List<SpinMachineRewardType> RewardPattern;
    void ParseData();
};

class ConfigESTSpinMachineRewardPattern : public KeyedTable<SpinMachineRewardPatternRecord, int> {
public:
    ConfigESTSpinMachineRewardPattern() : KeyedTable("ConfigESTSpinMachineRewardPattern", "ID") {}

    OrderedMap<int, RowList> GroupBySlot;  ///< by the number of reels, each in file order

    Shared<Row> GetConfigByID(int id) const { return FindByKey(id); }
    const RowList* GetConfigByMachineSlot(int slot) const { return GroupBySlot.find(slot); }

protected:
    void OnDataLoaded() override;
};

}  // namespace QProject
