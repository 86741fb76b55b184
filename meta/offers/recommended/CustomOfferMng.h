#pragma once

#include <optional>

#include "core/Game.h"

namespace QProject {

/// When an offer opens after a battle, and for whom.
struct CustomOfferSegment {
    int iOfferSegmentType = 0;  ///< the promotion type of its packs
    std::string sUserType;      ///< "free" or "paid"
    int iStartMission = 0, iEndMission = 0;
    int delayInSeconds = 0;                            ///< the offer rests so long after its end
    int iTimelifeCountdownInSeconds = 0;               ///< it stands open so long
    int iAfterFirstTimeReopenAtLoseBattleCounter = 0;  ///< at so many lost battles it opens again
    int iSpecialOpenAtDayOfWeek = -1;  ///< on that day at any number of them; 0 Sunday, -1 never

    std::string GetSegmentKey() const;  ///< "10_20"; offers for the same missions share their state
    bool IsValidUserType(std::string_view userType) const;
    bool IsValidMission(int userCurrentMission) const;
    bool IsValidDayOfWeek() const;
    bool IsValidLoseCounter(int userLoseCounter) const;
};

/// How far the player is with the offers for some missions. Times are ticks of the device's local clock.
struct CustomSegmentData {
    int iSegmentShowingCounter = 0;
    int iLoseBattleCounter = 0;  ///< since it last opened
    std::int64_t lEndTimeOffer = -1, lEndTimeDelay = -1;

    static CustomSegmentData Read(const std::string& text);  ///< "1_0_638400000000000000_-1"
    std::string ToString() const;
    void IncreaseLoseBattleCounter();  ///< counts once it was shown
    void ResetForShowing(int duration, int delayDelta);
    void SetEndTimeOffer(int duration, int delayDelta);
    bool IsOfferRunning() const;
    bool IsOfferDelay() const;
};

/// All of that, by segment key. A key that isn't there has no offer.
struct OfferSegmentUserData {
    OrderedMap<std::string, CustomSegmentData> dSegmentData;
    bool isChanged = false;  ///< an offer has opened since it was last stored

    void LoadDataSegments(const std::string& rawData);
    std::string ToRawData() const;  ///< "10_20:1_0_638400000000000000_-1;"
    CustomSegmentData Of(std::string_view segmentKey) const { return dSegmentData.get(segmentKey); }
};

/// Offers that open for a while after battles, and rest afterwards: a first pack for who has never paid.
class CustomOfferMng {
public:
    static constexpr std::string_view kKey = "customofferdata";  ///< of the player's state in the store

    CustomOfferMng();  ///< reads the rules and the state
    static CustomOfferMng& Instance();

    /// After a battle: the kinds of the offers that open now.
    List<int> GetAllSegmentPackOffer(int usercurrentmission, bool iswin);

    // By the kind of an offer.
    static bool IsOfferRunning(int segmentType);
    std::int64_t GetTimelifePackOffer(int segmentType) const;  ///< when it ends; -1: it isn't open
    void ResetEndOfferTime(int segmentType);                   ///< ends it
    std::optional<std::string> GetTargetSegmentKey(int segmentType) const;

    void LoadUserDataLocal();
    void LoadUserDataCloud(const std::string& rawData) { DoLoadData(rawData); }
    void SaveUserDataLocal();  ///< if an offer has opened
    std::string GetRawDataCloud() const { return segmentData.ToRawData(); }

    List<CustomOfferSegment> allOfferSegments;
    OfferSegmentUserData segmentData;

private:
    void LoadDefaultConfig();
    void DoLoadData(const std::string& rawData);  ///< an empty one keeps the state
    bool Opens(const CustomOfferSegment& rule, int mission, bool isWin);
};

}  // namespace QProject
