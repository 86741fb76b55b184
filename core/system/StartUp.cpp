/*
 * Holds the parts of QSystem that deal with start-up, scene changes, the world map and the network
 * flag. init_sdks starts the services and sees to the binary data, which is either here already or
 * has to be downloaded; Process4BinaryController then rebuilds the configs and goes on to the
 * bundle manager. Scene loads are reported in pairs by StartSceneLoading and EndSceneLoading. The
 * world map checks are polled by routines that wait for a good moment to show something, and
 * isNetworkAvailable is what the login and the download requests go by.
 */
#include "config/ConfigManager.h"
#include "core/loading/LoadingManager.h"
#include "core/loading/TransitionManager.h"
#include "core/system/BattleDownloads.h"
#include "core/system/Downloads.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/ServerLogin.h"
#include "core/system/SystemConstants.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/MissionsAtHome.h"
#include "data/UserData.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/World.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Clock.h"
#include "engine/web/Web.h"
#include "flow/battle/ControlResult.h"
#include "flow/map/ControlMapHelper.h"
#include "flow/map/ControlMapView.h"
#include "meta/gifts/BoxGachaManager.h"
#include "net/bundles/BundleUtil.h"
#include "services/analytics/AppsFlyerManager.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "services/platform/NotificationManager.h"
#include "services/platform/TLWUtilities.h"
#include "tutorial/QTutorialManager.h"
#include "tutorial/QV2TutorialController.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/QMessageBox.h"

namespace QProject {

namespace {

/// Texts of the message boxes, by their number in the text table.
enum StartUpTexts {
    kNoNetwork = 5230,
    kRetryDownload = 5525,
    kAllowNotices = 101863,
    kNoticesTitle = 101864,
    kYes = 101791,
    kNo = 101792,
};

/// What the reports of a scene load name, or nothing for modes that aren't reported.
std::optional<int> ReportedMission(QSystem& system) {
    switch (system.missiontype()) {
        case MissionType::Normal:
        case MissionType::Extreme:
        case MissionType::EventShortTime:
        case MissionType::FarmMode:
            return system.GetCurMissionSelect().battleInfoID;
        case MissionType::RaidBoss_QV2:
            // A real value, not a missing one: callers test whether the optional is filled, so
            // raid boss loads are reported under -1, while the modes below return nothing and go
            // unreported.
            return -1;
        default:
            return {};
    }
}

}  // namespace

// --- While the splash screen is shown ---------------------------------------------------------------------

void QSystem::init_sdks() {
    TLWUtilities::Init();
    AppsFlyerManager::Init();
    state.dataControlVersion = LoadVersion();
    log::info("Starting to load binary control from cloud [version : " + state.dataControlVersion + "]");
    if (BundleUtil::binaryController()) {
        Process4BinaryController();
    } else {
        downloads.DownloadBinaryData();
    }
    login.CheckInternetConnection();
    downloads.LoadLuckySpinnerConfig();
    BoxGachaManager::Start();
}

void QSystem::Process4BinaryController() {
    // Without a controller the configs stay as they are, but the bundle manager is still set up
    // and the waiting flag still cleared, so the start-up doesn't hang on missing data.
    if (BundleUtil::binaryController()) {
        // The old configs are unloaded before Init reads them anew, and the promo packages are
        // reloaded last, once the new configs are in place.
        ConfigManager::instance().UnLoad();
        ConfigManager::instance().Init();
        ControlMapHelper::ReloadPromoPackageBinary();
    }
    log::info("## BINARY_DATA LOADED/DOWNLOADED!");
    downloads.Wait4InitBundleManager();
    state.waitToDownloadingDataController = false;
}

void QSystem::SuperMenuPlay() {
    ControlMapView::StopUpdateCheck();
    destroy(goLangChoose);
    SwitchState(GameState::GAME_STATE_LOADING_MAP);
    state.isClickPlay = true;
    state._callEnterGameTrigger = true;
}

bool QSystem::IsFirstLoading() const {
    const Handle<TransitionManager> transition = TransitionManager::Instance();
    // Either sign is enough, and a missing TransitionManager simply leaves the answer to
    // LoadingManager. LoginWhenOnline relies on this to log in before the world map is up.
    return (transition && transition->WaitsForPlay()) || LoadingManager::IsFirstLoading();
}

// --- Around scene loads -----------------------------------------------------------------------------------

void QSystem::StartSceneLoading() {
    const bool toMap = state.curSceneID == SceneID::Map;
    // curSceneID already names the target while the current scene is still the one being left.
    // Coming from the splash screen no battle has ended, so nothing is reported.
    if (toMap && scenes().current().name() == "Splash") return;
    if (const std::optional<int> mission = ReportedMission(*this)) {
        AppsflyerEventTracking::TrackEventLoadingStart(*mission, missiontype(),
                                                       toMap ? "END BATTLE" : "START BATTLE");
    }
}

void QSystem::EndSceneLoading() {
    const bool toMap = state.curSceneID == SceneID::Map;
    if (toMap) {
        // Reset on each arrival at the map, before the early return below, so this also happens
        // for loads that aren't reported.
        state.useNeverRepair = false;
        ControlResult::ClearBulletShots();
        if (scenes().current().name() == "Map") return;
    }
    if (const std::optional<int> mission = ReportedMission(*this)) {
        AppsflyerEventTracking::TrackEventLoadingEnd(*mission, missiontype(),
                                                     toMap ? "END BATTLE" : "START BATTLE", "SUCCESS");
    }
}

void QSystem::AskAfterSceneDownload(const std::string& bundleName, bool hasNetwork) {
    const std::string title = QUtil::GetString(kTextNotice);
    if (!hasNetwork) {
        QMessageBox::Show(QMessageType::OKBtnOnly, title, QUtil::GetString(kNoNetwork), QMessageBox::Hide);
        return;
    }
    // The name is captured by value because the box outlives this call and the player may answer
    // much later.
    const auto tryAgain = [this, bundleName] {
        battleDownloads.LoadOrDownloadSceneFromMission(bundleName);
        QMessageBox::Hide();
    };
    QMessageBox::Show(QMessageType::Question, title, QUtil::GetString(kRetryDownload), tryAgain,
                      QMessageBox::Hide);
}

// --- On the world map -------------------------------------------------------------------------------------

bool QSystem::IsWorldMapEnable() const {
    const Handle<ControlMapView> map = ControlMapView::instance();
    // The map may not exist at all, for instance before its scene is loaded, so the handle is
    // tested first.
    return map && map->object().isActive();
}

bool QSystem::IsWorldMapActive() {
    // Besides the visible map, enough missions must be won to unlock "DailyBonus". Until then
    // WaitWorldMap doesn't return for a new player, and so ShowOfflineNotice doesn't show its box
    // either.
    return MissionsWonAtHome() >= ControlMapHelper::GetMissionUnlockByFunctionName("DailyBonus") &&
           IsWorldMapEnable() && GuiManager::CheckOnWorldMap();
}

Routine QSystem::WaitWorldMap() {
    // The first look comes after one second and further ones every two, so a map that becomes
    // active after 1.5 seconds is noticed at about 3.
    co_await seconds(1);
    while (!IsWorldMapActive()) co_await seconds(2);
}

void QSystem::CheckShowPopUp_AskPermissionNotification() {
    // Someone playing for the first time isn't asked; the question waits for a later session.
    const bool isFirstSession = userData.sessionId < 1;
    if (userData.hasShow_PopUp_CheckNotification != 0 || QV2TutorialController::IsRunning() ||
        NotificationManager::UserAllowedPermission() || isFirstSession) {
        return;
    }
    // Set before the box opens, so the question isn't put again whichever answer is given. Both
    // answers then save the game, which keeps the mark.
    userData.hasShow_PopUp_CheckNotification = 1;
    const auto allow = [this] {
        NotificationManager::OpenSettings();
        SaveGameLocal();
        QMessageBox::Hide();
    };
    const auto refuse = [this] {
        AppsflyerEventTracking::TrackEventNotAllowNotification(clock().now(), userData.HighestMissionWonId(),
                                                               userData.session_Perday, userData.sessionId);
        SaveGameLocal();
        QMessageBox::Hide();
    };
    QMessageBox::ShowCustom(QMessageType::AskPermission_Notification,
                            toUpper(QUtil::GetString(kNoticesTitle)), QUtil::GetString(kAllowNotices), allow,
                            refuse, QUtil::GetString(kYes), QUtil::GetString(kNo));
}

void QSystem::ActiveTutorialInviteFriends() {
    start(CheckActiveTutorialInviteFriends());
}

/// Once nothing else wants to show itself on the world map.
Routine QSystem::CheckActiveTutorialInviteFriends() {
    // Waits a quarter of a second before the first check, then repeats until all three conditions
    // hold at once: the map state, no sub-state on it and no popup pending.
    do {
        co_await seconds(0.25f);
    } while (gameCurState() != GameState::GAME_STATE_MAP || subMapState() != SubMapState::MAP_STATE_NONE ||
             GuiManager::HasPendingPopup());
    QTutorialManager::isActiveTutorial2() = true;
    userData.tutorialStep2Active = true;
    state.isGameResourceChanged = true;
}

std::string QSystem::GetUrlEventBundle() const {
    // The suffix goes between name and extension: "_2" gives "EventBundles_2.qvobj", an empty one
    // "EventBundles.qvobj".
    return "EventBundles" + userData.lazyEventCDNSuffix + ".qvobj";
}

// --- Network ----------------------------------------------------------------------------------------------

bool QSystem::isNetworkAvailable() const {
    // Both must hold: the last verdict stored by SetIsNetworkAvailable and what the web layer says
    // right now. After a negative verdict this stays false until a later check stores a positive
    // one, even if the device is connected.
    return features.hasNetwork && web().isReachable();
}

void QSystem::SetIsNetworkAvailable(bool value) {
    features.hasNetwork = value;
    // Cleared for either verdict, since a negative answer ends the waiting just as a positive one
    // does.
    features.waitForCheckingInternet = false;
}

}  // namespace QProject
