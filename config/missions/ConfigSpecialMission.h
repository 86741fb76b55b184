#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// A kind of special mission, named by the type of a battle.
struct SpecialMissionRecord {
    std::string id;
    int nameid = 0;
    int desid = 0;
    std::string color;
    std::string icon;
};

class ConfigSpecialMission : public GConfigDataTable<SpecialMissionRecord> {
public:
    ConfigSpecialMission() : GConfigDataTable("ConfigSpecialMission") {}
    Shared<Row> GetConfigById(std::string_view id) const { return FirstWith(&Row::id, id); }
};

/// Help after so many lost tries, in a range of missions.
struct RetryBoostRecord {
    int frommission = 0;
    int tomission = 0;
    int retry = 0;
    float boostdamage = 0;
    float boosthp = 0;
};

class ConfigRetryBoost : public GConfigDataTable<RetryBoostRecord> {
public:
    ConfigRetryBoost() : GConfigDataTable("ConfigRetryBoost") {}
    /// Further tries keep the help of the last one that is listed.
    Shared<RetryBoostRecord> GetRecord(int mission, int retry) const;
};

/// The boss that the map shows at a player level.
struct BossOnMapByLevelConfig {
    std::uint8_t level = 0;
    std::uint8_t levelPlayer = 0;
    std::uint8_t battleInfoID = 0;
};

class ConfigBossOnMapByLevel : public KeyedTable<BossOnMapByLevelConfig, std::uint8_t> {
public:
    ConfigBossOnMapByLevel() : KeyedTable("ConfigMapIconByXP", "level") {}
    Shared<Row> GetConfigByLevel(std::uint8_t level) const { return FindByKey(level); }
};

struct OBRandomSceneConfig {
    int tt = 0;
    std::string name;
};

class ConfigOBRandomScene : public KeyedTable<OBRandomSceneConfig, int> {
public:
    ConfigOBRandomScene() : KeyedTable("ConfigOBRandomScene", "tt") {}
    std::string GetRandomName() const;
};

struct RateCompetency {
    int modeId = 0;
    std::string modeName;
    float X = 0, Y = 0, Z = 0, T = 0;
};

class ConfigRateCompetency : public KeyedTable<RateCompetency, int> {
public:
    ConfigRateCompetency() : KeyedTable("ConfigRateCompetency", "modeId") {}
    Shared<Row> GetRateCompetency(int modeId) const { return FindByKey(modeId); }
};

/// How many weak, normal and strong zombies a mode mixes.
struct RateGroupRovivu {
    int modeId = 0;
    std::string modeName;
    int weakRovivu = 0;
    int normalRovivu = 0;
    int strongRovivu = 0;
};

class ConfigRateGroupRovivu : public KeyedTable<RateGroupRovivu, int> {
public:
    ConfigRateGroupRovivu() : KeyedTable("ConfigRateGroupRovivu", "modeId") {}
    Shared<Row> GetRateGroupRovivu(int modeId) const { return FindByKey(modeId); }
};

}  // namespace QProject
