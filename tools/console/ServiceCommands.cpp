// Ads, statistics and notifications.

#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/object/World.h"
#include "engine/services/Analytics.h"
#include "engine/services/Services.h"
#include "engine/time/Clock.h"
#include "services/ads/AdsController.h"
#include "services/ads/native/NativeAdsDebugger.h"
#include "services/ads/native/NativeAdsManager.h"
#include "services/platform/LocalNotificationManager.h"
#include "tools/FastPlay.h"
#include "tools/console/ConsoleCommand.h"

namespace QProject {

namespace {

// --- Ads --------------------------------------------------------------------------------------------------

std::string ShowNativeAds(const ConsoleWords& words) {
    if (words.size() < 2) return {};
    // Numbers from 1 up show the debugger; 0 and negative ones hide it.
    const bool isShown = Lenient(words, 1) >= 1;
    const Handle<NativeAdsManager> ads = NativeAdsManager::Instance();
    // The manager or its debugger may be absent, and then there is nothing to switch. The reply
    // tells what was asked for.
    if (ads && ads->_debugger) ads->_debugger->object().setActive(isShown);
    return isShown ? "Active native ads debugger" : "Deactive native ads debugger";
}

// isOn is the controller's own switch, passed by reference, so the assignment below takes effect
// at once. Any word but "on" and "off" leaves it as it was and gives an empty reply. "-rewardedads
// off" answers "Rewarded Ads: off".
std::string SwitchAds(const ConsoleWords& words, bool& isOn, const char* kind) {
    if (words[1] != "on" && words[1] != "off") return {};
    isOn = words[1] == "on";
    return format("{0} Ads: {1}", kind, words[1]);
}
std::string SwitchRewardedAds(const ConsoleWords& words) {
    return SwitchAds(words, AdsController::EnableRewardedAds(), "Rewarded");
}
std::string SwitchInterstitials(const ConsoleWords& words) {
    return SwitchAds(words, AdsController::EnableInterstitialAds(), "Interstitial");
}

std::string TestAds(const ConsoleWords&) {
    AdsController::LaunchTestSuite();
    return "The ad service's own test was launched";
}
std::string SkipAds(const ConsoleWords&) {
    // There is no argument, and no command in this table turns it off again.
    FastPlay::_isSkipRWAds() = true;
    return "Claim rewards without ads watch";
}

// --- Statistics -------------------------------------------------------------------------------------------

std::string SwitchStatistics(const ConsoleWords& words) {
    // Checked first, so that a mistyped word can't be taken for "disable" and stop the collecting.
    if (words[1] != "enable" && words[1] != "disable") return "Fail! Wrong params!";
    const bool isOn = words[1] == "enable";
    services().analytics->setCollecting(isOn);
    return isOn ? "Statistics are enabled" : "Statistics are disabled";
}
std::string LogMoney(const ConsoleWords&) {
    FastPlay::instance()->_isAllowLocalLogSourceSink = true;
    return "Enable local log source/sink";
}

// --- Notifications ----------------------------------------------------------------------------------------

void Notify(int id, const std::string& text, int delay) {
    // The delay counts in seconds from the moment the command runs, so the time handed over is an
    // absolute one.
    LocalNotificationManager::PushNotification(NotificationID(id), text, clock().now().addSeconds(delay), -1,
                                               "");
}

/// "ID TEXT SECONDS": the text by its number.
std::string PushNotice(const ConsoleWords& words) {
    if (words.size() < 4) return {};
    // The second number picks a text through QUtil::GetString; it is not the text itself. All
    // three must be there, or nothing is pushed.
    const std::optional<int> id = Required(words, 1), text = Required(words, 2), delay = Required(words, 3);
    if (!id || !text || !delay) return {};
    Notify(*id, QUtil::GetString(*text), *delay);
    return "Push Test Notifications";
}

/// "_ TEXT SECONDS": those of every day.
std::string PushDailyNotices(const ConsoleWords& words) {
    // The ids run from 0 to 2, the same ones that the three single daily commands use. Raising
    // this count calls for another PushDailyNotice entry in the table.
    constexpr int kDaily = 3;
    if (words.size() < 4) return {};
    // Word 1 is not read; it keeps the text and the delay at the same positions as in -noti.
    // "-noti_all x 12 30" takes text 12 and 30 seconds.
    const std::optional<int> text = Required(words, 2), delay = Required(words, 3);
    if (!text || !delay) return {};
    // Comes after the checks, so that a command with missing numbers cancels nothing, and before
    // the loop, which would otherwise lose its own notices.
    NotificationManager::CancelAll();
    // All three get the same delay and differ in the ending: ids 0, 1 and 2 show " 01", " 02" and
    // " 03". The zero is fixed text, so the two-digit form holds up to nine.
    for (int id = 0; id < kDaily; ++id)
        Notify(id, format("{0} 0{1}", QUtil::GetString(*text), id + 1), *delay);
    return "Push Test Notifications all";
}

/// One of them.
template <int kId>
std::string PushDailyNotice(const ConsoleWords& words) {
    if (words.size() < 4) return {};
    const std::optional<int> text = Required(words, 2), delay = Required(words, 3);
    if (!text || !delay) return {};
    // Takes back the notice of this id alone before pushing its replacement; the other daily ones
    // stay as they are.
    LocalNotificationManager::CancelNotify(NotificationID(kId));
    Notify(kId, QUtil::GetString(*text), *delay);
    return format("Push Test Notifications Daily {0}", kId + 1);
}

// The id of a daily notice is a template argument, which makes each instance a plain function of
// the form the table takes. Ids count from 0 and command names from 01, so "-noti_daily_03" has id
// 2.
const RegisterCommands kServiceCommands = {{"-debugnativeads", ShowNativeAds},
                                           {"-rewardedads", SwitchRewardedAds},
                                           {"-interstitialads", SwitchInterstitials},
                                           {"-adtestsuite", TestAds},
                                           {"-skip_rw_ads", SkipAds},
                                           {"-fblog", SwitchStatistics},
                                           {"-enable_sourcesink_log", LogMoney},
                                           {"-noti", PushNotice},
                                           {"-noti_all", PushDailyNotices},
                                           {"-noti_daily_01", PushDailyNotice<0>},
                                           {"-noti_daily_02", PushDailyNotice<1>},
                                           {"-noti_daily_03", PushDailyNotice<2>}};

}  // namespace

}  // namespace QProject
