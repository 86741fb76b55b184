/*
 * Brings QSystem up in steps and takes its listeners down again. created() fills the defaults,
 * loads the save over them and hooks up the services; started() chooses the first state of the
 * game and schedules the question to the server; init_system() does the rest, which needs the
 * player's data and the config tables. The steps hand over to each other through `state` and
 * `userData`, so their order matters. When the save can't be read, isDataLoadOK stays off and the
 * start goes on without it.
 */
#include "config/ConfigManager.h"
#include "config/quests/ConfigQuestMission.h"
#include "core/LazyThread.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/DataPlayerDefault.h"
#include "core/device/DeviceInfo.h"
#include "core/device/FullScreen.h"
#include "core/loading/LoadingManager.h"
#include "core/loading/TransitionManager.h"
#include "core/system/QSystem.h"
#include "core/system/ServerLogin.h"
#include "core/system/ServiceHooks.h"
#include "core/system/SkinDownloads.h"
#include "core/system/SystemState.h"
#include "data/PlayerPrefs.h"
#include "data/Segments.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/device/Deliveries.h"
#include "engine/device/Device.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "meta/offers/BasicPacksPromotionSystem.h"
#include "meta/offers/recommended/RecommendPackMng.h"
#include "net/NetworkInfos.h"
#include "net/bundles/BuildInfo.h"
#include "services/analytics/AppsFlyerManager.h"
#include "services/analytics/FirebaseManager.h"
#include "services/analytics/TrackingManager.h"
#include "services/platform/AutoDetectCountry.h"
#include "tools/FastLogin.h"
#include "tools/FastPlay.h"
#include "tutorial/QV2TutorialController.h"
#include "zombies/animation/tables/AnimationLoader.h"

namespace QProject {

using Wrenkit::Vendors::FirebaseManager;

namespace {

constexpr float kSecondsToLogin = 2;  // from the start of the game

/// Nobody has played on this device yet.
bool IsFirstSession() {
    // The fallback of -1 stands for a missing key, so a stored 0 already counts as having played.
    return PlayerPrefs::GetInt("SessionId", -1) < 0;
}

/// Players see errors only. Runs without a window are for those who build the game.
void QuietLog() {
    const bool isReleased = BuildInfo::BuildFlavor == "live" || BuildInfo::BuildFlavor == "uat";
    if (isReleased && !Session::current().profile().headless) {
        log::theLog().setLowestLevel(Log::Level::Error);
    }
}

}  // namespace

std::string QSystem::LoadVersion() {
    const Handle<TextAsset> file = load<TextAsset>("Utils/version");
    // A missing file, broken JSON and a missing field all end as empty text, and so as "dump".
    const std::string version = file ? Json::tryParse(file->text())["dataVersion"].asText() : "";
    return version.empty() ? "dump" : version;
}

// --- Before any frame -------------------------------------------------------------------------------------

void QSystem::created() {
    // Taken before anything else, so that the time spent in the steps below is counted too.
    QV2TutorialController::TimeStartGame() = clock().runningSeconds();
    NetworkInfos::CdnEventBundleOutputFolder() = LoadVersion();
    FirebaseManager::CrashlyticsLog("tq9r: QSystem is created");
    QuietLog();

    state.isUseCheat = FastPlay::isWanted();
    // The stored switch has an effect only together with the cheats; a value left over from an
    // earlier run does nothing without them.
    FastPlay::localConfig() = state.isUseCheat && PlayerPrefs::GetInt(FastPlay::CheatLocalConfig) == 1;
    state.after_initscene = true;
    state.isNewUser = IsFirstSession();
    CheckSystemInfo();

    SetGameCurState(GameState::GAME_STATE_SPLASH);
    state.gameNextState = GameState::GAME_STATE_SPLASH;
    FirebaseManager::CrashlyticsLog("tq9r: InitDataPlayerDefault");
    // The defaults must come before the load; afterwards they would overwrite what the save has
    // brought.
    InitDataPlayerDefault();
    LoadPlayer();

    TimeScaleManager::instance()->Init();
    FirebaseManager::CrashlyticsLog("tq9r: Analytics start");
    FirebaseManager::OnInitDone([] {
        FirebaseManager::CrashlyticsLog("tq9r: Analytics are ready");
        TrackingManager::LogFirebase_SetAllProperties();
    });
    state.animLoader = std::make_shared<AnimationLoader>();

    // Both listeners are bound to this object, and destroyed() has to remove the same pair, or a
    // later scene would call into an object that is gone.
    LoadingManager::LoadingSceneStart().add(this, &QSystem::StartSceneLoading);
    LoadingManager::LoadingSceneEnd().add(this, &QSystem::EndSceneLoading);
    state.realTimeStartPlayingGame = clock().realTime();
    state.playingSession += 1;
    start(skinDownloads.DownloadSpriteBundle("FirstLoadingScene", [](Handle<SpriteAtlas> atlas) {
        // The atlas comes when its download ends, and the splash may have gone by then.
        if (const auto splash = TransitionManager::Instance()) splash->cdnAtlas = atlas;
    }));
    FirebaseManager::CrashlyticsLog("tq9r: Other threads are heard");
    LazyThread::initMainThread();
    BasicPacksPromotionSystem::Init();
}

void QSystem::destroyed() {
    LoadingManager::LoadingSceneStart().remove(this, &QSystem::StartSceneLoading);
    LoadingManager::LoadingSceneEnd().remove(this, &QSystem::EndSceneLoading);
}

void QSystem::CheckSystemInfo() {
    const DeviceInfo::PerformanceLevel level = DeviceInfo::instance().performanceLevel;
    // Each level gets the models it can carry, the finest first. High has no Lo and Low has
    // nothing else, so code that picks a model can't count on a certain one being in the list.
    switch (level) {
        case DeviceInfo::PerformanceLevel::High:
            state.supportedLODs = {ModelLOD::Hi, ModelLOD::Med};
            break;
        case DeviceInfo::PerformanceLevel::Medium:
            state.supportedLODs = {ModelLOD::Med, ModelLOD::Lo};
            break;
        case DeviceInfo::PerformanceLevel::Low:
            state.supportedLODs = {ModelLOD::Lo};
            break;
    }
    // Seconds for one fixed step: 0.02 gives 50 steps a second, 0.03 about 33, which spares weaker
    // devices a third of the work.
    TimeScaleManager::SetFixedDeltaTime(level == DeviceInfo::PerformanceLevel::High ? 0.02f : 0.03f);
}

void QSystem::LoadPlayer() {
    // A run that doesn't load counts as loaded, because there is no save that writing could spoil.
    if (!isLoadData) {
        userData.newUserVersion = DataPlayerDefault::CUR_NEW_USER_VERSION;
        state.isDataLoadOK = true;
        return;
    }
    // What was saved stays untouched when it can't be read: nothing is written before isDataLoadOK.
    guarded("the player's saved game", [this] { state.isDataLoadOK = LoadGameLocal(); });
    // Leaving here also skips the writes to PlayerPrefs below, which would otherwise rest on
    // defaults.
    if (!state.isDataLoadOK) {
        log::error("The saved game could not be loaded. Nothing will be saved in this run.");
        return;
    }

    // Both zero means a new player. Someone with earlier sessions and no version keeps the 0 and
    // can still be told apart.
    if (userData.sessionId == 0 && userData.newUserVersion == 0) {
        userData.newUserVersion = DataPlayerDefault::CUR_NEW_USER_VERSION;
        PlayerPrefs::SetInt("NewUserVersion", userData.newUserVersion);
    }
    if (userData.firstStartTime == 0) {
        // Who has played before gets at once what opens after some days.
        const int daysAgo = userData.sessionId == 0 ? 0 : DataPlayerDefault::CHALLENGEMODE_UNLOCK_NUMOFDAY;
        // With sessionId 0 the start is now; with sessionId 5 it lies back by the full number of
        // unlock days, so that wait is already over. The value is stored, so this happens once.
        userData.firstStartTime = clock().now().ticks() - daysAgo * Span::kPerDay;
        PlayerPrefs::SetLong("FirstStartTime", userData.firstStartTime);
    }
    userData.session_Perday += 1;
}

void QSystem::started() {
    FirebaseManager::CrashlyticsLog("tq9r: QSystem starts");
    // Stays false until init_system() has run to its end.
    state.had_init_system = false;
    state.playing_video = false;
    state.gameNextState =
        FastLogin::IsWanted() ? GameState::GAME_STATE_FASTLOGIN : GameState::GAME_STATE_CHECK_REQUIREMENT;
    state.IsNewRegisterUser = IsFirstSession();
    // Both sides become floats before the division: 1920 by 1080 gives about 1.78, where whole
    // numbers would give 1.
    state.orginalAspect = float(device().screenWidth()) / float(device().screenHeight());
    AutoDetectCountry::StartGetCountryCode();
    AppsFlyerManager::AppOpenAttributionHandler() = [this](const std::string& link) {
        segments.AppsOpenAttribution(link);
    };
    TrackingManager::SetFirstPlayData(TrackingManager::FirstPlayType::load_into_game, clock().now().ticks());
    // Delayed, so that the login doesn't compete with the first moments of the start.
    deliveries().answer(
        this, [this] { login.AskServerAtBeginning(); }, kSecondsToLogin);
}

// --- In the first frame -----------------------------------------------------------------------------------

void QSystem::init_system() {
    const Shared<ConfigQuestMission> missions = ConfigManager::instance().configQuestMission();
    // The top rank is reached when no record follows. At level 30 without a record 31 this is
    // true, and it is also true when the table is missing.
    state.isMaxRank = !missions || !missions->GetMissionRecord(userData.levelQuestMission + 1);
    RecommendPackMng::Init();
    state.advertisingId = services.GetAdvertisingId();
    FullScreen::Restore();
    // Set last, so that whoever sees it finds everything above done.
    state.had_init_system = true;
}

}  // namespace QProject
