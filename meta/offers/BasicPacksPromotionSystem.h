#pragma once

#include "core/definitions/PriceType.h"
#include "engine/base/Log.h"

namespace QProject {

/// Promotions of the cash and gold packs.
class BasicPacksPromotionSystem {
public:
    /// Starts the promotion of a currency's packs, once a day.
    static void CheckActivePack(PriceType /*currency*/) {
        UNBUILT("BasicPacksPromotionSystem.CheckActivePack");
    }
    static void Init() { UNBUILT("BasicPacksPromotionSystem.Init"); }
};

}  // namespace QProject
