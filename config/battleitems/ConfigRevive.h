#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// What a lost battle brings: a revive, and help after several losses.
struct ConfigReviveRecord {
    int lossCountToTrigger = 0;  ///< losses in a row from which the player deals more damage
    float damageFactor = 0;      ///< base of that
    float waitInSecond = 0;
    float immortalInSecond = 0;           ///< after a revive; -1: the player's own time
    int price = 0;                        ///< of the first revive, in gold
    float priceFactor = 0;                ///< between one and the next
    int maxReviveCount = 0;               ///< after which the price stays
    int numOfFirstInvincibleMission = 0;  ///< up to this battle nobody dies
    int adsPerMission = 0;                ///< revives for an ad
};

class ConfigRevive : public GConfigDataTable<ConfigReviveRecord> {
public:
    ConfigRevive() : GConfigDataTable("ConfigRevive") {}
    Shared<ConfigReviveRecord> GetConfig() const { return records.empty() ? nullptr : records.first(); }
};

}  // namespace QProject
