#pragma once

#include "core/Game.h"
#include "engine/assets/DataAsset.h"

namespace QProject {

struct ConfigOneTimeOfferRecord {
    std::string Sku;
    float Price = 0;
    int PackValue = 0;
};

/// Settings of the offer that a player sees only once.
class ConfigOneTimeOffer : public DataAsset {
public:
    int MissionUnlock = 5;
    int SessionTrigger = 2;
    int BattleTrigger = 1;
    std::string PurchaseMileStone = "5|10|20";
    List<ConfigOneTimeOfferRecord> Pack1, Pack2;  ///< one for each milestone
};

}  // namespace QProject
