#pragma once

namespace QProject {

/// Fixed values of the events.
struct EventStatics {
    static constexpr int currentMysteryEventCodeNumer = 1;
    static constexpr int battlePassMaxBuyBP35 = 0;  ///< pass packs that can be bought
    static constexpr int KILL_BOSS_TOKEN = 20;      ///< event tokens for a boss
    static constexpr int loginRewardMoney = 3000;   ///< for each day
};

}  // namespace QProject
