#include "config/passes/ConfigRaidPass.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ConfigRaidPassRecord) {
    FIELDS(ID, Reward1, Value1, ItemId1, Reward2, Value2, ItemId2, Description, level, tierCost, exp,
           triggerOffer);
}
DESCRIBE(ConfigPassLoopRewardRecord) {
    FIELDS(ID, Reward, Value, ItemID, Description, rewardLimit, exp);
}
static const RegisterTable<ConfigRaidPass> kConfigRaidPass("ConfigRaidPass");
static const RegisterTable<ConfigPassLoopReward> kConfigPassLoopReward("ConfigPassLoopReward");

Shared<ConfigRaidPassRecord> ConfigRaidPass::GetConfigHighestTier() const {
    Shared<Row> highest;
    for (const Shared<Row>& row : records) {
        if (!highest || row->ID > highest->ID) highest = row;
    }
    return highest;
}

}  // namespace QProject
