/*
 * Connects the game to analytics, remote settings and crash notes through one manager made on
 * first use. Once analytics is ready, the manager sets default ad settings, fetches newer ones,
 * activates them and loads them into the ads' configuration, then raises IsRCFetched. Notes for a
 * crash report go straight to crashNotes, mostly through SetCrashlyticCustomKey, while statistics
 * go through LogEvent to the analytics service. Each frame the manager also notes the frame rate
 * and the number of running downloads.
 */
#include "services/analytics/FirebaseManager.h"

#include "core/TimeScaleManager.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "core/system/ServiceHooks.h"
#include "core/system/SystemState.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/services/Analytics.h"
#include "engine/services/RemoteSettings.h"
#include "engine/services/Services.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "net/bundles/DownloadManager.h"
#include "services/ads/AdsController.h"
#include "services/ads/AdsRemoteConfig.h"

namespace Wrenkit::Vendors {

using namespace QProject;

// Each flow is one setting whose value is a whole JSON object written as text. ApplyRemoteConfig
// reads the same two keys as text, so a default and a fetched value take the same way into the
// ads' configuration.
OrderedMap<std::string, std::string> FirebaseManager::Defaults() {
    const Json rewarded = Json::object()
                              .set("rv_enableRC", true)
                              .set("rv_enable", true)
                              .set("rv_preload_onboarding_boot_delay", 0)
                              .set("rv_preload_boot_delay", 0)
                              .set("rv_show_impr_limit", 50)
                              .set("rv_show_impr_limit_cooldown", 300);
    const Json interstitial = Json::object()
                                  .set("iv_enableRC", true)
                                  .set("iv_enable", true)
                                  .set("iv_preload_onboarding_boot_delay", 0)
                                  .set("iv_show_onboarding_finish_levels", 5)
                                  .set("iv_show_onboarding_boot_delay", 180)
                                  .set("iv_preload_boot_delay", 0)
                                  .set("iv_show_boot_delay", 60)
                                  .set("iv_show_finish_levels", 1)
                                  .set("iv_show_prequency_levels", 0)
                                  .set("iv_show_prequency_seconds", 60)
                                  .set("iv_show_levels_after_rv", 0)
                                  .set("iv_show_delay_after_rv", 90);
    return {{REMOTE_CONFIG_REWARDED_ADS_FLOW, rewarded.write()},
            {REMOTE_CONFIG_INTERSTITIAL_ADS_FLOW, interstitial.write()}};
}

namespace {

// Holds the one manager in the session state, so Instance() finds it again as long as that state
// lives.
struct Slot {
    Handle<FirebaseManager> instance;
};

}  // namespace

// --- Start ------------------------------------------------------------------------------------------------

Handle<FirebaseManager> FirebaseManager::Instance() {
    // A reference, not a copy: the assignment below has to land in the session's slot, or the next
    // call would make another manager.
    Handle<FirebaseManager>& instance = sessionState<Slot>().instance;
    if (!instance) {
        const Handle<SceneObject> object = create("FirebaseManager");
        world().keepAcrossScenes(*object);
        instance = object->add<FirebaseManager>();
        // Runs after the handle is stored, so a call to Instance() made during the start gets this
        // manager instead of building a second one.
        instance->Init();
    }
    return instance;
}

void FirebaseManager::Init() {
    services().analytics->whenReady(*this, [this](bool isAvailable) {
        if (!isAvailable) return log::error("The service for statistics can't be used");
        log::info("Set default...");
        // Set before the fetch starts, so the two ad settings have a value while the answer is
        // still on its way.
        services().remoteSettings->setDefaults(Defaults());
        FetchRemoteConfig();
    });
}

bool FirebaseManager::IsReady() {
    return services().analytics->isReady();
}

// Instance() comes first so that the manager exists, with its own start registered, before the
// callback runs or waits. If the service turns out to be unavailable, the callback is dropped
// without a word, so nothing essential should hang on it.
void FirebaseManager::OnInitDone(const std::function<void()>& callback) {
    const Handle<FirebaseManager> manager = Instance();
    if (IsReady()) return callback();
    services().analytics->whenReady(manager, [callback](bool isAvailable) {
        if (isAvailable) callback();
    });
}

// --- Settings from outside --------------------------------------------------------------------------------

void FirebaseManager::FetchRemoteConfig() {
    log::info("Fetching data...");
    services().remoteSettings->fetch(*this, [this](bool hasWorked) {
        if (hasWorked) {
            // Fetched values are activated first and read only in the callback; IsRCFetched stays
            // false until they have been applied.
            services().remoteSettings->activate(*this, [this] { ApplyRemoteConfig(); });
        } else {
            log::error("The settings from outside can't be had");
            // A failed fetch raises the flag too, since ads wait for it and would otherwise wait
            // on. They then go on with the configuration they already have.
            IsRCFetched = true;
        }
    });
}

// Logs the ads' configuration before and after loading, so the log shows what the fetched settings
// changed.
void FirebaseManager::ApplyRemoteConfig() {
    const RemoteSettings& settings = *services().remoteSettings;
    AdsRemoteConfig& ads = AdsController::adsRemoteConfig();
    log::info(format("Remote data loaded and ready (last fetch time {0}).", engine::clock().now()));
    log::info("Ads remote config (default):\n" + ads.ToDebugString());
    ads.LoadRewardedAdsConfig(settings.text(REMOTE_CONFIG_REWARDED_ADS_FLOW));
    ads.LoadInterstitialAdsConfig(settings.text(REMOTE_CONFIG_INTERSTITIAL_ADS_FLOW));
    log::info("Ads remote config (firebase):\n" + ads.ToDebugString());
    // Last on purpose: whoever sees the flag must find both ad configurations loaded.
    IsRCFetched = true;
}

// --- Crash reports ----------------------------------------------------------------------------------------

void FirebaseManager::CrashlyticsLog(std::string_view line) {
    services().crashNotes.note(line);
}

// Sets one named value for the crash report. During a restart of the session the call does
// nothing; without a QSystem, as early in the start, the value is still noted.
void FirebaseManager::SetCrashlyticCustomKey(const std::string& key, std::string_view value) {
    // A game that closes to start anew would note what is no longer true.
    const Handle<QSystem> system = QSystem::instance();
    if (system && system->state.s_isRestartSession) return;
    services().crashNotes.set(key, value);
}

// Writes straight to crashNotes, so the restart check doesn't apply here. QSystem has to exist
// before this is called.
void FirebaseManager::InitCrashlyticProperties() {
    services().crashNotes.set("userId", QSystem::instance()->services.GetUserId());
}

void FirebaseManager::SetLoadingStep(int step) {
    SetCrashlyticCustomKey("loadingStep", toText(step));
}

// The new state goes under gameCurState and the one just left under gameOldState; swapping the
// arguments would turn the move around in the report.
void FirebaseManager::LogStateChanged(GameState old, GameState now) {
    SetCrashlyticCustomKey("gameCurState", format("{0}", now));
    SetCrashlyticCustomKey("gameOldState", format("{0}", old));
}

void FirebaseManager::LogSceneLoaded(SceneID scene, const std::string& gun1, const std::string& gun2) {
    const std::string name = format("{0}", scene);
    SetCrashlyticCustomKey("curSceneId", name);
    // Both guns share one value, parted by a bar: "A" and "B" give "A|B", and an empty second gun
    // gives "A|".
    SetCrashlyticCustomKey("equippedGun", gun1 + "|" + gun2);
    // Not held back by the restart check, which guards the crash notes alone.
    LogEvent("fba_scene_loaded", Json::object().set("scene", name));
}

void FirebaseManager::LogMissionCompleted(std::string_view battleId, MissionType type) {
    SetCrashlyticCustomKey("battleInfoID", battleId);
    SetCrashlyticCustomKey("missionType", format("{0}", type));
    SetCrashlyticCustomKey("ggid", QSystem::instance()->userData.ggid);
}

// Does nothing until analytics is ready, nor in a frame without a positive length, which also
// keeps the division for the frame rate away from zero.
void FirebaseManager::frame() {
    const float passed = TimeScaleManager::UnScaleDeltaTime();
    if (!IsReady() || passed <= 0) return;
    constexpr float kSmoothing = 0.05f;
    constexpr float kSecondsBetween = 5;
    // The first frame is taken as it is; later ones move the mean by a twentieth of the
    // difference. With a mean of 0.02 s, a frame of 0.1 s gives 0.02 + 0.08 * 0.05 = 0.024 s, so
    // the noted rate falls from 50 to about 42, not to 10.
    delta = delta == 0 ? passed : delta + (passed - delta) * kSmoothing;
    timer -= passed;
    // The timer starts at 0, so the first counted frame notes a rate at once; after that about
    // five seconds pass between notes.
    if (timer <= 0) {
        SetCrashlyticCustomKey("fps", toText(1 / delta));
        timer = kSecondsBetween;
    }
    const int count = DownloadManager::ProcessingCount();
    // Noted only when the number changes. The starting value of -1 makes sure that a first count
    // of 0 is noted as well.
    if (count != downloadingCount) SetCrashlyticCustomKey("downloading", toText(count));
    downloadingCount = count;
}

// --- Statistics -------------------------------------------------------------------------------------------

void FirebaseManager::LogEvent(const std::string& name, const Json& parameters) {
    services().analytics->event(name, parameters);
}

void FirebaseManager::LogEventLogin() {
    LogEvent("login");
}

DESCRIBE(FirebaseManager, engine::Component) {}

}  // namespace Wrenkit::Vendors
