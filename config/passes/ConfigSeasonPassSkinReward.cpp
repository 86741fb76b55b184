/*
 * Tells which skins a season gives, and which season gives a skin, for the season pass and the
 * survival cup. From a season to its skins the way leads through GetRecord, which maps seasons
 * past the last row back into the loop; the other way scans the rows themselves.
 */
#include "config/passes/ConfigSeasonPassSkinReward.h"

#include "config/TableClass.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(SeasonPassSkinRewardRecord) {
    FIELDS(season, bundle, picname, skinindex, picname2, skinindex2, picname3, skinindex3, picname4,
           skinindex4, loop);
}
DESCRIBE(SurvivalCupEventSkinRewardRecord) {
    FIELDS(season, picname, skinindex, loop);
}
static const RegisterTable<ConfigSeasonPassSkinReward> kSeasonSkins("ConfigSeasonPassSkinReward");
static const RegisterTable<ConfigSurvivalCupEventSkinReward> kCupSkins("ConfigSurvivalCupEventSkinReward");

std::pair<std::string, std::string> ConfigSeasonPassSkinReward::GetSkinReward(int season) const {
    const Shared<Row> row = GetRecord(season);
    if (!row) return {};
    return {SkinKey(row->picname, row->skinindex), SkinKey(row->picname2, row->skinindex2)};
}

// Compares both reward pairs but not the skins for sale, so one that is only sold gives -1. The
// answer is the first row's own season, never a later round of the loop.
int ConfigSeasonPassSkinReward::GetUnlockSeason(std::string_view picname, int skinindex) const {
    const Shared<Row> row = FirstWhere([&](const Row& row) {
        return (row.picname == picname && row.skinindex == skinindex) ||
               (row.picname2 == picname && row.skinindex2 == skinindex);
    });
    return row ? row->season : -1;
}

std::string ConfigSurvivalCupEventSkinReward::GetSkinReward(int season) const {
    const Shared<Row> row = GetRecord(season);
    return row ? SkinKey(row->picname, row->skinindex) : "";
}

int ConfigSurvivalCupEventSkinReward::GetUnlockSeason(std::string_view picname, int skinindex) const {
    const Shared<Row> row =
        FirstWhere([&](const Row& row) { return row.picname == picname && row.skinindex == skinindex; });
    return row ? row->season : -1;
}

}  // namespace QProject
