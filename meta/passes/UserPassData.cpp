/*
 * Holds what passes share: finding the claimed flag of a reward, reading a tier's reward, and
 * turning EXP into tiers.
 */
#include "meta/passes/UserPassData.h"

#include "config/passes/ConfigRaidPass.h"
#include "engine/object/Describe.h"
#include "meta/gifts/BoxGachaManager.h"

namespace QProject {

int UserPassData::GetMultipliedCardCount(int card) const {
    return BoxGachaManager::GetMultipliedCardCount(card, startSeasonGachaBoxLevel, /*isInEST=*/false);
}

bool* UserPassData::Taken(int rewardTier, int rewardIndex) {
    // Tier 0, or one past the list, gives null, as does an unknown reward index; callers must test
    // for it.
    if (rewardTier < 1 || rewardTier > list_ClaimedReward.size()) return nullptr;
    ClaimedTier& tier = list_ClaimedReward[rewardTier - 1];
    return rewardIndex == kFree ? &tier.free : rewardIndex == kPremium ? &tier.premium : nullptr;
}

RaidPassReward UserPassData::RewardOf(const ConfigRaidPassRecord& tier, int rewardIndex) {
    return rewardIndex == kFree ? tier.FreeReward() : tier.PremiumReward();
}

void UserPassData::GainEXP(int exp, int needed) {
    // With 8 EXP, a gain of 25 and 10 needed, one tier is gained and 23 EXP remain for later
    // calls.
    currentEXP += exp;
    if (needed < 1 || currentEXP < needed) return;
    currentEXP -= needed;
    passTier += 1;
}

using PassClaimedTier = UserPassData::ClaimedTier;
DESCRIBE(PassClaimedTier) {
    field("Item1", &Self::free);
    field("Item2", &Self::premium);
}
DESCRIBE(UserPassData) {
    FIELDS(eventId, seasonId, passTier, passPremium_Type, currentEXP, lastRewardClaimedCount, durationTime,
           interValTime, startTime, endTime, startTimeInTick, endTimeInTick, list_ClaimedReward,
           hasOpenedPass, lastTimeOpenPass, doneLogEnd, startSeasonGachaBoxLevel, isBoughtForNextSeason);
}

}  // namespace QProject
