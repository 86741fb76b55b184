/*
 * Describes and registers the tables of boosts, consumables and chest pictures, and picks the
 * picture that fits an amount of items.
 */
#include "config/battleitems/ConfigBattleItems.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

// Takes the first row whose limit is not below the amount, so the rows must stand by rising
// maxAmount. With limits 10, 50 and 100, an amount of 10 gives the first chest and 11 the second.
// Rewards come here already summed by AmountOf, where 25 of Toxic_Time count as 12.
std::string ConfigBattleItemChestRarity::GetChestImageByAmount(int amount) const {
    for (const Shared<Row>& chest : records) {
        if (chest->maxAmount >= amount) return chest->chestImageName;
    }
    // An amount above every limit gets the last chest, an empty table an empty name.
    return records.empty() ? "" : records.last()->chestImageName;
}

DESCRIBE(ConfigBoostToxicRecord) {
    FIELDS(damageBias, effectDuration, castsPerMinute, stackTriggerDamageBias, stackDamageBias, maxStack);
}
DESCRIBE(ConfigBoostExplosiveRecord) {
    FIELDS(cooldownInSecond, countdownInSecond, damageBias, damageRadius, behitRadius, hardcodeDamageBias);
}
DESCRIBE(ConfigConsumableGrenadeRecord) {
    FIELDS(damageBias, damageRadius, delayBasedOnAngle, velocityBasedOnAngle, velocityReductionFactor,
           hardcodeDamageBias);
}
DESCRIBE(ConfigConsumableCapsuleRecord) {
    FIELDS(effectRadius, freezeRate, freezeInSecond, repeatEffInSecond, damageBias, durationInSecond,
           delayInSecond, velocityBasedOnAngle);
}
DESCRIBE(ConfigConsumablePainkillerRecord) {
    FIELDS(targetHealthRate, healDurationInSecond);
}
// GetConfigByID goes by the row's position and does not look at ID, so moving rows changes which
// consumable they belong to.
DESCRIBE(ConfigTutorialConsumableRecord) {
    FIELDS(ID, missionUnlock, numOfFree, delayInSecond, tutorialHP);
}
DESCRIBE(ConfigBattleItemChestRarityRecord) {
    FIELDS(id, maxAmount, chestImageName);
}

static const RegisterTable<ConfigBoostToxic> kConfigBoostToxic("ConfigBoostToxic");
static const RegisterTable<ConfigBoostExplosive> kConfigBoostExplosive("ConfigBoostExplosive");
static const RegisterTable<ConfigConsumableGrenade> kConfigConsumableGrenade("ConfigConsumableGrenade");
static const RegisterTable<ConfigConsumableCapsule> kConfigConsumableCapsule("ConfigConsumableCapsule");
static const RegisterTable<ConfigConsumablePainkiller> kConfigConsumablePainkiller(
    "ConfigConsumablePainkiller");
static const RegisterTable<ConfigTutorialConsumable> kConfigTutorialConsumable("ConfigTutorialConsumable");
static const RegisterTable<ConfigBattleItemChestRarity> kConfigBattleItemChestRarity(
    "ConfigBattleItemChestRarity");

}  // namespace QProject
