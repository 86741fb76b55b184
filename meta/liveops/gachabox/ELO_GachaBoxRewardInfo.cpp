/*
 * Lists the possible rewards, rarest first, each with its odds. ELO_GachaBoxView shows the popup
 * and then calls Init through Instance, which created() sets.
 */
#include "meta/liveops/gachabox/ELO_GachaBoxRewardInfo.h"

#include "engine/object/Describe.h"
#include "meta/liveops/gachabox/ELO_GachaBoxReward.h"

namespace QProject {

void ELO_GachaBoxRewardInfo::created() {
    View::created();
    sessionState<Run>().instance = this;
}

void ELO_GachaBoxRewardInfo::Init(ELOGachaBoxController::Rewards rewards) {
    rewards.sort([](const auto& one, const auto& other) { return one->Rarity > other->Rarity; });
    // Comes before the loop, which needs a cell for each reward.
    ELO_GachaBoxReward::ShowCells(gachaBoxRewards, rewards.size());
    for (int i = 0; i < rewards.size(); ++i) gachaBoxRewards[i]->SetRewardProbability(*rewards[i]);
}

DESCRIBE(ELO_GachaBoxRewardInfo, GachaBoxPopup) {
    FIELDS(gachaBoxRewards);
}

}  // namespace QProject
