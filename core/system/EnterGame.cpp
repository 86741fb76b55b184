/*
 * Carries out the tasks that are due when the player enters the game, split into a request and its
 * execution. EnterGameTrigger just sets a flag; CallEnterGameTrigger uses it up and then sets up
 * server, notifications, tracking, map icons, mail and configs. Without a pending request the call
 * does nothing, so it can be repeated.
 */
#include "core/system/AdFreeOffer.h"
#include "core/system/CloudSync.h"
#include "core/system/Downloads.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/ServiceHooks.h"
#include "core/system/SystemConstants.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/UserData.h"
#include "data/economy/Items.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/mail/MailBoxController.h"
#include "meta/offers/ServerConfigManager.h"
#include "net/functions/QDatabaseServer.h"
#include "services/analytics/AppsFlyerManager.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "services/analytics/FirebaseManager.h"
#include "services/analytics/TrackingManager.h"
#include "services/platform/LocalNotificationManager.h"
#include "ui/dialogs/QMessageBox.h"

namespace QProject {

using Wrenkit::Vendors::FirebaseManager;

void QSystem::EnterGameTrigger() {
    state._callEnterGameTrigger = true;
}

void QSystem::CallEnterGameTrigger() {
    if (!state._callEnterGameTrigger) return;
    FirebaseManager::CrashlyticsLog("tq9r: CallEnterGameTrigger");
    state._callEnterGameTrigger = false;  // first, so that a failure below doesn't bring it back
    state.isClickPlay = true;

    QDatabaseServer::GetInstance()->InitVariables(userData.udid, state.isNewUser, Get3rdId());
    LocalNotificationManager::InitAllNotifications();
    ++userData.enterGameCounter;
    IncreaseTrackingSessionPerDay(1);

    FirebaseManager::InitCrashlyticProperties();
    AppsflyerEventTracking::TrackEventEnterGame();
    TrackingManager::LogFirebase_PropertiesAdvance();

    FirebaseManager::CrashlyticsLog("tq9r: Init icon");
    ControlMapHelper::InitIcon(userData.level);
    items.FixedWrongEquipWeapon();
    ControlMapHelper::Sniperhandler();
    adFree.CheckStatusSubscriptionAdsOffer();

    // Decided by the network at this moment. Without one, the mailbox is switched off and neither
    // its data nor the inbox is fetched here.
    ServerConfigManager::IsEnableMailBox() = isNetworkAvailable();
    if (ServerConfigManager::IsEnableMailBox()) {
        MailBoxController::FirstInitMailData();
        services.FetchInboxAsync();
    }
    downloads.RefreshAllGameConfigs();
}

std::string QSystem::Get3rdId() const {
    // The fbid goes first; the AppsFlyer id stands in while it is empty.
    return userData.fbid.empty() ? AppsFlyerManager::GetAppsFlyerId() : userData.fbid;
}

void QSystem::IncreaseTrackingSessionPerDay(int count) {
    if (count < 1) return;
    const std::int64_t now = clock().now().ticks();
    std::int64_t& dayBegan = features.trk_timeSpanToEnterGame;
    // The day runs from a counted session, not from midnight, and -1 means that none has begun.
    // With 4 sessions counted and a day begun 25 hours ago, a count of 1 gives a total of 1 and a
    // new day; after 23 hours it gives 5.
    if (dayBegan == -1 || now - dayBegan >= Span::kPerDay) {
        if (dayBegan != -1) features.trk_totalSessionPerDay = 0;
        dayBegan = now;
    }
    features.trk_totalSessionPerDay += count;
}

}  // namespace QProject
