#pragma once

#include "config/LevelTable.h"

namespace QProject {

/// What a level of the mission quest asks for and pays.
struct QuestMissionRecord {
    int missionId = 0;
    std::uint8_t numberOfSkull = 0;
    int totalReward = 0;
};

class ConfigQuestMission : public LevelTable<QuestMissionRecord, int> {
public:
    ConfigQuestMission() : LevelTable("ConfigQuestMission", "missionId", &QuestMissionRecord::missionId) {}
    Shared<QuestMissionRecord> GetMissionRecord(int missionId) { return FindLevel(missionId); }

protected:
    void Grow(QuestMissionRecord& row, const QuestMissionRecord& loop, int past) const override;
};

}  // namespace QProject
