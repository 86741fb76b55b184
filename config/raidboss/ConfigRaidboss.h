#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

enum class SceneID : std::int32_t;

/// A battle against a raid boss.
struct RaidbossRecord {
    int id = 0;
    int sceneId = 0;
    int battleId = 0;
    std::uint8_t positionConfigId = 0;
    std::string playerPosIdRaw;  ///< a list
    std::string bossSpawnPosId;  ///< a list
    std::uint16_t bossId = 0;
    int rewardScaleId = 0;
    float battleTime = 0;
    int limitPerDay = 0;

    SceneID scene{};
    List<std::uint16_t> playerPosIds;
    void ParseData();
};

class ConfigRaidboss : public GConfigDataTable<RaidbossRecord> {
public:
    ConfigRaidboss() : GConfigDataTable("ConfigRaidboss") {}

    /// In developer mode `GetRandom` answers the battle at this place. Empty for chance.
    static std::string& raidbossIdCheat();

    Shared<Row> GetRandom(int bossId) const;  ///< the first battle when the boss has none
    Shared<Row> GetRandomBoss() const;
    Shared<Row> GetBossByIndexConfig(int index) const { return records[index]; }
    // Later rows replace earlier ones.
    Shared<Row> GetRecordById(std::int64_t id) const { return LastWith(&Row::id, id); }
    Shared<Row> GetRaidBossRecordById(std::int64_t id) const { return LastWith(&Row::bossId, id); }
    RowList GetScreenId(int screenId) const { return AllWith(&Row::sceneId, screenId); }
};

/// A boss on the screen where one is chosen.
struct RaidbossBossRecord {
    int id = 0;
    int requiredItemId = 0;  ///< gun that it takes
    std::string mainPicName, smallPicName;
    std::uint16_t bossId = 0;  ///< 0: announced only
    std::string labelPicName;

    bool IsCommingSoon() const { return bossId == 0; }
    void ParseData();
};

class ConfigRaidbossBoss : public GConfigDataTable<RaidbossBossRecord> {
public:
    ConfigRaidbossBoss() : GConfigDataTable("ConfigRaidbossBoss") {}
};

enum class RaidBossGachaBox : std::int32_t { None = 0, Normal = 100, High = 101, Vip = 102 };

/// What a place of the ranking can give.
struct RaidbossRewardRecord {
    int id = 0;
    int rank = 0;
    std::string gift;
    int amount = 0;
    int rate = 0;    ///< percent
    int bossId = 0;  ///< 0: for all bosses without rows of their own

    RaidBossGachaBox boxType = RaidBossGachaBox::None;
};

class ConfigRaidbossReward : public GConfigDataTable<RaidbossRewardRecord> {
public:
    ConfigRaidbossReward() : GConfigDataTable("ConfigRaidbossReward") {}
    RowList GetRewards(int rank, int bossId) const;
    Shared<Row> GetReward(int rank, int bossId) const;  ///< drawn; rates below 100 can give none
};

// --- By milestone, which counts the boss's defeats --------------------------------------------------------

struct ConfigRaidBossBoxGachaRecord {
    int id = 0;
    int mileStone = 0;
    int boxId = 0;
};

class ConfigRaidBossBoxGacha : public KeyedTable<ConfigRaidBossBoxGachaRecord, int> {
public:
    ConfigRaidBossBoxGacha() : KeyedTable("ConfigRaidBossBoxGacha", "id") {}
    Shared<Row> GetConfigByMilestone(int mileStone) const {
        return LastWhere([&](const Row& row) { return row.mileStone <= mileStone; });
    }
};

struct ConfigRaidBossHPScaleRecord {
    int id = 0;
    int mileStone = 0;
    double biasHP = 0;  ///< factor of its health
};

class ConfigRaidBossHPScale : public KeyedTable<ConfigRaidBossHPScaleRecord, int> {
public:
    ConfigRaidBossHPScale() : KeyedTable("ConfigRaidBossHPScale", "id") {}
    Shared<Row> GetRecordByMileStone(int currentMilestone) const;  ///< a new one when there is none
    double GetBiasHP(int currentMilestone) const;                  ///< grows on past the table
};

// --- Scenes and reward scales. A missing row is a new one --------------------------------------------------

struct ConfigRaidBossSceneRecord {
    int Id = 0;
    int SceneId = 0;
    std::string SceneNamePic;
};

class ConfigRaidBossScene : public GConfigDataTable<ConfigRaidBossSceneRecord> {
public:
    ConfigRaidBossScene() : GConfigDataTable("ConfigRaidBossScene") {}
    Shared<Row> GetRaidBossSceneBy_SceneId(int sceneId) const;
};

struct ConfigRewardScaleRaidBossRecord {
    int id = 0;
    int cashRatio = 0, cashStart = 0, cashBase = 0;
    float commonRate = 0, uncommonRate = 0, rareRate = 0, legendaryRate = 0;  ///< of cards
};

class ConfigRewardScaleRaidBoss : public KeyedTable<ConfigRewardScaleRaidBossRecord, int> {
public:
    ConfigRewardScaleRaidBoss() : KeyedTable("ConfigRewardScaleRaidBoss", "id") {}
    Shared<Row> GetRaidBossRewardScaleRewardById(int id) const;
};

}  // namespace QProject
