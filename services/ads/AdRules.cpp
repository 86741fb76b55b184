/*
 * Decides whether an ad may be shown or its reward claimed at a placement. Each place has a
 * segment with its limits, read from the game's own files and later replaced by those of a
 * downloaded bundle; the limits are compared with the counters, the player's progress and the kind
 * of user. The Objection methods go through the rules in order and return the first one broken as
 * text, so that an empty text means yes. Further methods answer single questions for callers, and
 * others work out reward coefficients or log the state.
 */
#include <algorithm>

#include "core/system/AdFreeOffer.h"
#include "core/system/FeatureState.h"
#include "data/MissionList.h"
#include "data/Player.h"
#include "data/Segments.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Bundle.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/object/ClassInfo.h"
#include "engine/routine/Timers.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "net/bundles/BundleUtil.h"
#include "services/ads/AdsRule.h"
#include "services/ads/AdsState.h"
#include "services/platform/TLWUtilities.h"

namespace QProject {

namespace {

const std::string kInterstitialFile = "interstitialDefaultConfig";
const std::string kRewardedFile = "rewardedVideoDefaultConfig";

/// Without a file the list stays.
template <class Place>
void ReadSegments(List<AdsSegment>& segments, const Handle<TextAsset>& file) {
    // A file that is there replaces the whole list; nothing is merged with the old one.
    if (file) segments = AdsSegment::LoadAdsSegment(enumOf<Place>(), Json::tryParse(file->text()));
}

template <class Place>
const AdsSegment* FindSegment(const List<AdsSegment>& segments, Place place) {
    // The result points into the list, or is null. Don't keep it over a reload, which replaces the
    // list.
    const std::string name = toLower(enumName(place));
    return segments.find([&](const AdsSegment& segment) { return segment.IsMatch(name); });
}

/// Passes without an objection; one is logged.
bool Passes(const std::string& objection) {
    // The text is the only trace of which rule refused, so a new rule needs words of its own: an
    // empty one would count as consent.
    if (!objection.empty()) log::warning(objection);
    return objection.empty();
}

}  // namespace

// --- The segments -----------------------------------------------------------------------------------------

AdsController::Rules::Rules() {
    ReadSegments<INTERSTITIAL_SEGMENT>(_allIntersAdSegments,
                                       load<TextAsset>("Config/Ads/" + kInterstitialFile));
    ReadSegments<SEGMENT_ID>(_allVideoAdSegments, load<TextAsset>("Config/Ads/" + kRewardedFile));
}

AdsController::Rules& AdsController::rules() {
    return sessionState<Rules>();
}

void AdsController::LoadDefaultConfig() {
    // New Rules bring back the built-in segments and also drop the cached segments, the reward
    // rules and the coefficient.
    rules() = Rules();
    const auto hasCome = [] { return bool(BundleUtil::hb4ConfigBundle()); };
    // The bundle may come much later or not at all. Until then the built-in segments apply, and
    // they also stay for a kind of ad whose file the bundle lacks.
    once(kNoOwner, Moment::Frame, hasCome, [] {
        Bundle& bundle = *BundleUtil::hb4ConfigBundle();
        ReadSegments<INTERSTITIAL_SEGMENT>(rules()._allIntersAdSegments,
                                           bundle.load<TextAsset>(kInterstitialFile));
        ReadSegments<SEGMENT_ID>(rules()._allVideoAdSegments, bundle.load<TextAsset>(kRewardedFile));
    });
}

const AdsSegment* AdsController::SegmentOf(SEGMENT_ID place) {
    return FindSegment(rules()._allVideoAdSegments, place);
}

// --- Interstitials ----------------------------------------------------------------------------------------

bool AdsController::CanShowInterstitialAds(INTERSTITIAL_SEGMENT segment) {
    // The kind of user is asked first, so that for paying players no objection is worked out or
    // logged.
    return QSystem::instance()->segments.IsFreeUser() && Passes(Objection(segment));
}

/// The first rule that stands against it, in words; empty when none does.
std::string AdsController::Objection(INTERSTITIAL_SEGMENT place) {
    const Counters& all = counters();
    if (!TLWUtilities::isDeviceEnoughMemCapacity(QSystem::instance()->features.freeMemThreshold))
        return "Device has not enough capacity to show interstitial ads";
    const AdsSegment* segment = FindSegment(rules()._allIntersAdSegments, place);
    // Must come before the rules below, which all read the segment or follow from it.
    if (!segment) return "Cannot find intertitial ads segment";
    if (!segment->IsValidMinMission(User().battleCompleted.Max())) return "Invalid min mission";
    // There is one time for all interstitials, so an ad at one place delays the others too. The
    // battles and the counts below are the place's own.
    if (!segment->IsValidIntervalTime(Counters::SecondsSince(all._iIntersLastTimeShowed)))
        return "Invalid interval Time";
    if (!segment->IsValidIntervalMission(all._dIntersPlayingBattleCounter.get(place)))
        return "Invalid interval Mission";
    if (!segment->IsValidMaxPerDay(all._dIntersWatchAdsCounter.get(place)))
        return format("Max interstitial ads {0} today", place);
    if (!segment->IsValidMaxPerSession(GetInterAdsWatchPerSession(place))) return "Max per session";
    // With a delay of 60, a rewarded ad 45 seconds ago refuses the interstitial, and one 60
    // seconds ago lets it through.
    if (Counters::SecondsSince(all._lLastTimeVideoAdShowed) < rules()._iDelayBetweenVideoAdAndInterstitial)
        return "Datetime.Now - lastTimeAdShowed < Delay between ads";
    return {};
}

// --- Rewarded ads -----------------------------------------------------------------------------------------

bool AdsController::CanShowVideoAds(SEGMENT_ID segment) {
    // With the subscription a shorter set of rules applies: daily limit, interval and battles.
    // Lowest mission, limit per session and user type aren't asked.
    if (QSystem::instance()->adFree.IsSubscriptionAdsOffer()) {
        const bool canClaim = CanClaimVideAdsReward(segment);
        log::warning(canClaim ? "Can claim" : "Can not claim");
        return canClaim;
    }
    const AdsSegment* found = SegmentOf(segment);
    return Passes(found ? Objection(segment, *found) : format("Cannot find Ads segment type {0}", segment));
}

bool AdsController::IsRequireCondition(SEGMENT_ID segment) {
    const AdsSegment* found = SegmentOf(segment);
    if (!found) log::warning(format("Cannot find Ads segment type{0}", segment));
    // The reverse of a permission: true when a rule stands against the ad, and also when the place
    // has no segment. Unlike CanShowVideoAds, it ignores the subscription and doesn't log the
    // objection.
    return !found || !Objection(segment, *found).empty();
}

std::string AdsController::Objection(SEGMENT_ID place, const AdsSegment& segment) {
    const Counters& all = counters();
    const int highest = User().battleCompleted.Max();
    const int battles = all._dVideoAdsPlayingBattleCounter.get(place);
    const int today = GetVideoAdsWatchPerDay(place), inRun = GetVideoAdsWatchPerSession(place);
    const std::string userType =
        enumName(QSystem::instance()->segments.IsFreeUser() ? USER_TYPE::free : USER_TYPE::paid);

    if (!segment.IsValidMinMission(highest)) return format("IsValidMinMission {0} = false", highest);
    // Measured from the last payout at this very place, unlike the interstitials' shared time.
    if (!segment.IsValidIntervalTime(Counters::SecondsSince(all._dVideoAdsIntervalTime.get(place))))
        return "IsValidIntervalTime = false";
    if (!segment.IsValidIntervalMission(battles))
        return format("IsValidIntervalMission {0} = false", battles);
    if (!segment.IsValidMaxPerDay(today)) return format("IsValidMaxPerDay {0} = false", today);
    if (!segment.IsValidMaxPerSession(inRun)) return format("IsValidMaxPerSession {0} = false", inRun);
    // The segment compares user types as text, so the enum's names must match those in the
    // configuration.
    if (!segment.IsValidUserType(userType)) return format("IsValidUserType {0} = false", userType);
    return {};
}

bool AdsController::CanClaimVideAdsReward(SEGMENT_ID segment) {
    const AdsSegment* found = SegmentOf(segment);
    const Counters& all = counters();
    // The daily limit has to stay first: it is false without a segment, and so keeps the next two
    // lines from using a null pointer.
    return IsValidMaxPerDay(segment) &&
           found->IsValidIntervalTime(Counters::SecondsSince(all._dVideoAdsIntervalTime.get(segment))) &&
           found->IsValidIntervalMission(all._dVideoAdsPlayingBattleCounter.get(segment));
}

bool AdsController::IsValidMinMission(SEGMENT_ID segment) {
    const AdsSegment* found = SegmentOf(segment);
    // A place without a segment fails this check, as it does the two that follow.
    return found && found->IsValidMinMission(User().battleCompleted.Max());
}

bool AdsController::IsValidMaxPerDay(SEGMENT_ID segment) {
    const AdsSegment* found = SegmentOf(segment);
    return found && found->IsValidMaxPerDay(GetVideoAdsWatchPerDay(segment));
}

bool AdsController::IsValidMaxPerSession(SEGMENT_ID segment) {
    const AdsSegment* found = SegmentOf(segment);
    return found && found->IsValidMaxPerSession(GetVideoAdsWatchPerSession(segment));
}

int AdsController::GetMaxVideoAdsWatchPerDay(SEGMENT_ID segment) {
    const AdsSegment* found = SegmentOf(segment);
    // Without a segment the limit is 0, so an unknown place reads as one that allows no ads.
    return found ? found->iMaxAdsPerDay() : 0;
}

int AdsController::GetMaxVideoAdsWatchPerSession(SEGMENT_ID segment) {
    const AdsSegment* found = SegmentOf(segment);
    return found ? found->iMaxAdsPerSession : 0;
}

bool AdsController::IsSegmentCacheAvailable(SEGMENT_ID segId) {
    if (rules()._segmentCaching.contains(segId)) return true;
    const AdsSegment* found = SegmentOf(segId);
    // Stores a copy, which outlives a change of the list and is used until the Rules are made
    // anew. Once this method has returned true, at() finds the place.
    if (found) rules()._segmentCaching.add(segId, *found);
    return found;
}

double AdsController::GetWaitingInterval(SEGMENT_ID segId) {
    const std::int64_t* last = counters()._dVideoAdsIntervalTime.find(segId);
    if (!IsSegmentCacheAvailable(segId) || !last) return -1;
    // In seconds: an interval of 300 with the last payout 120 seconds ago gives 180, and after 310
    // seconds it gives -10. The result isn't cut off at 0, so a negative one can mean a wait that
    // is over as well as the unknown place above.
    return rules()._segmentCaching.at(segId).iIntervalBySeconds - Counters::SecondsSince(*last);
}

int AdsController::GetMinMission(SEGMENT_ID segId, int defaultValue) {
    return IsSegmentCacheAvailable(segId) ? rules()._segmentCaching.at(segId).iMinMission : defaultValue;
}

int AdsController::GetMinMission(const List<SEGMENT_ID>& segIds, int defaultValue) {
    int lowest = defaultValue;
    // The default is also the upper bound: with a default of 10, minimums of 12 and 7 give 7, but
    // 12 and 15 give 10. An empty list gives the default.
    for (const SEGMENT_ID place : segIds) lowest = std::min(lowest, GetMinMission(place, defaultValue));
    return lowest;
}

// --- How much an ad adds ----------------------------------------------------------------------------------

int& AdsController::adsRewardConefficient() {
    return rules().adsRewardConefficient;
}

void AdsController::ComputeRewardConefficient() {
    adsRewardConefficient() = 2;
    std::int64_t& lastAd = User().TimeDetectUserViewAds;
    // The reference leads into the player's data, so this changes it. Only a time below 1 is
    // filled in; a later call keeps the first one.
    if (lastAd < 1) lastAd = ServerConfigManager::Now().toFileTime(clock().zone());
}

List<AdsRule>& AdsController::adsRewardRules() {
    return rules().adsRewardRules;
}

int AdsController::GetAdsRewardCoefficient(int time, int defaultV) {
    int coefficient = defaultV;
    for (const AdsRule& rule : adsRewardRules()) {
        // One of the rule's times is drawn at random as its threshold, so a rule with several can
        // differ from call to call. The last rule that fits wins: with {1} giving 2 and then {5}
        // giving 3, a time of 6 gives 3 and a time of 3 gives 2. A rule without times is passed
        // over, as there is nothing to draw.
        if (!rule.times.empty() && time >= sharedRandom().pick(rule.times)) coefficient = rule.COEFFICIENT;
    }
    return coefficient;
}

// --- For developers ---------------------------------------------------------------------------------------

void AdsController::PrintDebugIntersAds(INTERSTITIAL_SEGMENT segment, const AdsSegment& interstitialCf,
                                        bool isShow) {
    // Printed for a place that has no entry, to tell it from a real count of 0.
    constexpr int kNotCounted = -2;
    QSystem& system = *QSystem::instance();
    const Counters& all = counters();
    std::string line = "### PellAds ### Interstital # ";
    const auto compare = [&](std::string_view rule, auto is, int limit) {
        line += format("{0}({1} vs {2}); ", rule, is, limit);
    };
    // The line is for reading and decides nothing; isShow comes from the caller. Objection doesn't
    // ask for the install day, and it takes the player's progress from the completed battles
    // instead of the mission list.
    compare("cohortday", system.segments.InstallDay(), interstitialCf.iDelayDay);
    compare("minmission", system.missions.GetHighestMissionID(), interstitialCf.iMinMission);
    compare("interval", Counters::SecondsSince(all._iIntersLastTimeShowed),
            interstitialCf.iIntervalBySeconds);
    compare("intervalMission", all._dIntersPlayingBattleCounter.get(segment, kNotCounted),
            interstitialCf.iIntervalByMission);
    compare("maxperday", all._dIntersWatchAdsCounter.get(segment, kNotCounted),
            interstitialCf.iMaxAdsPerDay());
    compare("maxpersession", GetInterAdsWatchPerSession(segment), interstitialCf.iMaxAdsPerSession);
    compare("delaywithRvAd", Counters::SecondsSince(all._lLastTimeVideoAdShowed),
            rules()._iDelayBetweenVideoAdAndInterstitial);
    log::info(line + format("IsShow? {0}[{1}]", isShow, segment));
}

void AdsController::AdSegmentToString() {
    for (const AdsSegment& segment : rules()._allVideoAdSegments) log::info(segment.ToString());
}

void AdsController::IntersAdSegmentToString() {
    for (const AdsSegment& segment : rules()._allIntersAdSegments) log::info(segment.ToString());
}

}  // namespace QProject
