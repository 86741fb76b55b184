/*
 * Keeps the player's raid pass in step with the seasons that the server announces, and hands out
 * its rewards. CheckDataEvent works out the season number from the announced start and lengths;
 * while the number stays the same the record stays, otherwise a fresh record takes its place. What
 * the old season still owes is collected before that swap and given after it. Single claims and
 * leftovers both take their amounts from RewardOf and LoopReward, so a card count is multiplied
 * the same way on either path.
 */
#include <algorithm>
#include <cmath>

#include "config/ConfigManager.h"
#include "config/passes/ConfigRaidPass.h"
#include "data/OneSave.h"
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
#include "meta/passes/RaidPassLeftovers.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "net/commands/ServerCommands.h"

namespace QProject {

namespace {

// An unreadable date becomes 0, which CheckDataEvent recognises as a failed start because it is
// below 1.
std::int64_t ReadTicks(const std::string& date) {
    Date read;
    return Date::tryParse(date, read, Span()) ? read.ticks() : 0;
}

/// Season 1 begins at the start. The pause after a season still belongs to it.
int RaidSeasonNow(std::int64_t start, double periodInDays) {
    const auto passed = double(ServerConfigManager::Now().ticks() - start);
    // Rounding up makes the numbers begin at 1. With a period of 10 days, half a day after the
    // start gives 0.05 and so season 1, and 10.5 days give 1.05 and so season 2. Exactly at the
    // start the result is still 0, which counts as not begun.
    return toInt(std::ceil(float(passed / double(Span::fromDays(periodInDays).ticks()))));
}

}  // namespace

// The flag lives in the run state of PassSystem and not in the record, so replacing the record in
// CheckDataEvent leaves it alone.
bool& UserRaidPassData::done_CheckDataEvent() {
    return PassSystem::Run(EventID::BATTLEPASS_RAIDBOSS).done_CheckDataEvent;
}

std::int64_t UserRaidPassData::EndOfSeason() const {
    const std::int64_t season = Span::fromDays(durationTime).ticks();
    const std::int64_t pause = Span::fromDays(interValTime).ticks();
    // Counts whole periods from the start and takes the last pause off again. With 7 days of
    // season, 3 of pause and seasonId 3, the end lies 3 * 10 - 3 = 27 days after the start. A
    // seasonId below 1 is treated as the first season.
    return startTimeInTick + std::max(seasonId, 1) * (season + pause) - pause;
}

void UserRaidPassData::CheckDataEvent(const QueryEventResponse& response) {
    if (!ServerConfigManager::HaveServerTime()) return;
    done_CheckDataEvent() = true;
    PassSystem::RecalculateRemainingTime(EventID::BATTLEPASS_RAIDBOSS);
    // What the season leaves to an owner belongs to the game at home, and waits for the next answer there.
    if (HasPass() && EventShortTimeController::IsInSpecialSpace()) return;

    const std::int64_t start = ReadTicks(response.startTime);
    // The new start is stored even if the season number turns out unchanged, because EndOfSeason
    // counts from it. The comparison with the old value is needed further down to tell a moved
    // start from a mere wait.
    const bool isOtherStart = std::exchange(startTimeInTick, start) != start;
    if (start < 1) return log::error("Error TryParse " + toText(EventID(eventId)));
    durationTime = response.durationDays;
    interValTime = response.intervalDays;

    const int season = RaidSeasonNow(start, durationTime + interValTime);
    // Before the start there is no season yet, or the clock is wrong: what the player has stays.
    const bool isWaiting = season < 1 && !isOtherStart;
    // Any other number replaces the record, a lower one too. If the stored season is 4 and the
    // clock gives 0, the record stays under the same start, but a changed start that lies ahead
    // resets it to season 0.
    if (season == seasonId || isWaiting) {
        startSeasonGachaBoxLevel = std::max(startSeasonGachaBoxLevel, 1);
        return;
    }
    const OneSave oneSave;  // another answer finds nothing left to give, whatever happens
    // Read now because the swap below wipes both fields. BuyPass then enters the prepaid pass on
    // the new record.
    const auto bought = PassPremiumType(isBoughtForNextSeason ? passPremium_Type : 0);
    // A pass that was paid for the coming season gives no claim on the premium rewards of the one
    // that ends, so nothing is collected for it.
    const bool isPaidOut = HasPass() && !isBoughtForNextSeason;
    // Must run before the swap: it reads the old passTier, claim marks, EXP and loop count.
    const List<RaidPassReward> leftovers = isPaidOut ? UnclaimedRewards() : List<RaidPassReward>();
    // Whatever is not copied here falls back to its initial value. A new field that has to outlive
    // a season needs its own line.
    UserRaidPassData fresh;
    fresh.untoldRewards = untoldRewards;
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
    // Only after the swap, or the purchase would land on the old record and be overwritten.
    if (bought != PassPremiumType::None) PassSystem::BuyPass(bought, EventID::BATTLEPASS_RAIDBOSS);
    if (!leftovers.empty()) RaidPassLeftovers::Give(leftovers);
}

// Goes through both rows of the tiers reached, adds the loop rewards that are due, and drops at
// the end what PassGrants refuses. HasPass is not asked here; CheckDataEvent does that before it
// calls.
List<RaidPassReward> UserRaidPassData::UnclaimedRewards() {
    List<RaidPassReward> rewards;
    for (const auto& tier : Tables().configRaidPass()->GetTotalConfigsUpToTier(passTier)) {
        for (const int index : {kFree, kPremium}) {
            const bool* taken = Taken(tier->level, index);
            if (taken && !*taken) rewards.add(RewardOf(*tier, index));
        }
    }
    const auto loop = Tables().configdPassLoopReward()->GetConfigById(int(EventID::BATTLEPASS_RAIDBOSS));
    // Each due loop reward becomes an entry of its own, not one sum. A missing table row or a
    // count of zero or less adds nothing.
    for (int due = loop ? DueLoopRewards(*loop) : 0; due > 0; --due)
        rewards.add(LoopReward(loop->Reward, loop->Value, loop->ItemID));
    rewards.removeWhere([](const RaidPassReward& reward) { return !PassGrants::CanGive(reward); });
    return rewards;
}

void UserRaidPassData::IncreaseEXP(int exp) {
    // EXP that arrives after the season's time has run out is dropped.
    if (PassSystem::RemainTime_RaidPass() < 1) return;
    const auto next = Tables().configRaidPass()->GetConfigNextTier(EventID::BATTLEPASS_RAIDBOSS);
    GainEXP(exp, next ? next->exp : 0);
}

void UserRaidPassData::ClaimReward(int rewardTier, int rewardIndex, const Vector3&) {
    bool* taken = Taken(rewardTier, rewardIndex);
    const auto tier = Tables().configRaidPass()->GetConfigByTier(rewardTier);
    if (!taken || *taken || !tier) return;
    const RaidPassReward reward = RewardOf(*tier, rewardIndex);
    // Asked before the mark is set, so a reward that cannot be given now stays open for a later
    // claim.
    if (!PassGrants::CanGive(reward)) return;
    *taken = true;
    PassGrants::Give(reward);
}

RaidPassReward UserRaidPassData::RewardOf(const ConfigRaidPassRecord& tier, int rewardIndex) {
    RaidPassReward reward = UserPassData::RewardOf(tier, rewardIndex);
    // The table holds the plain card count; the multiplier is applied at the moment of claiming.
    if (equalsIgnoringCase(reward.reward, "card")) reward.value = GetMultipliedCardCount(reward.value);
    return reward;
}

int UserRaidPassData::DueLoopRewards(const ConfigPassLoopRewardRecord& reward) const {
    if (passTier < Tables().configRaidPass()->GetConfigHighestTier()->level) return 0;
    // EXP pays for so many rewards, and the limit caps them. With 250 EXP at 100 each, a limit of
    // 10 and 9 already claimed, min(2, 1) leaves 1. The inner max keeps a price of 0 from dividing
    // by zero.
    return std::min(currentEXP / std::max(reward.exp, 1), reward.rewardLimit - lastRewardClaimedCount);
}

RaidPassReward UserRaidPassData::LoopReward(std::string_view kind, int amount, int itemId) const {
    const bool isCard = equalsIgnoringCase(kind, "card");
    return {std::string(kind), isCard ? GetMultipliedCardCount(amount) : amount, std::to_string(itemId), {}};
}

void UserRaidPassData::ClaimLoopReward(std::string_view rewardType, int amount, int itemId, int exp) {
    // The grant uses the multiplied card count, while the base class is handed the plain table
    // amount for its bookkeeping. The save comes last, to include what the base class changed.
    PassGrants::Give(LoopReward(rewardType, amount, itemId));
    UserPassData::ClaimLoopReward(rewardType, amount, itemId, exp);
    SaveDataPass();
}

void UserRaidPassData::SaveDataPass() {
    PassSystem::SaveData(EventID::BATTLEPASS_RAIDBOSS);
}

DESCRIBE(UserRaidPassData, UserPassData) {
    FIELDS(untoldRewards);
}

}  // namespace QProject
