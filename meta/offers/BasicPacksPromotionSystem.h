#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// Promotions of the cash and gold packs.
class BasicPacksPromotionSystem {
public:
    static void Init() { UNBUILT("BasicPacksPromotionSystem.Init"); }
};

}  // namespace QProject
