#include "config/ConfigManager.h"
#include "config/passes/ConfigSeasonPass.h"
#include "engine/object/Describe.h"
#include "meta/passes/PassGrants.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/PopupSeasonPass.h"
#include "meta/passes/TimedEvent.h"
#include "services/analytics/AppsflyerEventTracking.h"

namespace QProject {

void UserTimedPassData::StartSeason(std::string_view nameForStatistics) {
    // A pass that was paid before the season counts for it.
    currentEXP = lastRewardClaimedCount = 0;
    Event().BeginSeason();
    AppsflyerEventTracking::TrackStartHB4Event(nameForStatistics, seasonId, "");
    ClearClaimedRewards(Tiers()->count());
    SaveDataPass();
    Event().QueuePopup(PopupSeasonPassType::Start);
    Event().ShowIcon();
}

bool UserTimedPassData::IsAtLastTier() const {
    return passTier >= Tiers()->GetConfigHighestTier()->level;
}

void UserTimedPassData::IncreaseEXP(int exp) {
    if (PassSystem::RemainTime(Event().id) <= 0) return;
    const auto next = Tiers()->GetConfigNextTier(Event().id);
    GainEXP(exp, next ? next->exp : 0);
    SaveDataPass();
}

void UserTimedPassData::IncreaseScore(int score) {
    if (PassSystem::RemainTime(Event().id) <= 0) return;
    if (!IsComplete()) Score += score;
    SaveDataPass();
}

void UserTimedPassData::ClaimReward(int rewardTier, int rewardIndex, const Vector3& position) {
    bool* taken = Taken(rewardTier, rewardIndex);
    const auto tier = Tiers()->GetConfigByTier(rewardTier);
    if (!taken || *taken || !tier) return;
    const auto& rewards = rewardIndex == kFree ? tier->listFreeRewards : tier->listPremiumRewards;
    const auto isMissing = [](const RaidPassReward& reward) {
        return reward.reward == "Skin" && !PassGrants::CanGive(reward);
    };
    if (rewards.find(isMissing)) return;
    *taken = true;
    for (const RaidPassReward& reward : rewards)
        PassSystem::GivePassReward(reward.reward, reward.value, reward.itemid, position);
}

void UserTimedPassData::ClaimLoopReward(std::string_view rewardType, int amount, int itemId, int exp) {
    if (rewardType == "gold" || rewardType == "cash")
        PassGrants::Give({std::string(rewardType), amount, {}, {}});
    UserPassData::ClaimLoopReward(rewardType, amount, itemId, exp);
    SaveDataPass();
}

void UserTimedPassData::SaveDataPass() {
    PassSystem::SaveData(Event().id);
}

DESCRIBE(UserTimedPassData, UserPassData) {
    FIELDS(configName, Score, durationInMinutes, nextStartInTick, lastSeasonId);
}

}  // namespace QProject
