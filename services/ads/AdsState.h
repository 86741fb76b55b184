#pragma once

// What AdsController keeps for the length of a run; for its own source files.

#include "meta/offers/ServerConfigManager.h"
#include "services/ads/AdsController.h"
#include "services/ads/AdsRule.h"
#include "services/ads/AdsSegment.h"

namespace QProject {

/// The segments of both kinds of ads. A list is replaced whole, never edited.
struct AdsController::Rules {
    Rules();  ///< the built-in ones

    List<AdsSegment> _allVideoAdSegments;
    List<AdsSegment> _allIntersAdSegments;
    OrderedMap<SEGMENT_ID, AdsSegment> _segmentCaching;
    int _iDelayBetweenVideoAdAndInterstitial = 30;  ///< seconds
    int adsRewardConefficient = 0;
    List<AdsRule> adsRewardRules;
};

/// Payouts and interstitials by place. Times are ticks of the server's clock; 0 is long ago.
struct AdsController::Counters {
    static double SecondsSince(std::int64_t time) {
        return Span(ServerConfigManager::Now().ticks() - time).totalSeconds();
    }

    bool isLoaded = false;

    std::int64_t _lLastTimeVideoAdShowed = 0;  ///< in any place
    OrderedMap<SEGMENT_ID, std::int64_t> _dVideoAdsIntervalTime;
    OrderedMap<SEGMENT_ID, int> _dVideoAdsWatchAdsCounter;       ///< today
    OrderedMap<SEGMENT_ID, int> _dVideoAdsPlayingBattleCounter;  ///< battles since the last one
    OrderedMap<SEGMENT_ID, int> _dVideoAdsWatchCounterPerSession;
    OrderedMap<SEGMENT_ID, std::int64_t> _dSpinIntervalTime;  ///< when the wait ends

    std::int64_t _iIntersLastTimeShowed = 0;
    OrderedMap<INTERSTITIAL_SEGMENT, int> _dIntersWatchAdsCounter;
    OrderedMap<INTERSTITIAL_SEGMENT, int> _dIntersPlayingBattleCounter;
    OrderedMap<INTERSTITIAL_SEGMENT, int> _dIntersWatchAdsCounterPerSession;
};

}  // namespace QProject
