/*
 * Runs the exchange spin: gold pays for weighted draws, drawn rewards are claimed one by one, spin
 * totals unlock milestones, and crystals pay for offers in the shop. The state lives in the
 * current event's data, fetched anew through Data(), while the tables come from Config(). Spin
 * stores the drawn goods as owed, ClaimReward hands them out by position, and SettleEndedEvents
 * does so for events no longer running. Changes are saved through EventLiveOpsController::Save,
 * and analytics are reported after the change.
 */
#include "meta/liveops/exchange/ELOExchangeSpinController.h"

#include <limits>

#include "core/definitions/TradeFeature.h"
#include "core/system/ChangeEvents.h"
#include "core/system/QSystem.h"
#include "core/util/Extensions.h"
#include "data/OneSave.h"
#include "data/economy/Money.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/object/ClassInfo.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/liveops/LiveOpsConfig.h"
#include "meta/liveops/exchange/ExchangeReward.h"
#include "meta/offers/PackGun.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "ui/widgets/effects/TextChangeEff.h"

namespace QProject {

namespace {

using Spins = ELOExchangeSpinController;

// The largest int, so that an unlimited offer never decides the minimum in MostExchanges.
constexpr int kUnlimited = std::numeric_limits<int>::max();

// Crystals belong to the event's own data and not to the player's goods, so they are let through
// here and added by AddCrystal in Grant.
bool CanGrant(const LiveReward& reward) {
    return reward.Type == ItemType::ELO_CRYSTAL || reward.CanBeGiven();
}

void Grant(const LiveReward& reward) {
    if (reward.Type == ItemType::ELO_CRYSTAL) return Spins::AddCrystal(reward.Amount);
    reward.Give();
}

// Lists one entry per draw, so a row won twice in a spin appears twice.
void ReportSpin(const List<Spins::SpinRow>& won) {
    Json rewards = Json::array();
    for (const Spins::SpinRow& row : won) {
        rewards.add(Json()
                        .set("spin_f3_reward_type", enumName(row->Type))
                        .set("spin_f3_reward_amount", ExchangeReward(*row).Amount()));
    }
    AppsflyerEventTracking::TrackSpinRewardEventExchangeSpin(won.size(), rewards);
}

}  // namespace

Shared<EventLiveOpsExchangeSpinData> Spins::Data() {
    return EventLiveOpsController::CurData<EventLiveOpsExchangeSpinData>();
}

Shared<ELOConfigExchangeSpin> Spins::Config() {
    return EventLiveOpsController::CurConfig<ELOConfigExchangeSpin>();
}

void Spins::AddCrystal(const Shared<EventLiveOpsExchangeSpinData>& state, int count) {
    if (!state) return log::warning("Cannot find current exchange spin event");
    state->Crystal += count;
    // Holds the change and not the new total, and is set before the event is raised so that
    // listeners can already read it.
    TextChangeEff::Pending().eloExchangeSpinCrystal = count;
    QSystem::instance()->changes.ELOExchangeSpinCrystalChange.raise();
}

// --- Spins ------------------------------------------------------------------------------------------------

bool Spins::IsRewardReceived(const Counts& counts, int rewardId) {
    const SpinRow row = Config()->ConfigELOExchangeSpinRewards->GetConfigById(rewardId);
    // A row closes when its limit is reached or the player owns the thing. With ReceiveTimes 3,
    // two wins leave it open and the third closes it; 0 or less sets no limit.
    return (row->ReceiveTimes > 0 && counts.get(rewardId) >= row->ReceiveTimes) ||
           ExchangeReward(*row).IsOwned();
}

List<Spins::SpinRow> Spins::OpenRewards(const Counts& counts) {
    List<SpinRow> open;
    for (const SpinRow& row : Config()->ConfigELOExchangeSpinRewards->records) {
        if (!IsRewardReceived(counts, row->ID) && CanGrant(ExchangeReward(*row).Goods())) open.add(row);
    }
    return open;
}

// Adds up the wins left in the open rows. Rows without weight can't be drawn and don't count, and
// one unlimited row is enough for any number of spins. If two limited rows have 2 and 1 wins left,
// 3 spins are possible but 4 are not.
bool Spins::CanSpin(int times) {
    if (!Data() || !Config()) return false;
    int left = 0;
    for (const SpinRow& row : OpenRewards(Data()->RewardReceivedCount)) {
        if (row->Rate <= 0) continue;
        if (row->ReceiveTimes <= 0) return true;
        left += row->ReceiveTimes - Data()->RewardReceivedCount.get(row->ID);
    }
    return left >= times;
}

// Checks neither the balance nor the stock: the caller has to make sure of the gold and of
// CanSpin(times) first.
void Spins::Spin(int times, int cost) {
    const auto data = Data();
    List<SpinRow> won;
    {
        const OneSave oneSave;
        QSystem::instance()->money.AddPayMoney(-cost, TradeFeature::ELO_ExchangeSpin);
        // Drops whatever is still owed from the previous spin, so those rewards have to be claimed
        // before a new one.
        data->LastSpinRewards.clear();
        data->LastSpinOwed.clear();
        data->LastSpinClaimedRewards.clear();
        for (int i = 0; i < times; ++i) {
            // The open rows are gathered again for each draw, because the count raised in this
            // loop may close one. A row with ReceiveTimes 1 that is won at position 0 is no longer
            // in the pool at position 1.
            const SpinRow row = Extensions::RandomElementByWeight(
                OpenRewards(data->RewardReceivedCount), [](const SpinRow& each) { return each->Rate; });
            data->RewardReceivedCount.set(row->ID, data->RewardReceivedCount.get(row->ID) + 1);
            data->LastSpinRewards.set(i, row->ID);
            // Stores the goods themselves next to the row's ID, so that a claim grants what was
            // drawn even if the table has changed since.
            data->LastSpinOwed.set(i, ExchangeReward(*row).Goods());
            won.add(row);
        }
        data->SpinCount += times;
        EventLiveOpsController::Save();
    }
    ReportSpin(won);
}

bool Spins::ClaimReward(int position) {
    const auto data = Data();
    if (data->LastSpinClaimedRewards.contains(position)) return false;
    const OneSave oneSave;
    const SpinRow row =
        Config()->ConfigELOExchangeSpinRewards->GetConfigById(data->LastSpinRewards.at(position));
    // The row's present goods stand in when nothing is stored as owed for this position.
    const LiveReward reward = data->LastSpinOwed.get(position, ExchangeReward(*row).Goods());
    data->LastSpinOwed.remove(position);
    // The position is marked and the goods are granted before the one Save, so the stored state
    // holds both.
    data->LastSpinClaimedRewards.add(position);
    Grant(reward);
    EventLiveOpsController::Save();
    return true;
}

bool Spins::HasUnclaimedRewards() {
    const auto data = Data();
    // Compares sizes, as claimed positions are a subset of the drawn ones: 7 claimed out of 10
    // leaves something to take.
    return data && data->LastSpinClaimedRewards.size() < data->LastSpinRewards.size();
}

void Spins::SettleEndedEvents() {
    const OneSave oneSave;
    if (!EventLiveOpsController::initData()) EventLiveOpsController::LoadData();
    bool hasGiven = false;
    for (const auto& each : EventLiveOpsController::eventLiveOpsData()) {
        const auto data = each.as<EventLiveOpsExchangeSpinData>();
        // Reads data without a check, which works because the condition below tests data first and
        // stops there when it is none.
        const auto isIts = [&](const auto& event) { return event->EventName == data->EventName; };
        if (!data || data->LastSpinOwed.empty() ||
            EventLiveOpsController::ListEventLiveOpsActivated().find(isIts))
            continue;
        for (const auto& [position, reward] : data->LastSpinOwed) {
            data->LastSpinClaimedRewards.add(position);
            // Crystals are marked as claimed but not added: Grant would put them into the current
            // event, not into this ended one.
            if (reward.Type != ItemType::ELO_CRYSTAL) Grant(reward);  // whose shop is closed, too
        }
        data->LastSpinOwed.clear();
        hasGiven = true;
    }
    if (hasGiven) EventLiveOpsController::Save();
}

// --- Milestones -------------------------------------------------------------------------------------------

bool Spins::CanClaim(const Milestone& milestone) {
    return !Data()->ClaimedMilestones.contains(milestone->ID) && Data()->SpinCount >= milestone->SpinRequire;
}

void Spins::Claim(const Milestone& milestone) {
    if (!CanClaim(milestone)) return;
    // Other kinds are refused before anything changes, so such a milestone stays unclaimed.
    if (milestone->RewardType != ItemType::ELO_CRYSTAL)
        return log::error(format("Milestone reward {0} is not supported", enumName(milestone->RewardType)));
    const OneSave oneSave;
    AddCrystal(milestone->RewardAmount);
    Data()->ClaimedMilestones.add(milestone->ID);
    EventLiveOpsController::Save();
    AppsflyerEventTracking::TrackClaimMilestoneEventExchangeSpin(milestone->ID, milestone->SpinRequire);
}

// --- The shop ---------------------------------------------------------------------------------------------

int Spins::RemainingExchanges(const Offer& offer) {
    // An offer with a limit of 5 and 2 exchanges made has 3 left.
    return offer->ExchangeTimes <= 0 ? kUnlimited
                                     : offer->ExchangeTimes - Data()->RewardExchangeCount.get(offer->ID);
}

bool Spins::IsSoldOut(const Offer& offer) {
    return RemainingExchanges(offer) <= 0 || ExchangeReward(*offer).IsOwned();
}

int Spins::MostExchanges(const Offer& offer) {
    const bool isSingle = IsGunOrSkin(offer->Type) || offer->Type == ItemType::GACHABOX;
    // Whole exchanges that the crystals cover: 250 crystals at a cost of 100 give 2. A free offer
    // counts as 1 at a time, which also avoids a division by zero.
    const int affordable = offer->CrystalCost > 0 ? Data()->Crystal / offer->CrystalCost : 1;
    return std::min({affordable, RemainingExchanges(offer), isSingle ? 1 : kUnlimited});
}

bool Spins::Exchange(const Offer& offer, int times) {
    const LiveReward goods = ExchangeReward(*offer).Goods(times);
    // Everything is checked before the crystals are taken, including whether the goods can be
    // given at all, so a refusal changes nothing.
    if (times < 1 || IsSoldOut(offer) || MostExchanges(offer) < times || !CanGrant(goods)) return false;
    const int cost = times * offer->CrystalCost;
    {
        const OneSave oneSave;
        // AddCrystal doesn't save, so payment, goods and count reach the Save below together.
        // Three exchanges at 50 take 150 crystals.
        AddCrystal(-cost);
        Grant(goods);
        Data()->RewardExchangeCount.set(offer->ID, Data()->RewardExchangeCount.get(offer->ID) + times);
        EventLiveOpsController::Save();
    }
    AppsflyerEventTracking::TrackExchangeRewardEventExchangeSpin(offer->ID, times, offer->Type, goods.Amount,
                                                                 cost);
    return true;
}

}  // namespace QProject
