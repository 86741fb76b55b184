/*
 * Holds the course that timed passes share: a season starts, points become EXP, EXP becomes tiers,
 * and rewards are claimed one by one or swept up together. Points and EXP are separate stages:
 * IncreaseScore only banks points in Score, and CountScore later feeds them to CountEXP in steps
 * of one tier at most. The event and the tier table come from Event and Tiers, so nothing here is
 * tied to one pass. The methods that count points or EXP save the record themselves.
 */
#include <algorithm>

#include "config/ConfigManager.h"
#include "config/passes/ConfigSeasonPass.h"
#include "core/system/QSystem.h"
#include "data/OneSave.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "meta/passes/PassGrants.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/PopupSeasonPass.h"
#include "meta/passes/TimedEvent.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

namespace QProject {

// The caller must have set seasonId and passTier already; only EXP, the loop count and the claim
// marks are cleared here.
void UserTimedPassData::StartSeason(std::string_view nameForStatistics, bool greets) {
    // A pass that was paid before the season counts for it.
    currentEXP = lastRewardClaimedCount = 0;
    Event().BeginSeason();
    AppsflyerEventTracking::TrackStartHB4Event(nameForStatistics, seasonId, "");
    // One mark for each row of the table, since UnclaimedRewards later pairs marks and rows by
    // their place.
    ClearClaimedRewards(Tiers()->count());
    SaveDataPass();
    // The popup depends on greets, but the icon appears either way.
    if (greets) Event().QueuePopup(PopupSeasonPassType::Start);
    Event().ShowIcon();
}

bool UserTimedPassData::IsAtLastTier() const {
    return passTier >= Tiers()->GetConfigHighestTier()->level;
}

// --- Points and EXP ---------------------------------------------------------------------------------------

void UserTimedPassData::IncreaseEXP(int exp) {
    // The time is checked here and not in CountEXP, so points banked during the season can still
    // be turned into EXP by CountScore after its end.
    if (PassSystem::RemainTime(Event().id) > 0) CountEXP(exp);
}

void UserTimedPassData::CountEXP(int exp) {
    const auto next = Tiers()->GetConfigNextTier(Event().id);
    GainEXP(exp, next ? next->exp : 0);
    SaveDataPass();
}

void UserTimedPassData::IncreaseScore(int score) {
    if (PassSystem::RemainTime(Event().id) <= 0) return;
    // A complete pass takes no more points, as there is nothing left to spend them on.
    if (!IsComplete()) Score += score;
    SaveDataPass();
}

int UserTimedPassData::NeededEXP() const {
    const auto next = Tiers()->GetConfigNextTier(Event().id);
    return next ? next->exp : 0;
}

// Besides describing the next step it changes state: if no EXP is needed any more, the remaining
// points are discarded, which also ends the loop in CountScore.
std::optional<UserTimedPassData::Step> UserTimedPassData::NextStep() {
    const int needed = NeededEXP();
    if (needed <= 0) Score = 0;
    if (Score <= 0) return {};
    // Takes what is missing to the next tier, or all points if they do not reach that far. With
    // 100 needed, 70 EXP and 50 points it gains 30 and leaves 20 for the following step. Score is
    // above 0 here, which keeps the bounds of clamp in order.
    return Step{currentEXP, std::clamp(needed - currentEXP, 0, Score), needed};
}

void UserTimedPassData::Take(const Step& step) {
    // The points leave Score before CountEXP saves, so one saved record does not hold them both as
    // points and as EXP.
    Score -= step.gained;
    CountEXP(step.gained);
}

void UserTimedPassData::CountScore() {
    const OneSave oneSave;
    while (const std::optional<Step> step = NextStep()) Take(*step);
    // Needed although CountEXP saves at each step: NextStep may have cleared Score without any
    // step following.
    SaveDataPass();
}

// --- Rewards ----------------------------------------------------------------------------------------------

void UserTimedPassData::ClaimReward(int rewardTier, int rewardIndex, const Vector3& position) {
    bool* taken = Taken(rewardTier, rewardIndex);
    const auto tier = Tiers()->GetConfigByTier(rewardTier);
    if (!taken || *taken || !tier) return;
    const auto& rewards = rewardIndex == kFree ? tier->listFreeRewards : tier->listPremiumRewards;
    // One skin that cannot be given refuses the whole row, before the mark is set, so the claim
    // stays open. Other kinds are not asked about.
    const auto isMissing = [](const RaidPassReward& reward) {
        return reward.reward == "Skin" && !PassGrants::CanGive(reward);
    };
    if (rewards.find(isMissing)) return;
    *taken = true;
    for (const RaidPassReward& reward : rewards)
        PassSystem::GivePassReward(reward.reward, reward.value, reward.itemid, position);
}

void UserTimedPassData::ClaimLoopReward(std::string_view rewardType, int amount, int itemId, int exp) {
    // Only these two spellings are paid out here; other kinds go straight on to the base class.
    if (rewardType == "gold" || rewardType == "cash")
        PassGrants::Give({std::string(rewardType), amount, {}, {}});
    UserPassData::ClaimLoopReward(rewardType, amount, itemId, exp);
    SaveDataPass();
}

List<RaidPassReward> UserTimedPassData::UnclaimedRewards() const {
    List<RaidPassReward> rewards;
    if (startTimeInTick == 0) return rewards;  // no season has chosen a table yet
    int place = 0;
    for (const Shared<ConfigSeasonPassRecord>& tier : Tiers()->records) {
        if (place >= list_ClaimedReward.size()) break;
        // The place moves on even for tiers that are skipped next, otherwise marks and rows would
        // drift apart. If the table has more rows than there are marks, the surplus rows are left
        // out.
        const ClaimedTier& taken = list_ClaimedReward[place++];
        if (tier->level > passTier) continue;
        if (!taken.free) rewards.addRange(tier->listFreeRewards);
        // The premium row counts for owners only, the free row for everyone who reached the tier.
        if (!taken.premium && HasPass()) rewards.addRange(tier->listPremiumRewards);
    }
    return rewards;
}

OrderedMap<std::string, RaidPassReward> UserTimedPassData::GetUnclaimRewards() const {
    return SumByKind(UnclaimedRewards());
}

bool UserTimedPassData::GiveUnclaimReward() {
    const OneSave oneSave;
    const List<RaidPassReward> rewards = UnclaimedRewards();
    // The list has to be taken before this, as afterwards it would come out empty. Tiers not yet
    // reached are marked as well. Marks are saved before the rewards go out, so a repeated call
    // finds none of these tiers open.
    for (ClaimedTier& tier : list_ClaimedReward) tier = {true, true};
    SaveDataPass();
    const Handle<TopPersistentHUD> bar = TopPersistentHUD::Instance();
    // The rewards start from the top bar; without one, a default position serves.
    const Vector3 position = bar ? bar->object().position() : Vector3();
    for (const RaidPassReward& reward : rewards)
        PassSystem::GivePassReward(reward.reward, reward.value, reward.itemid, position);
    QSystem::instance()->SaveGameLocal();
    return !rewards.empty();
}

void UserTimedPassData::SaveDataPass() {
    PassSystem::SaveData(Event().id);
}

DESCRIBE(UserTimedPassData, UserPassData) {
    FIELDS(configName, Score, durationInMinutes, nextStartInTick, lastSeasonId);
}

}  // namespace QProject
