#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

struct ConfigSideMissionRecord {
    int id = 0;
    int battleInfoId = 0;
};

class ConfigSideMission : public GConfigDataTable<ConfigSideMissionRecord> {
public:
    ConfigSideMission() : GConfigDataTable("ConfigSideMission") {}
    Shared<Row> GetRecordByBattleInfoId(int battleInfoId) const {
        return FirstWith(&Row::battleInfoId, battleInfoId);
    }
};

/// Side missions pay more, and have stronger zombies, from a gun of the weapon table on.
struct ConfigSideMissionGunScaleRecord {
    int id = 0;
    int idItem = 0;
    int index = 0;  ///< the gun's place in the weapon table
    std::string name;
    int rewardScale = 0;
    double biasHP = 0;
};

class ConfigSideMissionGunScale : public GConfigDataTable<ConfigSideMissionGunScaleRecord> {
public:
    ConfigSideMissionGunScale() : GConfigDataTable("ConfigSideMissionGunScale") {}
    /// For the gun that the player's highest won mission suggests.
    Shared<Row> GetSideMissionReward() const;
    Shared<Row> GetSideMissionReward(int gunPlace) const;
};

}  // namespace QProject
