#pragma once

#include <functional>
#include <optional>

#include "core/Game.h"
#include "engine/base/Date.h"
#include "engine/object/Component.h"
#include "services/ads/AdTypes.h"

namespace engine {
struct Advert;
}

namespace QProject {

class AdsRemoteConfig;
enum class MissionType : std::int32_t;
enum class eTypeLuckyGift : std::int32_t;
struct AdsRule;
struct AdsSegment;

/// What an ad is watched for, as far as it takes to give it at the next start; see AdsCallbacks.
struct AdReward {
    eTypeLuckyGift type;
    int value = 1;          ///< the amount; of a card its rarity, of a box or skin its number, or the day
    std::string text = {};  ///< a skin's gun
};

/// The game's one way to ads: whether one may be shown, showing it, and counting it. What a reward is, is the
/// matter of AdsCallbacks. The component, in the first scene, lets the waits between ads pass.
///
/// A "payout" is a reward that was given, with or without an ad.
class AdsController : public Component {
public:
    // --- Start (AdsController.cpp) ------------------------------------------------------------------------

    static void LoadDefaultConfig();  ///< the built-in rules now, and those of the event bundle when it comes
    static void InitSdk();            ///< as soon as the player was asked for consent
    static bool IsInit();
    static void ApplicationPause(bool isPaused);
    static void LaunchTestSuite();
    // Each after the delay that the settings from outside ask for.
    static void LoadInterstitalAds();
    static void LoadRewardedVideoAds();

    static AdsRemoteConfig& adsRemoteConfig();
    // The developer's switches; no flow asks them.
    static bool& EnableRewardedAds();
    static bool& EnableInterstitialAds();

    // --- Rewarded ads (AdsController.cpp) -----------------------------------------------------------------

    /// What every ad button does. Players with the offer without ads are paid at once; for the others the
    /// reward is noted, so that it outlasts the end of the game during the ad. The place decides what is
    /// granted; the callback runs a frame after that, also when its screen is gone.
    static void WatchForReward(SEGMENT_ID place, const std::optional<AdReward>& reward,
                               std::function<void()> callback = {});
    /// Where the rules allow no ad it pays without one, once in 90 seconds. Else it says why not.
    static void ShowRewardedVideoAds(SEGMENT_ID segmentId, std::function<void()> callback = {});
    static bool IsRewardedVideoAvailable(SEGMENT_ID segment);
    static SEGMENT_ID Current_Segment();  ///< of the ad that is shown or paid
    static std::optional<Date> LastTimeNoAdsAndFreeReward();
    static void SetLastTimeNoAdsAndFreeReward(const Date& time);

    static void OnReclaimWhenStartGame();  ///< offers the reward of an ad during which the game ended
    static void SimulateCrashAds();        ///< leaves such a reward, for testers

    // --- Interstitials (AdsController.cpp) ----------------------------------------------------------------

    static void ShowInterstitialAds(INTERSTITIAL_SEGMENT placement);  ///< if one is due
    static void ShowInterstitialAdsWorldMap();          ///< after a battle, once the map is there
    static void ShowInterstitialAds_RewardClaimed() {}  ///< no longer shown
    static Routine DoShowInterstitialAdsRewardClaimed(float delay);
    static bool IsInterstitialAdsAvailable();

    // --- Told by the mediation wrappers (AdsController.cpp) -----------------------------------------------

    static void OnVideoAdsOpended(SEGMENT_ID segmentId, bool isSuccess);
    static void OnAdsClosed();
    static void OnCompleteShow(bool isNeedSendLog);  ///< watched to its end
    static void ScheduleLoadInterstitial();
    static void OnTrackVideoAdsStart(const Advert& adInfo);
    static void OnTrackVideoAdsComplete(std::string_view adsPlacement, const Advert& adInfo);

    // --- Rules (AdRules.cpp). A place without a segment allows nothing ------------------------------------

    static bool CanShowInterstitialAds(INTERSTITIAL_SEGMENT segment);
    static bool CanShowVideoAds(SEGMENT_ID segment);
    static bool CanClaimVideAdsReward(SEGMENT_ID segment);  ///< for players with the offer without ads
    static bool IsRequireCondition(SEGMENT_ID segment);  ///< a rule for all other players stands against it
    static bool IsValidMinMission(SEGMENT_ID segment);   ///< the player has come far enough
    static bool IsValidMaxPerDay(SEGMENT_ID segment);    ///< there are some left for today
    static bool IsValidMaxPerSession(SEGMENT_ID segment);
    static int GetMaxVideoAdsWatchPerDay(SEGMENT_ID segment);
    static int GetMaxVideoAdsWatchPerSession(SEGMENT_ID segment);

    // These go by the segment as it was when one of them first asked.
    static bool IsSegmentCacheAvailable(SEGMENT_ID segId);
    static double GetWaitingInterval(SEGMENT_ID segId);  ///< seconds; below 0 when it is over
    static bool IsSegmentWaitInterval(SEGMENT_ID segId) { return GetWaitingInterval(segId) > 0; }
    static int GetMinMission(SEGMENT_ID segId, int defaultValue);
    static int GetMinMission(const List<SEGMENT_ID>& segIds, int defaultValue);  ///< the lowest

    static int& adsRewardConefficient();  ///< an ad after a battle multiplies its reward by this
    static void ComputeRewardConefficient();
    static List<AdsRule>& adsRewardRules();                      ///< no server sends any
    static int GetAdsRewardCoefficient(int time, int defaultV);  ///< by the last of them that is met

    // Into the log.
    static void PrintDebugIntersAds(INTERSTITIAL_SEGMENT segment, const AdsSegment& interstitialCf,
                                    bool isShow);
    static void AdSegmentToString();
    static void IntersAdSegmentToString();

    // --- Counters (AdCounters.cpp). Those of the day and the times are stored -----------------------------

    static void ResetCounters();  ///< but those of this run
    static void ResetNewDay();
    static void ResetVideoAdsWatchAdsCounter();  ///< today's payouts; the caller saves
    static void SaveUserData();
    static void LoadUserData();  ///< happens before their first use

    static void IncreaseClaimRewardAdsCounter(SEGMENT_ID segmentId);  ///< counts a payout, and saves
    static void IncreaseAdsWatchedCounter(SEGMENT_ID segmentId);
    static void IncrVideoAdsWatchPerSession(SEGMENT_ID placment);
    static void UpdateAdsWatchedInterval(SEGMENT_ID segmentId);
    static void ResetPlayingBattleCounter(SEGMENT_ID segId);
    static void UpdateVideoAdsStatus(SEGMENT_ID segId);  ///< the same; TOTAL stands for the current place
    // When the next spin for an ad is due.
    static void RequestUpdateSpinStatus(SEGMENT_ID segmentId);
    static void UpdateSpinInterval(SEGMENT_ID segmentId, int intervalSecondsValue);

    static void OnInterstitialAdsOpened(INTERSTITIAL_SEGMENT placement);  ///< counts it
    static void IntersResetPlayingBattleCounter(INTERSTITIAL_SEGMENT segId);
    static void IncreInterAdsWatchPerSession(INTERSTITIAL_SEGMENT placment);

    static void IncreasePlayingBattleCounter();  ///< some ads come after so many battles
    static void IntersIncreasePlayingBattleCounter();

    static int GetVideoAdsWatchPerDay(SEGMENT_ID placment);
    static int GetVideoAdsWatchPerSession(SEGMENT_ID placment);
    static int GetInterAdsWatchPerSession(INTERSTITIAL_SEGMENT placment);
    static int GetAllRewaredAdsViewToDay();

    void started() override;
    void frame() override;

private:
    struct Rules;
    struct Counters;
    struct Showing;
    static Rules& rules();
    static Counters& counters();
    static Showing& showing();

    static const AdsSegment* SegmentOf(SEGMENT_ID place);
    static std::string Objection(SEGMENT_ID place, const AdsSegment& segment);
    static std::string Objection(INTERSTITIAL_SEGMENT place);
    static void PayWithoutAd(SEGMENT_ID segmentId);
    static Routine StartMediation();
    static Routine PreloadInterstitial();
    static Routine PreloadRewarded();
    static Routine ShowAfterBattle();
    static Routine SendRewardedVideoAdsLogs();
    static Routine SendInterstitialAdsLogs(INTERSTITIAL_SEGMENT placement);
};

}  // namespace QProject
