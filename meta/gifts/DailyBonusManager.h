#pragma once

#include "engine/base/Date.h"
#include "engine/base/Log.h"
#include "engine/session/Session.h"

namespace QProject {

/// The gift for each day's first login. It goes by the server's date, so that changing the device's clock
/// earns nothing.
class DailyBonusManager {
public:
    static DailyBonusManager& Instance() { return engine::sessionState<DailyBonusManager>(); }

    bool HasBonus() const {  ///< today's has not been taken yet
        UNBUILT("DailyBonusManager.HasBonus");
        return false;
    }

    engine::Date realDateTime;  ///< the server's time when it was told; not set before
    int timegetservertime = 0;  ///< when that was, in seconds since the start
    int dayGetRealTime = 0;     ///< that day, counted from 2011-01-01
    bool isConnectingSV = false;
};

}  // namespace QProject
