/*
 * Describes the columns of the level rewards, registers their table and works out the money of
 * levels past the listed ones.
 */
#include "config/progression/ConfigLevelUp.h"

#include <limits>

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(LevelUpConfig) {
    FIELDS(level, idNameRank, gameMoney, payMoney, boostID, iconName, boostNum);
}
static const RegisterTable<ConfigLevelUp> kConfigLevelUp("ConfigLevelUp");

void ConfigLevelUp::Grow(LevelUpConfig& row, const LevelUpConfig& loop, int past) const {
    // Money rises in a straight line: 500 in `row`, 200 in `loop` and `past` 3 give 500 + 3 * 200
    // = 1100.
    row.gameMoney += past * loop.gameMoney;
    if (row.gameMoney < 0) row.gameMoney = std::numeric_limits<int>::max();  // it ran over
}

}  // namespace QProject
