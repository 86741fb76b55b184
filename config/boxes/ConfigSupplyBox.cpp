/*
 * Describes and registers the table of booster levels, reads the booster type of each row and
 * finds a row by booster and level.
 */
#include "config/boxes/ConfigSupplyBox.h"

#include "config/TableClass.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ConfigSupplyBoxRecord) {
    FIELDS(strBoosterType, Value, BoosterNum, UpgradePoints, MaxPerDay, Duration);
}

static const RegisterTable<ConfigSupplyBox> kConfigSupplyBox("ConfigSupplyBox");

void ConfigSupplyBoxRecord::ParseData() {
    std::int64_t type = 0;
    // The name must match in upper and lower case too; an unknown one is reported instead of
    // leaving the type at None.
    if (!enumOf<QProject::BoosterType>().read(strBoosterType, type, /*ignoreCase=*/false)) {
        throwUnreadable(strBoosterType, "booster");
    }
    BoosterType = QProject::BoosterType(type);
}

Shared<ConfigSupplyBoxRecord> ConfigSupplyBox::GetConfigByBoosterType(BoosterType boosterType, int lv) const {
    const RowList levels = GetConfigByBoosterType(boosterType);
    // With three levels, 0 gives the first and 7 the third. The check for no rows comes first
    // because std::clamp is undefined for the range 1 to 0.
    return levels.empty() ? nullptr : levels[std::clamp(lv, 1, levels.size()) - 1];
}

}  // namespace QProject
