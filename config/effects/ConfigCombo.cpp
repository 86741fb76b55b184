/*
 * Picks the reward step that a combo or a player rank has reached, as the last row whose start
 * isn't above it.
 */
#include "config/effects/ConfigCombo.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ConfigComboRecord) {
    FIELDS(ID, from, Description, gold, sound);
}
DESCRIBE(ConfigMoneyHeadShotRecord) {
    FIELDS(ID, fromRank, gold);
}
static const RegisterTable<ConfigCombo> kConfigCombo("ConfigCombo");
static const RegisterTable<ConfigMoneyHeadShot> kConfigMoneyHeadShot("ConfigMoneyHeadShot");

Shared<ConfigComboRecord> ConfigCombo::GetGoldAtCombo(std::uint8_t combo) const {
    // Needs ascending rows: with steps from 3, 5 and 10, a combo of 7 gives the one from 5.
    const Shared<Row> step = LastWhere([&](const Row& row) { return row.from <= combo; });
    // Copied so that a caller can change the gold without touching the table.
    return step ? Shared<Row>::make(*step) : nullptr;
}

std::uint8_t ConfigMoneyHeadShot::GetGoldAtCombo(int rank) const {
    const Shared<Row> step = LastWhere([&](const Row& row) { return row.fromRank <= rank; });
    return step ? step->gold : 1;
}

}  // namespace QProject
