/*
 * Works out what a rarity's cards add in power and how many copies an upgrade takes, both by
 * CardFormula with separate parameters and level caps. It also finds the gacha box row whose range
 * of levels holds a given box level.
 */
#include "config/cards/ConfigCardRarity.h"

#include "config/TableClass.h"
#include "config/cards/CardFormula.h"
#include "core/Query.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE_ENUM(CardRarity, Common, Uncommon, Rare, Legendary, Undefined, Count);
DESCRIBE(ConfigCardRarityRecord) {
    FIELDS(strCardRarity, calculationPower, paramPower1, paramPower2, paramPower3, paramPower4, MaxLevelPower,
           calculationCardUpgrade, paramCardUpgrade1, paramCardUpgrade2, paramCardUpgrade3, paramCardUpgrade4,
           MaxLevelCardUpgrade);
    // An empty cap lets the growth go on instead of stopping it at level 0.
    whenEmpty("999999999", {"MaxLevelPower", "MaxLevelCardUpgrade"});
}
DESCRIBE(CardByProgressionGachaBoxRecord) {
    FIELDS(id, boxLevel, cardMultiplier);
}
static const RegisterTable<ConfigCardRarity> kConfigCardRarity("ConfigCardRarity");
static const RegisterTable<ConfigCardByProgressionGachaBox> kByProgression("ConfigCardByProgressionGachaBox");

void ConfigCardRarityRecord::ParseData() {
    CardRarity = Query::ToEnum<QProject::CardRarity>(strCardRarity);
}

float ConfigCardRarityRecord::GetPowerIncrease(int level) const {
    // Keeps the formula from being asked below level 1, where it could give something other than
    // 0. GetPowerIncreaseBy in ConfigCardRecord relies on this at level 1.
    if (level < 1) return 0;
    return CardFormula{calculationPower, paramPower1, paramPower2, paramPower3, paramPower4, MaxLevelPower}
        .At(level, 2);
}

int ConfigCardRarityRecord::GetCardUpgrade(int level) const {
    // Asks for 0 decimals before the cast, because int() alone cuts off a fraction: 7.6 would
    // become 7.
    return int(CardFormula{calculationCardUpgrade, paramCardUpgrade1, paramCardUpgrade2, paramCardUpgrade3,
                           paramCardUpgrade4, MaxLevelCardUpgrade}
                   .At(level, 0));
}

Shared<CardByProgressionGachaBoxRecord> ConfigCardByProgressionGachaBox::GetConfigByBoxLevel(
    int boxLevel) const {
    if (boxLevel < 1) log::error("Get config box level < 1");
    const int level = std::max(boxLevel, 1);
    // Taking the top range first means that the search below can't fail: the last row at least has
    // a higher boxLevel.
    if (level >= records.last()->boxLevel) return records.last();
    // The row before the first higher one. With rows from 1, 5 and 10, level 7 stops at 10 and
    // gives the row from 5. Rows must ascend and the first must start at 1 or lower, or there is
    // no row before it.
    return records[records.findIndex([&](const Shared<Row>& row) { return row->boxLevel > level; }) - 1];
}

}  // namespace QProject
