#pragma once

#include <optional>

#include "config/rewards/RewardTypes.h"
#include "core/Game.h"
#include "engine/drawing/Sprite.h"
#include "services/ads/AdsController.h"

namespace QProject {

enum class TradeFeature : std::int32_t;
struct ConfigLuckySpinnerRewardRecord;

/// What a slot of a wheel gives.
struct WheelPrize {
    SpinnerRewardType RewardType = SpinnerRewardType::WheelTicket;  ///< this one is nothing
    int RewardValue = 0;                                            ///< for timed boosts in minutes
    int slot = 0;                                                   ///< where it lies on its wheel

    static WheelPrize Of(const ConfigLuckySpinnerRewardRecord& row);  ///< for this player, rounded

    bool IsCash() const { return RewardType <= SpinnerRewardType::CashJackpot; }
    bool IsGold() const { return IsAmong(SpinnerRewardType::Gold1, SpinnerRewardType::GoldJackpot); }
    bool IsMoney() const { return IsCash() || IsGold(); }
    bool IsCard() const { return IsAmong(SpinnerRewardType::CardCommon, SpinnerRewardType::CardLegendary); }
    bool IsBox() const { return IsAmong(SpinnerRewardType::LootBox, SpinnerRewardType::UltraBox); }
    bool IsItem() const { return RewardType >= SpinnerRewardType::Boost_Toxic; }  ///< of battles
    bool IsCombo() const { return RewardType >= SpinnerRewardType::Boost_Combo; }
    bool IsTimed() const {
        return IsAmong(SpinnerRewardType::Boost_Toxic_Time, SpinnerRewardType::Boost_Penetrating_Time);
    }
    bool IsConsumable() const {
        return IsAmong(SpinnerRewardType::Consumable_CryoCapsule, SpinnerRewardType::Consumable_Painkiller);
    }
    int Rarity() const { return int(RewardType) - int(SpinnerRewardType::CardCommon); }  ///< of cards
    Handle<Sprite> Icon() const;

    /// Money flies from there to the top bar, and is reported under that feature. The caller saves.
    void Grant(TradeFeature feature, const Vector3& from = {}) const;

    // As it is noted while an ad plays. None for what can't be noted, or isn't a prize.
    std::optional<AdReward> AsAdReward() const;
    static std::optional<WheelPrize> OfAdReward(eTypeLuckyGift kind, int value);

    // --- Between the payment for a spin and its end -------------------------------------------------------

    void Owe() const;  ///< stores it; the caller saves
    /// Grants what is owed, if anything is, and saves. Also for a spin during which the game has ended.
    static void Settle(const Vector3& from = {});
    /// The short-time event is over: of what its wheels owe, only gold and battle items outlast it.
    static void SettleEvent();

private:
    static constexpr std::array kBoxIds = {1, 5, 7};
    bool IsAmong(SpinnerRewardType first, SpinnerRewardType last) const {
        return RewardType >= first && RewardType <= last;
    }
    int BoxId() const {
        return kBoxIds.at(std::size_t(RewardType) - std::size_t(SpinnerRewardType::LootBox));
    }
    void GrantItems() const;
    WheelPrize ForNewPlayers() const;  ///< who know neither cards nor boosts yet
};

}  // namespace QProject
