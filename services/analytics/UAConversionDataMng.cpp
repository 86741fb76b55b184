/*
 * Finds out which campaign brought the player, stores it in UserData and runs the campaign check.
 * The answer comes either from the game's own server or from the SDK callback, and both ways end
 * in SetupConversionDatas unless the player is marked already. Apart from that, the class keeps
 * the offered gun, skin and gloves in PlayerPrefs and limits how long and how often the offer
 * without ads is shown.
 */
#include "services/analytics/UAConversionDataMng.h"

#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/Segments.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "meta/offers/CampaignLTVRule.h"
#include "net/HttpClient.h"
#include "net/bundles/BuildInfo.h"
#include "services/analytics/FirebaseManager.h"
#include "services/analytics/TrackingManager.h"
#include "tools/FastPlay.h"

namespace QProject {

namespace {
// Load and Save share these keys. A changed key would leave offers stored earlier unread.
constexpr std::string_view kOfferedGun = "segmentLtv_gunId";
constexpr std::string_view kOfferedSkin = "segmentLtv_gunSkinId";
constexpr std::string_view kOfferedGloves = "segmentLtv_glovesName";
}  // namespace

UAConversionDataMng& UAConversionDataMng::Instance() {
    return sessionState<UAConversionDataMng>();
}

// --- Finding out ------------------------------------------------------------------------------------------

void UAConversionDataMng::CheckingAppsflyerConversionDataByInternalServer() {
    Instance().LoadSegmentOfferInfo();
    if (Instance().IsAppsflyerMarkedUser()) return Instance().StartCheckSegmentLTV();
    // The callback captures nothing and asks for Instance() again when the reply arrives, so it
    // holds no pointer across the wait. The check runs after the reply has been stored, since it
    // reads the campaign from UserData; it also runs when the reply named no campaign.
    HttpClient::instance()->SendCmdAskConversionData([](const Json& reply) {
        Instance().Callback4ConversionData(reply);
        Instance().StartCheckSegmentLTV();
    });
}

void UAConversionDataMng::CheckingAppsflyerConversionDataBySDKCallback(const Conversion& conversion) {
    Wrenkit::Vendors::FirebaseManager::CrashlyticsLog(
        "tq9r: start CheckingAppsflyerConversionDataBySDKCallback");
    if (IsAppsflyerMarkedUser()) return StartCheckSegmentLTV();
    if (!conversion.campaignId.empty()) SetupConversionDatas(conversion);
}

void UAConversionDataMng::Callback4ConversionData(const Json& reply) {
    // A null field is read as empty text, so a reply that lacks the site or the cost is still
    // accepted. Only the campaign is required.
    const auto text = [&](std::string_view name) { return reply[name].isNull() ? "" : reply[name].asText(); };
    if (text("campaign").empty()) return;
    SetupConversionDatas(
        {text("mediasource"), text("campaign"), text("afsiteid"), text("afcostvalue"), text("campaignName")});
}

// User properties are reported in the live build alone; the rest happens in every build. The save
// comes last, so that it includes the campaign fields and the name set just before it.
void UAConversionDataMng::SetupConversionDatas(const Conversion& conversion) {
    if (BuildInfo::BuildFlavor == "live") {
        using enum TrackingManager::FirebaseUserProperties;
        TrackingManager::LogFirebase_SetProperty(target_media_source, conversion.mediaSource);
        TrackingManager::LogFirebase_SetProperty(target_campaign_id, conversion.campaignId);
        TrackingManager::LogFirebase_SetProperty(target_site_id, conversion.siteId);
        TrackingManager::LogFirebase_SetProperty(target_cpi, conversion.cost);
        TrackingManager::LogFirebase_SetProperty(target_user, "non-organic");
    }
    CheatPropertiesForSegmentLTV(conversion);
    User().appsflyerCampaignName = conversion.campaignName;
    RefreshSignal();
    isReRequestRemoteConfigSignal4AdsMonFts = !conversion.campaignId.empty();
    QSystem::instance()->SaveGameLocal();
}

// Leaves the campaign name alone; SetupConversionDatas sets that itself.
void UAConversionDataMng::CheatPropertiesForSegmentLTV(const Conversion& conversion) {
    UserData& user = User();
    user.appsflyerMediaSource = conversion.mediaSource;
    user.appsflyerCampaignID = conversion.campaignId;
    user.appsflyerSiteID = conversion.siteId;
    user.appsflyerCPI = conversion.cost;
}

void UAConversionDataMng::RefreshSignal() {
    const UserData& user = User();
    debug_SignalFromServer = format("msource:{0};campaign:{1};site:{2};cpi:{3}", user.appsflyerMediaSource,
                                    user.appsflyerCampaignID, user.appsflyerSiteID, user.appsflyerCPI);
}

// One filled field out of the four is enough to mark the player, and the campaign name isn't among
// them. The call also refreshes the debug text, so it isn't a pure question.
bool UAConversionDataMng::IsAppsflyerMarkedUser() {
    RefreshSignal();
    const UserData& user = User();
    return !(user.appsflyerMediaSource + user.appsflyerCampaignID + user.appsflyerSiteID + user.appsflyerCPI)
                .empty();
}

bool UAConversionDataMng::IsAdsCamapaignUser() {
    return User().isUserFromSegmentAds;
}

// --- Campaign rules ---------------------------------------------------------------------------------------

void UAConversionDataMng::StartCheckSegmentLTV() {
    constexpr int kDropOffer = 0, kCheck = 1;
    // Without cheats the value is -1 and the normal check runs. With cheats, 0 only clears the
    // offer, 1 runs the normal check, and 2 or more does neither.
    const int cheat = QSystem::instance()->state.isUseCheat ? FastPlay::segmentLtvCheatType() : -1;
    if (cheat == kDropOffer) CampaignLTV_StartCheck4Cheat();
    if (cheat < 0 || cheat == kCheck) CampaignLTV_StartCheck();
}

void UAConversionDataMng::CampaignLTV_StartCheck() {
    const UserData& user = User();
    // The pointer is tested first, so without rules nothing is looked up and the flag stays as it
    // is.
    if (appsflyerMediaSourceRules &&
        appsflyerMediaSourceRules->GetIngameEventName(user.appsflyerMediaSource, user.appsflyerCampaignID,
                                                      user.appsflyerCampaignName)) {
        isSegmentAdsOfferActive = false;
    }
}

// --- Offers -----------------------------------------------------------------------------------------------

void UAConversionDataMng::LoadSegmentOfferInfo() {
    // The present value serves as the fallback, so a part that was never stored keeps what the
    // object already has.
    segmentLtv_gunId = PlayerPrefs::GetInt(kOfferedGun, segmentLtv_gunId);
    segmentLtv_gunSkinId = PlayerPrefs::GetInt(kOfferedSkin, segmentLtv_gunSkinId);
    segmentLtv_glovesName = PlayerPrefs::GetString(kOfferedGloves, segmentLtv_glovesName);
}

// Each part is saved on its own. A call with gun 12, skin -1 and empty gloves stores the gun and
// leaves the other two untouched, both here and in the store.
void UAConversionDataMng::SaveSegmentOfferInfo(int gunId, int skinId, const std::string& glovesName) {
    if (gunId != kNotChosen) PlayerPrefs::SetInt(kOfferedGun, segmentLtv_gunId = gunId);
    if (skinId != kNotChosen) PlayerPrefs::SetInt(kOfferedSkin, segmentLtv_gunSkinId = skinId);
    if (!glovesName.empty()) PlayerPrefs::SetString(kOfferedGloves, segmentLtv_glovesName = glovesName);
}

// Clears the members only, so a later LoadSegmentOfferInfo brings the stored offer back.
void UAConversionDataMng::ResetSegmentOfferInfo() {
    segmentLtv_gunId = segmentLtv_gunSkinId = kNotChosen;
    segmentLtv_glovesName.clear();
}

bool UAConversionDataMng::IsAdsOfferValid(int lifeTimeInHours) {
    constexpr std::string_view kStart = "startAdsOffer";
    const std::int64_t now = clock().now().ticks();
    // The first call finds no readable start, stores the present time and returns true whatever
    // the lifetime. Later calls measure from that stored time and don't move it: with a lifetime
    // of 24, a call 30 hours after the first returns false.
    if (std::int64_t start = 0; tryParse(PlayerPrefs::GetString(kStart), start))
        return Span(now - start).totalHours() <= lifeTimeInHours;
    PlayerPrefs::SetLong(kStart, now);
    return true;
}

bool UAConversionDataMng::Is_RequestForceShowAdsOffer() const {
    // With the default limit of 5, counters 0 to 4 ask for the offer and 5 ends it. The -1 of an
    // uncounted event fails the lower bound, and a player who isn't free is never asked.
    return QSystem::instance()->segments.IsFreeUser() && crtEventAdsOfferCounter >= 0 &&
           crtEventAdsOfferCounter < targetAdsOfferMax;
}

}  // namespace QProject
