/*
 * Provides named content bundles from the content server, the cache or the files shipped with the
 * game. Download queues a name; Update, run by the tick that Setup joins, starts DownloadOne for
 * it and drops the name once the bundle is settled. The first requests also start CheckServer,
 * which finds the server folder and then the list of versions; Update holds the queue back
 * meanwhile. The routines and the callers share a bundle's Phase: it says who may start a
 * download, when watchers stop, and, once set to None, that a running transfer has to end.
 */
#include "ui/framework/bundles/BundleSystem.h"

#include <cstdint>

#include "engine/assets/Assets.h"
#include "engine/assets/Bundles.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Error.h"
#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/settings/Settings.h"
#include "engine/time/Clock.h"
#include "engine/web/Web.h"
#include "ui/framework/SystemFrames.h"
#include "ui/framework/tables/ConfigGame.h"

namespace Wrenkit {

using engine::Json;
using engine::Routine;
using engine::WebCall;
using engine::WebRequest;
using engine::WebResult;

namespace {

constexpr float kRequestTimeout = 10;  ///< seconds for the version and the list
constexpr float kStallTimeout = 10;    ///< seconds of game time without a byte
constexpr const char* kVersionFile = "bundle_server_version";
constexpr const char* kKeptList = "crc32_cached";
constexpr const char* kManifestVersion = "BundleManifestVersion";
constexpr const char* kBuildVersion = "BundleBuildVersion";

Json BuiltIn(const char* name) {
    const engine::Handle<engine::TextAsset> text = engine::load<engine::TextAsset>(name);
    if (!text) throw engine::Error(std::string("the built-in text ") + name + " is missing");
    return Json::parse(text->text());
}

WebRequest Ask(std::string address) {
    WebRequest request = WebRequest::get(std::move(address));
    request.timeLimit = kRequestTimeout;
    return request;
}

std::string FileOf(const std::string& name) {
    return name + ConfigGame::Instance()->Bundle_Ext;
}

engine::Handle<engine::Bundle> OpenShipped(const std::string& name) {
    return engine::bundles().openFile(engine::pathInside(engine::shippedFolder(), FileOf(name)));
}

std::string NameOf(WebResult result) {
    switch (result) {
        case WebResult::Success:
            return "Success";
        case WebResult::ProtocolError:
            return "ProtocolError";
        default:
            return "ConnectionError";
    }
}

/// Failures are told by the bundle, so that the layer needs not log them.
WebCall Send(WebRequest request) {
    return engine::web().send(std::move(request), nullptr, [](const WebCall&) {});
}

}  // namespace

void BundleSystem::Setup() {
    SystemFrames::Instance()->Tick.add(engine::Handle<engine::Object>(this), [this] { Update(); });
}

bool BundleSystem::IsReady() const {
    return std::any_cast<bool>(readyProperty.Value());
}

// --- Bundles -----------------------------------------------------------------------------------------------

BundleSystem::Bundle BundleSystem::Known(const std::string& name) {
    const Bundle* known = bundles.find(name);
    // Answers a share, not a reference, so that a routine can go on with its bundle after
    // RemoveBundle has taken it out of the map.
    return known ? *known : bundles.add(name, Bundle::make(name));
}

DownloadBundle& BundleSystem::GetBundle(const std::string& name) {
    const Bundle bundle = Known(name);  // the map holds it on
    return *bundle;
}

DownloadBundle& BundleSystem::GetBundle(const std::string& name, const BundleHdr& header) {
    DownloadBundle& bundle = GetBundle(name);
    bundle.Hdr = header;
    return bundle;
}

DownloadBundle& BundleSystem::GetManifestBundle() {
    return GetBundle(ConfigGame::Instance()->BundleManifestName);
}

void BundleSystem::RemoveBundle(const std::string& name, bool unloadAll) {
    const Bundle* known = bundles.find(name);
    if (!known) return;
    engine::bundles().close((*known)->Value,
                            unloadAll ? engine::Bundles::Loaded::Unload : engine::Bundles::Loaded::Keep);
    (*known)->Phase = DownloadPhase::None;  // which stops its download
    queues.remove(name);
    // Last, because `known` points to the entry in the map.
    bundles.remove(name);
}

void BundleSystem::PrepareCachingFolder() {
    const std::string folder = engine::device().saveFolder() + "/TallowfenCached";
    engine::log::info("Cache folder: " + folder);
    engine::bundles().cache().storeIn(folder);
}

std::string BundleSystem::strimExt(std::string_view name) {
    // "configs.v2.bin" gives "configs". A name that begins with a point stays whole, as does one
    // without any: npos as the length takes everything.
    const std::size_t point = name.find('.');
    return std::string(point == 0 ? name : name.substr(0, point));
}

// --- Requests ----------------------------------------------------------------------------------------------

DownloadBundle& BundleSystem::Download(const std::string& name) {
    // Starts the check before the name is queued, so that Update does not begin the download until
    // the check is over.
    if (IsAutoCheck) CheckSystemReady();
    DownloadBundle& bundle = GetBundle(name);
    if (bundle.Value) return bundle;
    queues.add(name);
    // A failed bundle goes back into the queue here. A running one keeps its phase; otherwise
    // Update would start a second transfer for it. Asking twice adds no second entry, as the queue
    // is a set.
    if (!bundle.IsDownloading()) bundle.Phase = DownloadPhase::InQueue;
    return bundle;
}

void BundleSystem::Download(const std::string& name, Observer observer) {
    Download(name);
    SystemFrames::Instance()->start(Watch(Known(name), std::move(observer)));
}

Routine BundleSystem::Watch(Bundle bundle, Observer observer) {
    const auto tell = [&](float progress) {
        if (observer.OnNext) observer.OnNext(progress);
    };
    // Waits first, so the observer hears nothing before the end of the frame, even when the bundle
    // was loaded already.
    co_await engine::endOfFrame();
    while (bundle->IsQueued() || bundle->IsDownloading()) {
        tell(bundle->downloadProgress());
        co_await engine::endOfFrame();
    }
    // The phase has left the queue and the download, so the content decides how it ended. A last
    // progress of 1 comes before OnCompleted, since the loop may have ended on a smaller value.
    if (bundle->Value) {
        tell(1);
        if (observer.OnCompleted) observer.OnCompleted();
    } else if (observer.OnError) {
        observer.OnError(bundle->Error);
    }
}

BundleSystem::Observer BundleSystem::GetDebugLogger(const std::string& name) {
    // Progress runs from 0 to 1: 0.5 is logged as "50.000000%".
    constexpr float kPercent = 100;
    return {
        [name](float progress) { engine::log::info(name + "=" + std::to_string(progress * kPercent) + "%"); },
        [](const std::string& error) { engine::log::error(error); },
        [name] { engine::log::info(name + " Download done!!!!"); }};
}

void BundleSystem::Update() {
    // Names stay queued during the check, as its result sets the address and the versions that the
    // downloads use.
    if (isCheckingSystem) return;
    for (const std::string& name : queues.values()) {
        const Bundle bundle = Known(name);
        if (bundle->IsQueued()) {
            // Set before the routine starts: DownloadOne takes any other phase for a removal, and
            // the next tick would start the bundle again.
            bundle->Phase = DownloadPhase::Donwloading;
            SystemFrames::Instance()->start(DownloadOne(bundle));
        } else if (!bundle->IsDownloading()) {
            queues.remove(name);
        }
    }
}

// --- Transfer ----------------------------------------------------------------------------------------------

Routine BundleSystem::DownloadOne(Bundle bundle) {
    // A local bundle needs no server. Any other needs a list of checksums first, from the server
    // or kept from an earlier run, and fails at once without one.
    if (bundle->IsLocal()) {
        LoadShipped(*bundle);
    } else if (IsReady()) {
        std::string address = ConfigGame::Instance()->Url + "/" + FileOf(bundle->Name);
        co_await Transfer(bundle, std::move(address));
    } else {
        bundle->Error = "Can't connect to server.";
        bundle->ErrorCode = DownloadBundle::kNoServer;
    }
    if (!bundle->IsDownloading()) co_return;  // it was removed
    // The shipped copy stands in for a failed download, for bundles of this mode only. If it
    // opens, Succeed clears the error of the download; if not, "BundleNotFound" replaces it.
    if (!bundle->Value && bundle->Hdr.Mode == BundleMode::All) LoadShipped(*bundle);
    // Only now do Update and Watch see the end, so content and error have to be final before this
    // line.
    bundle->Phase = bundle->Value ? DownloadPhase::None : DownloadPhase::Fail;
}

namespace {

void Fail(DownloadBundle& bundle, std::int64_t code, const std::string& error) {
    bundle.ErrorCode = code;
    bundle.Error = error;
}

void Succeed(DownloadBundle& bundle, const engine::Handle<engine::Bundle>& value) {
    // An empty handle becomes a failure here, so callers can pass on whatever opening a file or
    // reading a reply gave them.
    if (!value) return Fail(bundle, DownloadBundle::kNoBundle, "BundleNotFound");
    bundle.Value = value;
    bundle._downloadProgress = 1;
    bundle.SetCachedVersion(bundle.Info.Item3);
    // Code 0 with an empty text wipes the error of an earlier attempt.
    Fail(bundle, 0, "");
}

}  // namespace

void BundleSystem::LoadShipped(DownloadBundle& bundle) {
    Succeed(bundle, OpenShipped(bundle.Name));
}

/// From the server, or from the cache when that holds the present version.
Routine BundleSystem::Transfer(Bundle bundle, std::string address) {
    engine::BundleCache& cache = engine::bundles().cache();
    const int version = int(bundle->Info.Item3);
    // Looked up by address and version together: a new version in the list misses the old file and
    // leads to a fresh download.
    if (const engine::BundleCache::File* kept = cache.find(address, version)) {
        Succeed(*bundle, engine::bundles().openFile(kept->path));
        if (bundle->Value) co_return;  // else the file is damaged, and is fetched anew
    }
    // Clears what a damaged cache file has just reported, so that the request starts without an
    // error.
    Fail(*bundle, 0, "");
    bundle->_downloadProgress = 0;
    WebRequest request = WebRequest::get(address);
    request.largestReply = engine::kLargestBundleReply;
    WebCall call = Send(std::move(request));
    std::int64_t received = 0;
    float stalled = 0;
    while (!call.isDone()) {
        co_await engine::endOfFrame();
        bundle->_downloadProgress = call.progress();
        // Adds up game time while the byte count stands still, and any new byte sets it back to 0.
        // At half a second per frame, the twentieth frame without a byte reaches the limit of 10.
        // A slow transfer that still moves is not stopped by this.
        stalled = call.bytesReceived() == received ? stalled + engine::clock().deltaTime() : 0;
        received = call.bytesReceived();
        // Two reasons to give up: the bundle was removed, or the transfer stalls. A call that
        // finished in this very frame no longer counts as stalled.
        if (!bundle->IsDownloading() || (!call.isDone() && stalled >= kStallTimeout)) {
            call.release();
            Fail(*bundle, DownloadBundle::kTimeout, "Download Timeout");
            co_return;
        }
    }
    if (call.result() != WebResult::Success) {
        Fail(*bundle, call.status(), call.error());
        co_return;
    }
    Succeed(*bundle, call.bundle());
    const bool isListed = version != engine::Bundles::kNoVersion;
    // Stores only a reply that opened as a bundle, and only under a listed version, as the lookup
    // above tells old files from new by that number.
    if (bundle->Value && isListed) cache.store(address, version, {call.bytes().begin(), call.bytes().end()});
}

// --- The server --------------------------------------------------------------------------------------------

void BundleSystem::CheckSystemReady() {
    // Does nothing once the server has answered or while a check runs. Offline it starts none, and
    // a later request tries again.
    if (cdnServer || isCheckingSystem || !engine::web().isReachable()) return;
    isCheckingSystem = true;
    SystemFrames::Instance()->start(CheckServer());
}

/// An error in a step ends that step alone, so that downloads never wait for a check that is over.
Routine BundleSystem::CheckServer() {
    // Has to come first: it sets the Url from which the list of checksums is then fetched.
    co_await FindVersion();
    co_await DownloadCrc32();
    isCheckingSystem = false;
}

void BundleSystem::ReadTables() {
    for (const auto& [name, header] : GetBundleConfig()) {
        DownloadBundle& bundle = GetBundle(name, header);
        if (NeedToClearCachedVersion) bundle.SetCachedVersion(0);
    }
    // The wish is carried out once; the versions are noted anew as bundles load.
    NeedToClearCachedVersion = false;
    dataVersion = BuiltIn("DataVersions")["dataVersion"].asText();
    engine::log::info("Data Ver: " + dataVersion);
    // Fills in the shipped versions but does not make the system ready; only DownloadCrc32 does
    // that.
    LoadCrc32Local();
}

/// The server's present folder stands in its version file.
Routine BundleSystem::FindVersion() {
    // An empty dataVersion marks the tables as unread, so later checks skip this.
    if (dataVersion.empty()) ReadTables();
    const engine::Handle<ConfigGame> config = ConfigGame::Instance();
    if (!config->UseBuildUrl || !engine::web().isReachable()) co_return;
    const std::string server = "https://" + ServerUrl + "/";
    // Url changes twice. With dataVersion "3" and a version file that says "41", it ends in "/3"
    // for the request below and in "/41" afterwards.
    config->Url = server + dataVersion;
    engine::log::info("Use CDN................. " + config->Url);

    // The time keeps caches on the way from answering.
    const std::int64_t now = engine::clock().now().ticks() / engine::Span::kPerSecond;
    std::string address = config->Url + "/" + kVersionFile + ".json?t=" + std::to_string(now);
    engine::log::info("Bundle Version URL: " + address);
    const WebCall call = Send(Ask(std::move(address)));
    co_await call.done();
    // An empty page does not count as an answer, so the shipped record is used and a later request
    // checks again.
    cdnServer = call.result() == WebResult::Success && !call.text().empty();

    const Json record = Json::tryParse(cdnServer ? call.text() : ShippedVersion());
    const std::string version = record["version"].asText();
    // Without a version Url stays at the data folder, and the list of checksums is looked for
    // there.
    if (version.empty()) {
        engine::log::warning("Bundle Error = " + NameOf(call.result()) + "|" + std::to_string(call.status()));
        co_return;
    }
    engine::log::info("Have Sever.................");
    engine::log::info("Bundle Ver: " + version);
    engine::log::info("Bundle Build: " + record["buildNumber"].asText());
    config->Url = server + version;
    engine::log::info("URL: " + config->Url);
}

/// The record that came with the game, in a bundle of its own; empty when there is none.
std::string BundleSystem::ShippedVersion() {
    // Closes what an earlier call opened before the same file is opened again.
    RemoveBundle(kVersionFile, true);
    DownloadBundle& bundle = GetBundle(kVersionFile);
    bundle.Value = OpenShipped(kVersionFile);
    if (!bundle.Value) return {};
    const engine::Handle<engine::TextAsset> text = bundle.Value->load<engine::TextAsset>(kVersionFile);
    return text ? text->text() : std::string();
}

// --- Tables ------------------------------------------------------------------------------------------------

Routine BundleSystem::DownloadCrc32() {
    std::string address = ConfigGame::Instance()->Url + "/crc32.txt";
    const WebCall call = Send(Ask(std::move(address)));
    co_await call.done();
    // A server may answer with an empty or broken page: the list of an earlier run is then the better one.
    bool isKnown = call.result() == WebResult::Success && ApplyCrc32(call.text());
    if (isKnown) {
        // Kept only after it was applied, so a broken page cannot replace the good list of an
        // earlier run.
        engine::settings().setText(kKeptList, call.text());
    } else {
        isKnown = ApplyCrc32(engine::settings().text(kKeptList));
    }
    // If neither list is usable, the property stays as it was; a failed later check does not take
    // readiness back.
    if (isKnown) readyProperty.SetValue(true);
}

void BundleSystem::LoadCrc32Local() {
    const std::string path = engine::shippedFolder() + "/crc32.txt";
    engine::log::info("crc32 url: " + path);
    if (engine::fileExists(path)) ApplyCrc32(engine::readText(path));
}

/// Takes over a list; false, and nothing is changed, when it is empty or none.
bool BundleSystem::ApplyCrc32(const std::string& list) {
    // Collected apart from the bundles, so that one bad entry rejects the whole list before any of
    // them is touched.
    engine::OrderedMap<std::string, BundleInfo> infos;
    const Json json = Json::tryParse(list);
    for (const auto& [name, entry] : json.members()) {
        std::uint64_t checksum = 0, version = 0;
        if (!entry["Item1"].read(checksum) || !entry["Item3"].read(version)) return false;
        // Checked before the casts below, which would quietly turn 4294967296 into 0.
        if (checksum > UINT32_MAX || version > UINT32_MAX) return false;
        infos.set(name, {std::uint32_t(checksum), entry["Item2"].asText(), std::uint32_t(version)});
    }
    // Makes a bundle for each name not known yet. Known ones that the list leaves out keep their
    // former Info.
    for (const auto& [name, info] : infos) GetBundle(name).Info = info;
    return !infos.empty();
}

const BundleSystem::Headers& BundleSystem::GetBundleConfig(bool reload) {
    if (!_bundleConfig.empty() && !reload) return _bundleConfig;
    // Filled aside, so that the table in use survives when the built-in text is missing and
    // BuiltIn throws.
    Headers headers;
    const Json json = BuiltIn("BundlesConfig");
    for (const auto& [name, entry] : json.members()) {
        headers.set(name, {std::int32_t(entry["Size"].asInteger()), BundleMode(entry["Mode"].asInteger())});
    }
    return _bundleConfig = std::move(headers);
}

// This and the three functions after it use the engine's settings alone, so they need no installed
// BundleSystem.
int BundleSystem::BundleManifestVersion() {
    return engine::settings().integer(kManifestVersion, 1);
}
void BundleSystem::SetBundleManifestVersion(int version) {
    engine::settings().setInteger(kManifestVersion, version);
}
int BundleSystem::BuildVersion() {
    return engine::settings().integer(kBuildVersion, 1);
}
void BundleSystem::SetBuildVersion(int version) {
    engine::settings().setInteger(kBuildVersion, version);
}

}  // namespace Wrenkit
