#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// A stretch of the endless map: its battles repeat a range of written ones, stronger and better paid.
struct ConfigLoopMissionRecord {
    int ID = 0;
    int CheckpointMission = 0;  ///< first battle of the stretch
    float IncreaseRate = 0;     ///< of the zombies' hit points, per battle
    int LoopStart = 0;          ///< the range of written battles
    int LoopEnd = 0;
    float Easy = 0, Normal = 0, Hard = 0, Hell = 0, RIP = 0;  ///< hit points by difficulty
    float CashEasy = 0, CashNormal = 0, CashHard = 0, CashHell = 0, CashRIP = 0;  ///< cash by difficulty
    float PowerRequirement = 0;  ///< divides the hit points into the power asked for
};

/// Rows stand in ascending order of their checkpoints. The world map has one such table, the tower another.
class ConfigLoopMission : public GConfigDataTable<ConfigLoopMissionRecord> {
public:
    ConfigLoopMission() : GConfigDataTable("ConfigLoopMission") {}
    Shared<ConfigLoopMissionRecord> GetConfigById(int id) const { return FindRecordByIndex("ID", id); }

protected:
    void OnDataLoaded() override { RebuildIndexField<int>("ID"); }
};

}  // namespace QProject
