#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// The street vendor, who comes by after some battles.
class StreetVendorMng {
public:
    static void ValidateAllConditions() { UNBUILT("StreetVendorMng.ValidateAllConditions"); }
    static void IncreasePlayingBattleCounter() { UNBUILT("StreetVendorMng.IncreasePlayingBattleCounter"); }
};

}  // namespace QProject
