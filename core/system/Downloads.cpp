/*
 * Brings newer binary tables and the first bundles from the server during the start and puts into
 * use what arrived. The tables end in Process4BinaryController and the bundles in
 * Process4FirstBundleController; a failed download doesn't keep either chain from going on. The
 * bundles are shared through the slots of BundleUtil, which later steps test to choose between
 * downloaded and shipped content. The refresh of offers, payment and ads is a separate step,
 * guarded by a flag in the session state.
 */
#include "core/system/Downloads.h"

#include <utility>

#include "config/ConfigManager.h"
#include "config/abtest/ABTestManager.h"
#include "core/definitions/GameState.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SkinDownloads.h"
#include "core/system/SystemConstants.h"
#include "core/util/QUtil.h"
#include "data/Segments.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Bundle.h"
#include "engine/assets/Bundles.h"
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
#include "meta/offers/vendor/StreetVendorMng.h"
#include "meta/shop/PaymentController.h"
#include "net/bundles/BundleUtil.h"
#include "net/bundles/DownloadManager.h"
#include "services/ads/AdsController.h"
#include "services/analytics/FirebaseManager.h"
#include "ui/dialogs/PopupController.h"
#include "ui/dialogs/QMessageBox.h"

namespace QProject {

using Wrenkit::Vendors::FirebaseManager;

namespace {

// Lives in the session state, so the flag belongs to the session and not to one Downloads object.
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
    // The callback can stay empty, because the routine itself waits for the call and reads the
    // result from it afterwards.
    const WebCall call = web().send(std::move(request), *QSystem::instance(), [](const WebCall&) {});
    co_await call.done();
    FirebaseManager::CrashlyticsLog("tq9r: DownloadBinaryData");
    // On a failure or a timeout the slot keeps what it held. The processing below runs either way,
    // so the start goes on without an answer.
    if (call.result() == WebResult::Success) BundleUtil::binaryController() = call.bundle();
    QSystem::instance()->Process4BinaryController();
}

// The caller must have checked the first bundle, as it is dereferenced at once. The shipped tips
// are used when the bundle lacks the asset, not when its text is empty; with no text, nothing is
// passed on to the segments.
void LoadConfigRovivuTips() {
    Handle<TextAsset> tips = BundleUtil::firstBundle()->load<TextAsset>("ConfigRovivuLoadingTips");
    if (!tips) tips = load<TextAsset>("DataEvents/ConfigRovivuLoadingTips");
    if (tips && !tips->text().empty()) QSystem::instance()->segments.DoLoadCfRovivuTips(tips->text());
}

void ReadConfigBundleVersion() {
    std::string& current = QSystem::instance()->features.hb4ConfigBundleVersion;
    // Set first, so that a bundle without a version asset counts as "1" and doesn't keep the value
    // of an earlier read.
    current = "1";
    const Handle<TextAsset> version = BundleUtil::hb4ConfigBundle()->load<TextAsset>("version");
    if (version) current = Json::tryParse(version->text())["dataVersion"].asText();
}

/// One after the other. What can't come leaves the shipped content in use.
Routine DownloadFirstBundleController() {
    struct File {
        const char* name;
        const char* inLog;
        Handle<Bundle>* slot;
    };
    // The slots point at BundleUtil's own handles, so a store through them is seen by other users
    // of BundleUtil at once.
    const File files[] = {{"FirstBundle", "FIRST_BUNDLE", &BundleUtil::firstBundle()},
                          {"ABTest2024", "ABTEST2024 BUNDLE", &BundleUtil::abBundles2024()},
                          {"ConfigBundle", "BH4 BUNDLE", &BundleUtil::hb4ConfigBundle()}};
    for (const File& file : files) {
        co_await DownloadManager::WaitDownload(file.name);
        const Handle<Bundle> bundle = DownloadManager::GetWWW(file.name);
        // A file that didn't come leaves its slot as it was, and the loop still tries the next
        // one.
        if (!bundle) continue;
        *file.slot = bundle;
        log::info(format("## {0} LOADED/DOWNLOADED!", file.inLog));
    }
    QSystem::instance()->downloads.Process4FirstBundleController();
}

}  // namespace

void theme::Downloads::DownloadBinaryData() {
    // Without a server folder there is no address to ask. The processing step is then called
    // directly, since FetchBinaryController, which calls it otherwise, isn't started.
    if (DownloadManager::ServerFolder().empty()) return system.Process4BinaryController();
    system.start(FetchBinaryController());
}

void theme::Downloads::Wait4InitBundleManager() {
    if (!DownloadManager::ConfigLoaded()) DownloadManager::Init();
    // One empty slot is enough to start the routine, which then goes through the three files,
    // including those already in their slots.
    if (BundleUtil::firstBundle() && BundleUtil::abBundles2024() && BundleUtil::hb4ConfigBundle()) {
        Process4FirstBundleController();
    } else {
        system.start(DownloadFirstBundleController());
    }
}

void theme::Downloads::Process4FirstBundleController() {
    ABTestManager::CheckABTest();
    if (BundleUtil::firstBundle()) {
        EventStatics::LoadSomethingPrerequisites();
        // Done only with the first bundle in place; without it, this method unloads neither of the
        // two configs.
        ConfigManager::instance().UnloadStaticSelling();
        ConfigManager::instance().UnloadConfigList();
        LoadConfigRovivuTips();
    } else {
        EventStatics::LoadEffectList();
    }
    if (BundleUtil::hb4ConfigBundle()) ReadConfigBundleVersion();
    system.skinDownloads.DoDownloadSkinEarly();
    if (BundleUtil::firstBundle()) EventStatics::LoadCDNGuns();
    // Comes from the shipped folder, so it needs no download. A handle that is already set is
    // kept, and a second run doesn't open the file again.
    if (!BundleUtil::WeatherBundle())
        BundleUtil::WeatherBundle() = bundles().openFile(shippedFolder() + "/EnvironmentFx.qvobj");
}

void theme::Downloads::LoadLuckySpinnerConfig() {
    LuckySpinConfig::Load();
}

void theme::Downloads::RefreshAllGameConfigs() {
    bool& isDone = sessionState<ServicesRefreshed>().isDone;
    // The exchange returns the old value and sets the new one in a single step: the first call
    // gets false and goes on, later ones get true and leave. As the flag is set before the work, a
    // call made from within that work leaves too.
    if (std::exchange(isDone, true)) return;
    StreetVendorMng::ValidateAllConditions();
    PaymentController::Init();
    Init_Ads();
}

void theme::Downloads::Init_Ads() {
    guarded("--> Init ADS SDK", AdsController::InitSdk);
}

Routine theme::Downloads::OpenPopupAskRestartGameWhenCompleteLoadBundle(float delay) {
    constexpr int kTextRestart = 5524;
    co_await seconds(delay);
    while (system.gameCurState() != GameState::GAME_STATE_LOADING_MAP) co_await seconds(1);
    // Both lambdas hold this object, so it must outlive the popup's wait and the player's answer.
    const auto ask = [this] {
        QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextNotice),
                          QUtil::GetString(kTextRestart), [this] { system.DoPreApplicationQuit(); });
    };
    PopupController::Instance()->Push(ask, POPUP_NAME::RESTART_WHEN_COMPLETE_CDN,
                                      PopupController::POPUP_TYPE::MESSAGEBOX,
                                      PopupController::DISPLAY_TYPE::ANYWHERE);
}

}  // namespace QProject
