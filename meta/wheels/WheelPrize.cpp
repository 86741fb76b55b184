/*
 * Works out what a wheel slot is worth to this player, and carries the prize from the payment to
 * the player's account. Of builds the prize from a table row; Owe stores it before the spin is
 * shown, and Settle later empties that list and grants what was in it. The owed prizes lie in two
 * lists, one for the short-time event and one for the rest. AsAdReward and OfAdReward translate a
 * prize to the form noted for an ad and back, with some loss of detail.
 */
#include "meta/wheels/WheelPrize.h"

#include <algorithm>

#include "battle/items/BattleItemManager.h"
#include "config/ConfigManager.h"
#include "config/events/ShortTimeEventTables.h"
#include "config/rewards/ConfigGiftReward.h"
#include "config/shop/ConfigShopBank.h"
#include "core/definitions/BoostType.h"
#include "core/definitions/ConsumableType.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/QSystem.h"
#include "core/util/NumberExtensions.h"
#include "core/util/QUtil.h"
#include "data/OneSave.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/object/Describe.h"
#include "meta/boxes/OwedBoxes.h"
#include "meta/cards/CardSystemController.h"
#include "meta/gifts/BoxGachaManager.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "meta/passes/RewardPassElement.h"
#include "meta/wheels/LuckySpinnerManager.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

DESCRIBE(WheelPrize) {
    FIELDS(RewardType, RewardValue, slot);
}

namespace {

/// Items are named alike in both lists of kinds, and in the same order.
constexpr int kItemKindOffset = int(SpinnerRewardType::Boost_Toxic) - int(eTypeLuckyGift::Boost_Toxic);

constexpr StoredRecord<List<WheelPrize>> kOwed{"owed_wheel_prizes"}, kOwedInEvent{"EST_owed_wheel_prizes"};

// The list is chosen anew at each call, so Owe and Settle meet in the same list only if the player
// is in the same space for both.
const StoredRecord<List<WheelPrize>>& OwedPrizes() {
    return EventShortTimeController::IsInSpecialSpace() ? kOwedInEvent : kOwed;
}

}  // namespace

WheelPrize WheelPrize::Of(const ConfigLuckySpinnerRewardRecord& row) {
    WheelPrize prize{row.RewardType, row.Amount};
    // The swap comes first, so that the cash put in place of cards is still scaled by the player's
    // progress below.
    if (!CardSystemController::Unlocked()) prize = prize.ForNewPlayers();
    int& value = prize.RewardValue;
    if (prize.IsCash()) {
        // The multiplier goes by the player's highest completed battle; without a row for it the
        // amount is taken times 1.
        const auto progress =
            Tables().ConfigShopBankCashProgression()->GetConfigById(User().BattleCompletedVal().Max(), false);
        value = toInt(FloatExtensions::RoundToK(float(value) * (progress ? progress->Multiplier : 1)));
    }
    if (prize.IsCard()) value = EventShortTimeController::GetSpinnerMultipliedCardCount(value);
    if (prize.IsAmong(SpinnerRewardType::WheelTicket, SpinnerRewardType::EST_Coin)) value = 1;
    // Rounds down to a tidy number: 1234 becomes 1200, 567 becomes 560, and 57 stays as it is.
    value -= value % (value >= 1000 ? 100 : value >= 100 ? 10 : 1);
    return prize;
}

WheelPrize WheelPrize::ForNewPlayers() const {
    using enum SpinnerRewardType;
    if (IsCard()) return {Cash1, 5000};
    if (IsBox()) return {Gold2, 5};
    return IsTimed() ? WheelPrize{Consumable_FragGrenade, 1} : *this;
}

Handle<Sprite> WheelPrize::Icon() const {
    constexpr std::array kBoxes = {"BOX_LOOT", "BOX_PREMIUM", "BOX_LEGENDARY"};
    // Has to come before the test for money, which would also catch cash and give it the usual
    // picture.
    if (IsCash() && EventShortTimeController::IsInSpecialSpace())
        return GUIManager::GetSpriteRGBA("Icon_Money0");
    if (IsMoney()) return GUIManager::GetSpriteBase(IsCash() ? "Icon_Money1" : "Icon_Gold1");
    if (IsCard()) return CardSystemController::GetSpriteRGBA(QUtil::GetCardInfoImage(CardRarity(Rarity())));
    if (IsBox())
        return CardSystemController::GetSpriteRGBA(
            kBoxes[std::size_t(RewardType) - std::size_t(SpinnerRewardType::LootBox)]);
    if (!IsItem()) return nullptr;
    const std::string kind = enumName(RewardType);  // "Boost_Toxic_Time"
    if (IsCombo()) return GUIManager::GetSpriteRGBA(kind + "_Item");
    // Cuts off the part up to the first underscore, so "Boost_Toxic_Time" is looked up as
    // "Toxic_Time". Combos have returned above with their whole name.
    return GUIManager::GetSpriteRGBA(RewardPassElement::GetItemSpriteName(kind.substr(kind.find('_') + 1)));
}

// --- Granting ---------------------------------------------------------------------------------------------

void WheelPrize::Grant(TradeFeature feature, const Vector3& from) const {
    const TradeOptions place{.itemId = feature == TradeFeature::LuckyWheel ? format("Slot {0}", slot) : ""};
    if (IsCash()) {
        QSystem::instance()->money.AddGameMoney(RewardValue, feature, place);
        RewardReceivedManager::AddCash(RewardValue, from, true);
    } else if (IsGold()) {
        QSystem::instance()->money.AddPayMoney(RewardValue, feature, place);
        RewardReceivedManager::AddGold(RewardValue, from, true);
    } else if (IsCard()) {
        const auto cards =
            BoxGachaManager::GenerateCardReward(Rarity(), RewardValue, BoxEarnLocation::SPINNER);
        // Cards are drawn here but, like boxes, handed to OwedBoxes, while money is added to the
        // account directly.
        OwedBoxes::Add(*cards);
    } else if (IsBox()) {
        // A box counts at least once, even if its row has the amount 0.
        OwedBoxes::Add(BoxId(), BoxEarnLocation::SPINNER, std::max(RewardValue, 1));
    } else {
        // A kind outside the ranges above also ends here; if it matches none of the calls in
        // GrantItems, nothing is given.
        GrantItems();
    }
}

void WheelPrize::GrantItems() const {
    using enum SpinnerRewardType;
    constexpr float kSecondsPerMinute = 60;
    // A combo passes the test in each of the three calls, so a Boost_Combo of 2 gives 2 of each
    // boost. Timed boosts are held in minutes and passed in seconds: 15 becomes 900.
    const auto boost = [this](BoostType type, SpinnerRewardType counted, SpinnerRewardType timed) {
        if (RewardType == counted || RewardType == Boost_Combo)
            BattleItemManager::UpdateBoostQuantity(type, RewardValue, TradeFeature::LuckyWheel, true);
        if (RewardType == timed)
            BattleItemManager::UpdateBoostTime(type, float(RewardValue) * kSecondsPerMinute, true);
    };
    const auto consumable = [this](ConsumableType type, SpinnerRewardType kind) {
        if (RewardType == kind || RewardType == Consumable_Combo)
            BattleItemManager::UpdateConsumableQuantity(type, RewardValue, TradeFeature::LuckyWheel, true);
    };
    boost(BoostType::Explosive, Boost_Explosive, Boost_Explosive_Time);
    boost(BoostType::Toxic, Boost_Toxic, Boost_Toxic_Time);
    boost(BoostType::Penetrating, Boost_Penetrating, Boost_Penetrating_Time);
    consumable(ConsumableType::Painkiller, Consumable_Painkiller);
    consumable(ConsumableType::FragGrenade, Consumable_FragGrenade);
    consumable(ConsumableType::CryoCapsule, Consumable_CryoCapsule);
}

void WheelPrize::Owe() const {
    // Stores a copy, so whatever belongs to the prize, such as its slot, must be set before.
    OwedPrizes()->add(*this);
    OwedPrizes().Save();
}

void WheelPrize::SettleEvent() {
    // Names the event's list directly, as OwedPrizes would choose by where the player is now. The
    // copy is taken before the list is forgotten, and saving the game is left to the caller.
    const List<WheelPrize> prizes = *kOwedInEvent;
    kOwedInEvent.Forget();
    for (const WheelPrize& prize : prizes) {
        if (prize.IsGold() || prize.IsItem()) prize.Grant(TradeFeature::LuckyWheel);
    }
}

void WheelPrize::Settle(const Vector3& from) {
    if (OwedPrizes()->empty()) return;
    const OneSave oneSave;
    const List<WheelPrize> prizes = *OwedPrizes();
    // The list is emptied before the granting, so a prize that has been handed out isn't still
    // owed. The loop therefore runs over the copy.
    OwedPrizes().Set({});
    for (const WheelPrize& prize : prizes) prize.Grant(TradeFeature::LuckyWheel, from);
    QSystem::instance()->SaveGameLocal();
}

// --- While an ad plays ------------------------------------------------------------------------------------

std::optional<AdReward> WheelPrize::AsAdReward() const {
    if (IsMoney())
        return AdReward{IsCash() ? eTypeLuckyGift::GameMoney : eTypeLuckyGift::PayMoney, RewardValue};
    // For cards the value is the rarity and for boxes the id; their amounts are not noted.
    if (IsCard()) return AdReward{eTypeLuckyGift::Card, Rarity()};
    if (IsBox()) return AdReward{eTypeLuckyGift::BoxGacha, BoxId()};
    if (IsItem()) return AdReward{eTypeLuckyGift(int(RewardType) - kItemKindOffset), RewardValue};
    return {};
}

std::optional<WheelPrize> WheelPrize::OfAdReward(eTypeLuckyGift kind, int value) {
    // The exact tier of money is lost: a jackpot comes back as Cash1 or Gold1, but with its full
    // amount.
    if (kind == eTypeLuckyGift::GameMoney) return WheelPrize{SpinnerRewardType::Cash1, value};
    if (kind == eTypeLuckyGift::PayMoney) return WheelPrize{SpinnerRewardType::Gold1, value};
    if (kind >= eTypeLuckyGift::Boost_Toxic && kind <= eTypeLuckyGift::Consumable_Combo)
        return WheelPrize{SpinnerRewardType(int(kind) + kItemKindOffset), value};
    // The place of the id in kBoxIds is the place of the kind after LootBox: id 5 is at index 1,
    // so it gives the kind one after LootBox. The kind is tested too, since another reward may
    // have the value 5.
    if (const auto box = std::ranges::find(kBoxIds, value);
        kind == eTypeLuckyGift::BoxGacha && box != kBoxIds.end())
        return WheelPrize{SpinnerRewardType(int(SpinnerRewardType::LootBox) + (box - kBoxIds.begin())), 1};

    // Of cards only the rarity is noted: as many as its slot has, or else the first slot with cards.
    WheelPrize cards{SpinnerRewardType(int(SpinnerRewardType::CardCommon) + value)};
    if (kind != eTypeLuckyGift::Card || !cards.IsCard()) return {};
    const auto table = Tables().configLuckySpinnerReward();
    auto row = table->FirstWith(&ConfigLuckySpinnerRewardRecord::RewardType, cards.RewardType);
    // The fallback row lends its amount alone; the rarity stays the noted one.
    if (!row) row = table->FirstWhere([](const auto& slot) { return WheelPrize{slot.RewardType}.IsCard(); });
    if (!row) return {};
    cards.RewardValue = Of(*row).RewardValue;
    return cards;
}

}  // namespace QProject
