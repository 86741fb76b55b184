/*
 * Connects the game with outside services for analytics, social features, the store and mail, and
 * answers questions about the player's id and purchases from userData. The mailbox takes the
 * longest path: FetchInbox settles on an id, registers it if needed, waits for the service to
 * update the inbox and then starts ReadMailbox, which hands the mails to MailBoxController. Both
 * routines share userData.fbid, so it has to be filled before the mailbox is read.
 */
#include "core/system/ServiceHooks.h"

#include "config/missions/ConfigBattle.h"
#include "core/system/Downloads.h"
#include "core/system/QSystem.h"
#include "core/system/SystemConstants.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/UserData.h"
#include "engine/device/Device.h"
#include "meta/mail/MailBoxController.h"
#include "meta/offers/OlderServerOffers.h"
#include "meta/offers/ServerConfigManager.h"
#include "net/NetworkInfos.h"
#include "net/functions/QFB_InboxConnector.h"
#include "net/functions/QFB_UserConnector.h"
#include "services/analytics/AppsFlyerManager.h"
#include "services/analytics/TrackingManager.h"
#include "services/analytics/UAConversionDataMng.h"
#include "services/social/GetSocialManager.h"
#include "ui/dialogs/QMessageBox.h"

namespace QProject {

// --- The player -------------------------------------------------------------------------------------------

std::string theme::ServiceHooks::GetAdvertisingId() {
    return "GGGGG";  // how the services know a device that has none
}

std::string theme::ServiceHooks::GetUserId() const {
    // The ggid wins over the udid, so the id returned here changes once a ggid has been stored.
    return userData.ggid.empty() ? userData.udid : userData.ggid;
}

bool theme::ServiceHooks::isPaidUser() const {
    // Either sign is enough: a counted purchase without recorded money, or money without a count.
    return userData.purchasedCount >= 1 || userData.purchasedmoney > 0;
}

int theme::ServiceHooks::GetUserTypeLTV() const {
    int type = 0;
    // Adds one for each threshold that the sum lies strictly above. With 12 spent, 0, 3, 5 and 10
    // are passed, which gives 4; exactly 5 gives 2, and nothing spent gives 0.
    for (const float above : {0, 3, 5, 10, 15, 20, 30, 40, 50}) type += userData.purchasedmoney > above;
    return type;
}

bool theme::ServiceHooks::IsUseRovivuSpawnV2(const Shared<BattleConfig>& battle) {
    return battle && battle->SpawnV2 == 1;
}

bool theme::ServiceHooks::IsUseRovivuSpawnV3(const Shared<BattleConfig>& battle) {
    // Reads the same field as the check for V2, where 1 stands for V2 and 2 for V3, so the two
    // can't both be true for one battle. Without a battle both are false.
    return battle && battle->SpawnV2 == 2;
}

// --- Services ---------------------------------------------------------------------------------------------

void theme::ServiceHooks::SetUserPropertiesFirebase() {
    TrackingManager::LogFirebase_SetAllProperties();
}

void theme::ServiceHooks::FetchFirebaseRemoteConfigs() {
    UAConversionDataMng::FetchCf4EventSegmentLTVFromAppsflyer();
    system.downloads.RefreshAllGameConfigs();
}

void theme::ServiceHooks::CheckingAppsflyerConversionData() {
    constexpr float kSeconds = 3;
    QUtil::DelayAction(UAConversionDataMng::CheckingAppsflyerConversionDataByInternalServer, kSeconds);
}

void theme::ServiceHooks::ExecuteFunctionWithNetworkStatus(const std::function<void()>& callback) {
    // The callback runs before this method returns and isn't tested for being empty, so callers
    // must pass a real one.
    if (system.isNetworkAvailable()) return callback();
    constexpr int kTextNoNetwork = 5352;
    QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextNotice),
                      QUtil::GetString(kTextNoNetwork), QMessageBox::Hide);
}

void theme::ServiceHooks::ActivityBtnClick() {
    ExecuteFunctionWithNetworkStatus([] { GetSocialManager::ShowActivities(); });
}

void theme::ServiceHooks::OpenStoreToRate() {
    const std::string& page = NetworkInfos::Settings().storePage;
    if (!page.empty()) device().open(page);
}

void theme::ServiceHooks::CheckSpecialOfferAndTargerUserOffer() {
    ServerConfigManager::Offers().hasSpecialOfferFromServer = false;
}

// --- Mails ------------------------------------------------------------------------------------------------

void theme::ServiceHooks::FetchInboxAsync() {
    system.start(FetchInbox());
}

Routine theme::ServiceHooks::FetchInbox() {
    // A missing fbid is replaced by the AppsFlyer id and stored, so later calls use it as well. If
    // that is empty too, there is nobody to fetch mail for.
    if (userData.fbid.empty()) userData.fbid = AppsFlyerManager::GetAppsFlyerId();
    if (userData.fbid.empty()) co_return;
    CheckToCreateUser(userData.fbid);
    // Awaited, so that the mailbox is read only after the update has ended. The registration
    // before it isn't waited for.
    co_await QFB_InboxConnector::UpdateInboxMailGroup(userData.fbid);
    if (!state.isNewUser) GetMailboxData();
}

void theme::ServiceHooks::CheckToCreateUser(const std::string& globaluserid) {
    // An id equal to the one in Registered is skipped, while a changed id is registered anew.
    if (globaluserid.empty() || globaluserid == QFB_UserConnector::Registered.Get()) return;
    QFB_UserConnector::RegisterNewUser(globaluserid, userData.udid);
}

void theme::ServiceHooks::GetMailboxData() {
    system.start(ReadMailbox());
}

Routine theme::ServiceHooks::ReadMailbox() {
    constexpr int kMails = 20;
    // Uses userData.fbid as it stands when the routine runs. FetchInbox fills in an empty one
    // beforehand; a direct call of GetMailboxData doesn't.
    const List<DbInboxData> mails = co_await QFB_InboxConnector::GetInbox(userData.fbid, 0, kMails);
    MailBoxController::InitMailData(mails);
}

}  // namespace QProject
