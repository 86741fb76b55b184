#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

struct ConfigPowerCalculateRecord {
    std::string ID;  ///< what the number belongs to: Mission, Rank, Gun, Skin, SkinCollection, Card
    float ValPerOne = 0;
};

/// Numbers of the formulas for power.
class ConfigPowerCalculate : public GConfigDataTable<ConfigPowerCalculateRecord> {
public:
    ConfigPowerCalculate() : GConfigDataTable("ConfigPowerCalculate") {}
    Shared<ConfigPowerCalculateRecord> GetConfigById(std::string_view id) const {
        return FindRecordByIndex("ID", id);
    }

protected:
    void OnDataLoaded() override { RebuildIndexField<std::string>("ID"); }
};

}  // namespace QProject
