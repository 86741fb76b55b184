#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Bundle.h"
#include "engine/assets/BundleCache.h"
#include "engine/assets/BundleServer.h"
#include "engine/base/List.h"
#include "engine/base/OrderedMap.h"

namespace engine {

/// What became of the wish for a bundle.
class BundleRequest {
public:
    const std::string& address() const { return address_; }
    bool isDone() const { return isDone_; }  ///< with the bundle or with an error
    int errorCode() const { return errorCode_; }
    const std::string& error() const { return error_; }  ///< empty unless it failed
    Handle<Bundle> bundle() const { return bundle_; }    ///< none until done, and once it was closed

private:
    friend class Bundles;
    void end(Handle<Bundle> bundle) { isDone_ = true, bundle_ = bundle; }
    void fail(int code, std::string error) { isDone_ = true, errorCode_ = code, error_ = std::move(error); }

    std::string address_;
    int version_ = 0;
    bool isDone_ = false;
    int errorCode_ = 0;
    std::string error_;
    Handle<Bundle> bundle_;
};

/// Packages of assets: open ones and those on their way. Names match with or without ending, whatever their
/// letter case and white space.
class Bundles {
public:
    Bundles();
    ~Bundles();

    // --- Open ones ----------------------------------------------------------------------------------------

    /// Opens a bundle of the cache, its parents first. One that is open is answered as it is; none when it is
    /// not in the cache, or broken.
    Handle<Bundle> open(std::string_view name);
    Handle<Bundle> openFile(const std::string& path);
    Handle<Bundle> open(std::string_view name, std::vector<std::uint8_t> file);

    Handle<Bundle> find(std::string_view name) const;  ///< an open one
    List<Handle<Bundle>> all() const;                  ///< open ones, in the order of opening

    enum class Loaded { Unload, Keep };
    /// Closes it for all who hold it. What was loaded from it goes too, or stays usable. Harmless when
    /// missing.
    void close(Handle<Bundle> bundle, Loaded loaded = Loaded::Unload);
    /// Ends a single thing that came from a bundle, open or closed; see `Assets::unload`.
    bool unload(const Object& thing);

    // --- On the disk and on their way ---------------------------------------------------------------------

    bool isCached(std::string_view name) { return cache_.has(name); }
    /// The same, but of a bundle that the server lists only its present version counts.
    bool isCurrent(const std::string& name);
    BundleCache& cache() { return cache_; }
    void setServer(BundleServer* server) { server_ = server; }

    static constexpr int kNoVersion = -1;  ///< not stored

    /// Opens a bundle from an address: from the cache when it holds the version, else downloaded and stored.
    /// Ends in the next frame at the earliest.
    std::shared_ptr<BundleRequest> request(const std::string& address, int version = kNoVersion);
    float progress(const BundleRequest& request) const;  ///< 0 to 1
    void stop(BundleRequest& request);                   ///< it then counts as failed

    /// The same by names, parents included. What runs already is joined, what failed is tried again. `done`
    /// gets 0 or the code of the first failure; it is dropped when the owner is gone.
    void download(const List<std::string>& names, Handle<Object> owner,
                  std::function<void(int errorCode)> done);
    /// The last request by that name, as often as asked; null before the first and when it was stopped.
    std::shared_ptr<BundleRequest> requested(std::string_view name) const;
    void stop(std::string_view name);

    float progress(const List<std::string>& names);               ///< by size; exactly 1 when all are there
    std::int64_t size(const List<std::string>& names);            ///< in bytes, parents included
    std::int64_t sizeToDownload(const List<std::string>& names);  ///< the same without what is cached
    List<std::string> withParents(const List<std::string>& names);

private:
    /// Somebody waits for several requests.
    struct Wish {
        std::vector<std::shared_ptr<BundleRequest>> requests;
        Handle<Object> owner;
        std::function<void(int errorCode)> done;
    };

    Handle<Bundle> openAt(std::string_view name, const std::string& path);
    Handle<Bundle> open(std::string_view name, const std::string& place, std::unique_ptr<FileStore> files);

    void serve(const std::shared_ptr<BundleRequest>& request);
    void arrived(BundleRequest& request, const BundleServer::Reply& reply);
    void grantWishes();
    const BundleFacts& facts(const std::string& name);

    std::vector<std::unique_ptr<Bundle>> open_;
    std::vector<std::unique_ptr<Bundle>> closed_;  ///< own what was kept when they were closed
    BundleCache cache_;
    BundleServer* server_ = nullptr;
    OrderedMap<std::string, std::shared_ptr<BundleRequest>> requested_;  ///< by plain name
    OrderedMap<std::string, BundleFacts> localFacts_;                    ///< by plain name
    std::vector<Wish> wishes_;
};

Bundles& bundles();

}  // namespace engine
