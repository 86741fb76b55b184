#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// Finds out in which country the player is.
class AutoDetectCountry {
public:
    static void StartGetCountryCode() { UNBUILT("AutoDetectCountry.StartGetCountryCode"); }
    static bool IsKR() {  ///< Korea, which shows no lost limbs
        UNBUILT("AutoDetectCountry.IsKR");
        return false;
    }
};

}  // namespace QProject
