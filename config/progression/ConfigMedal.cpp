/*
 * Describes the columns of medals, tiers and feats and registers their three tables. The buff of a
 * medal is no column: ParseData works it out from the text in buffSTR.
 */
#include "config/progression/ConfigMedal.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

// Case counts in these names: a cell with HEALTH matches, one with Health doesn't.
DESCRIBE_ENUM(MedalBuff, NONE, FIRE_POWER, HEALTH, CASH_REWARD, RAGE_POWER);
DESCRIBE(MedalRecord) {
    FIELDS(id, icon, name, buffSTR, featIcon);
}
DESCRIBE(TierRecord) {
    FIELDS(id, medalId, buffValue);
}
DESCRIBE(FeatRecord) {
    FIELDS(id, tierId, goldReward, questType, descriptionId, objectId, objectNameId, counter);
}
static const RegisterTable<ConfigMedal> kConfigMedal("ConfigMedal");
static const RegisterTable<ConfigTier> kConfigTier("ConfigTier");
static const RegisterTable<ConfigFeat> kConfigFeat("ConfigFeat");

void MedalRecord::ParseData() {
    buff = readEnum(buffSTR, MedalBuff::NONE, /*ignoreCase=*/false);
}

}  // namespace QProject
