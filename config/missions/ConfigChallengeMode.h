#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

struct BattleConfig;

/// What a challenge battle asks for beside the win.
struct ConfigChallengeMissionRecord {
    int ID = 0;
    std::uint8_t challengetype = 0;
    int count = 0;
    std::uint16_t rovivu = 0;  ///< the kind of zombie it counts
    int victimenameid = 0;
    int failedcondition = 0;
    int failedconditionparam = 0;
};

class ConfigChallengeMission : public KeyedTable<ConfigChallengeMissionRecord, int> {
public:
    ConfigChallengeMission() : KeyedTable("ConfigChallengeMission", "ID") {}
    Shared<ConfigChallengeMissionRecord> GetConfigByID(int ID) const { return FindByKey(ID); }
};

/// A challenge of one gun in the first challenge mode.
struct ConfigChallengeModeRecord {
    int ID = 0;
    std::uint16_t gunid = 0;
    int battleid = 0;
    std::uint16_t challengeid = 0;
    std::uint8_t star_easy = 0, star_normal = 0, star_hard = 0, star_nightmare = 0;
    std::uint8_t reward_easy = 0, reward_normal = 0, reward_hard = 0, reward_nightmare = 0;
    std::uint16_t healthbias_easy = 0, healthbias_normal = 0, healthbias_hard = 0, healthbias_nightmare = 0;
};

class ConfigChallengeMode : public KeyedTable<ConfigChallengeModeRecord, int> {
public:
    ConfigChallengeMode() : KeyedTable("ConfigChallengeMode", "ID") {}

    Shared<ConfigChallengeModeRecord> GetConfigByID(int ID) const { return FindByKey(ID); }
    List<int> GetListChallengeByGunId(int gunid) const;
    Shared<ConfigChallengeModeRecord> RandomChallengeMission(int gunid, int notuse) const;
    // Round the gun's challenges; 0 when it has just one, -1 without any.
    int GetNextChallengeMission(int gunid, int challengeid) const { return Neighbour(gunid, challengeid, 1); }
    int GetPreChallengeMission(int gunid, int challengeid) const { return Neighbour(gunid, challengeid, -1); }

private:
    int Neighbour(int gunid, int challengeid, int step) const;
};

/// Cash that a gun earns in the second challenge mode.
struct ConfigCashRewardV2Record {
    int ID = 0;  ///< gun
    std::string PicName;
    std::int64_t EzReward = 0;  ///< of bonus battles too
    std::int64_t MediumReward = 0;
    std::int64_t HardReward = 0;
    std::int64_t HellReward = 0;
    std::int64_t RipReward = 0;
    std::int64_t BossReward = 0;
    int GracePeriod = 0;

    std::int64_t BonusReward() const { return EzReward; }
};

class ConfigChallengeModeV2 : public KeyedTable<ConfigCashRewardV2Record, int> {
public:
    ConfigChallengeModeV2() : KeyedTable("ConfigCashRewardV2", "ID") {}

    Shared<ConfigCashRewardV2Record> GetConfigCashRewardV2ByID(int id) const { return FindByKey(id); }
    /// For the stronger of the two guns that the player carries.
    std::int64_t GetRewardByGun(const Shared<BattleConfig>& battleConfig) const;
    std::int64_t GetRewardByGun(const BattleConfig& battleConfig, int id, int dif) const;
};

struct ConfigChallengeModeV2GracePeriodRecord {
    int ID = 0;
    int PeriodName = 0;
    int PeriodOrder = 0;  ///< step within the period
    float ReducePercentage = 0;
};

class ConfigChallengeModeV2GracePeriod : public GConfigDataTable<ConfigChallengeModeV2GracePeriodRecord> {
public:
    ConfigChallengeModeV2GracePeriod() : GConfigDataTable("ConfigChallengeModeV2GracePeriod") {}
    Shared<Row> GetConfigChallengeModeV2GracePeriodByID(int periodName, int order) const {
        return FirstWhere(
            [&](const Row& row) { return row.PeriodName == periodName && row.PeriodOrder == order; });
    }
};

/// Rewards for a number of won challenges. Rows are numbered from 0.
struct ChallengeRewardRecord {
    int id = 0;
    int numMissionRequest = 0;
    int cash = 0;
    int redDiamond = 0;
    int gold = 0;
    int grenade = 0;
    int aidkit = 0;
    int noReload = 0;
    int infiBullet = 0;
    int damageBoost = 0;
    int firerateBoost = 0;
    int critBoost = 0;
};

class ConfigChallengeReward : public KeyedTable<ChallengeRewardRecord, int> {
public:
    ConfigChallengeReward() : KeyedTable("ConfigChallengeReward", "id") {}
    /// Past the last step that one.
    Shared<ChallengeRewardRecord> GetRewardId(int id) const { return FindByKey(std::min(id, count() - 1)); }
};

}  // namespace QProject
