/*
 * Loads the list of bundles and downloads bundles by name, each after those it builds on. Init
 * runs LoadList, which hands the facts to a bundle server; that server exists only once a list has
 * been taken. StartDownload keeps one Download routine for each plain name, and Download waits for
 * the list and calls Fetch along the chain of parents. Fetch puts an entry into the waiting queue,
 * late() sends the queue off by priority, and Fetch goes on when its entry is gone and the request
 * has ended.
 */
#include "net/bundles/DownloadManager.h"

#include <algorithm>
#include <functional>
#include <utility>

#include "config/ConfigManager.h"
#include "config/bundles/ConfigDownload.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/PlayerPrefs.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Bundles.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/Single.h"
#include "engine/session/Session.h"
#include "engine/web/Web.h"
#include "engine/web/WebBundleServer.h"
#include "net/NetworkInfos.h"
#include "net/bundles/BMUrls.h"
#include "net/bundles/BundleList.h"
#include "ui/downloads/DownloadAllController.h"

namespace QProject {

DESCRIBE(DownloadManager, Component) {
    single(SingleLife::Persistent, SecondInstance::Ignored);
}

namespace {

constexpr const char* kListFile = "BM.data";
constexpr const char* kTimesRead = "BMDataVersion";  ///< how often the server's list was taken over
constexpr float kPatienceForList = 20;               ///< seconds

DownloadManager& It() {
    return *single<DownloadManager>();
}

std::string NameOf(const std::string& file) {
    return withoutWhiteSpace(bundleNameIn(file));
}

// Adds the ending without looking for one, so pass a bare name, as NameOf gives it.
std::string FileOf(const std::string& name) {
    return name + std::string(kBundleEnding);
}

List<std::string> NamesOf(const List<std::string>& files) {
    List<std::string> names;
    for (const std::string& file : files) names.add(NameOf(file));
    return names;
}

// Counts in decimal megabytes with two places: 2,500,000 bytes give "2.50MB".
std::string Megabytes(std::int64_t bytes) {
    constexpr double kBytesPerMegabyte = 1'000'000;
    return format("{0:F2}MB", double(bytes) / kBytesPerMegabyte);
}

std::string ReadText(Bundle& file, const char* name) {
    const Handle<TextAsset> text = file.load<TextAsset>(name);
    // The throw ends ReadList before it has changed anything, and TakeList then reports the list
    // as broken.
    return text ? text->text() : throw FormatError(std::string(name) + " is missing");
}

/// The server may have been given newer builds than its list tells; one that is here already is kept.
int NewestHere(const std::string& name, int version) {
    constexpr int kVersionsAhead = 4;
    // Tries the highest first: for version 7 it looks for 11, 10, 9 and 8, and falls back to 7.
    // Only a file of exactly that version counts.
    for (int newer = version + kVersionsAhead; newer > version; --newer) {
        const BundleCache::File* file = bundles().cache().find(FileOf(name), newer);
        if (file && file->version == newer) return newer;
    }
    return version;
}

/// These are never downloaded.
bool ShipsWithGame(const std::string& name) {
    const auto table = ConfigManager::instance().ConfigStreamingAssetsBundles();
    const auto row = table ? table->GetConfigById(FileOf(name)) : nullptr;
    return row && row->HighPriority;
}

}  // namespace

// Defined here because deleting through unique_ptr needs the complete WebBundleServer.
DownloadManager::~DownloadManager() = default;

void DownloadManager::destroyed() {
    // The bundles hold a plain pointer to the server, so they must let go of it before it is
    // deleted.
    if (server) bundles().setServer(nullptr);
    server = nullptr;
}

// --- Where bundles come from ------------------------------------------------------------------------------

namespace {

// Lives in the session and not in the manager, so that it can be set before the manager exists.
struct ManualUrl {
    std::string address;
};

/// Empty when there is neither a server nor a folder in its place.
std::string RootUrl() {
    // A manual address wins over the configured output, and that wins over the folder on the
    // content server.
    if (const std::string& manual = sessionState<ManualUrl>().address; !manual.empty())
        return ExpandAddress(manual);
    const std::string output = BMUrls::Read().Output();
    return output.empty() ? DownloadManager::ServerFolder() : output;
}

bool IsLocal(std::string_view address) {
    return address.starts_with("file://");
}

}  // namespace

void DownloadManager::SetManualUrl(const std::string& address) {
    // The root is read when the list is loaded, so an address that comes later could miss that
    // load.
    if (singleExists<DownloadManager>()) {
        return log::warning(
            "Cannot use SetManualUrl after accessed DownloadManager.Instance. "
            "Make sure call SetManualUrl before access to DownloadManager.Instance.");
    }
    sessionState<ManualUrl>().address = address;
}

std::string DownloadManager::formatUrl(const std::string& file) {
    DownloadManager& manager = It();
    if (manager.downloadRootUrl.empty()) return {};
    // A full address passes unchanged, anything else is put below the root. The result is also
    // remembered for downloadmanagerUrl. Without a root the function has already returned empty,
    // and the remembered address stays.
    return manager.lastAddress = contains(file, "://") ? file : manager.downloadRootUrl + "/" + file;
}

const std::string& DownloadManager::downloadmanagerUrl() {
    return It().lastAddress;
}

// --- The list ---------------------------------------------------------------------------------------------

void DownloadManager::Init(const std::function<void()>& ended) {
    DownloadManager& manager = It();
    // Calls during a load share it; a call after it has ended loads the list anew.
    if (!manager.listLoad.isRunning()) manager.listLoad = manager.start(manager.LoadList());
    if (ended) manager.start(manager.TellWhenListed(ended));
}

Routine DownloadManager::TellWhenListed(std::function<void()> ended) {
    // Waits for the end of the load, not for its success, so `ended` also runs when no list was
    // found.
    co_await listLoad;
    ended();
}

/// A server that is silent or sends nonsense must not keep the game waiting: the shipped list then serves.
Routine DownloadManager::LoadList() {
    downloadRootUrl = RootUrl();
    log::info("Download url : " + downloadRootUrl);
    const bool isLocal = IsLocal(downloadRootUrl);
    // Only a remote root needs the network; a local folder is read even when the web cannot be
    // reached.
    usesShippedList = !downloadRootUrl.empty() && !isLocal && !web().isReachable();
    bool isKnown = false;
    if (!downloadRootUrl.empty() && !usesShippedList) {
        WebRequest request = WebRequest::get(formatUrl(kListFile));
        request.mayReadFiles = isLocal;
        request.timeLimit = kPatienceForList;
        const WebCall call = web().send(std::move(request), *this, [](const WebCall&) {});
        co_await call.done();
        // An answer counts only if its list can be read. A reply with a broken list falls through
        // to the shipped one, just as a failed request does.
        isKnown = call.result() == WebResult::Success && TakeList(call.bundle());
        if (isKnown) {
            PlayerPrefs::SetInt(kTimesRead, PlayerPrefs::GetInt(kTimesRead) + 1);
        } else {
            log::warning("The server has no list of bundles: " + call.error());
        }
    }
    if (!isKnown) isKnown = TakeList(bundles().openFile(shippedFolder() + "/" + kListFile));
    if (!isKnown) log::error("There is no list of bundles");
}

/// False, and nothing is changed, when the list is broken.
bool DownloadManager::TakeList(Handle<Bundle> file) {
    bool isSound = false;
    guarded(kListFile, [&] {
        // The flag is set only when ReadList returns without throwing.
        if (file) ReadList(*file), isSound = true;
    });
    // The file is closed whether or not its list was sound; what is needed has been moved into the
    // manager by then.
    bundles().close(file);
    return isSound;
}

void DownloadManager::ReadList(Bundle& file) {
    // Everything that can be broken is parsed into a local list first. The members are replaced
    // only afterwards, so a bad file leaves the previous list in force.
    BundleList list = BundleList::Read(ReadText(file, "BuildStates"), ReadText(file, "BundleData"),
                                       ReadText(file, "BMConfiger"));
    // Must come before the facts go to the server: otherwise a newer build on the device would be
    // taken for outdated and fetched again.
    for (auto& [name, facts] : list.facts) facts.version = NewestHere(name, facts.version);
    bundleNames = std::move(list.names);
    sceneNames = std::move(list.scenes);
    priorities = std::move(list.priorities);
    downloadRetryTime = list.downloadRetryTime;
    // Made with the first sound list. Later loads only exchange its facts, so the pointer given to
    // the bundles stays good.
    if (!server) {
        server = std::make_unique<WebBundleServer>(downloadRootUrl, OrderedMap<std::string, BundleFacts>());
        bundles().setServer(server.get());
    }
    server->setList(std::move(list.facts));
}

bool DownloadManager::ConfigLoaded() {
    return bool(It().server);
}

std::string DownloadManager::ServerFolder() {
    const std::string& server = NetworkInfos::Settings().contentServer;
    // Empty without a content server, which leaves RootUrl empty and sends LoadList straight to
    // the shipped list.
    return server.empty() ? "" : server + "/" + QSystem::LoadVersion();
}

bool DownloadManager::isFailToLoadOrDownloadBMData() {
    return It().usesShippedList;
}

bool DownloadManager::IsBundleValid(const std::string& file) {
    const auto& server = It().server;
    // False for every name until a list has been taken.
    return server && server->facts(file);
}

List<std::string> DownloadManager::GetAllBundles() {
    List<std::string> files;
    for (const std::string& name : It().bundleNames) files.add(FileOf(name));
    return files;
}

List<DownloadManager::BundleBuildState> DownloadManager::BuildStates() {
    List<BundleBuildState> states;
    for (const std::string& name : It().bundleNames) {
        // The server needs no check: ReadList fills bundleNames and makes the server in one go, so
        // without a server the loop has nothing to visit.
        if (const BundleFacts* facts = It().server->facts(name))
            states.add({name, facts->version, facts->size});
    }
    return states;
}

List<std::string> DownloadManager::GetAllSceneBundles() {
    return It().sceneNames;
}

// --- Downloads --------------------------------------------------------------------------------------------

namespace {

/// The server has a newer one than the device: what is open may come from an older list, or with the game.
bool IsOutdated(const std::string& file) {
    return DownloadManager::IsBundleValid(file) && !DownloadManager::IsBundleCached(file);
}

/// Finds a bundle that waits, by any spelling of its name.
auto IsNamed(const std::string& file) {
    // The key is worked out once, when the test is made, and not for each entry compared.
    return [key = plainBundleName(file)](const auto& other) { return plainBundleName(other.name) == key; };
}

}  // namespace

RoutineHandle DownloadManager::StartDownload(const std::string& file, int priority) {
    DownloadManager& manager = It();
    const std::string key = plainBundleName(file);
    const RoutineHandle running = manager.downloads.get(key);
    // A bundle still in the queue takes over the new priority, even though its routine is already
    // running.
    if (Waiting* const asked = manager.waiting.find(IsNamed(file)))
        asked->priority = manager.PriorityOf(asked->name, priority);
    // Nothing new is started while a routine runs, or when the bundle is open and not outdated.
    // The handle returned may then be one that has ended.
    if (running.isRunning() || (bundles().find(key) && !IsOutdated(file))) return running;
    return manager.downloads.set(key, manager.start(manager.Download(NameOf(file), priority)));
}

Routine DownloadManager::WaitDownload(std::string file, int priority) {
    co_await StartDownload(file, priority);
}

int DownloadManager::PriorityOf(const std::string& name, int wish) const {
    // kOwnPriority stands for the priority from the list; any other wish is used as it is.
    return wish == kOwnPriority ? priorities.get(name) : wish;
}

/// Others may wait for a bundle, so those that it builds on keep their own priorities.
Routine DownloadManager::Download(std::string name, int priority) {
    // Starts a load only if no list has been taken and none is on its way. The wait below also
    // covers a reload in progress.
    if (!server && !listLoad.isRunning()) Init();
    co_await listLoad;
    // A bundle that the list does not know may still be used if the device has it.
    if (!IsBundleValid(name) && !IsBundleCached(name)) {
        log::info("--> download: Cannot download bundle [" + name + "]. It's not in the bundle config.");
        co_return;
    }
    const List<std::string> chain = bundles().withParents({name});
    // The bundle itself is at index 0 and what it builds on comes after it, so the walk goes
    // backwards: for A, B, C it fetches C, then B, then A. Only A gets the caller's priority.
    for (int i = chain.size() - 1; i >= 0; --i) co_await Fetch(chain[i], i == 0 ? priority : kOwnPriority);
}

void DownloadManager::late() {
    // The queue is emptied before anything is sent, which is the sign Fetch waits for; entries
    // added from here on go out in the next round.
    List<Waiting> next = std::exchange(waiting, {});
    // Highest first, and equal priorities keep the order in which they were asked for: 1, 5, 5
    // becomes 5, 5, 1 with the fives unswapped.
    std::ranges::stable_sort(next, std::greater(), &Waiting::priority);
    for (const Waiting& first : next) {
        log::info("--> download: request " + formatUrl(FileOf(first.name)));
        bundles().download({first.name}, nullptr, {});
    }
}

Routine DownloadManager::Fetch(std::string name, int priority) {
    // An open but outdated copy would satisfy the loop below at once, so it is closed first.
    // Objects loaded from it stay.
    if (IsOutdated(name)) FreeMemory(name);
    // Opened from the shipped folder; if that works, the loop finds the bundle open and downloads
    // nothing.
    if (ShipsWithGame(name)) bundles().openFile(pathInside(shippedFolder(), FileOf(name)));
    std::shared_ptr<BundleRequest> request;
    const std::function<bool()> hasBegun = [this, &name] { return !waiting.find(IsNamed(name)); };
    // Captures the variable by reference, because the request is assigned only later and anew for
    // each try. No request counts as ended, or the wait would never finish.
    const std::function<bool()> hasEnded = [&request] { return !request || request->isDone(); };
    // The first try is not a retry: a downloadRetryTime of 2 allows 3 tries. The loop also ends as
    // soon as the bundle is open, whoever opened it.
    for (int tries = 0; tries <= downloadRetryTime && !bundles().find(name); ++tries) {
        if (!DownloadAllController::IsDownloading()) DownloadAllController::ClearCache();
        const int wanted = PriorityOf(name, priority);
        if (Waiting* const asked = waiting.find(IsNamed(name))) {
            // The latest wish replaces the earlier one, even if it is lower.
            asked->priority = wanted;  // another one builds on it, too
        } else {
            waiting.add({name, wanted});
        }
        co_await until(hasBegun);
        // Looked up only after late() has sent the download; before that there would be no request
        // yet, or one from an earlier try.
        request = bundles().requested(name);
        co_await until(hasEnded);
    }
    if (!bundles().find(name)) {
        log::warning(format("Download {0} failed for {1} times. Error: {2}", name, downloadRetryTime + 1,
                            request ? request->error() : ""));
    }
}

Handle<Bundle> DownloadManager::GetWWW(const std::string& file) {
    return bundles().find(file);
}

void DownloadManager::StopDownload(const std::string& file) {
    DownloadManager& manager = It();
    // The routine is stopped first, because to a running Fetch the removed entry would look like a
    // download that has begun. Bundles that this one builds on are not stopped.
    manager.downloads.get(plainBundleName(file)).stop();
    manager.waiting.removeWhere(IsNamed(file));
    bundles().stop(file);
}

std::string DownloadManager::GetError(const std::string& file) {
    const std::shared_ptr<BundleRequest> request = bundles().requested(file);
    return request ? request->error() : "";
}

void DownloadManager::StopAll() {
    DownloadManager& manager = It();
    for (const std::string& name : manager.downloads.keys()) {
        // Downloads that have ended stay in the map, so only running ones are stopped.
        if (IsDownloadBundle(name)) StopDownload(name);
    }
    // What those build on was on its way without a download of its own.
    manager.waiting.clear();
    for (const std::string& name : manager.bundleNames) bundles().stop(name);
}

void DownloadManager::DisposeWWW(const std::string& file) {
    StopDownload(file);
    bundles().close(bundles().find(file));
    // Without the entry IsUrlRequested answers false again. StopDownload alone leaves it in place.
    It().downloads.remove(plainBundleName(file));
}

void DownloadManager::FreeMemory(const std::string& file) {
    // Closes the bundle but keeps the objects loaded from it, and leaves its download entry alone.
    bundles().close(bundles().find(file), Bundles::Loaded::Keep);
}

bool DownloadManager::IsBundleCached(const std::string& file) {
    const std::string name = NameOf(file);
    // The order matters. Shipped bundles count as cached without a look at the cache; listed ones
    // must be of the current version; for the rest, any version in the cache will do.
    if (ShipsWithGame(name)) return true;
    if (IsBundleValid(name)) return bundles().isCurrent(name);
    return bundles().cache().find(FileOf(name), Bundles::kNoVersion);
}

bool DownloadManager::IsDownloadBundle(const std::string& file) {
    return It().downloads.get(plainBundleName(file)).isRunning();
}

bool DownloadManager::IsUrlRequested(const std::string& file) {
    // True from the first request until DisposeWWW, even after the download has ended;
    // IsDownloadBundle tells whether it still runs.
    return It().downloads.contains(plainBundleName(file));
}

bool DownloadManager::IsPreDownload(const std::string& bundleName, const List<std::string>& excludeBundles) {
    // An excluded part matches anywhere in the name, not just at its beginning.
    const auto isIn = [&](const std::string& part) { return contains(bundleName, part); };
    if (std::ranges::any_of(excludeBundles, isIn)) return false;
    if (bundleName.starts_with("SkinVideo") || bundleName.starts_with("CardVideo")) return false;
    // A name whose gun part has a row in the item table is left out as well.
    return !ConfigManager::instance().configItem()->GetConfigByName(SkinKeyParts(bundleName).gun);
}

List<std::string> DownloadManager::GetAllBundleToDownload(const List<std::string>& excludeBundles) {
    List<std::string> files;
    for (const std::string& name : It().bundleNames) {
        if (IsPreDownload(name, excludeBundles) && !IsBundleCachedShort(name)) files.add(FileOf(name));
    }
    return files;
}

int DownloadManager::ProcessingCount() {
    const Handle<DownloadManager> manager = world().first<DownloadManager>();
    // -1 tells a missing manager from one with nothing to do, which gives 0.
    if (!manager) return -1;
    int count = 0;
    for (const auto& download : manager->downloads) count += download.value.isRunning();
    return count;
}

// --- How far they are -------------------------------------------------------------------------------------

namespace {

std::int64_t BytesDone(const List<std::string>& files) {
    const List<std::string> names = NamesOf(files);
    // Progress is a fraction of the whole set: 0.25 of 8,000,000 bytes gives 2,000,000. Doubles
    // are used because a float has only about seven digits, too few for large sets.
    return std::int64_t(double(bundles().progress(names)) * double(bundles().size(names)));
}

}  // namespace

float DownloadManager::ProgressOfBundles(const List<std::string>& files) {
    // Stored for bundleDownloadDetail, which therefore describes the set asked about last. Call
    // this function first and read the detail right after, as Download::UpdateProgress does.
    It().lastDetail = GetDownloadBundleDetail(files);
    if (const Handle<QSystem> system = QSystem::instance())
        system->state.downloadCDNCurrentProcess = BytesDone(files);
    return bundles().progress(NamesOf(files));
}

std::string DownloadManager::GetDownloadBundleDetail(const List<std::string>& files) {
    const std::int64_t size = bundles().size(NamesOf(files));
    // A set of unknown or no size gives an empty text instead of zeros; otherwise it reads like
    // "2.00MB/8.00MB".
    return size == 0 ? "" : Megabytes(BytesDone(files)) + "/" + Megabytes(size);
}

std::string DownloadManager::bundleDownloadDetail() {
    return It().lastDetail;
}

std::string DownloadManager::GetTotalSize(const List<std::string>& files) {
    // The size of the whole set, whatever part of it has already arrived.
    return Megabytes(bundles().size(NamesOf(files)));
}

std::string DownloadManager::GetTotalSizeAll() {
    return Megabytes(bundles().sizeToDownload(It().bundleNames));
}

}  // namespace QProject
