#pragma once

#include "core/Game.h"
#include "data/Stored.h"
#include "engine/math/Vector3.h"

namespace QProject {

/// The passes of the tower mode. Each of its two phases has one for stages with 2 stars and one for those
/// with 3. They have no seasons, and last.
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

    static bool Unlock2Stars() { return k2Stars; }
    static bool Unlock3Stars() { return k3Stars; }
    static bool Unlock2StarsPhase2() { return k2StarsPhase2; }
    static bool Unlock3StarsPhase2() { return k3StarsPhase2; }
    // They are paid. The phase is 1 or 2.
    static void PurchaseTowerPass2Stars(int phase);
    static void PurchaseTowerPass3Stars(int phase);

    /// The first stage first; as many as the table has, or more.
    static List<ClaimedStage>& ClaimedRewards();
    static void SetClaimedRewards(List<ClaimedStage> claimed);
    /// Reward 1 is the free one, 2 and 3 are those of the passes. Who calls it has tested that it is due.
    static void Claim(int level, int rewardIndex, const Vector3& position);
    /// One of the phase gives that skin; any other phase than 1 and 2 means both.
    static bool IsRewardTowerPass(int phase, std::string_view picName);

private:
    static constexpr Stored<bool> k2Stars{"tower_pass_unlock_2_stars"};
    static constexpr Stored<bool> k3Stars{"tower_pass_unlock_3_stars"};
    static constexpr Stored<bool> k2StarsPhase2{"tower_pass_unlock_2_stars_phase_2"};
    static constexpr Stored<bool> k3StarsPhase2{"tower_pass_unlock_3_stars_phase_2"};
};

}  // namespace QProject
