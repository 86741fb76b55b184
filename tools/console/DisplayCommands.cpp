// What the game shows and logs for developers.

#include "core/device/OptimizeController.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/PlayerPrefs.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/older/offers/dialogs/DialogPromoPack.h"
#include "net/bundles/DownloadManager.h"
#include "services/platform/TLWUtilities.h"
#include "tools/FastPlay.h"
#include "tools/HUDFPS.h"
#include "tools/console/ConsoleCommand.h"
#include "tools/debug/BoxLogs.h"
#include "tools/debug/Explorer.h"
#include "tools/debug/ToolCopyScript.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

/// "on" or "off" behind the command; none for another word.
std::optional<bool> Switch(const ConsoleWords& words) {
    // The comparison is exact, so "ON" or "1" count as another word. The empty answer keeps a
    // mistyped word apart from "off".
    if (words[1] != "on" && words[1] != "off") return {};
    return words[1] == "on";
}

// --- Displays ---------------------------------------------------------------------------------------------

std::string ShowFrameRate(const ConsoleWords& words) {
    const std::optional<bool> isOn = Switch(words);
    // This asks whether a switch was given at all, not whether it is on; the value itself is read
    // with *isOn below.
    if (!isOn) return "Fail! Wrong params!";
    QSystem::instance()->showFps = *isOn;
    return *isOn ? "show fps" : "hide fps";
}
std::string ShowFrameRateWindow(const ConsoleWords&) {
    HUDFPS::Show();
    return {};
}
std::string ShowFrameMonitor(const ConsoleWords&) {
    FastPlay& console = *FastPlay::instance();
    // The first call makes the monitor from its prefab and leaves its active state alone; later
    // calls flip the same copy between shown and hidden.
    if (console.fpsMonitor) {
        console.fpsMonitor->setActive(!console.fpsMonitor->isActiveSelf());
    } else {
        console.fpsMonitor = world().copy(console.fpsMonitorPrefab);
        // Without this the copy would go away with its scene, and the next call could not simply
        // toggle it.
        world().keepAcrossScenes(*console.fpsMonitor);
    }
    return {};
}
std::string ShowPerformancePanel(const ConsoleWords&) {
    OptimizeController::Instance()->OnCheat();
    return {};
}
std::string DrawExplorers(const ConsoleWords& words) {
    const std::optional<bool> isOn = Switch(words);
    if (!isOn) return "Fail! Wrong params!";
    Explorer::DrawAll(*isOn);
    return *isOn ? "Explorers are drawn" : "Explorers are hidden";
}

// --- Logs -------------------------------------------------------------------------------------------------

std::string ShowLogBoard(const ConsoleWords&) {
    // Has to be asked before Toggle, since the reply depends on whether a board existed
    // beforehand. A hidden board counts as well, hence Include::Inactive.
    const bool wasThere = bool(world().first<BoxLogs>(Include::Inactive));
    BoxLogs::Toggle();
    return wasThere ? "Toggle console" : "";
}
// Lowers the threshold so that debug messages pass too; "-logoff" raises it again to errors.
std::string LogAll(const ConsoleWords&) {
    log::theLog().setLowestLevel(engine::Log::Level::Debug);
    return {};
}
std::string LogErrors(const ConsoleWords&) {
    log::theLog().setLowestLevel(engine::Log::Level::Error);
    return {};
}
// Keeps the switch in the player preferences as 1 or 0 under "ppDebug". Another word than on or
// off changes nothing and gets an empty reply, where "-fps" would answer with a failure text.
std::string LogOffers(const ConsoleWords& words) {
    const std::optional<bool> isOn = Switch(words);
    if (!isOn) return {};
    PlayerPrefs::SetInt("ppDebug", *isOn);
    return *isOn ? "Debug fx ON" : "Debug fx OFF";
}
std::string KeepOffersOpen(const ConsoleWords& words) {
    const std::optional<bool> isOn = Switch(words);
    if (!isOn) return {};
    // IsDebug gives access to the flag itself, so the assignment switches it directly.
    DialogPromoPack::IsDebug() = *isOn;
    return *isOn ? "Debug fx2 ON" : "Debug fx2 OFF";
}
std::string LogMap(const ConsoleWords& words) {
    const std::optional<bool> isOn = Switch(words);
    if (!isOn) return {};
    ControlMapHelper::IsLog() = *isOn;
    return *isOn ? "MAP UGUI LOG ON" : "MAP UGUI LOG OFF";
}
// The versions go to the log, one line for each bundle, and the console reply stays empty.
std::string LogBundles(const ConsoleWords&) {
    for (const auto& bundle : DownloadManager::BuildStates())
        log::info(format("---->Bundle Version {0} : {1}", bundle.bundleName, bundle.version));
    return {};
}

// --- Memory and pictures ----------------------------------------------------------------------------------

/// It tells nothing any more.
std::string TellMemoryOnce(const ConsoleWords&) {
    // The word stays registered, so the console still finds it and gets an empty reply.
    return {};
}
std::string TellMemory(const ConsoleWords&) {
    // The free memory and the low memory verdict come from the platform helper, the threshold from
    // the features in QSystem. Both amounts are shown in Mb.
    return format("Free memory : {0} Mb\nRemote memory threshold : {1} Mb\nisLowMemory : {2}",
                  TLWUtilities::getDeviceFreeMemoryInMb(), QSystem::instance()->features.freeMemThreshold,
                  TLWUtilities::isDeviceLowMemory());
}
// Answers the bare number from QSystem without converting it, whereas "-tlw_memory" asks the
// platform helper for Mb. FastPlay::Facts divides this same number by 1 << 20 to show Mb.
std::string TellFreeMemory(const ConsoleWords&) {
    return std::to_string(QSystem::GetFreeMemory());
}
std::string FeignLowMemory(const ConsoleWords&) {
    // Only raises the flag; whatever reacts to low memory has to look at it later.
    QSystem::instance()->state.TriggerLowMemory = true;
    return "Trigger low memory";
}

// The lobby's pictures ship with the game, and stay.
std::string LoadLobbyPictures(const ConsoleWords&) {
    GUIManager::LoadLobbyAtlas();
    return "Load base atlas";
}
std::string UnloadLobbyPictures(const ConsoleWords&) {
    GUIManager::UnloadLobbyAtlas();
    return "Unload atlas";
}

std::string ReplaceBundle(const ConsoleWords& words) {
    // Checked first so that a short line gets a reply instead of an exception from words[2].
    if (words.size() < 3) return "Wrong params!!!";
    // The bundle to be replaced is the key and its substitute the value: "-rbd a b" files b under
    // a.
    QSystem::instance()->state.cheatBundleNames.set(words[1], words[2]);
    return format("Replace bundle {0} with {1}", words[1], words[2]);
}

std::string SeeAsFarAsFog(const ConsoleWords& words) {
    const std::optional<int> isOn = Required(words, 1);
    if (!isOn) return {};
    // The comparison binds before the assignment, so the flag is stored and printed in one step.
    // Just 1 turns it on: "-camset 1" stores true, "-camset 0" and "-camset 2" store false. A word
    // that is no number leaves the flag as it was.
    return format("Set Camera Depend On Fog Weather {0}",
                  QSystem::instance()->state.camFogDepend = *isOn == 1);
}

// --- Scenes -----------------------------------------------------------------------------------------------

/// "ORIGIN TARGET": names or paths of two objects.
std::string CompleteObject(const ConsoleWords& words) {
    const Handle<SceneObject> origin = world().find(words[1]), target = world().find(words[2]);
    // Names the object that was not found. With the origin present the target must be missing, so
    // word 2 is named; if both are missing, the origin in word 1 is named.
    if (!origin || !target) return "There is no object " + words[origin ? 2 : 1];
    // Origin comes first and target second: the second typed object is the one that gets
    // completed.
    ToolCopyScript::Run(*origin, *target);
    return format("{0} has got what it lacked of {1}", words[2], words[1]);
}

// The constant is not read anywhere here; constructing it is what adds the commands. A handler
// left out of this table cannot be reached from the console.
const RegisterCommands kDisplayCommands = {{"-fps", ShowFrameRate},
                                           {"-hudfps", ShowFrameRateWindow},
                                           {"-fpsmonitor", ShowFrameMonitor},
                                           {"-opt", ShowPerformancePanel},
                                           {"-explorers", DrawExplorers},
                                           {"-log", ShowLogBoard},
                                           {"-logon", LogAll},
                                           {"-logoff", LogErrors},
                                           {"-dfx", LogOffers},
                                           {"-dfx2", KeepOffersOpen},
                                           {"-maplog", LogMap},
                                           {"-bundle_version", LogBundles},
                                           {"-memory", TellMemoryOnce},
                                           {"-tlw_memory", TellMemory},
                                           {"-freemem", TellFreeMemory},
                                           {"-lowmem", FeignLowMemory},
                                           {"-load_base_atlas", LoadLobbyPictures},
                                           {"-unload_atlas", UnloadLobbyPictures},
                                           {"-rbd", ReplaceBundle},
                                           {"-camset", SeeAsFarAsFog},
                                           {"-copyobject", CompleteObject}};

}  // namespace

}  // namespace QProject
