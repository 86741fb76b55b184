/*
 * Registers the table of idle rewards and turns the reward text of a row into its enum value, with
 * Gold1 passed as the fallback.
 */
#include "config/rewards/ConfigAFKRewards.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(AFKRewardRecord) {
    FIELDS(ID, strRewardType, Amount, Mins, show);
}
static const RegisterTable<ConfigAFKRewards> kConfigAFKRewards("ConfigAFKRewards");

void AFKRewardRecord::ParseData() {
    RewardType = readEnum(strRewardType, SpinnerRewardType::Gold1);
}

}  // namespace QProject
