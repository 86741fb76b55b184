#pragma once

#include <optional>

#include "core/Game.h"
#include "engine/base/Date.h"
#include "engine/session/Session.h"

namespace QProject {

/// The gift for each day's first login. It goes by the server's date, so that changing the device's clock
/// earns nothing.
class DailyBonusManager {
public:
    static DailyBonusManager& Instance() { return sessionState<DailyBonusManager>(); }

    bool HasBonus() const;  ///< today's has not been taken yet
    void Reset();
    /// Offers the next gift when a day ends while the game runs. The world map calls it every frame.
    void CheckNewDay();

    Date realDateTime;          ///< the server's time at the login, or when this day was noticed
    int timegetservertime = 0;  ///< when it was told, in seconds since the start
    int dayGetRealTime = 0;     ///< the day of the login, counted from 2011-01-01
    bool isConnectingSV = false;

private:
    bool ShowWarningInternet = false;  ///< the player was told that the server's time is missing
    float timeCheckNewDay = 0;         ///< game time of the last check
    std::optional<Date> oldDate;       ///< the server's date then
};

}  // namespace QProject
