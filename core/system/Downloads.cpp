#include <utility>

#include "config/ConfigManager.h"
#include "config/abtest/ABTestManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/missions/ConfigLoadScene.h"
#include "config/missions/ConfigMission.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/definitions/QDefine.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Bundle.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Date.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "engine/web/Web.h"
#include "meta/events/EventStatics.h"
#include "meta/gifts/LuckySpinConfig.h"
#include "meta/offers/StreetVendorMng.h"
#include "meta/shop/PaymentController.h"
#include "net/bundles/BundleUtil.h"
#include "net/bundles/DownloadManager.h"
#include "services/ads/AdsController.h"
#include "services/analytics/FirebaseManager.h"

namespace QProject {

using Wrenkit::Vendors::FirebaseManager;

// --- Start-up ---------------------------------------------------------------------------------------------

namespace {

struct ServicesRefreshed {
    bool isDone = false;
};

/// Newer tables than the shipped ones. A silent server must not hold up the start.
Routine FetchBinaryController() {
    constexpr float kPatience = 7;  // seconds
    const std::string address = DownloadManager::ServerFolder() + "/gameConst_v2.qvobj";
    WebRequest request =
        WebRequest::get(format("{0}?t={1}", address, clock().now().ticks()));  // never a cached one
    request.timeLimit = kPatience;
    const WebCall call = web().send(std::move(request), *QSystem::instance(), [](const WebCall&) {});
    co_await call.done();
    FirebaseManager::CrashlyticsLog("tq9r: DownloadBinaryData");
    if (call.result() == WebResult::Success) BundleUtil::binaryController() = call.bundle();
    QSystem::instance()->Process4BinaryController();
}

void LoadConfigRovivuTips() {
    Handle<TextAsset> tips = BundleUtil::firstBundle()->load<TextAsset>("ConfigRovivuLoadingTips");
    if (!tips) tips = load<TextAsset>("DataEvents/ConfigRovivuLoadingTips");
    if (tips && !tips->text().empty()) QSystem::instance()->DoLoadCfRovivuTips(tips->text());
}

void UseFirstBundles() {
    ABTestManager::CheckABTest();
    if (BundleUtil::firstBundle()) {
        EventStatics::LoadSomethingPrerequisites();
        ConfigManager::instance().UnloadStaticSelling();
        ConfigManager::instance().UnloadConfigList();
        LoadConfigRovivuTips();
        EventStatics::LoadCDNGuns();
    }
    if (!BundleUtil::hb4ConfigBundle()) return;
    std::string& current = QSystem::instance()->features.hb4ConfigBundleVersion;
    current = "1";
    const Handle<TextAsset> version = BundleUtil::hb4ConfigBundle()->load<TextAsset>("version");
    if (version) current = Json::tryParse(version->text())["dataVersion"].asText();
}

/// One after the other. What can't come leaves the shipped content in use.
Routine FetchFirstBundles() {
    const std::pair<const char*, Handle<Bundle>*> files[] = {
        {"FirstBundle", &BundleUtil::firstBundle()},
        {"ABTest2024", &BundleUtil::abBundles2024()},
        {"ConfigBundle", &BundleUtil::hb4ConfigBundle()}};
    for (const auto& [name, place] : files) {
        co_await DownloadManager::WaitDownload(name);
        if (const Handle<Bundle> bundle = DownloadManager::GetWWW(name)) *place = bundle;
    }
    UseFirstBundles();
}

}  // namespace

void QSystem::DownloadBinaryData() {
    if (DownloadManager::ServerFolder().empty()) return Process4BinaryController();
    start(FetchBinaryController());
}

void QSystem::Wait4InitBundleManager() {
    if (!DownloadManager::ConfigLoaded()) DownloadManager::Init();
    if (BundleUtil::firstBundle() && BundleUtil::abBundles2024() && BundleUtil::hb4ConfigBundle()) {
        UseFirstBundles();
    } else {
        start(FetchFirstBundles());
    }
}

void QSystem::LoadLuckySpinnerConfig() {
    LuckySpinConfig::Load();
}

void QSystem::RefreshAllGameConfigs() {
    bool& isDone = sessionState<ServicesRefreshed>().isDone;
    if (std::exchange(isDone, true)) return;
    StreetVendorMng::ValidateAllConditions();
    PaymentController::Init();
    guarded("ads", AdsController::InitSdk);
}

void QSystem::DownloadSpriteBundle(const std::string& /*atlasName*/) {
    UNBUILT("QSystem.DownloadSpriteBundle");
}

void QSystem::RequestDownloadEquipedGun() {
    UNBUILT("QSystem.RequestDownloadEquipedGun");
}

// --- What a battle needs ----------------------------------------------------------------------------------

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
        const bool isHere = DownloadManager::IsBundleCached(bundle);
        if (!isHere && !DownloadManager::IsBundleValid(bundle)) return;
        List<std::string>& list = isHere ? cached : missing;
        if (!list.contains(bundle)) list.add(bundle);
    }

    /// Zombies without a bundle ship with the game.
    void AddRovivu(const ConfigRovivu& zombies, int kind) {
        std::string bundle = zombies.GetBundleName(kind);
        const char* const ofRaidBoss = QDefine::CDN_ROVIVU_RAIDBOSS.find(RovivuModel(kind));
        if (bundle.empty() && ofRaidBoss) bundle = ofRaidBoss;
        if (bundle.empty()) return;
        Add(bundle);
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

Routine DownloadAsked() {
    bool isComplete = true;
    const List<std::string> names = Asked().names;
    for (const std::string& name : names) {
        co_await DownloadManager::WaitDownload(name);
        isComplete = isComplete && DownloadManager::GetWWW(name);
    }
    const BundleSet set = std::exchange(Asked(), {});
    if (set.owner && set.ended) set.ended(isComplete);
}

}  // namespace

List<std::string> QSystem::GetRovivuBunldeNeedDownload(const Shared<BattleConfig>& battle,
                                                       const Shared<ConfigMission>& missions,
                                                       List<std::string>& cached) const {
    Needed needed;
    const Shared<ConfigRovivu> zombies = ConfigManager::instance().configRovivu();
    for (const int id : missions->GetAllRovivuId(battle->missionID)) {
        const Shared<RovivuRecord> zombie = zombies->GetRovivuRecord(id);
        if (!zombie) continue;
        if (!zombie->EquipmentIDs.empty()) needed.Add(kEquipment);
        needed.AddRovivu(*zombies, zombie->rovivuType);
    }
    const Shared<RovivuRecord> boss = battle->bossID ? zombies->GetRovivuRecord(battle->bossID) : nullptr;
    if (boss) needed.AddRovivu(*zombies, boss->rovivuType);
    if (battle->type == kBeaconBattle) needed.Add(kBeacons);
    cached = std::move(needed.cached);
    return needed.missing;
}

void QSystem::DownloadBundles(const Handle<SceneObject>& owner, const List<std::string>& names,
                              const std::function<void(bool isComplete)>& ended) {
    BundleSet& set = Asked();
    const bool isRunning = set.download.isRunning();
    if (isRunning && set.names != names) {
        if (ended) ended(false);
        return;
    }
    set.owner = owner, set.names = names, set.ended = ended;
    if (!isRunning) set.download = start(DownloadAsked());
}

bool QSystem::IsDownloadingBundles() const {
    return Asked().download.isRunning();
}

// --- Scenes of battles ------------------------------------------------------------------------------------

namespace {

struct SceneDownload {
    RoutineHandle running;
};

/// Scenes are large: only one of those that were downloaded stays in memory.
void FreeScenesBut(const std::string& sceneName) {
    for (const std::string& other : DownloadManager::GetAllSceneBundles()) {
        if (other != sceneName) DownloadManager::FreeMemory(other);
    }
}

}  // namespace

void QSystem::LoadOrDownloadSceneFromMission(const std::string& bundleName) {
    FreeScenesBut(bundleName);
    sessionState<SceneDownload>().running = start(DownloadScene(bundleName));
}

Routine QSystem::DownloadScene(std::string bundleName) {
    co_await DownloadManager::WaitDownload(bundleName);
    if (DownloadManager::GetWWW(bundleName)) co_return;
    const std::function<void(bool)> ask = [this, bundleName](bool hasNetwork) {
        AskAfterSceneDownload(bundleName, hasNetwork);
    };
    QuickCheckNetworkShell(object(), ask);
}

bool QSystem::IsSceneOnItsWay() const {
    return sessionState<SceneDownload>().running.isRunning();
}

bool QSystem::IsCachedScene(int sceneID) const {
    const Shared<ConfigLoadScene> table = ConfigManager::instance().ConfigLoadScene();
    const auto row = table ? table->GetConfigBySceneID(sceneID) : nullptr;
    return !row || row->BundleName.empty() || DownloadManager::IsBundleCached(row->BundleName);
}

}  // namespace QProject
