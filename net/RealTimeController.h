#pragma once

#include "core/Game.h"
#include "data/Stored.h"
#include "engine/base/Date.h"
#include "engine/object/Component.h"
#include "engine/routine/Routine.h"

namespace QProject {

/// The clock of the live events and boosters, which the player can't set: the date in the reply of a web
/// server, and the real time since. Until it is `Verified` it stands at the start of 1970.
class RealTimeController : public Component {
public:
    enum class MyState { Detect, Detecting, Detected };
    static constexpr Stored<std::int64_t> PREF_CHEATTIME{"EST_cheattime"};

    static Handle<RealTimeController> Instance();

    List<std::string> urls;  ///< asked in this order; without any, the game server is
    bool ReadData = true;    ///< begins with the developer's offset of the last run
    MyState MyStateRef = MyState::Detect;
    Date DateTimeDetected;

    bool Verified() const { return MyStateRef == MyState::Detected; }
    std::int64_t RealTimestampSec() const {
        return realTimestampSec + cheatRealTimeStampSec;
    }  ///< since 1970
    Date Now() const { return Date::fromUnixSeconds(RealTimestampSec()); }
    std::int64_t RealTimeTicks() const { return realTimestampTick; }  ///< without the offset
    void SetRealTimeTicks(std::int64_t ticks);

    /// Adds to the developer's offset; 0 clears it.
    void SetCheatTime(std::int64_t seconds);
    std::string GetCheatTime() const { return std::to_string(cheatRealTimeStampSec); }

    void created() override;
    void frame() override;

private:
    Routine CoroutineGetDateTime();
    bool Accept(std::string_view date);

    double deltaTime = 0;  ///< the running time of the game at the last advance
    std::int64_t realTimestampTick = 0;
    std::int64_t realTimestampSec = 0;
    std::int64_t cheatRealTimeStampSec = 0;
};

}  // namespace QProject
