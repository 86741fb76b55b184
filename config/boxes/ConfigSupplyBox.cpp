#include "config/boxes/ConfigSupplyBox.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ConfigSupplyBoxRecord) {
    FIELDS(strBoosterType, Value, BoosterNum, UpgradePoints, MaxPerDay, Duration);
}

static const RegisterTable<ConfigSupplyBox> kConfigSupplyBox("ConfigSupplyBox");

void ConfigSupplyBox::OnDataLoaded() {
    for (const Shared<ConfigSupplyBoxRecord>& row : records) {
        row->BoosterType = readEnum(row->strBoosterType, BoosterType::None, /*ignoreCase=*/false);
    }
}

ConfigSupplyBox::RowList ConfigSupplyBox::GetConfigByBoosterType(BoosterType boosterType) const {
    RowList levels;
    for (const Shared<ConfigSupplyBoxRecord>& row : records) {
        if (row->BoosterType == boosterType) levels.add(row);
    }
    return levels;
}

Shared<ConfigSupplyBoxRecord> ConfigSupplyBox::GetConfigByBoosterType(BoosterType boosterType, int lv) const {
    const RowList levels = GetConfigByBoosterType(boosterType);
    return levels.empty() ? nullptr : levels[std::clamp(lv, 1, levels.size()) - 1];
}

}  // namespace QProject
