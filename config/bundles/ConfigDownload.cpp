/*
 * Describes and registers the tables of download ranges and of bundles that come with the game,
 * finds the range of a battle and reads the priority flag.
 */
#include "config/bundles/ConfigDownload.h"

#include "config/TableClass.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ConfigDownloadRecord) {
    FIELDS(BattleIDStart, BattleIDEnd);
}
static const RegisterTable<ConfigDownload> kConfigDownload("ConfigDownload");

// Both ends belong to the range: with 1 to 10 and 11 to 20, battle 10 is in the first.
Shared<ConfigDownloadRecord> ConfigDownload::GetConfigDownloadByID(int ID) const {
    return FirstWhere(
        [ID](const Row& range) { return range.BattleIDStart <= ID && ID <= range.BattleIDEnd; });
}

DESCRIBE(ConfigStreamingAssetsBundlesRecord) {
    FIELDS(Name, strHighPriority);
}
static const RegisterTable<ConfigStreamingAssetsBundles> kConfigStreamingAssetsBundles(
    "ConfigStreamingAssetsBundles");

void ConfigStreamingAssetsBundles::OnDataLoaded() {
    KeyedTable::OnDataLoaded();
    for (const Shared<Row>& bundle : records) {
        // "TRUE" and "true" both count; other text, such as "1" or an empty cell, gives false.
        bundle->HighPriority = engine::toLower(bundle->strHighPriority) == "true";
    }
}

}  // namespace QProject
