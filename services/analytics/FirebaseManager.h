#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/base/Json.h"
#include "engine/object/Component.h"

namespace QProject {
enum class GameState : std::int32_t;
enum class MissionType : std::int32_t;
enum class SceneID : std::int32_t;
}  // namespace QProject

namespace Wrenkit::Vendors {

/// The game's way to the services for statistics, crash reports and settings from outside. Everything can be
/// called at any time: statistics wait until their service is ready, notes for a crash report never wait.
class FirebaseManager : public engine::Component {
public:
    static engine::Handle<FirebaseManager> Instance();  ///< made on first use

    /// At once, or when the service gets ready; maybe never.
    static void OnInitDone(const std::function<void()>& callback);
    static bool IsReady();
    bool IsRCFetched = false;  ///< the settings from outside are in use, or can't be had; ads wait for it

    // Keys of the settings from outside, and what holds as long as nothing else comes.
    static constexpr const char* REMOTE_CONFIG_REWARDED_ADS_FLOW = "rewarded_ads_flow";
    static constexpr const char* REMOTE_CONFIG_INTERSTITIAL_ADS_FLOW = "interstitial_ads_flow";
    static engine::OrderedMap<std::string, std::string> Defaults();

    // --- Crash reports ------------------------------------------------------------------------------------

    static void CrashlyticsLog(std::string_view line);
    static void SetCrashlyticCustomKey(const std::string& key, std::string_view value);
    static void InitCrashlyticProperties();  ///< who the player is
    static void SetLoadingStep(int step);
    static void LogStateChanged(QProject::GameState old, QProject::GameState now);
    static void LogSceneLoaded(QProject::SceneID scene, const std::string& gun1, const std::string& gun2);
    static void LogMissionCompleted(std::string_view battleId, QProject::MissionType type);

    // --- Statistics ---------------------------------------------------------------------------------------

    /// Parameters are an object of texts, whole numbers and reals.
    static void LogEvent(const std::string& name, const engine::Json& parameters = {});
    static void LogEventLogin();  ///< the player has signed in

    void frame() override;

private:
    void Init();
    void FetchRemoteConfig();
    void ApplyRemoteConfig();

    float delta = 0;  ///< length of a frame in seconds, smoothed
    float timer = 0;  ///< seconds until it is noted again
    int downloadingCount = -1;
};

}  // namespace Wrenkit::Vendors
