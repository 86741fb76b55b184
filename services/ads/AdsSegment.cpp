/*
 * Turns rows of a settings file into segments and answers the questions about them that depend on
 * the player or on text. Each row is checked against the enum of places first, then its cells are
 * read with a default for the empty ones. UpdateInfo can later overwrite the limits of a loaded
 * segment, but not its place, its user type or the daily limit for players with the offer without
 * ads.
 */
#include "services/ads/AdsSegment.h"

#include "core/CDebug.h"
#include "core/system/AdFreeOffer.h"
#include "core/system/QSystem.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/object/ClassInfo.h"

namespace QProject {

List<AdsSegment> AdsSegment::LoadAdsSegment(const EnumInfo& enumType, const Json& jsonNode) {
    CDebug::Log("---" + enumType.name + "---");
    List<AdsSegment> segments;
    for (const Json& row : jsonNode["root"].elements()) {
        std::int64_t place = 0;
        // A row with an unknown place is logged and skipped, so one bad name doesn't cost the rest
        // of the file.
        if (!enumType.read(row["type"].asText(), place)) {
            CDebug::Log(format("\"{0}\" is no {1}", row["type"].asText(), enumType.name));
            continue;
        }
        // An empty cell and a zero differ: an empty "maxperss" becomes kNotGiven, which means no
        // limit, while "0" lets no ad through, since no count is below 0.
        const auto number = [&](std::string_view key, int absent = 0) {
            return row[key].asText().empty() ? absent : int(row[key].asInteger());
        };
        segments.add({.sAdSegmentType = toLower(enumType.nameOf(place)),
                      .sUserType = row["usertype"].asText(),
                      .iDelayDay = number("delay"),
                      .iIntervalBySeconds = number("interval"),
                      .iMinMission = number("minmission"),
                      ._iMaxAdsPerDay = number("maxperday"),
                      ._iMaxAdsPerDayNoAds = number("maxperdaynoads", kNotGiven),
                      .iMaxAdsPerSession = number("maxperss", kNotGiven),
                      .sForceStopShowAdsAt = row["forcestop"].asText(),
                      .iIntervalByMission = number("intervalMission", kNotGiven)});
        CDebug::Log(segments.last().ToString());
    }
    return segments;
}

int AdsSegment::iMaxAdsPerDay() const {
    // The answer can change during a run, as the offer is looked up on each call.
    return QSystem::instance()->adFree.IsSubscriptionAdsOffer() ? _iMaxAdsPerDayNoAds : _iMaxAdsPerDay;
}

bool AdsSegment::IsForceStopAt(std::string_view placement) const {
    // Only the placement is put in small letters here, so the list itself must already be in them.
    return contains(sForceStopShowAdsAt, toLower(placement));
}

void AdsSegment::UpdateInfo(int delayDay, int interval, int intervalMission, int minMission, int maxAds,
                            int maxPerSession, std::string forceStopAt) {
    iDelayDay = delayDay;
    iIntervalBySeconds = interval;
    // A negative value means that the caller has none to set. For this field and for maxPerSession
    // kNotGiven therefore can't be restored through this method.
    if (intervalMission >= 0) iIntervalByMission = intervalMission;
    iMinMission = minMission;
    _iMaxAdsPerDay = maxAds;
    if (maxPerSession >= 0) iMaxAdsPerSession = maxPerSession;
    sForceStopShowAdsAt = std::move(forceStopAt);
}

std::string AdsSegment::ToString() const {
    return format(
        "[PellAds][{0}][{1}] : Delay {2}; Interval {3}; IntervalMission {4}; MinMission {5}; MaxPerDay {6}; "
        "MaxPerDayNoAds {7}; MaxAdsPerSession {8}; ForceStopAt {9}",
        sAdSegmentType, sUserType, iDelayDay, iIntervalBySeconds, iIntervalByMission, iMinMission,
        _iMaxAdsPerDay, _iMaxAdsPerDayNoAds, iMaxAdsPerSession, sForceStopShowAdsAt);
}

}  // namespace QProject
