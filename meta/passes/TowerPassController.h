#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"

namespace QProject {

/// The passes of the tower mode. Each of its two phases has one for stages with 2 stars and one for those
/// with 3.
class TowerPassController {
public:
    /// First and last stage.
    struct Phase {
        int first;
        int last;
    };
    static constexpr Phase Phase1 = {1, 50};
    static constexpr Phase Phase2 = {51, 100};

    /// Which rewards of a stage were taken.
    struct ClaimedStage {
        bool free = false;
        bool twoStars = false;
        bool threeStars = false;
    };

    static bool Unlock2Stars() { return No("TowerPassController.Unlock2Stars"); }
    static bool Unlock3Stars() { return No("TowerPassController.Unlock3Stars"); }
    static bool Unlock2StarsPhase2() { return No("TowerPassController.Unlock2StarsPhase2"); }
    static bool Unlock3StarsPhase2() { return No("TowerPassController.Unlock3StarsPhase2"); }
    static List<ClaimedStage> ClaimedRewards() {  ///< the first stage first
        UNBUILT("TowerPassController.ClaimedRewards");
        return {};
    }

private:
    static bool No(const char* what) {
        UNBUILT(what);
        return false;
    }
};

}  // namespace QProject
