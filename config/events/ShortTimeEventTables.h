#pragma once

#include "config/GConfigDataTable.h"
#include "config/rewards/RewardTypes.h"

namespace QProject {

// --- Short-time event -------------------------------------------------------------------------------------

/// The rewards of a tier of ranks. Tiers stand in ascending order.
struct ConfigESTLeaderboardRecord {
    int Top = 0;  ///< last rank of the tier
    std::string strRewardType1;
    int RewardID1 = 0, AmountReward1 = 0;
    std::string strRewardType2;
    int RewardID2 = 0, AmountReward2 = 0;
    std::string strRewardType3;
    int RewardID3 = 0, AmountReward3 = 0;

    EventShortTimeRewardType RewardType1{}, RewardType2{}, RewardType3{};
    void ParseData();
};

class ConfigESTLeaderboard : public KeyedTable<ConfigESTLeaderboardRecord, int> {
public:
    ConfigESTLeaderboard() : KeyedTable("ConfigESTLeaderboard", "Top") {}
    Shared<Row> GetConfigAtRank(int rank) const {
        return FirstWhere([&](const Row& tier) { return tier.Top >= rank; });
    }
    List<int> GetListRankMarks() const;
    RowList GetConfigOutsideTop10() const {
        return AllWhere([](const Row& tier) { return tier.Top > 10; });
    }
};

struct ConfigEventShortTimeMilestoneRecord {
    int MissionFinished = 0;
    std::string strRewardType;
    int RewardID = 0;
    int Amount = 0;

    EventShortTimeRewardType RewardType{};
    void ParseData();
};

class ConfigEventShortTimeMilestone : public KeyedTable<ConfigEventShortTimeMilestoneRecord, int> {
public:
    ConfigEventShortTimeMilestone() : KeyedTable("ConfigEventShortTimeMilestone", "MissionFinished") {}
    Shared<Row> GetConfigById(int id) const { return FindByKey(id); }
    int GetIndexOf(const Shared<Row>& row) const { return records.indexOf(row); }
    Shared<Row> GetLastConfig(int offset) const { return records[count() - 1 - offset]; }  ///< 0: the last
};

// --- Golden fortune ---------------------------------------------------------------------------------------

struct ConfigEventGoldenFortuneRecord {
    int ID = 0;
    int Duration = 0;  ///< minutes
    int Waiting = 0;   ///< minutes until the next one
};

class ConfigEventGoldenFortune : public KeyedTable<ConfigEventGoldenFortuneRecord, int> {
public:
    ConfigEventGoldenFortune() : KeyedTable("ConfigEventGoldenFortune", "ID") {}
    Shared<Row> GetConfigById(int id) const { return FindByKey(id); }
};

struct ConfigGoldenFortuneDetailRecord {
    int ID = 0;
    int OrderID = 0;  ///< place on the board
    std::string strType;
    std::string Val;
    int Amount = 0;
    std::string strRarity;
    float IconScale = 0;
    int Weight = 0;
    int UnlockTurn = 0;        ///< first turn that can win it
    int GoldCompensation = 0;  ///< for a gun or skin that the player owns already

    ItemType Type = ItemType::NONE;
    QProject::Rarity Rarity = QProject::Rarity::Common;
    void ParseData();
    /// Turns a prize that the player owns into its gold, for as long as the table lives.
    void CheckOwner();

private:
    bool IsOwned() const;
};

class ConfigGoldenFortuneDetail : public GConfigDataTable<ConfigGoldenFortuneDetailRecord> {
public:
    ConfigGoldenFortuneDetail() : GConfigDataTable("ConfigGoldenFortuneDetail") {}
    List<std::string> GetListSkins() const;
};

struct ConfigGoldenFortunePriceRecord {
    int ID = 0;
    int Price = 0;
};

class ConfigGoldenFortunePrice : public KeyedTable<ConfigGoldenFortunePriceRecord, int> {
public:
    ConfigGoldenFortunePrice() : KeyedTable("ConfigGoldenFortunePrice", "ID") {}
    Shared<Row> GetConfigById(int id) const { return FindByKey(id); }
};

struct ConfigGoldenFortuneRateRecord {
    int ID = 0;
    std::string strRarity;
    float InitRate = 0;

    QProject::Rarity Rarity = QProject::Rarity::Common;
    void ParseData();
};

class ConfigGoldenFortuneRate : public KeyedTable<ConfigGoldenFortuneRateRecord, int> {
public:
    ConfigGoldenFortuneRate() : KeyedTable("ConfigGoldenFortuneRate", "ID") {}
    float GetInitRate(Rarity rarity) const { return FirstWith(&Row::Rarity, rarity)->InitRate; }
};

// --- Lucky spinner ----------------------------------------------------------------------------------------

struct ConfigLuckySpinnerRewardRecord {
    int ID = 0;
    int Slot = 0;
    std::string strRewardType;
    int Amount = 0;
    bool IsHighlight = false;
    int Weight = 0;

    SpinnerRewardType RewardType{};
    void ParseData();
};

class ConfigLuckySpinnerReward : public KeyedTable<ConfigLuckySpinnerRewardRecord, int> {
public:
    ConfigLuckySpinnerReward() : KeyedTable("ConfigLuckySpinnerReward", "ID") {}

    int TotalWeight = 0;

    Shared<Row> GetConfigByID(int id) const { return FindByKey(id); }
    int GetSlotByOther(int other) const;  ///< id of the row of that slot; 0 without one
    int RandomSlot() const;               ///< id of a row by the weights; 0 when none has any

protected:
    void OnDataLoaded() override;
};

/// The result of certain spins is fixed.
struct LuckySpinnerScriptRecord {
    std::string spinType;  ///< Free or Ads
    int spinTime = 0;      ///< which spin
    int id = 0;            ///< of the slot that it stops at
};

class ConfigLuckySpinnerScript : public GConfigDataTable<LuckySpinnerScriptRecord> {
public:
    ConfigLuckySpinnerScript() : GConfigDataTable("ConfigLuckySpinnerScript") {}
    int GetIdBySpinTime(std::string_view spintype, int spintime) const;  ///< -1 for a free result
};

/// The slots of each spin, counted from 1.
struct ConfigLuckySpinRecord {
    int SpinIndex = 0;
    int goldSlot = 0;
    int cashSlot = 0;

    SpinnerRewardType RewardID1{}, RewardID2{};
    /// A row without slots gives anything, drawn at the load.
    void ParseData();
};

class ConfigLuckySpin : public GConfigDataTable<ConfigLuckySpinRecord> {
public:
    ConfigLuckySpin() : GConfigDataTable("ConfigLuckySpin") {}
    /// After the last row the first one again.
    Shared<Row> GetConfigBySpinIndex(int index) const;
};

}  // namespace QProject
