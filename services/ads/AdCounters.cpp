/*
 * Keeps the numbers that the ad rules are checked against: when an ad was last shown, how many
 * were watched, and how many battles were played since, mostly by placement. A payout or an opened
 * interstitial updates the counts in memory and then stores them as text; battles only raise
 * counts in memory. Access goes through counters(), which loads the stored part on first use.
 */
#include <utility>

#include "data/Stored.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/ClassInfo.h"
#include "engine/session/Session.h"
#include "services/ads/AdsCallbacks.h"
#include "services/ads/AdsState.h"

namespace QProject {

namespace {

constexpr Stored<std::string> kStoredPayoutTimes{"adIntervalTimes"};
constexpr Stored<std::string> kStoredPayouts{"adWatchCounterTimes"};
constexpr Stored<std::string> kStoredInterstitials{"intersWatchCounterTimes"};
constexpr Stored<std::int64_t> kStoredInterstitialTime{"intersIntervalTime"};

template <class Place, class Number>
void ZeroAll(OrderedMap<Place, Number>& counts) {
    // Takes the places to be numbered from 0 up to TOTAL without gaps. Each gets an entry, which
    // the battle counters rely on: they raise only entries that exist.
    for (int place = 0; place < int(Place::TOTAL); ++place) counts.set(Place(place), 0);
}

template <class Place>
void CountOne(OrderedMap<Place, int>& counts, Place place) {
    counts.set(place, counts.get(place) + 1);
}

/// "WINGAME:3;failed_battle:0;"
template <class Place, class Number>
std::string CountsText(const OrderedMap<Place, Number>& counts) {
    std::string text;
    for (const auto& [place, count] : counts) text += format("{0}:{1};", place, count);
    return text;
}

/// Pieces that can't be read are left out.
template <class Place, class Number>
void ReadCounts(OrderedMap<Place, Number>& counts, std::string_view text) {
    for (const std::string& piece : split(text, ';', EmptyPieces::Drop)) {
        const List<std::string> halves = split(piece, ':');
        std::int64_t place = 0;
        Number count = 0;
        // A piece such as "WINGAME" without a colon has one half and is skipped, as is an unknown
        // place or a count that isn't a number.
        if (halves.size() >= 2 && enumOf<Place>().read(halves[0], place, false) && tryParse(halves[1], count))
            counts.set(Place(place), count);
    }
}

}  // namespace

/// Every payout writes them, so they must be read before the first one, whether ads have started or not.
AdsController::Counters& AdsController::counters() {
    Counters& counters = sessionState<Counters>();
    // The flag is set before loading starts, because LoadUserData calls counters() itself and
    // would otherwise recurse without end.
    if (!std::exchange(counters.isLoaded, true)) LoadUserData();
    return counters;
}

// --- Resetting and storing --------------------------------------------------------------------------------

void AdsController::ResetCounters() {
    // The counts per session, the spin times and the time of the last rewarded ad aren't touched,
    // so a new day doesn't lift the limits that rest on them.
    Counters& all = counters();
    ZeroAll(all._dVideoAdsIntervalTime);
    ZeroAll(all._dVideoAdsWatchAdsCounter);
    ZeroAll(all._dVideoAdsPlayingBattleCounter);
    all._iIntersLastTimeShowed = 0;
    ZeroAll(all._dIntersWatchAdsCounter);
    ZeroAll(all._dIntersPlayingBattleCounter);
}

void AdsController::ResetNewDay() {
    ResetCounters();
    // Stored at once, or the old day's counts would come back at the next start.
    SaveUserData();
}

void AdsController::ResetVideoAdsWatchAdsCounter() {
    // Changes memory only; the stored text follows with the next SaveUserData.
    ZeroAll(counters()._dVideoAdsWatchAdsCounter);
}

void AdsController::SaveUserData() {
    // The battle counts aren't stored, nor are those per session: both start afresh with a new
    // session.
    const Counters& all = counters();
    kStoredPayoutTimes = CountsText(all._dVideoAdsIntervalTime);
    kStoredPayouts = CountsText(all._dVideoAdsWatchAdsCounter);
    kStoredInterstitials = CountsText(all._dIntersWatchAdsCounter);
    kStoredInterstitialTime = all._iIntersLastTimeShowed;
}

void AdsController::LoadUserData() {
    // Zeroes come first, so that places missing from the stored text, or left out as unreadable,
    // still have an entry.
    ResetCounters();
    Counters& all = counters();
    ReadCounts(all._dVideoAdsIntervalTime, kStoredPayoutTimes.Get());
    ReadCounts(all._dVideoAdsWatchAdsCounter, kStoredPayouts.Get());
    ReadCounts(all._dIntersWatchAdsCounter, kStoredInterstitials.Get());
    all._iIntersLastTimeShowed = kStoredInterstitialTime;
}

// --- Payouts ----------------------------------------------------------------------------------------------

void AdsController::IncreaseClaimRewardAdsCounter(SEGMENT_ID segmentId) {
    IncreaseAdsWatchedCounter(segmentId);
    UpdateAdsWatchedInterval(segmentId);
    ResetPlayingBattleCounter(segmentId);
    // Comes last, so that the stored text holds the new count and the new time together.
    SaveUserData();
}

void AdsController::UpdateVideoAdsStatus(SEGMENT_ID segId) {
    // TOTAL is no placement here; it stands for the current one.
    IncreaseClaimRewardAdsCounter(segId == SEGMENT_ID::TOTAL ? Current_Segment() : segId);
}

void AdsController::IncreaseAdsWatchedCounter(SEGMENT_ID segmentId) {
    CountOne(counters()._dVideoAdsWatchAdsCounter, segmentId);
    IncrVideoAdsWatchPerSession(segmentId);
}

void AdsController::IncrVideoAdsWatchPerSession(SEGMENT_ID placment) {
    CountOne(counters()._dVideoAdsWatchCounterPerSession, placment);
}

void AdsController::UpdateAdsWatchedInterval(SEGMENT_ID segmentId) {
    Counters& all = counters();
    // One moment serves two rules: the place's own interval, and the delay that keeps an
    // interstitial away from a rewarded ad at whatever place.
    all._lLastTimeVideoAdShowed =
        all._dVideoAdsIntervalTime.set(segmentId, ServerConfigManager::Now().ticks());
    // The comparison needs the spin places to stay next to each other in the enum.
    if (segmentId >= SEGMENT_ID::SPIN_1 && segmentId <= SEGMENT_ID::SPIN_3)
        RequestUpdateSpinStatus(segmentId);
}

void AdsController::RequestUpdateSpinStatus(SEGMENT_ID segmentId) {
    if (const AdsSegment* segment = SegmentOf(segmentId))
        UpdateSpinInterval(segmentId, segment->iIntervalBySeconds);
}

void AdsController::UpdateSpinInterval(SEGMENT_ID segmentId, int intervalSecondsValue) {
    Counters& all = counters();
    // Stores when the wait ends, not how long it is: an interval of 600 gives the moment ten
    // minutes after the last payout. That payout's time must therefore be set beforehand.
    if (const std::int64_t* last = all._dVideoAdsIntervalTime.find(segmentId))
        all._dSpinIntervalTime.set(segmentId, *last + intervalSecondsValue * Span::kPerSecond);
}

void AdsController::ResetPlayingBattleCounter(SEGMENT_ID segId) {
    // A place without an entry doesn't get one here.
    if (int* battles = counters()._dVideoAdsPlayingBattleCounter.find(segId)) *battles = 0;
}

// --- Interstitials ----------------------------------------------------------------------------------------

void AdsController::OnInterstitialAdsOpened(INTERSTITIAL_SEGMENT placement) {
    Counters& all = counters();
    all._iIntersLastTimeShowed = ServerConfigManager::Now().ticks();
    CountOne(all._dIntersWatchAdsCounter, placement);
    IntersResetPlayingBattleCounter(placement);
    IncreInterAdsWatchPerSession(placement);
    SaveUserData();
    // Told last, so that listeners find the counts already raised and stored.
    AdsCallbacks::OnInterstitialAdsOpened();
}

void AdsController::IntersResetPlayingBattleCounter(INTERSTITIAL_SEGMENT segId) {
    if (int* battles = counters()._dIntersPlayingBattleCounter.find(segId)) *battles = 0;
}

void AdsController::IncreInterAdsWatchPerSession(INTERSTITIAL_SEGMENT placment) {
    CountOne(counters()._dIntersWatchAdsCounterPerSession, placment);
}

// --- Battles ----------------------------------------------------------------------------------------------

void AdsController::IncreasePlayingBattleCounter() {
    // One battle counts for every place, while an ad clears only its own: after three battles and
    // a payout at one place, that place has 0 and the others still have 3.
    for (auto& battles : counters()._dVideoAdsPlayingBattleCounter) ++battles.value;
    IntersIncreasePlayingBattleCounter();
}

void AdsController::IntersIncreasePlayingBattleCounter() {
    for (auto& battles : counters()._dIntersPlayingBattleCounter) ++battles.value;
}

// --- Queries ----------------------------------------------------------------------------------------------

int AdsController::GetVideoAdsWatchPerDay(SEGMENT_ID placment) {
    return counters()._dVideoAdsWatchAdsCounter.get(placment);
}

int AdsController::GetVideoAdsWatchPerSession(SEGMENT_ID placment) {
    return counters()._dVideoAdsWatchCounterPerSession.get(placment);
}

int AdsController::GetInterAdsWatchPerSession(INTERSTITIAL_SEGMENT placment) {
    return counters()._dIntersWatchAdsCounterPerSession.get(placment);
}

int AdsController::GetAllRewaredAdsViewToDay() {
    int sum = 0;
    for (const auto& [place, count] : counters()._dVideoAdsWatchAdsCounter) {
        // This enum has a place for interstitials too, which aren't rewarded ads: counts of 2 and
        // 1, with 4 for INTERSTITIAL, give 3.
        if (place != SEGMENT_ID::INTERSTITIAL) sum += count;
    }
    return sum;
}

}  // namespace QProject
