#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/base/List.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/OrderedSet.h"
#include "engine/base/Shared.h"
#include "engine/routine/Routine.h"
#include "ui/framework/Systems.h"
#include "ui/framework/bundles/DownloadBundle.h"
#include "ui/framework/context/Property.h"

namespace Wrenkit {

/// The framework's own content bundles by name. The built-in table "BundlesConfig" lists them, a list of
/// checksums on the content server says which version of each is the present one. They are asked for by name
/// and stay loaded: `Download("configs")`, then look at the bundle that it answers.
///
/// Who installs it sets `ServerUrl` first.
class BundleSystem : public ISystem {
public:
    static engine::Handle<BundleSystem> Instance() { return Systems::Find<BundleSystem>(); }

    void Setup() override;
    bool IsReady() const override;  ///< a list of checksums is known; it then stays so
    /// The same as a value to observe.
    Property& OnSystemReady() { return readyProperty; }

    std::string ServerUrl;    ///< host of the content server, without scheme
    bool IsAutoCheck = true;  ///< the first request looks for the server
    /// With the next check every bundle counts as never downloaded.
    bool NeedToClearCachedVersion = false;

    // --- Bundles -------------------------------------------------------------------------------------------

    /// The known one, or a new one without content. It stays until it is removed.
    DownloadBundle& GetBundle(const std::string& name);
    DownloadBundle& GetBundle(const std::string& name, const BundleHdr& header);
    DownloadBundle& GetManifestBundle();
    engine::List<engine::Shared<DownloadBundle>> GetDownloadBundles() const { return bundles.values(); }
    /// Forgets it, with its content. What was loaded from it stays usable unless `unloadAll` is set.
    void RemoveBundle(const std::string& name, bool unloadAll);

    // --- Downloads -----------------------------------------------------------------------------------------

    /// Wishes for a bundle; one that has failed is tried again. A loaded one is answered as it is.
    DownloadBundle& Download(const std::string& name);
    DownloadBundle& Download(const DownloadBundle& bundle) { return Download(bundle.Name); }

    struct Observer {
        std::function<void(float progress)> OnNext;  ///< in every frame
        std::function<void(const std::string& error)> OnError;
        std::function<void()> OnCompleted;
    };
    /// The same, and tells how it goes until it ends.
    void Download(const std::string& name, Observer observer);
    static Observer GetDebugLogger(const std::string& name);  ///< writes it all to the log

    void CheckSystemReady();  ///< looks for the server, unless it has answered already

    // --- Tables --------------------------------------------------------------------------------------------

    using Headers = engine::OrderedMap<std::string, BundleHdr>;
    const Headers& GetBundleConfig(bool reload = false);  ///< throws when the built-in table is missing
    void LoadCrc32Local();                                ///< takes over the shipped list of checksums

    static int BundleManifestVersion();  ///< stored, 1 at first
    static void SetBundleManifestVersion(int version);
    static int BuildVersion();  ///< the same
    static void SetBuildVersion(int version);

    /// Keeps downloads in a folder of their own from now on; those of before stay of use.
    void PrepareCachingFolder();

    static std::string strimExt(std::string_view name);  ///< without what follows the first point

private:
    using Bundle = engine::Shared<DownloadBundle>;

    Bundle Known(const std::string& name);
    void Update();
    engine::Routine CheckServer();
    engine::Routine FindVersion();
    engine::Routine DownloadCrc32();
    engine::Routine DownloadOne(Bundle bundle);
    engine::Routine Transfer(Bundle bundle, std::string address);
    engine::Routine Watch(Bundle bundle, Observer observer);
    void LoadShipped(DownloadBundle& bundle);
    void ReadTables();
    std::string ShippedVersion();
    bool ApplyCrc32(const std::string& list);

    engine::OrderedMap<std::string, Bundle> bundles;
    engine::OrderedSet<std::string> queues;  ///< names of those that are asked for and not settled yet
    Headers _bundleConfig;
    Property readyProperty{"BundleSystem.IsReady", DataTypeOf<bool>(), false};
    std::string dataVersion;  ///< folder of the server that holds the version file; empty until it is read
    bool isCheckingSystem = false;
    bool cdnServer = false;  ///< it has answered
};

}  // namespace Wrenkit
