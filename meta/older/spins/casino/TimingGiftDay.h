#pragma once

#include "core/Game.h"

namespace QProject {

struct ConfigTGBonusRuleData;

/// What the player has spun today. It is stored, or closing the screen would bring the free spins back.
struct TimingGiftDay {
    int day = 0;
    List<int> spins = {0, 0, 0};              ///< of each reel
    List<int> freeSpins = {0, 0, 0};          ///< those of them that were free
    List<std::int64_t> nextFree = {0, 0, 0};  ///< ticks of the server's clock
    List<int> claimed = {};                   ///< bonuses, by the spins they are for

    static TimingGiftDay& Today();
    static void Save();

    int SpinCount() const;
    int SecondsToFreeSpin(int reel) const;  ///< 0: there is one
    void SetFreeSpin(int reel);             ///< it is taken; the caller saves
    bool CanClaim(const ConfigTGBonusRuleData& bonus) const;
};

}  // namespace QProject
