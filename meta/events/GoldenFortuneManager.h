#pragma once

#include "core/Game.h"
#include "engine/session/Session.h"

namespace QProject {

/// The golden fortune that runs.
struct GoldenFortuneData {
    List<int> ListIDOwned;  ///< prizes that became gold because the player had them already
};

class GoldenFortuneManager {
public:
    static GoldenFortuneData& CurrentData() { return sessionState<GoldenFortuneData>(); }
};

}  // namespace QProject
