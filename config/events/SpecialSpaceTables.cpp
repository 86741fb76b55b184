/*
 * Registers the special space's tables and prepares three of them for more than a lookup by key. A
 * record's ParseData turns its own columns into typed values, while a table's OnDataLoaded derives
 * what needs all rows: the highest machine level and the patterns grouped by reels. Both rebuild
 * their results at a load, so a group obtained earlier must not be kept across one.
 */
#include "config/events/SpecialSpaceTables.h"

#include <algorithm>

#include "config/TableClass.h"
#include "core/Query.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(TokenDropRecord) {
    FIELDS(ID, Min, Max, Rate);
}
DESCRIBE(HiddenObjectRecord) {
    FIELDS(ID, MissionPacing, DelayStartBattle, DelayInBattle, LifeTime, WarningTime);
}
DESCRIBE(TokenBoosterRecord) {
    FIELDS(ID, BoostValue);
}
DESCRIBE(SpinMachineLevelRecord) {
    FIELDS(MachineLevel, Slot, SpinCost, RewardFactor, LevelUpCost);
}
DESCRIBE(SpinMachineRewardBaseRecord) {
    FIELDS(ID, Cash, CardCommon, CardUncommon, CardRare, CardLegendary, Gold, PremiumBox, UltraBox);
}
DESCRIBE(SpinMachineRewardPatternRecord) {
    FIELDS(ID, MachineSlot, RewardPatternStr, RewardStr, RewardFactor, Rate);
}
static const RegisterTable<ConfigESTTokenDrop> kTokenDrop("ConfigESTTokenDrop");
static const RegisterTable<ConfigESTHiddenObject> kHiddenObject("ConfigESTHiddenObject");
static const RegisterTable<ConfigESTTokenBooster> kTokenBooster("ConfigESTTokenBooster");
static const RegisterTable<ConfigESTSpinMachineLevel> kMachineLevel("ConfigESTSpinMachineLevel");
static const RegisterTable<ConfigESTSpinMachineRewardBase> kMachineBase("ConfigESTSpinMachineRewardBase");
static const RegisterTable<ConfigESTSpinMachineRewardPattern> kMachinePattern(
    "ConfigESTSpinMachineRewardPattern");

// The maximum restarts at 1, so a reload with fewer levels can lower it. Levels 0 to 5 give 5; an
// empty table gives 1.
void ConfigESTSpinMachineLevel::OnDataLoaded() {
    KeyedTable::OnDataLoaded();
    MaxLevel = 1;
    for (const Shared<Row>& level : records) MaxLevel = std::max(MaxLevel, level->MachineLevel);
}

// The map is a snapshot: a column changed afterwards leaves Amounts as it was.
void SpinMachineRewardBaseRecord::ParseData() {
    Amounts = {{SpinMachineRewardType::Cash, Cash},
               {SpinMachineRewardType::CardCommon, CardCommon},
               {SpinMachineRewardType::CardUncommon, CardUncommon},
               {SpinMachineRewardType::CardRare, CardRare},
               {SpinMachineRewardType::CardLegendary, CardLegendary},
               {SpinMachineRewardType::Gold, Gold},
               {SpinMachineRewardType::PremiumBox, PremiumBox},
               {SpinMachineRewardType::UltraBox, UltraBox}};
}

void SpinMachineRewardPatternRecord::ParseData() {
    RewardType = Query::ToEnum<SpinMachineRewardType>(RewardStr);
    RewardPattern.clear();
    // Order and repeats are kept: Gold|Cash|Gold gives three entries.
    for (const std::string& symbol : split(RewardPatternStr, '|')) {
        RewardPattern.add(Query::ToEnum<SpinMachineRewardType>(symbol));
    }
}

void ConfigESTSpinMachineRewardPattern::OnDataLoaded() {
    KeyedTable::OnDataLoaded();
    GroupBySlot.clear();
    for (const Shared<Row>& pattern : records) {
        // The first pattern for a number of reels opens the group and later ones join it. A number
        // without patterns gets no group, so GetConfigByMachineSlot finds nothing for it.
        RowList* group = GroupBySlot.find(pattern->MachineSlot);
        (group ? *group : GroupBySlot.add(pattern->MachineSlot, {})).add(pattern);
    }
}

}  // namespace QProject
