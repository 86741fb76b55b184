#pragma once

#include "config/missions/ConfigBattle.h"

namespace QProject {

/// Battles for trying a gun out. They go on without end: those past the written ones are made from templates,
/// which have negative numbers.
class ConfigGunTrainBattle : public ConfigBattle {
public:
    ConfigGunTrainBattle() : ConfigBattle("ConfigGunTrainBattle") {}

    /// A computed battle is the same object each time. None when there is no template.
    Shared<BattleConfig> GetConfigByID(int battleInfoID);
    Shared<BattleConfig> GetAutoInitBattle() const;  ///< any template
    int GetMaxDifficultByLevel() const { return maxDifficuleByLevel; }

protected:
    void OnDataLoaded() override;

private:
    OrderedMap<int, Shared<BattleConfig>> dicBattleInfoIDConfigEx;  ///< computed battles
};

/// The gun that a range of missions trains.
struct GunTrainMissionConfig {
    int id = 0;
    int missionMin = 0;
    int missionMax = 0;
    int gunId = 0;
};

class ConfigGunTrainMission : public KeyedTable<GunTrainMissionConfig, int> {
public:
    ConfigGunTrainMission() : KeyedTable("ConfigGunTrainMission", "id") {}
};

/// The battles that train a gun.
struct GunTrainMissionDetailConfig {
    int gunId = 0;
    std::string gunName;
    int battleMin = 0;
    int battleMax = 0;
};

class ConfigGunTrainMissionDetail : public KeyedTable<GunTrainMissionDetailConfig, int> {
public:
    ConfigGunTrainMissionDetail() : KeyedTable("ConfigGunTrainMissionDetail", "gunId") {}
    int GetTrainMissionByGun(int gunid) const;  ///< any of its battles; 0 for an unknown gun
};

}  // namespace QProject
