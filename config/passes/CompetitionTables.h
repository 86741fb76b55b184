#pragma once

#include <utility>

#include "config/GConfigDataTable.h"
#include "config/passes/RaidPassReward.h"

namespace QProject {

/// What a competition offers a player whose highest mission lies in a range.
struct CompetitionRow {
    int id = 0;
    int fromMission = 0;
    int toMission = 0;  ///< -1: no end
    int NumOfPlayer = 0;
    // Rivals come from missions this much per cent from the player's.
    int RangeMissionFrom = 0, RangeMissionTo = 0;

    std::pair<int, int> GetRangeMission(int unlockmission, int playermission) const;
};

/// What the best rival aims at.
struct ScoredCompetitionRow : CompetitionRow {
    int DefaultMaxScore = 0;
    int MaxScoreFrom = 0, MaxScoreTo = 0;
};

template <class Row>
class CompetitionTable : public GConfigDataTable<Row> {
public:
    Shared<Row> GetConfigByMaxMission(int maxmission) const {  ///< none: it can't start
        return this->FirstWhere([=](const Row& row) {
            return row.fromMission <= maxmission && (row.toMission == -1 || maxmission <= row.toMission);
        });
    }

protected:
    using GConfigDataTable<Row>::GConfigDataTable;
};

// --- Bullet rush ------------------------------------------------------------------------------------------

struct BulletRushEventRecord : ScoredCompetitionRow, RewardSlots<> {
    // Cash for the winner: so many per cent of what the next missions pay.
    int RewardCashPercent = 0;
    int RewardCashMissionCount = 0;

    List<RaidPassReward> listTop1Rewards;
    void ParseData() { listTop1Rewards = Filled(); }
};

class ConfigBulletRushEvent : public CompetitionTable<BulletRushEventRecord> {
public:
    ConfigBulletRushEvent() : CompetitionTable("ConfigBulletRushEvent") {}
};

struct BulletRushBotRecord {
    int id = 0;
    std::string name;
    std::string avatarlink;
};

class ConfigBulletRushBot : public GConfigDataTable<BulletRushBotRecord> {
public:
    ConfigBulletRushBot() : GConfigDataTable("ConfigBulletRushBot") {}
    RowList RandomBots(int amount) const;  ///< different ones; all when there are fewer
};

// --- Survival cup -----------------------------------------------------------------------------------------

struct SurvivalCupEventRecord : ScoredCompetitionRow {};

class ConfigSurvivalCupEvent : public CompetitionTable<SurvivalCupEventRecord> {
public:
    ConfigSurvivalCupEvent() : CompetitionTable("ConfigSurvivalCupEvent") {}
};

struct SurvivalCupRewardRecord : RewardSlots<> {
    int eventid = 0;
    int rank = 0;

    List<RaidPassReward> listRewards;
    void ParseData() { listRewards = Filled(); }
};

class ConfigSurvivalCupRewards : public GConfigDataTable<SurvivalCupRewardRecord> {
public:
    ConfigSurvivalCupRewards() : GConfigDataTable("ConfigSurvivalCupRewards") {}
    /// With the season's skin, or the gold that the player gets for it. Null: that rank wins nothing.
    const List<RaidPassReward>* GetRewards(int eventid, int rank) const;
};

// --- Ultimate streak --------------------------------------------------------------------------------------

struct UltimateStreakEventRecord : CompetitionRow {
    int NumOfStreak = 0;
    int GoldReward = 0;  ///< shared by all winners
};

class ConfigUltimateStreakEvent : public CompetitionTable<UltimateStreakEventRecord> {
public:
    ConfigUltimateStreakEvent() : CompetitionTable("ConfigUltimateStreakEvent") {}
};

}  // namespace QProject
