/*
 * Compares reward tables with what the player has claimed. In tiers and tower stages, a reward
 * counts if its step is reached, the table holds something for it, its track is free or bought,
 * and its claimed flag is not set. The repeating reward goes by experience and a count instead.
 * Nothing is stored or changed here; the callers pass in all that is needed.
 */
#include "ui/widgets/badges/PassNews.h"

#include <algorithm>

#include "config/passes/ConfigRaidPass.h"
#include "config/passes/ConfigTowerPass.h"
#include "meta/passes/PassSystem.h"

namespace QProject {

bool PassNews::InTiers(const UserPassData& pass, const ConfigRaidPass& tiers) {
    return std::ranges::any_of(tiers, [&](const Shared<ConfigRaidPassRecord>& tier) {
        const bool isReached = tier->level >= 1 && tier->level <= pass.passTier;
        // Level 3 is entry 2 of the claim list. A tier beyond the end of the list is left out, so
        // the index below stays valid.
        if (!isReached || tier->level > pass.list_ClaimedReward.size()) return false;
        const UserPassData::ClaimedTier& claimed = pass.list_ClaimedReward[tier->level - 1];
        return (!tier->Reward1.empty() && !claimed.free) ||
               (!tier->Reward2.empty() && pass.HasPass() && !claimed.premium);
    });
}

bool PassNews::AfterTiers(const UserPassData& pass, const ConfigRaidPass& tiers,
                          const Shared<ConfigPassLoopRewardRecord>& reward) {
    const Shared<ConfigRaidPassRecord> last = tiers.GetConfigHighestTier();
    // Repeating starts with the last tier itself: if that is 30, passTier 30 is enough.
    if (!last || !reward || pass.passTier < last->level) return false;
    // With exp 100 and rewardLimit 5, an experience of 100 brings news after 4 claims, but not
    // after 5.
    return pass.currentEXP >= reward->exp && pass.lastRewardClaimedCount < reward->rewardLimit;
}

bool PassNews::InTower(const ConfigTowerPass& stages, const TowerPasses& passes,
                       const List<TowerPassController::ClaimedStage>& claimed, int nextStage,
                       TowerPassController::Phase range) {
    return std::ranges::any_of(stages, [&](const Shared<ConfigTowerPassRecord>& stage) {
        const int number = stage->ID;
        const bool isInRange = number >= range.first && number <= range.last;
        // The next stage itself is not done yet: with nextStage 12, stage 11 is the last that
        // counts. The other two bounds keep the index into claimed valid.
        if (!isInRange || number >= nextStage || number < 1 || number > claimed.size()) return false;
        if (number > TowerPassController::Phase2.last) return false;
        // Each phase has its own passes, so one bought for the second phase opens nothing in the
        // first.
        const bool isPhase1 = number <= TowerPassController::Phase1.last;
        const bool hasTwoStars = isPhase1 ? passes.twoStars : passes.twoStarsPhase2;
        const bool hasThreeStars = isPhase1 ? passes.threeStars : passes.threeStarsPhase2;
        const TowerPassController::ClaimedStage& taken = claimed[number - 1];
        return (!stage->Reward1.empty() && !taken.free) ||
               (!stage->Reward2.empty() && hasTwoStars && !taken.twoStars) ||
               (!stage->Reward3.empty() && hasThreeStars && !taken.threeStars);
    });
}

}  // namespace QProject
