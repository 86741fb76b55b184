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
    const RowList reached = AllWhere([&](const Row& row) { return row.from <= combo; });
    return reached.empty() ? nullptr : Shared<Row>::make(*reached.last());
}

std::uint8_t ConfigMoneyHeadShot::GetGoldAtCombo(int rank) const {
    const RowList reached = AllWhere([&](const Row& row) { return row.fromRank <= rank; });
    return reached.empty() ? 1 : reached.last()->gold;
}

}  // namespace QProject
