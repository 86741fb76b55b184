/*
 * Stateless entry points for the street vendor: each method passes its own name to UNBUILT and
 * touches no data, and the three queries then return false, so a caller that tests them takes its
 * branch for no vendor, interval or packs.
 */
#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// The street vendor, who comes by after some battles.
class StreetVendorMng {
public:
    static bool IsEventSVAvailable() {
        UNBUILT("StreetVendorMng.IsEventSVAvailable");
        return false;
    }
    static bool IsValidPlayingBattleInterval() {
        UNBUILT("StreetVendorMng.IsValidPlayingBattleInterval");
        return false;
    }
    static bool CalculateAvailablePacks() {  ///< answers whether there are any
        UNBUILT("StreetVendorMng.CalculateAvailablePacks");
        return false;
    }
    static void ResetPlayingBattleCounter() { UNBUILT("StreetVendorMng.ResetPlayingBattleCounter"); }
    static void ValidateAllConditions() { UNBUILT("StreetVendorMng.ValidateAllConditions"); }
    static void IncreasePlayingBattleCounter() { UNBUILT("StreetVendorMng.IncreasePlayingBattleCounter"); }
};

}  // namespace QProject
