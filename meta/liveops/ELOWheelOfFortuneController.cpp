/*
 * Runs the prize wheel of the current live event, from counting quests and tickets to drawing a
 * prize. UpdateRewardRate turns what is left on the wheel into a chance for each rarity, and
 * GetIDNextReward draws by those chances, so the first has to run again after each win for the
 * second to follow the stock. SpinHistory holds the wins of each slot and is what both of them and
 * the shop's check start from. A paid ticket pack either adds to the tickets or, once the event is
 * over, is spun on the spot by the same draw.
 */
#include "meta/liveops/ELOWheelOfFortuneController.h"

#include <algorithm>
#include <array>

#include "core/system/ChangeEvents.h"
#include "core/system/QSystem.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/ui/Box.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/liveops/LiveOpsConfig.h"
#include "meta/liveops/LiveOpsScreens.h"
#include "meta/liveops/panels/LiveReward.h"
#include "ui/widgets/effects/TextChangeEff.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

namespace QProject {

namespace {

using WheelData = Shared<EventLiveOpsWheelOfFortuneData>;

// Counter ignores a type that isn't listed here, so a new kind of wheel quest needs an entry.
constexpr std::array kCounted = {DailyQuestType::PlayVideo, DailyQuestType::KillBoss,
                                 DailyQuestType::KillRovivus, DailyQuestType::Headshot,
                                 DailyQuestType::Login};

/// From the rarest, as the draw goes through them.
constexpr std::array kDrawn = {Rarity::Legendary, Rarity::Rare, Rarity::Uncommon, Rarity::Common};

}  // namespace

// --- The draw ---------------------------------------------------------------------------------------------

void ELOWheelOfFortuneController::UpdateRewardRate() {
    constexpr float kPercent = 100;
    const auto config = EventLiveOpsController::CurConfig<ELOConfigWheelOfFortune>();
    const WheelData wheel = EventLiveOpsController::CurData<EventLiveOpsWheelOfFortuneData>();
    // The rates of an earlier call stay as they are when the event or its rate table is missing.
    if (!config || !wheel || config->ConfigELOWheelOfFortuneRate->isEmpty()) return;

    // A rarity weighs its initial rate times the prizes left in it. With rate 5 and 2 left against
    // rate 30 and 3 left, the weights are 10 and 90, which makes 10% and 90%.
    OrderedMap<Rarity, float> weights;
    float sum = 0;
    for (const Rarity rarity : kDrawn) {
        int left = 0;
        const auto& slots = config->ConfigELOWheelOfFortuneDetail->records;
        // Wins are matched to slots by position here, while SpinAtOnce counts them by slot ID, so
        // an ID has to equal the slot's place in the table. Slots beyond the end of the history
        // add nothing.
        for (int i = 0; i < std::min(slots.size(), wheel->SpinHistory.size()); ++i) {
            if (slots[i]->Rarity == rarity) left += std::max(slots[i]->Capacity - wheel->SpinHistory[i], 0);
        }
        sum += weights.set(rarity, config->ConfigELOWheelOfFortuneRate->GetInitRate(rarity) * float(left));
    }
    // With nothing left the sum is 0, and the rates become 0 instead of the result of a division
    // by zero.
    for (const Rarity rarity : kDrawn)
        RewardRate().set(rarity, sum > 0 ? weights.at(rarity) * kPercent / sum : 0);
}

// Draws a rarity first and then a slot within it. Before any rates are known it picks among all
// the remaining slots alike.
int ELOWheelOfFortuneController::GetIDNextReward() {
    constexpr float kPercent = 100;
    constexpr int kNone = -1;
    const auto config = EventLiveOpsController::CurConfig<ELOConfigWheelOfFortune>();
    const WheelData wheel = EventLiveOpsController::CurData<EventLiveOpsWheelOfFortuneData>();
    if (!config || !wheel) return kNone;
    auto rewards = config->ConfigELOWheelOfFortuneDetail->GetConfigRemainRewards(wheel->SpinHistory);
    if (!RewardRate().empty()) {
        // The number lies from 0 to just under 100, and each rate is taken off it until it falls
        // below 0. With rates 10, 0, 0 and 90, a draw of 35 becomes 25, stays 25 twice and then
        // becomes -65, so Common wins. A rate of 0 can't be hit, as it never turns the number
        // negative.
        float drawn = gameRandom().unitBelowOne() * kPercent;
        const Rarity* rarity = std::ranges::find_if(
            kDrawn, [&](Rarity rarity) { return (drawn -= RewardRate().get(rarity)) < 0; });
        // The rates may add up to slightly less than 100 through rounding, or all be 0; a draw
        // that outlasts them counts as Common.
        const Rarity won = rarity != kDrawn.end() ? *rarity : Rarity::Common;
        const auto isWon = [won](const auto& slot) { return slot->Rarity == won; };
        // The list is narrowed only if the drawn rarity still has a slot. Otherwise the pick is
        // made from whatever remains, so a spin gets a prize as long as there is one.
        if (rewards.find(isWon)) rewards.removeWhere([&](const auto& slot) { return !isWon(slot); });
    }
    return rewards.empty() ? kNone : gameRandom().pick(rewards)->ID;
}

LiveReward ELOWheelOfFortuneController::RewardOf(const ConfigELOWheelOfFortuneDetailRecord& slot) {
    constexpr int kGoldForOwned = 100;
    const WheelData wheel = EventLiveOpsController::CurData<EventLiveOpsWheelOfFortuneData>();
    // The current event's data must be loaded before this is called, as it is used unchecked.
    LiveReward reward = LiveReward::Of(*wheel, slot.Type, slot.Val, slot.RewardAmount);
    if (slot.Type == ItemType::WEAPON_SKIN && QSystem::instance()->skins.isOwnedGunSkin(slot.Val)) {
        reward.Type = ItemType::GOLD;
        reward.Amount = kGoldForOwned;
    }
    return reward;
}

// Expects the config and data of the current event to be there, which PurchaseTicketPack has
// checked by finding the pack.
void ELOWheelOfFortuneController::SpinAtOnce(int tickets) {
    const auto slots =
        EventLiveOpsController::CurConfig<ELOConfigWheelOfFortune>()->ConfigELOWheelOfFortuneDetail;
    for (; tickets > 0; --tickets) {
        // Each win lowers what is left in its slot, so the chances are worked out anew for every
        // ticket.
        UpdateRewardRate();
        const auto slot = slots->GetConfigByID(GetIDNextReward());
        if (!slot) break;  // nothing is left
        RewardOf(*slot).Owe();
        ++EventLiveOpsController::CurData<EventLiveOpsWheelOfFortuneData>()->SpinHistory[slot->ID];
    }
    // The prizes are owed one by one in the loop and settled together, also when it ended early.
    LiveReward::Settle();
}

// --- Quests -----------------------------------------------------------------------------------------------

void ELOWheelOfFortuneController::Counter(DailyQuestType type) {
    if (std::ranges::find(kCounted, type) == kCounted.end()) return;
    // Every loaded wheel event counts for itself, not just the one that is open.
    for (const auto& data :
         EventLiveOpsController::GetEventLiveOpsSingleDataByEventType(EventID::EVENT_WHEEL_OF_FORTUNE)) {
        OrderedMap<int, int>& progress = data.as<EventLiveOpsWheelOfFortuneData>()->QuestProgress;
        if (int* count = progress.find(int(type))) {
            *count += 1;
        } else {
            progress.set(int(type), type == DailyQuestType::Login ? 1 : 0);
        }
    }
}

void ELOWheelOfFortuneController::CountLogin() {
    // Without loaded events there is no progress to write to, so the login is kept as a flag and
    // nothing is saved.
    if (!EventLiveOpsController::initData()) {
        NewDayLogin() = true;
        return;
    }
    Counter(DailyQuestType::Login);
    EventLiveOpsController::Save();
}

// --- Tickets ----------------------------------------------------------------------------------------------

void ELOWheelOfFortuneController::AddTicket(int tickets) {
    AddTicket(EventLiveOpsController::CurData<EventLiveOpsWheelOfFortuneData>(), tickets);
}

void ELOWheelOfFortuneController::AddTicket(const WheelData& wheel, int tickets) {
    if (!wheel) return log::warning("Cannot find current wheel of fortune event");
    // The count isn't limited here: whoever passes a negative number must know that there are
    // enough tickets.
    wheel->RemainTicket += tickets;
    // The pending change is filled in before the event is raised, so that listeners find it
    // complete. The position is set only for spending, and only if the top bar is there to give
    // one.
    TextChangeEff::PendingChanges& change = TextChangeEff::Pending();
    change.eloWheelOfFortuneTicket = tickets;
    if (const auto bar = TopPersistentHUD::Instance(); tickets < 0 && bar && bar->EnergyPos) {
        change.isShowAtPos = true;
        change.posShow = bar->EnergyPos->object().localPosition();
    }
    QSystem::instance()->changes.ELOWheelOfFortuneTicketChange.raise();
}

bool ELOWheelOfFortuneController::HasPrizesFor(const ConfigELOEventTicketPackRecord& pack) {
    const auto config = EventLiveOpsController::CurConfig<ELOConfigWheelOfFortune>();
    const WheelData wheel = EventLiveOpsController::CurData<EventLiveOpsWheelOfFortuneData>();
    if (!config || !wheel) return false;
    // Tickets in hand already lay claim to prizes. With 12 wins left and 5 tickets held, 7 prizes
    // are free: a pack of 5 fits and a pack of 10 doesn't.
    const int prizes =
        config->ConfigELOWheelOfFortuneDetail->CountRemainWins(wheel->SpinHistory) - wheel->RemainTicket;
    // The smallest pack needs just one free prize, so the last few can still be reached when no
    // pack fits exactly. Packs that share the lowest value all count as smallest.
    const bool isSmallest = std::ranges::all_of(
        *config->ConfigELOEventTicketPack, [&](const auto& other) { return other->Value >= pack.Value; });
    return prizes >= (isSmallest ? 1 : pack.Value);
}

bool ELOWheelOfFortuneController::PurchaseTicketPack(std::string_view sku) {
    // This has to be a copy, since the name itself is changed below through a reference and put
    // back at the end.
    const std::string before = EventLiveOpsController::CurEventName();
    std::string& event = EventLiveOpsController::CurEventName();
    // A purchase may complete while no event is open; then the name noted for the pending purchase
    // stands in during the look-ups and the spins.
    if (event.empty()) event = EventLiveOpsController::PendingPurchase();
    if (event.empty()) log::error("Claim Ticket Pack CurEventName null or empty");
    const auto config = EventLiveOpsController::CurConfig<ELOConfigWheelOfFortune>();
    const WheelData wheel = EventLiveOpsController::CurData<EventLiveOpsWheelOfFortuneData>();
    // A missing config, missing data and an unknown SKU all end up as no pack, which is what the
    // caller learns as false.
    const auto pack = config && wheel ? config->ConfigELOEventTicketPack->GetConfigBySku(sku) : nullptr;
    if (!event.empty()) log::info(format("Claim Ticket {0}", sku));
    if (pack) IsEventOver() ? SpinAtOnce(pack->Value) : AddTicket(wheel, pack->Value);
    // The name is restored on every path, or the player would seem to have opened the event of the
    // purchase.
    event = before;
    EventLiveOpsController::Save();
    return bool(pack);
}

}  // namespace QProject
