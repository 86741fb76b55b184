#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// What a mission spawns at one moment: so many of a kind, in a wave, at a place.
struct ConfigMissionRecord {
    int ID = 0;
    int Mission = 0;
    int Wave = 0;
    std::uint8_t Alert = 0;
    int IDRovivu = 0;  ///< a zombie, or in two ranges a crate or an egg
    std::uint8_t Number = 0;
    std::uint16_t Position = 0;  ///< spawn point
    float Speed = 0;
    float timeWaitingSpawn = 0;  ///< scaled seconds after the wave's start
    std::uint8_t maxRovivus = 0;
    float timeDelay = 0;
    std::string strAction;
    std::uint8_t spawnImmediately = 0;
    std::string highlightColor;
    float baseScore = 0;
    std::uint8_t bonusForAR = 0;  ///< 1: a bonus wave of the AR mode

    bool CheckSpawn(int wave, float currentWaveTime) const;
    bool IsCrate() const;
    bool IsEgg() const;
    bool IsRovivu() const { return !IsCrate() && !IsEgg(); }
};

/// The waves of missions. The main campaign and every mode have a table of this kind.
class ConfigMission : public GConfigDataTable<ConfigMissionRecord> {
public:
    ConfigMission() : GConfigDataTable("ConfigMission") {}

    /// By how much the last AR pick moved its waves.
    std::uint8_t waveARoffset = 0;

    // Rows of a mission; none when it has no such row.
    Shared<RowList> GetConfigByMission(int missionID) const;  ///< zombies, by wave and then by time
    Shared<RowList> GetAllConfigByMission(int missionID) const;
    Shared<RowList> GetEggConfigByMission(int missionID) const;
    Shared<RowList> GetCrateConfigByMission(int missionID) const;

    int GetNumberWaveByMission(int missionID) const;  ///< the last wave with a zombie
    List<int> GetMissionId(int fromwave, int towave) const;
    List<int> GetAllRovivuId(int missionId) const;
    bool IsBonusWave(int wave) const;
    static RowList CloneMission(const RowList& list);

    // Any mission with zombies in a block of waves, as copies that begin at the wave asked for. None when the
    // table has no zombie in any block that could come up.
    Shared<RowList> GetConfigEndlessMission(int fromwave, int towave, int& mission) const;
    Shared<RowList> GetConfigARMission(int fromwave, int towave, int& mission);

private:
    struct BlockRule;
    template <class Test>
    Shared<RowList> RowsOf(int missionID, Test test) const;
    Shared<RowList> PickBlock(const BlockRule& rule, int fromwave, int towave, int& mission,
                              int& shift) const;
};

/// How much stronger zombies are in a block of waves of the endless and the AR mode.
struct BiasHealthRecord {
    std::uint16_t ID = 0;
    int Mission = 0;
    std::uint8_t FromWave = 0;
    std::uint8_t ToWave = 0;
    double BiasHealth = 0;
};

class ConfigMissionARBiasHealth : public GConfigDataTable<BiasHealthRecord> {
public:
    ConfigMissionARBiasHealth() : GConfigDataTable("ConfigMissionARBiasHealth") {}
    double GetBiasHealhByMissionId(int missionid) const;  ///< 1 when the mission has none

protected:
    explicit ConfigMissionARBiasHealth(std::string name) : GConfigDataTable(std::move(name)) {}
    void OnDataLoaded() override { RebuildIndexField<std::uint16_t>("ID"); }
};

class ConfigMissionEndlessBiasHealth : public ConfigMissionARBiasHealth {
public:
    ConfigMissionEndlessBiasHealth() : ConfigMissionARBiasHealth("ConfigMissionEndlessBiasHealth") {}
    double GetBiasHealhByFromWave(int waveId) const;
};

/// Where a mission of the level design takes place.
struct ConfigLevelInfoRecord {
    int Mission = 0;
    std::string PlayerPosition;
    std::string PlayerEulerAngle;
    std::string RotateMinMaxX;  ///< limits of aiming
    std::string RotateMinMaxY;
    std::uint8_t SceneId = 0;  ///< its position record
    std::string ExtentData;
};

class ConfigLevelInfo : public GConfigDataTable<ConfigLevelInfoRecord> {
public:
    ConfigLevelInfo() : GConfigDataTable("ConfigMissionExtent") {}
};

struct WaveBattle {
    int level = 0;
    int wave = 0;
    float competency = 0;
};

class ConfigWaveBattle : public GConfigDataTable<WaveBattle> {
public:
    ConfigWaveBattle() : GConfigDataTable("ConfigWaveBattle") {}
    Shared<const RowList> GetWaveBattle(int level) const { return FindRecordsByIndex("level", level); }

protected:
    void OnDataLoaded() override { RebuildIndexField<int>("level"); }
};

}  // namespace QProject
