#pragma once

#include <optional>

#include "core/Game.h"
#include "engine/base/Date.h"
#include "meta/shorttime/StoredTwins.h"

namespace QProject {

/// The turns that the player has on the lucky spinner. Free ones and those for an ad come back at fixed hours
/// of the server's clock. All is stored as it is set, for the space that the player is in.
class LuckySpinnerManager {
public:
    // The numbers of the next spins, from 1. Those for a ticket count with those for an ad.
    static constexpr auto SpinCountFree = Twins<int>("spin_count_free", "EST_spin_count_free", 1);
    static constexpr auto SpinCountRewardedAds =
        Twins<int>("spin_count_rewarded_ads", "EST_spin_count_rewarded_ads", 1);
    static constexpr auto GoldToday = Twins<int>("gold_today", "EST_gold_today");  ///< won; no day resets it

    static int RemainFreeSpin();  ///< none in an event without free spins
    static void SetRemainFreeSpin(int spins);
    static int RemainAdsToSpin();
    static void SetRemainAdsToSpin(int spins);
    static int RemainSpinTicket();  ///< none in the event
    static void SetRemainSpinTicket(int tickets);

    static std::optional<Date> LastTimeRecoverFreeSpin();  ///< the next refill
    static void SetLastTimeRecoverFreeSpin(const std::optional<Date>& time);
    static std::optional<Date> LastTimeRecoverAdsSpin();  ///< when those for an ad were last seen full
    static void SetLastTimeRecoverAdsSpin(const std::optional<Date>& time);

    static void UpdateFreeSpin();  ///< refills both kinds when a free one is missing and the hour has come
    static Date CalculateRecoverTime();
};

}  // namespace QProject
