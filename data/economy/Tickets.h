#pragma once

#include "core/Game.h"
#include "core/system/SystemTheme.h"

namespace QProject {

namespace theme {

/// Tickets, tokens and counters of events.
class Tickets : public SystemTheme {
public:
    using SystemTheme::SystemTheme;

    // Below 0: spends. Features compare with the price first. `invi`: without a floating text, which stays
    // for `destroyTime` seconds.
    void AddWheelTicket(int value, bool invi);
    void AddESTCoin(int value, bool invi);
    void AddESTToken(int value, bool invi);
    void AddHijackTicket(int value, bool invi, float destroyTime = 2);
    void AddRaidBossTicket(int value, bool invi, float destroyTime = 2);
    void AddLuckySpinnerTicket(int value, bool invi);
    // These spend nothing when there are too few.
    void AddLazyEventTokens(int value, bool invi = true);  ///< those gained count as the next kind too
    void AddRedempTokens(int value, bool invi = true);
};

}  // namespace theme
}  // namespace QProject
