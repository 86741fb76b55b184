#pragma once

#include "core/Game.h"

namespace engine {
class Json;
class EnumInfo;
}  // namespace engine

namespace QProject {

/// Who may see an ad in one place, how often, and from when on.
struct AdsSegment {
    static constexpr int kNotGiven = -1;

    std::string sAdSegmentType;  ///< the place's name in small letters
    std::string sUserType;       ///< name of a USER_TYPE
    int iDelayDay = 0;           ///< days since the first start; not enforced
    int iIntervalBySeconds = 0;  ///< since the last ad
    int iMinMission = 0;         ///< highest battle won
    int _iMaxAdsPerDay = 0;
    int _iMaxAdsPerDayNoAds = kNotGiven;  ///< for players with the offer without ads
    int iMaxAdsPerSession = kNotGiven;    ///< not given: no limit
    std::string sForceStopShowAdsAt;      ///< names of places, in small letters
    int iIntervalByMission = kNotGiven;   ///< battles since the last ad

    /// The segments of a file, whose types are names of `enumType`. Those of unknown places are left out.
    static List<AdsSegment> LoadAdsSegment(const EnumInfo& enumType, const Json& jsonNode);

    int iMaxAdsPerDay() const;  ///< the one of the two that holds for the player

    bool IsValidDelayDay(int /*days*/) const { return true; }
    bool IsValidMinMission(int userMaxMission) const { return userMaxMission >= iMinMission; }
    bool IsValidIntervalTime(double seconds) const { return seconds >= iIntervalBySeconds; }
    bool IsValidIntervalMission(int battles) const { return battles >= iIntervalByMission; }
    bool IsValidMaxPerDay(int shown) const { return shown < iMaxAdsPerDay(); }
    bool IsValidMaxPerSession(int shown) const {
        return iMaxAdsPerSession == kNotGiven || shown < iMaxAdsPerSession;
    }
    bool IsValidUserType(std::string_view userType) const {
        return sUserType == "all" || sUserType == userType;
    }
    /// An empty user type matches any.
    bool IsMatch(std::string_view adType, std::string_view userType = {}) const {
        return sAdSegmentType == adType && (userType.empty() || userType == sUserType);
    }
    bool IsForceStopAt(std::string_view placement) const;

    /// A negative `intervalMission` or `maxPerSession` leaves that value as it is.
    void UpdateInfo(int delayDay, int interval, int intervalMission, int minMission, int maxAds,
                    int maxPerSession, std::string forceStopAt);
    void ChangeUserType(std::string newUserType) { sUserType = std::move(newUserType); }

    std::string ToString() const;
};

}  // namespace QProject
