#include "config/missions/ConfigBattle.h"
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
#include "ui/older/QMessageBox.h"

namespace QProject {

// --- The player -------------------------------------------------------------------------------------------

std::string QSystem::GetAdvertisingId() {
    return "GGGGG";  // how the services know a device that has none
}

std::string QSystem::GetUserId() const {
    return userData.ggid.empty() ? userData.udid : userData.ggid;
}

bool QSystem::isPaidUser() const {
    return userData.purchasedCount >= 1 || userData.purchasedmoney > 0;
}

int QSystem::GetUserTypeLTV() const {
    int type = 0;
    for (const float above : {0, 3, 5, 10, 15, 20, 30, 40, 50}) type += userData.purchasedmoney > above;
    return type;
}

bool QSystem::IsUseRovivuSpawnV2(const Shared<BattleConfig>& battle) {
    return battle && battle->SpawnV2 == 1;
}

bool QSystem::IsUseRovivuSpawnV3(const Shared<BattleConfig>& battle) {
    return battle && battle->SpawnV2 == 2;
}

// --- Services ---------------------------------------------------------------------------------------------

void QSystem::SetUserPropertiesFirebase() {
    TrackingManager::LogFirebase_SetAllProperties();
}

void QSystem::FetchFirebaseRemoteConfigs() {
    UAConversionDataMng::FetchCf4EventSegmentLTVFromAppsflyer();
    RefreshAllGameConfigs();
}

void QSystem::CheckingAppsflyerConversionData() {
    constexpr float kSeconds = 3;
    QUtil::DelayAction(UAConversionDataMng::CheckingAppsflyerConversionDataByInternalServer, kSeconds);
}

void QSystem::ExecuteFunctionWithNetworkStatus(const std::function<void()>& callback) {
    if (isNetworkAvailable()) return callback();
    constexpr int kTextNoNetwork = 5352;
    QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextNotice),
                      QUtil::GetString(kTextNoNetwork), QMessageBox::Hide);
}

void QSystem::ActivityBtnClick() {
    ExecuteFunctionWithNetworkStatus([] { GetSocialManager::ShowActivities(); });
}

void QSystem::OpenStoreToRate() {
    const std::string& page = NetworkInfos::Settings().storePage;
    if (!page.empty()) device().open(page);
}

void QSystem::CheckSpecialOfferAndTargerUserOffer() {
    ServerConfigManager::Offers().hasSpecialOfferFromServer = false;
}

// --- Mails ------------------------------------------------------------------------------------------------

void QSystem::FetchInboxAsync() {
    start(FetchInbox());
}

Routine QSystem::FetchInbox() {
    if (userData.fbid.empty()) userData.fbid = AppsFlyerManager::GetAppsFlyerId();
    if (userData.fbid.empty()) co_return;
    CheckToCreateUser(userData.fbid);
    co_await QFB_InboxConnector::UpdateInboxMailGroup(userData.fbid);
    if (!state.isNewUser) GetMailboxData();
}

void QSystem::CheckToCreateUser(const std::string& globaluserid) {
    if (globaluserid.empty() || globaluserid == QFB_UserConnector::Registered.Get()) return;
    QFB_UserConnector::RegisterNewUser(globaluserid, userData.udid);
}

void QSystem::GetMailboxData() {
    start(ReadMailbox());
}

Routine QSystem::ReadMailbox() {
    constexpr int kMails = 20;
    const List<DbInboxData> mails = co_await QFB_InboxConnector::GetInbox(userData.fbid, 0, kMails);
    MailBoxController::InitMailData(mails);
}

}  // namespace QProject
