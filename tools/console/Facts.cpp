/*
 * Builds the text that the open console shows about the build, the device and the player. One pass
 * collects values from QSystem, the user data and several managers and appends them to a single
 * string, section by section. Two small lambdas keep the layout uniform. Nothing is cached, so
 * each call reads the values anew.
 */
#include "config/abtest/ABTestManager.h"
#include "core/definitions/DataPlayerDefault.h"
#include "core/system/AdFreeOffer.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/ServiceHooks.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/Segments.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "meta/events/EventStatics.h"
#include "meta/offers/vendor/StreetVendorMng.h"
#include "net/NetworkInfos.h"
#include "net/bundles/BuildInfo.h"
#include "net/bundles/DownloadManager.h"
#include "services/analytics/UAConversionDataMng.h"
#include "tools/FastPlay.h"

namespace QProject {

/// What the open console tells of the build, the device and the player.
std::string FastPlay::Facts() {
    // 1 << 20 is 1,048,576, the divisor that turns the free memory from bytes into Mb.
    constexpr std::int64_t kMegabyte = 1 << 20;
    QSystem& system = *QSystem::instance();
    const UserData& user = system.userData;
    std::string text;
    const auto heading = [&](std::string_view title) {
        // The first title finds the text still empty and gets no line break before it; later
        // titles are set off by a blank line. Both lambdas hold the text by reference, so their
        // order of calls is the order on the screen.
        text += format("{0}** {1} **\n", text.empty() ? "" : "\n", title);
    };
    const auto fact = [&](std::string_view name, const auto& value) {
        text += format("{0}: {1}\n", name, value);
    };

    heading("ServerInfo");
    fact("buildflavor", BuildInfo::BuildFlavor);
    fact("buildVersion", BuildInfo::BuildVersion);
    fact("serverUrl", NetworkInfos::ServerLogicUrlNew());
    fact("cdnurl", DownloadManager::downloadmanagerUrl());
    heading("System info");
    fact("freeMemory", format("{0} Mb", QSystem::GetFreeMemory() / kMegabyte));
    // This threshold is already in Mb and must not be divided like the free memory above.
    fact("remote memory threshold", format("{0} Mb", system.features.freeMemThreshold));
    fact("isLowMemory", QSystem::isLowMemory());
    heading("BuildInfo");
    fact("new user version", DataPlayerDefault::CUR_NEW_USER_VERSION);
    heading("UserInfo");
    // Same label as under BuildInfo, but this is the version stored with the user, while the other
    // is the game's current constant. Comparing them tells whether this user began with the
    // current one.
    fact("new user version", user.newUserVersion);
    fact("country", system.features.countryAutoDetect);
    fact("installDay", system.segments.InstallDay());
    fact("usertype", system.segments.IsFreeUser() ? "FreeUser" : "PayingUser");
    // The service's answer is cast to the enum first so that its name can be printed; the event
    // type below needs no cast.
    fact("userltvtype", enumName(User_LTVType(system.services.GetUserTypeLTV())));
    fact("userltvtype_event", enumName(StreetVendorMng::Instance().GetUserLTV()));
    fact("purchaseMoney", user.purchasedmoney);
    fact("lastpPurchaseDate", system.segments.LastPurchasedDay());
    fact("avgPaidAmount", system.segments.AveragePaidAmount());
    fact("IsSubscriptionVAds", system.adFree.IsSubscriptionAdsOffer());
    fact("testId", GetLocalTestId());
    heading("Payments");
    // The payment log is appended as it comes, without a name in front and without a line break
    // added here.
    text += GetPaymentLog();
    heading("UserInfo segment ltv");
    fact("mediasource", user.appsflyerMediaSource);
    fact("campaignName", user.appsflyerCampaignName);
    fact("campaignID", user.appsflyerCampaignID);
    heading("Remote config");
    fact("infoFromServer", UAConversionDataMng::Instance().debug_SignalFromServer);
    fact("infoFromRemoteCf", UAConversionDataMng::Instance().debug_SignalFromRemoteCf);
    heading("EventInfos");
    fact("crtBattlePassCode", EventStatics::Current().currentEventCodeNumer);
    // The label and the field differ in name: the crossbow code is read from the monkey event's
    // field.
    fact("crtCrossbowCode", EventStatics::currentMonkeyEventCodeNumer);
    fact("crtMysteryCode", EventStatics::currentMysteryEventCodeNumer);
    heading("ABTest Info");
    return text + ABTestManager::ToDebugLog() + "\n\n";
}

}  // namespace QProject
