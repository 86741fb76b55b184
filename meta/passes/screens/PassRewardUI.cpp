/*
 * Fills a tier of a pass with its number and rewards, and turns a press on a cell into a claim.
 * SetData has to run first, as a press reads the kind of reward from the stored tier; the paying
 * is left to the derived class.
 */
#include "meta/passes/screens/PassRewardUI.h"

#include <algorithm>

#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"
#include "meta/passes/RewardPassElement.h"
#include "meta/passes/screens/PassTrack.h"

namespace QProject {

void PassRewardUI::SetData(const PassTier& data, bool isfirstorlast) {
    tier = data;
    txtLevel->setText(std::to_string(tier.level));
    // The index runs over the cells, so the tier must bring at least as many rewards as the
    // template has cells.
    for (int i = 0; i < rewards.size(); ++i) rewards[i]->SetRewardItems(tier.rewards[i], isfirstorlast);
}

bool PassRewardUI::CanClaimOneOfRewards() const {
    return std::ranges::any_of(rewards, [](const auto& cell) { return cell->CanClaim(); });
}

void PassRewardUI::OnButtonClaimReward(int rewardIndex) {
    RewardPassElement& cell = *rewards[rewardIndex - 1];
    if (!cell.CanClaim()) return;
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    // Others open a screen of their own, after which the player shall find the tiers where they were.
    const std::string kind = tier.rewards[rewardIndex - 1].first().reward;
    // Written at each claim, so cash or gold also clears a flag that no scroll has used up.
    object().componentUpwards<PassTrack>()->forceNoScroll = kind != "Cash" && kind != "Gold";
    Claim(rewardIndex, cell.object().position());
}

DESCRIBE(PassRewardUI, Component) {
    FIELDS(txtLevel, rewards);
    OPERATIONS(OnButtonClaimReward);
}

}  // namespace QProject
