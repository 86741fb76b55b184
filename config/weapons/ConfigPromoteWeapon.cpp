/*
 * Works out how many fragments a promotion costs, from the table or from a formula, and registers
 * the promotion, box and module price tables.
 */
#include "config/weapons/ConfigPromoteWeapon.h"

#include <algorithm>

#include "config/TableClass.h"
#include "core/system/QSystem.h"
#include "engine/object/Describe.h"

namespace QProject {

// The search starts at 0, so the row of level -1 never counts, and a table without positive levels
// gives 0.
int ConfigPromoteWeapon::GetMaxLevel() const {
    int highest = 0;
    for (const Shared<Row>& row : records) highest = std::max(highest, row->star);
    return highest;
}

int ConfigPromoteWeapon::GetPromoteFragmentByLevel(int level) const {
    constexpr int kLoop = -1, kLevelsEach = 3;
    // In this test the cost comes from the number of the promotion: level 9 is promotion 3 and
    // costs 5 * 3 * 4 = 60.
    if (QSystem::IsFirebaseABTesting_GunUpgradeV2()) return GetPromoteFragmentByLevelV2(level / kLevelsEach);
    if (const auto row = FirstWith(&Row::star, level)) return row->fragment;
    const int highest = GetMaxLevel();
    const auto last = highest > 0 ? FirstWith(&Row::star, highest) : nullptr;
    const auto loop = LastWith(&Row::star, kLoop);
    // Past the table, each three levels add the loop row's fragments to those of the highest row.
    // If level 30 costs 100 and the loop row holds 20, level 36 costs 100 + 20 * 2 = 140.
    return (last ? last->fragment : 0) + (loop ? loop->fragment : 0) * ((level - highest) / kLevelsEach);
}

DESCRIBE(PromoteWeaponRecord) {
    FIELDS(star, fragment);
}
DESCRIBE(ModuleBoxRecord) {
    FIELDS(id, boxname, price, tokenreturn, freefirsttime, freeinhours, bonusbuyx10, bonusvipitem);
}
DESCRIBE(ModuleConvertPriceRecord) {
    FIELDS(itemid, picname, price, convert, frommission, tomission, drop);
}
static const RegisterTable<ConfigPromoteWeapon> kConfigPromoteWeapon("ConfigPromoteWeapon");
static const RegisterTable<ConfigModuleBox> kConfigModuleBox("ConfigModuleBox");
static const RegisterTable<ConfigModuleConvertPrice> kConfigModuleConvertPrice("ConfigModuleConvertPrice");

}  // namespace QProject
