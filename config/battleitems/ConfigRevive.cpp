/*
 * Describes and registers the single-row table of revive settings; GetConfig gives null, not a
 * record of zeros, when there is no row.
 */
#include "config/battleitems/ConfigRevive.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ConfigReviveRecord) {
    FIELDS(lossCountToTrigger, damageFactor, waitInSecond, immortalInSecond, price, priceFactor,
           maxReviveCount, numOfFirstInvincibleMission, adsPerMission);
}
static const RegisterTable<ConfigRevive> kConfigRevive("ConfigRevive");

}  // namespace QProject
