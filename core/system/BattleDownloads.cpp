/*
 * Works out which bundles the zombies of a battle need, fetches bundles and scenes in routines,
 * and keeps account of what they loaded. GetRovivuBunldeNeedDownload sorts the names into missing
 * and cached ones, and the download methods start routines that wait for one name after the other.
 * The set a screen has asked for, the bundles that sets have brought and the running scene
 * download live in the session state, not in the object. So they outlast a single call, and each
 * later call finds what an earlier one has started.
 */
#include "core/system/BattleDownloads.h"

#include <utility>

#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/missions/ConfigLoadScene.h"
#include "config/missions/ConfigMission.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/definitions/GameState.h"
#include "core/definitions/QDefine.h"
#include "core/system/QSystem.h"
#include "core/system/ServerLogin.h"
#include "core/system/SystemState.h"
#include "data/MissionList.h"
#include "engine/assets/Bundles.h"
#include "engine/session/Session.h"
#include "net/bundles/BundleUtil.h"
#include "net/bundles/DownloadManager.h"

namespace QProject {

// --- Zombies and sets of bundles --------------------------------------------------------------------------

namespace {

constexpr const char* kEquipment = "RovivuEquipment_New";
constexpr const char* kAnimators = "Z_Animator_Normal";  ///< of all zombies that come in bundles
constexpr const char* kBeacons = "Poly";
constexpr const char* kBeaconBattle = "C";

/// Bundles of a battle, each once.
struct Needed {
    List<std::string> missing, cached;

    /// What no server has would be waited for in vain: the battle goes on without it.
    void Add(const std::string& bundle) {
        // The device is asked first, so a cached bundle is listed even when IsBundleValid would
        // refuse it.
        const bool isHere = DownloadManager::IsBundleCached(bundle);
        if (!isHere && !DownloadManager::IsBundleValid(bundle)) return;
        List<std::string>& list = isHere ? cached : missing;
        // The shared bundles come in again with each zombie, so repeats are normal and are dropped
        // here.
        if (!list.contains(bundle)) list.add(bundle);
    }

    /// Zombies without a bundle ship with the game.
    void AddRovivu(const ConfigRovivu& zombies, int kind) {
        std::string bundle = zombies.GetBundleName(kind);
        // The name in the zombie table wins; the raid boss list is only a fallback for kinds that
        // have none there.
        const char* const ofRaidBoss = QDefine::CDN_ROVIVU_RAIDBOSS.find(RovivuModel(kind));
        if (bundle.empty() && ofRaidBoss) bundle = ofRaidBoss;
        if (bundle.empty()) return;
        Add(bundle);
        // Animators are needed only beside a zombie's own bundle, so a battle with none but
        // shipped zombies doesn't ask for them.
        Add(kAnimators);
    }
};

/// A set of bundles that a screen has asked for. There is one at a time.
struct BundleSet {
    Handle<SceneObject> owner;
    List<std::string> names;
    std::function<void(bool isComplete)> ended;
    RoutineHandle download;
};

BundleSet& Asked() {
    return sessionState<BundleSet>();
}

/// What the sets have brought.
struct MiscBundles {
    List<Handle<Bundle>> miscBundle;
};

// The list is taken by value: the routine goes on after its caller has returned, when a reference
// could be dangling.
Routine DownloadEach(List<std::string> names) {
    for (const std::string& name : names) co_await DownloadManager::WaitDownload(name);
}

Routine DownloadAsked() {
    bool isComplete = true;
    // A copy, because DownloadBundles may assign to the shared list while this routine is
    // suspended in the loop.
    const List<std::string> names = Asked().names;
    for (const std::string& name : names) {
        co_await DownloadManager::WaitDownload(name);
        const Handle<Bundle> bundle = DownloadManager::GetWWW(name);
        // One failure makes the whole set incomplete, but the rest is still fetched. Of three
        // names with the second failing, the first and third are kept and `ended` gets false.
        isComplete = isComplete && bundle;
        if (!bundle) continue;
        sessionState<MiscBundles>().miscBundle.add(bundle);
        BundleUtil::PushSkinBundleToList(name, bundle);
    }
    // The slot is emptied before the callback runs, so `ended` may ask for the next set at once
    // without being refused.
    const BundleSet set = std::exchange(Asked(), {});
    if (set.owner && set.ended) set.ended(isComplete);
}

}  // namespace

List<std::string> theme::BattleDownloads::GetRovivuBunldeNeedDownload(const Shared<BattleConfig>& battle,
                                                                      const Shared<ConfigMission>& missions,
                                                                      List<std::string>& cached,
                                                                      bool isFirst) {
    GetAllZbTypeInBattle(battle, missions, isFirst);
    Needed needed;
    const Shared<ConfigRovivu> zombies = ConfigManager::instance().configRovivu();
    for (const int id : missions->GetAllRovivuId(battle->missionID)) {
        const Shared<RovivuRecord> zombie = zombies->GetRovivuRecord(id);
        if (!zombie) continue;
        if (!zombie->EquipmentIDs.empty()) needed.Add(kEquipment);
        needed.AddRovivu(*zombies, zombie->rovivuType);
    }
    // A bossID of 0 means no boss. The boss is added apart from the mission's zombies; if it is
    // among them too, Add drops the repeat.
    const Shared<RovivuRecord> boss = battle->bossID ? zombies->GetRovivuRecord(battle->bossID) : nullptr;
    if (boss) needed.AddRovivu(*zombies, boss->rovivuType);
    if (battle->type == kBeaconBattle) needed.Add(kBeacons);
    // Whatever the caller had in `cached` is replaced, not added to.
    cached = std::move(needed.cached);
    return needed.missing;
}

void theme::BattleDownloads::GetAllZbTypeInBattle(const Shared<BattleConfig>& battle,
                                                  const Shared<ConfigMission>& missions, bool isFirst) {
    // Leaves before the list is cleared, so the kinds of the first battle survive the calls for
    // later ones.
    if (!isFirst) return;
    List<int> ids = missions->GetAllRovivuId(battle->missionID);
    // The boss goes to the front. With bossID 7 and zombies 3 and 5 of one kind, the ids are 7, 3,
    // 5 and the result is the boss's kind, then the other.
    if (battle->bossID != 0) ids.insert(0, battle->bossID);
    List<RovivuModel>& kinds = state.AllZbTypeInBattle;
    kinds.clear();
    for (const int id : ids) {
        const Shared<RovivuRecord> zombie = Tables().configRovivu()->GetRovivuRecord(id);
        if (zombie && !kinds.contains(RovivuModel(zombie->rovivuType)))
            kinds.add(RovivuModel(zombie->rovivuType));
    }
}

void theme::BattleDownloads::CollectZbTypesOfMainMission(int battleId) {
    // Cleared up front, so an unknown battle leaves an empty list and not the kinds of the one
    // before.
    state.AllZbTypeInBattle.clear();
    const Shared<BattleConfig> battle = system.missions.GetMainMissionBattleConfigById(battleId);
    const Shared<ConfigMission> missions = battle ? Tables().GetConfigMission(battle->SpawnV2) : nullptr;
    if (missions) GetAllZbTypeInBattle(battle, missions, true);
}

void theme::BattleDownloads::DownloadRovivuBundles(const List<std::string>& names) {
    system.start(DownloadEach(names));
}

void theme::BattleDownloads::DownloadBundles(const Handle<SceneObject>& owner, const List<std::string>& names,
                                             const std::function<void(bool isComplete)>& ended) {
    BundleSet& set = Asked();
    const bool isRunning = set.download.isRunning();
    // While {a, b} is running, a request for {a, b} only changes owner and callback, and the
    // earlier callback is dropped. A request for {c} gets false and changes nothing.
    if (isRunning && set.names != names) {
        if (ended) ended(false);
        return;
    }
    // Filled before the start, because DownloadAsked takes the names from here and not from a
    // parameter.
    set.owner = owner, set.names = names, set.ended = ended;
    if (!isRunning) set.download = system.start(DownloadAsked());
}

bool theme::BattleDownloads::IsDownloadingBundles() const {
    return Asked().download.isRunning();
}

void theme::BattleDownloads::GiveUpDownloadBundles() {
    // Bundles that had already arrived stay in the list for ClearMiscBundle.
    std::exchange(Asked(), {}).download.stop();
}

void theme::BattleDownloads::ClearMiscBundle() {
    // The list is emptied as it is taken, so no handle is closed twice and a second call finds
    // nothing to do.
    for (const Handle<Bundle>& bundle : std::exchange(sessionState<MiscBundles>().miscBundle, {}))
        bundles().close(bundle);
}

// --- Scenes of battles ------------------------------------------------------------------------------------

namespace {

struct SceneDownload {
    RoutineHandle running;
};

/// Scenes are large: only one of those that were downloaded stays in memory.
void FreeScenesBut(const std::string& sceneName) {
    List<std::string> scenes = DownloadManager::GetAllSceneBundles();
    // The keys are copied into a list of their own, which lets the loop remove entries from the
    // map.
    scenes.addRange(BundleUtil::cdnSceneInRam().keys());
    for (const std::string& other : scenes) {
        if (other == sceneName) continue;
        DownloadManager::FreeMemory(other);
        BundleUtil::cdnSceneInRam().remove(other);
    }
}

}  // namespace

void theme::BattleDownloads::LoadOrDownloadSceneFromMission(const std::string& bundleName) {
    // Only the latest start is remembered, and IsSceneOnItsWay answers for that one.
    sessionState<SceneDownload>().running = system.start(LoadOrDownloadScene(bundleName));
}

Routine theme::BattleDownloads::LoadOrDownloadScene(std::string sceneName) {
    // The others go before the download, so that two large scenes needn't be in memory together.
    FreeScenesBut(sceneName);
    co_await DownloadManager::WaitDownload(sceneName);
    if (DownloadManager::GetWWW(sceneName)) {
        BundleUtil::cdnSceneInRam().set(sceneName, true);
        co_return;
    }
    // The name is captured by copy: the network check may answer after this routine has ended.
    const std::function<void(bool)> ask = [this, sceneName](bool hasNetwork) {
        system.AskAfterSceneDownload(sceneName, hasNetwork);
    };
    system.login.QuickCheckNetworkShell(system.object(), ask);
}

bool theme::BattleDownloads::IsSceneOnItsWay() const {
    return sessionState<SceneDownload>().running.isRunning();
}

std::string theme::BattleDownloads::GetLocalSceneNameById(int sceneID) {
    switch (SceneID(sceneID)) {
        case SceneID::Hospital:
            return "EVR_Hospital_001";
        case SceneID::Bridge:
            return "EVR_Bridge_0001";
        case SceneID::Prison:
            return "EVR_Prison_001";
        case SceneID::Subway_Station:
            return "EVR_TrainStation_001";
        case SceneID::City_Corner:
            return "EVR_City Corner_001";
        default:
            return {};
    }
}

bool theme::BattleDownloads::IsCachedScene(int sceneID) const {
    const Shared<ConfigLoadScene> table = ConfigManager::instance().ConfigLoadScene();
    const auto row = table ? table->GetConfigBySceneID(sceneID) : nullptr;
    // A missing table, a missing row and an empty bundle name all count as a scene that needs no
    // download.
    return !row || row->BundleName.empty() || DownloadManager::IsBundleCached(row->BundleName);
}

}  // namespace QProject
