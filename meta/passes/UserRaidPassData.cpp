#include <cmath>

#include "config/ConfigManager.h"
#include "config/passes/ConfigRaidPass.h"
#include "engine/base/Date.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "meta/gifts/BoxGachaManager.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassGrants.h"
#include "meta/passes/PassSystem.h"
#include "net/commands/ServerCommands.h"

namespace QProject {

namespace {

std::int64_t ReadTicks(const std::string& date) {
    Date read;
    return Date::tryParse(date, read, Span()) ? read.ticks() : 0;
}

/// Season 1 begins at the start. The pause after a season still belongs to it.
int RaidSeasonNow(std::int64_t start, double periodInDays) {
    const auto passed = double(ServerConfigManager::Now().ticks() - start);
    return toInt(std::ceil(float(passed / double(Span::fromDays(periodInDays).ticks()))));
}

}  // namespace

bool& UserRaidPassData::done_CheckDataEvent() {
    return PassSystem::Run(EventID::BATTLEPASS_RAIDBOSS).done_CheckDataEvent;
}

std::int64_t UserRaidPassData::EndOfSeason() const {
    const std::int64_t season = Span::fromDays(durationTime).ticks();
    const std::int64_t pause = Span::fromDays(interValTime).ticks();
    return startTimeInTick + std::max(seasonId, 1) * (season + pause) - pause;
}

void UserRaidPassData::CheckDataEvent(const QueryEventResponse& response) {
    if (!ServerConfigManager::HaveServerTime()) return;
    done_CheckDataEvent() = true;
    PassSystem::RecalculateRemainingTime(EventID::BATTLEPASS_RAIDBOSS);

    const std::int64_t start = ReadTicks(response.startTime);
    const bool isOtherStart = std::exchange(startTimeInTick, start) != start;
    if (start < 1) return log::error("Error TryParse " + toText(EventID(eventId)));
    durationTime = response.durationDays;
    interValTime = response.intervalDays;

    const int season = RaidSeasonNow(start, durationTime + interValTime);
    // Before the start there is no season yet; what the player has by then stays until it begins.
    const bool isWaiting = season < 1 && seasonId <= 1 && !isOtherStart;
    if (season == seasonId || isWaiting) {
        startSeasonGachaBoxLevel = std::max(startSeasonGachaBoxLevel, 1);
        return;
    }
    const auto bought = PassPremiumType(isBoughtForNextSeason ? passPremium_Type : 0);
    UserRaidPassData fresh;
    fresh.lastTimeOpenPass = lastTimeOpenPass;
    fresh.seasonId = season;
    fresh.startSeasonGachaBoxLevel = BoxGachaManager::playerGachaLevel();
    fresh.startTimeInTick = start;
    fresh.endTimeInTick = ReadTicks(response.endTime);
    fresh.durationTime = durationTime;
    fresh.interValTime = interValTime;
    fresh.ClearClaimedRewards(Tables().configRaidPass()->count());
    *this = std::move(fresh);
    SaveDataPass();
    if (bought != PassPremiumType::None) PassSystem::BuyPass(bought, EventID::BATTLEPASS_RAIDBOSS);
}

void UserRaidPassData::IncreaseEXP(int exp) {
    if (PassSystem::RemainTime_RaidPass() < 1) return;
    const auto next = Tables().configRaidPass()->GetConfigNextTier(EventID::BATTLEPASS_RAIDBOSS);
    GainEXP(exp, next ? next->exp : 0);
}

void UserRaidPassData::ClaimReward(int rewardTier, int rewardIndex, const Vector3&) {
    bool* taken = Taken(rewardTier, rewardIndex);
    const auto tier = Tables().configRaidPass()->GetConfigByTier(rewardTier);
    if (!taken || *taken || !tier) return;
    const RaidPassReward reward = RewardOf(*tier, rewardIndex);
    if (!PassGrants::CanGive(reward)) return;
    *taken = true;
    PassGrants::Give(reward);
}

RaidPassReward UserRaidPassData::RewardOf(const ConfigRaidPassRecord& tier, int rewardIndex) {
    RaidPassReward reward = UserPassData::RewardOf(tier, rewardIndex);
    if (equalsIgnoringCase(reward.reward, "card")) reward.value = GetMultipliedCardCount(reward.value);
    return reward;
}

void UserRaidPassData::ClaimLoopReward(std::string_view rewardType, int amount, int itemId, int exp) {
    const bool isCard = equalsIgnoringCase(rewardType, "card");
    PassGrants::Give({std::string(rewardType),
                      isCard ? GetMultipliedCardCount(amount) : amount,
                      std::to_string(itemId),
                      {}});
    UserPassData::ClaimLoopReward(rewardType, amount, itemId, exp);
    SaveDataPass();
}

void UserRaidPassData::SaveDataPass() {
    PassSystem::SaveData(EventID::BATTLEPASS_RAIDBOSS);
}

DESCRIBE(UserRaidPassData, UserPassData) {}

}  // namespace QProject
