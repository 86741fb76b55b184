#pragma once

#include "config/passes/RaidPassReward.h"
#include "core/Game.h"

namespace QProject {

struct WeaponSkinRecord;

/// What the rewards of all passes have in common.
class PassGrants {
public:
    /// By its key. None, and logged, when the game has no such skin: ask before a reward is marked as taken.
    static Shared<WeaponSkinRecord> SkinOf(const std::string& key);

    // A reward of the raid, daily or tower pass. What isn't gold, cash, box, card or skin may itself be the
    // key of a skin.
    static bool CanGive(const RaidPassReward& reward);
    static void Give(const RaidPassReward& reward);
    /// For who has not asked for it just now: boxes and cards don't open at once, but come up in their turn.
    static void GiveUnasked(const RaidPassReward& reward);
    /// A skin that the player has already comes as gold. Ask it before it is given: Give does so itself.
    static RaidPassReward AsGiven(const RaidPassReward& reward);
};

}  // namespace QProject
