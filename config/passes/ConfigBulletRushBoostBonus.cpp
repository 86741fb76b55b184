/*
 * Adds up the bonus rates of the bullet boosts that are in use, with one sum for the battle and
 * one for the UI. Both walk the same short list of boosts and get each rate from the table, where
 * a missing row adds nothing.
 */
#include "config/passes/ConfigBulletRushBoostBonus.h"

#include "battle/items/BattleItemManager.h"
#include "config/TableClass.h"
#include "core/definitions/BoostType.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(BulletRushBoostBonusRecord) {
    FIELDS(boost, rate);
}
static const RegisterTable<ConfigBulletRushBoostBonus> kBoostBonus("ConfigBulletRushBoostBonus");

float ConfigBulletRushBoostBonus::GetBonusRate(BoostType boost) const {
    // The table holds boosts as text, so the enum value is formatted before the comparison.
    const Shared<Row> row = FirstWith(&Row::boost, format("{0}", boost));
    return row ? row->rate : 0;
}

namespace {
constexpr BoostType kBulletBoosts[] = {BoostType::Explosive, BoostType::Penetrating, BoostType::Toxic};
}

float ConfigBulletRushBoostBonus::GetActiveBoostBonusRate() const {
    float rate = 0;
    for (const BoostType boost : kBulletBoosts) {
        if (BattleItemManager::IsBoostActive(boost)) rate += GetBonusRate(boost);
    }
    return rate;
}

float ConfigBulletRushBoostBonus::GetActiveBoostUIBonusRate() const {
    float rate = 0;
    for (const BoostType boost : kBulletBoosts) {
        // A boost that is both active and free still counts once. Rates of 0.5 and 0.25 for two
        // such boosts give 0.75.
        if (BattleItemManager::IsBoostActiveUI(boost) || BattleItemManager::IsBoostFree(boost))
            rate += GetBonusRate(boost);
    }
    return rate;
}

}  // namespace QProject
