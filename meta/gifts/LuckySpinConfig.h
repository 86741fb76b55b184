#pragma once

#include "core/Game.h"

namespace QProject {

/// How often the lucky spinner can be turned.
struct LuckySpinConfig {
    // Turns in each cycle.
    int FreeSpinPerCycle = 0;
    int AdsSpinPerCycle = 0;  ///< for watching an ad
    List<int> RefillHour;     ///< hours of the day at which a cycle begins, ascending

    static const LuckySpinConfig& Current();
    static void Load();
};

}  // namespace QProject
