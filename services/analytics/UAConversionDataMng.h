#pragma once

#include "core/Game.h"

namespace engine {
class Json;
}

namespace QProject {

class CampaignLTVRule;

/// Which campaign the player came from, and the offer that goes with it. The campaign is kept in UserData.
class UAConversionDataMng {
public:
    static UAConversionDataMng& Instance();

    /// Where a player came from.
    struct Conversion {
        std::string mediaSource, campaignId, siteId, cost;
        std::string campaignName = {};
    };

    // --- Finding out --------------------------------------------------------------------------------------

    // Both do nothing but the campaign check when it is known already.
    static void CheckingAppsflyerConversionDataByInternalServer();
    void CheckingAppsflyerConversionDataBySDKCallback(const Conversion& conversion);

    void Callback4ConversionData(const Json& reply);  ///< one without a campaign changes nothing
    void SetupConversionDatas(const Conversion& conversion);
    static void CheatPropertiesForSegmentLTV(const Conversion& conversion);  ///< not saved, not reported
    bool IsAppsflyerMarkedUser();
    static bool IsAdsCamapaignUser();

    std::string debug_SignalFromServer, debug_SignalFromRemoteCf;  ///< for the developer console
    bool isReRequestRemoteConfigSignal4AdsMonFts = false;          ///< a campaign was found in this run

    // --- Campaign rules -----------------------------------------------------------------------------------

    void StartCheckSegmentLTV();  ///< the next one, unless the developer says otherwise
    void CampaignLTV_StartCheck();
    void CampaignLTV_StartCheck4Cheat() { ResetSegmentOfferInfo(); }

    Shared<CampaignLTVRule> appsflyerMediaSourceRules;  ///< no server sends any
    bool isSegmentAdsOfferActive = false;

    // Events of segments are over; their screens still ask.
    static constexpr bool ActiveEventSegmentLtv(const auto& /*rule*/) { return false; }
    static constexpr bool Is_ShowBtnHintInfoPack() { return false; }
    static constexpr bool Is_SegmentLTV_MinorPack() { return false; }
    static void FetchCf4EventSegmentLTVFromAppsflyer() {}

    // --- The offer of a gun, its skin and gloves ----------------------------------------------------------

    static constexpr int kNotChosen = -1;
    int segmentLtv_gunId = kNotChosen;
    int segmentLtv_gunSkinId = kNotChosen;
    std::string segmentLtv_glovesName;

    void LoadSegmentOfferInfo();
    void SaveSegmentOfferInfo(int gunId, int skinId,
                              const std::string& glovesName);  ///< those that are chosen
    void ResetSegmentOfferInfo();                              ///< the store keeps them

    // --- The offer without ads ----------------------------------------------------------------------------

    static bool IsAdsOfferValid(int lifeTimeInHours);  ///< its time runs from the first call
    bool Is_RequestForceShowAdsOffer() const;
    void IncreaseCrtEventAdsOffer() { ++crtEventAdsOfferCounter; }
    bool IsRequestPrioritySkipAdOfferPackage() const { return requestPrioritySkipAdsOffer; }

    int targetAdsOfferMax = 5;         ///< times that it is forced on the player in one event
    int crtEventAdsOfferCounter = -1;  ///< -1: they aren't counted
    bool requestPrioritySkipAdsOffer = false;

private:
    void RefreshSignal();
};

}  // namespace QProject
