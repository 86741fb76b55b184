/*
 * Logs in to the game server, gets a date from it and keeps up to date the flag that says whether
 * the network is up. AskServerAtBeginning logs in at once if that flag is set; otherwise it starts
 * routines that wait for the network. A date from any source goes through ServerConfigManager, and
 * InitWithServerTime then hands it to the daily bonus and the count of days played. When the game
 * server gives no usable time, AskTimeService turns to a second service. Answers arrive through
 * callbacks, so the return of a call says nothing about its outcome.
 */
#include "core/system/ServerLogin.h"

#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemConstants.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/UserData.h"
#include "data/save/TimesAhead.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/time/Clock.h"
#include "engine/web/Web.h"
#include "meta/gifts/DailyBonusManager.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/shop/ShopBankView.h"
#include "net/NetworkInfos.h"
#include "net/bundles/BuildInfo.h"
#include "net/bundles/DownloadManager.h"
#include "net/commands/ServerCommands.h"
#include "services/analytics/TrackingManager.h"
#include "tutorial/QV2TutorialController.h"
#include "tutorial/QuickTutorial.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/PopupController.h"
#include "ui/dialogs/QMessageBox.h"

namespace QProject {

namespace {

constexpr int kTextOffline = 10715;

// Seconds of patience.
constexpr float kForTime = 60;
constexpr float kForFirstCheck = 10;
constexpr float kForQuickCheck = 12;

/// The content server's word on whether the game's services are up; without one, the game server's.
std::string StatusAddress() {
    const std::string& content = NetworkInfos::Settings().contentServer;
    return (content.empty() ? NetworkInfos::ServerLogicUrlNew() : content) + "/qvstatus.qvobj";
}

bool SaysAlive(const WebCall& call) {
    // The transfer must succeed and the text must contain "alive" somewhere. A page that loads but
    // says something else counts as down.
    return call.result() == WebResult::Success && call.bytes().find("alive") != std::string::npos;
}

WebRequest Get(std::string address, float timeLimit) {
    WebRequest request = WebRequest::get(std::move(address));
    request.timeLimit = timeLimit;
    return request;
}

}  // namespace

// --- Login ------------------------------------------------------------------------------------------------

void theme::ServerLogin::AskServerAtBeginning() {
    if (system.isNetworkAvailable()) {
        LoginToServer([this](const LoginResponse& reply) {
            InitWithServerTime(ServerConfigManager::currentServerTime());
            ShopBankView::SetHideCategories(reply.shopBankHideCategories);
        });
        return;
    }
    // Offline, two independent routines start: one may tell the player, the other logs in later. A
    // running tutorial holds back only the notice, not the login.
    if (!QV2TutorialController::IsRunning()) system.start(ShowOfflineNotice());
    system.start(LoginWhenOnline());
}

/// On a new day only: its gifts and events need the server's time.
Routine theme::ServerLogin::ShowOfflineNotice() {
    co_await system.WaitWorldMap();
    // Checked only after the wait, because a login may have brought the time in the meantime and
    // the notice would then be pointless.
    if (ServerConfigManager::HaveServerTime() || !features.IsNewDay) co_return;
    do {
        // At least one frame passes before the first check. The box is then held back until the
        // quick tutorial has no current stream and GuiManager reports the world map.
        co_await endOfFrame();
    } while (!QuickTutorial::currentStream().empty() || !GuiManager::CheckOnWorldMap());
    QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextNotice), QUtil::GetString(kTextOffline),
                      QMessageBox::Hide);
    if (const auto popups = PopupController::Instance()) popups->ClearPopup();
    system.SaveGameLocal();
}

Routine theme::ServerLogin::LoginWhenOnline() {
    // A network alone isn't enough: if it comes back while neither the world map nor the first
    // loading is up, the login waits until one of them is.
    co_await until([this] {
        return system.isNetworkAvailable() && (system.IsWorldMapActive() || system.IsFirstLoading());
    });
    if (DownloadManager::isFailToLoadOrDownloadBMData()) {
        // The bundle data failed before, so DownloadManager is initialised again first and the
        // login follows from its callback.
        DownloadManager::Init([this] { LoginAndSetTime(); });
    } else {
        LoginAndSetTime();
    }
}

void theme::ServerLogin::LoginAndSetTime() {
    LoginToServer(
        [this](const LoginResponse&) { InitWithServerTime(ServerConfigManager::currentServerTime()); });
}

void theme::ServerLogin::LoginToServer(const std::function<void(const LoginResponse&)>& onNext) {
    LoginCommand(BuildInfo::BuildVersion).SendCommand([this, onNext](int code, const LoginResponse& reply) {
        // A code other than kServerAgrees is tolerated as long as the reply carries a time. With
        // an empty serverTime it is handled like no answer at all.
        const bool isRefusal = reply.retCode != kServerAgrees && reply.serverTime.empty();
        if (code != kServerAnswered || isRefusal) {
            ServerConfigManager::LoginDataFail();
            // onNext isn't called on this path. Whether one was given only decides if
            // AskTimeService runs InitWithServerTime once it has a time.
            AskTimeService(onNext != nullptr);
            return;
        }
        // When the login data isn't accepted, the time service is asked and onNext still runs, so
        // onNext must cope with a date that isn't set yet. InitWithServerTime does, and is called
        // again when the time service answers.
        if (!ServerConfigManager::InitLoginDataFromServer(reply)) AskTimeService(onNext != nullptr);
        if (onNext) onNext(reply);
    });
}

// --- Time -------------------------------------------------------------------------------------------------

void theme::ServerLogin::GetServerTimeOnly(const std::function<void()>& onNext) {
    GetServerTimeCommand().SendCommand([this, onNext](int code, const GetServerTimeResponse& reply) {
        // An answer whose time can't be read is handled like no answer. The fallback doesn't call
        // onNext either; it runs InitWithServerTime in its place.
        if (code == kServerAnswered &&
            ServerConfigManager::GetServerTimeOnly(reply.serverTime, ServerConfigManager::dateTimeFormat)) {
            if (onNext) onNext();
        } else {
            AskTimeService(onNext != nullptr);
        }
    });
}

/// Another service than the game's own. It is asked once: without an answer there is no server time.
void theme::ServerLogin::AskTimeService(bool callInitFirstTimeWhenSuccess) {
    const ServerSettings& settings = NetworkInfos::Settings();
    // With either setting missing no request goes out and nobody is called back, so whoever waits
    // in WaitServerTime goes on waiting until some later call brings a time.
    if (settings.timeService.empty() || settings.timeServiceKey.empty()) {
        log::warning("No server has told the time, and no other service is set up");
        return;
    }
    // The key is escaped because a character such as & would otherwise end the parameter early.
    // The zone is written escaped already, %2F being its slash.
    const std::string address = settings.timeService +
                                "/v2/get-time-zone?key=" + escapedForWeb(settings.timeServiceKey) +
                                "&format=json&by=zone&zone=Europe%2FLondon";
    web().send(Get(address, kForTime), system, [this, callInitFirstTimeWhenSuccess](const WebCall& call) {
        TrackingManager::LogFBAskTimeFrom3rdPartyWebService(call.result() == WebResult::Success,
                                                            call.error());
        if (call.result() != WebResult::Success) {
            log::warning("The time service doesn't answer: " + call.error());
            return;
        }
        const std::string time = Json::tryParse(call.text())["formatted"].asText();
        // The text has to be accepted first, since currentServerTime is read right after it.
        if (ServerConfigManager::GetServerTimeOnly(time) && callInitFirstTimeWhenSuccess) {
            InitWithServerTime(ServerConfigManager::currentServerTime());
        }
    });
}

void theme::ServerLogin::InitWithServerTime(const Date& time) {
    if (!time.isSet()) return;
    // The server can answer before the player's data is loaded; this step is then left out, while
    // the rest still runs.
    if (state.isDataLoadOK) MendTimesAhead();
    DailyBonusManager& bonus = DailyBonusManager::Instance();
    bonus.realDateTime = time;
    bonus.timegetservertime = toInt(clock().realTime());
    bonus.dayGetRealTime = QUtil::GetNumberOfDayFromMilestoneFMaster(time);
    bonus.isConnectingSV = true;

    // Zero means that no start is known yet, so the first date becomes the start and gives day 0.
    // Later dates count whole days from it: 23 hours after the start still gives 0, 36 hours gives
    // 1.
    if (features.serverTimeStartPlayingGame == 0) features.serverTimeStartPlayingGame = time.ticks();
    features.playingTimeInDay = int((time.ticks() - features.serverTimeStartPlayingGame) / Span::kPerDay);
}

std::int64_t theme::ServerLogin::RealServerTimeTicks() const {
    return DailyBonusManager::Instance().realDateTime.ticks() +
           toLong(double(clock().realTime()) * Span::kPerSecond);
}

void theme::ServerLogin::WaitServerTime(const std::function<void()>& callback) {
    // The callback is passed as a parameter, not captured: parameters are copied into the
    // coroutine's frame, while captures would vanish with this temporary lambda at the end of the
    // statement, long before the wait is over.
    system.start([](std::function<void()> call) -> Routine {
        co_await until(ServerConfigManager::HaveServerTime);
        if (call) call();
    }(callback));
}

// --- Network ----------------------------------------------------------------------------------------------

void theme::ServerLogin::CheckInternetConnection() {
    log::warning("Checking Internet connection");
    // With the time, so that no cache answers.
    const std::string address = StatusAddress() + "?t=" + std::to_string(clock().now().ticks());
    web().send(Get(address, kForFirstCheck), system, [this](const WebCall& call) {
        // A request that fails still sets the flag to true; only a reply that arrives without
        // "alive" clears it. QuickCheckNetworkShell is stricter, as a timeout there clears the
        // flag too.
        system.SetIsNetworkAvailable(call.result() != WebResult::Success || SaysAlive(call));
    });
}

void theme::ServerLogin::QuickCheckNetworkShell(Handle<SceneObject> owner,
                                                const std::function<void(bool isUp)>& callback) {
    web().send(Get(StatusAddress(), kForQuickCheck), system, [this, owner, callback](const WebCall& call) {
        const bool isUp = SaysAlive(call);
        system.SetIsNetworkAvailable(isUp);
        // The flag is set first, so the callback already finds the new value. A callback passed
        // without an owner isn't called, so the default owner suits only callers that just want
        // the flag refreshed.
        if (owner && callback) callback(isUp);
    });
}

}  // namespace QProject
