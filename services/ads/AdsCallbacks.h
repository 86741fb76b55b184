#pragma once

#include <functional>
#include <optional>

#include "core/Game.h"
#include "data/Stored.h"
#include "services/ads/AdsController.h"

namespace QProject {

/// The reward side of ads: grants what a place stands for. While an ad plays its place and reward are stored,
/// so that a game that ends meanwhile can give the reward at its next start.
class AdsCallbacks {
public:
    // --- What is stored -----------------------------------------------------------------------------------

    static std::optional<SEGMENT_ID> AdsPending();
    static void SetAdsPending(std::optional<SEGMENT_ID> place);  ///< through to the device

    static void CacheReward(const AdReward& reward);  ///< the next three
    static std::optional<eTypeLuckyGift> CacheRewardedAdsType();
    static constexpr Stored<int> CacheRewardedAdsValue{"cache_rewarded_ads_value"};
    static constexpr Stored<std::string> CacheRewardedAdsStrValue{"cache_rewarded_ads_str_value"};

    /// What the last request of each place wants done after its payout; kept until then.
    static OrderedMap<SEGMENT_ID, std::function<void()>>& Callback();

    /// The reward of a won battle was doubled in this run.
    struct Doubled {
        bool isWatchAdsDoubleReward = false;
        bool isUsedDoubleRewardsByAds = false;
    };
    static Doubled& doubled();

    // --- The course of an ad ------------------------------------------------------------------------------

    /// Boosters stand still from here to its close. Nothing happens for an ad that isn't shown.
    static void OnRewardedAdsOpened(SEGMENT_ID segmentId, bool isSuccess);
    static void OnAdsClosed(SEGMENT_ID segId);
    static void OnInterstitialAdsOpened() {}
    /// The payout. A grant that fails, or whose screen is gone, doesn't hold up the callback.
    static void OnRewardedVideoAdsCompleted(SEGMENT_ID segId);

    /// Offers the pending reward in a message box, if it can be given from what is stored
    /// (PendingReward.cpp).
    static void OnReclaimRewardWhenStartGame();

private:
    static void Grant(SEGMENT_ID segId);
    static void OnWinGameRewarded();
    static void OnFailBattleRewarded();
    static void OnLuckySpinnerRewarded();
    static void OnSupplyBoxOpen();
    static void OnOpenGachaBox();
    static void OnFireRaidBossByAds();
    static void OnSweepRaidBossByAds();
    static void OnDoubleRewardDailyQuest();
    static void OnReclaimRewardDailyLogin();
    static void OnSweepHijackByAds();
    static void OnRevive();
};

}  // namespace QProject
