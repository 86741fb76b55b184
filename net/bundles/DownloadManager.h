#pragma once

#include <functional>
#include <memory>

#include "core/EmptyOperations.h"
#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Bundle;
class WebBundleServer;
}  // namespace engine

namespace QProject {

/// Fetches bundles from the content server and keeps them open, each after those that it builds on. Names are
/// those of the files; their ending may be left out.
///
/// What lies in the content's folder "Bundles" is there without a server.
class DownloadManager : public Component, public empty::OfDownloadManager {
public:
    // --- Where bundles come from --------------------------------------------------------------------------

    /// In place of the content server; see ExpandAddress. Only before the manager is first used.
    static void SetManualUrl(const std::string& address);
    /// The whole address of a file; empty while there is no place to download from.
    static std::string formatUrl(const std::string& file);
    static const std::string& downloadmanagerUrl();  ///< the last such address

    // --- The server's list of bundles ---------------------------------------------------------------------

    /// Reads the list again, or joins who reads it already; `ended` is called in any case. Without it the
    /// first download reads the list.
    static void Init(const std::function<void()>& ended = {});
    static bool ConfigLoaded();
    /// Address of everything that the game downloads, in its present data version; empty without a server.
    static std::string ServerFolder();
    /// There was no network for the list: the copy that came with the game serves.
    static bool isFailToLoadOrDownloadBMData();

    static bool IsBundleValid(const std::string& file);  ///< the list names it
    static List<std::string> GetAllBundles();            ///< with endings
    static List<std::string> GetAllSceneBundles();       ///< without them
    struct BundleBuildState {
        std::string bundleName;
        int version = -1;
        std::int64_t size = -1;  ///< in bytes
    };
    static List<BundleBuildState> BuildStates();

    // --- Downloads ----------------------------------------------------------------------------------------

    static constexpr int kOwnPriority = -1;  ///< that of the list

    /// Joins a download that runs already. Of those that begin in one frame, the highest priority is the
    /// first; whoever asks again before that may change it.
    static RoutineHandle StartDownload(const std::string& file, int priority = kOwnPriority);
    /// Ends when the bundle is open, and also when it can't come; see GetWWW.
    static Routine WaitDownload(std::string file, int priority = kOwnPriority);
    static Handle<Bundle> GetWWW(const std::string& file);  ///< none until it has arrived
    static std::string GetError(const std::string& file);   ///< why it couldn't come
    static void StopDownload(const std::string& file);
    static void StopAll();
    static void DisposeWWW(const std::string& file);  ///< stops it, or closes it with all that it has brought
    /// Closes the bundle; what was loaded from it stays.
    static void FreeMemory(const std::string& file);

    static bool IsBundleCached(const std::string& file);  ///< it is on the device, in the present version
    static bool IsBundleCachedShort(const std::string& name) { return IsBundleCached(name); }
    static bool IsDownloadBundle(const std::string& file);
    static bool IsUrlRequested(const std::string& file);  ///< it is on its way, has come or can't come
    static int ProcessingCount();                         ///< bundles on their way; -1 before the first

    // What a player could fetch before he needs it: guns and their skins come when they are asked for, films
    // when they are watched.
    static bool IsPreDownload(const std::string& bundleName, const List<std::string>& excludeBundles = {});
    static List<std::string> GetAllBundleToDownload(const List<std::string>& excludeBundles = {});

    // --- How far they are, with the bundles that they build on --------------------------------------------

    static float ProgressOfBundles(const List<std::string>& files);              ///< 0 to 1
    static std::string GetDownloadBundleDetail(const List<std::string>& files);  ///< "2.50MB/4.00MB"
    static std::string bundleDownloadDetail();  ///< the same for the last ones whose progress was asked for
    static std::string GetTotalSize(const List<std::string>& files);  ///< "4.00MB"
    static std::string GetTotalSizeAll();                             ///< that is still missing

    ~DownloadManager() override;
    void late() override;
    void destroyed() override;

private:
    Routine LoadList();
    Routine TellWhenListed(std::function<void()> ended);
    bool TakeList(Handle<Bundle> file);
    void ReadList(Bundle& file);
    Routine Download(std::string name, int priority);
    Routine Fetch(std::string name, int priority);
    int PriorityOf(const std::string& name, int wish) const;

    /// Its download begins at the end of the frame.
    struct Waiting {
        std::string name;
        int priority = 0;
    };

    std::unique_ptr<WebBundleServer> server;  ///< none before there is a list
    List<std::string> bundleNames, sceneNames;
    OrderedMap<std::string, int> priorities;
    List<Waiting> waiting;
    std::string downloadRootUrl, lastAddress, lastDetail;
    int downloadRetryTime = 2;
    bool usesShippedList = false;  ///< since there was no network
    RoutineHandle listLoad;
    OrderedMap<std::string, RoutineHandle> downloads;  ///< running and ended ones, by plain name
};

}  // namespace QProject
