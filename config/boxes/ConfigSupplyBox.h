#pragma once

#include "config/GConfigDataTable.h"
#include "data/BoosterManager.h"

namespace QProject {

/// One level of a booster. The rows of a booster, in the order of the file, are its levels from 1 on.
struct ConfigSupplyBoxRecord {
    std::string strBoosterType;
    float Value = 0;  ///< strength of the booster
    int BoosterNum = 0;
    int UpgradePoints = 0;  ///< activations that lead to the next level
    int MaxPerDay = 0;      ///< activations for an ad
    float Duration = 0;

    QProject::BoosterType BoosterType = QProject::BoosterType::None;
    void ParseData();
};

class ConfigSupplyBox : public GConfigDataTable<ConfigSupplyBoxRecord> {
public:
    ConfigSupplyBox() : GConfigDataTable("ConfigSupplyBox") {}

    RowList GetConfigByBoosterType(BoosterType boosterType) const {
        return AllWith(&Row::BoosterType, boosterType);
    }
    /// Beyond the highest level that one; none when the table has no such booster.
    Shared<ConfigSupplyBoxRecord> GetConfigByBoosterType(BoosterType boosterType, int lv) const;
};

}  // namespace QProject
