#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/session/Session.h"

namespace QProject {

/// The golden fortune that runs.
struct GoldenFortuneData {
    List<int> ListIDOwned;  ///< prizes that became gold because the player had them already
    int DurationInMinute = 0;

    bool IsActive() const {
        UNBUILT("GoldenFortuneData.IsActive");
        return false;
    }
    bool HasRemainingSlot() const {
        UNBUILT("GoldenFortuneData.HasRemainingSlot");
        return false;
    }
    std::int64_t RemainingTimeInTick() const {
        UNBUILT("GoldenFortuneData.RemainingTimeInTick");
        return 0;
    }
};

class GoldenFortuneManager {
public:
    static void CheckShowPopupIntro() { UNBUILT("GoldenFortuneManager.CheckShowPopupIntro"); }
    static GoldenFortuneData& CurrentData() { return sessionState<GoldenFortuneData>(); }
};

}  // namespace QProject
