#include "engine/assets/Bundles.h"

#include <algorithm>
#include <filesystem>

#include "engine/assets/AssetShelf.h"
#include "engine/assets/Assets.h"
#include "engine/base/Error.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/device/Deliveries.h"
#include "engine/object/World.h"

namespace engine {

namespace {

constexpr int kFailed = -1;  ///< for failures that no server has a code for

std::int64_t sizeOf(const std::string& path) {
    if (!folderExists(path)) return std::int64_t(std::filesystem::file_size(path));
    std::int64_t size = 0;
    for (const std::string& file : listFiles(path, true)) size += sizeOf(path + "/" + file);
    return size;
}

std::unique_ptr<FileStore> filesAt(const std::string& path) {
    if (folderExists(path)) return std::make_unique<FolderFiles>(path);
    return unpackBundle(readBytes(path));
}

}  // namespace

Bundles::Bundles() = default;
Bundles::~Bundles() = default;

// --- Open ones --------------------------------------------------------------------------------------------

Handle<Bundle> Bundles::find(std::string_view name) const {
    const std::string wanted = plainBundleName(name);
    for (const auto& bundle : open_) {
        if (plainBundleName(bundle->name()) == wanted) return *bundle;
    }
    return nullptr;
}

List<Handle<Bundle>> Bundles::all() const {
    List<Handle<Bundle>> all;
    for (const auto& bundle : open_) all.add(*bundle);
    return all;
}

Handle<Bundle> Bundles::open(std::string_view name) {
    if (const Handle<Bundle> present = find(name)) return present;
    const BundleCache::File* file = cache_.find(name);
    return file ? openAt(file->name, file->path) : nullptr;
}

Handle<Bundle> Bundles::openFile(const std::string& path) {
    return fileExists(path) || folderExists(path) ? openAt(bundleNameIn(path), path) : nullptr;
}

Handle<Bundle> Bundles::openAt(std::string_view name, const std::string& path) {
    Handle<Bundle> bundle = find(name);
    if (!bundle) guarded(path, [&] { bundle = open(name, path, filesAt(path)); });
    return bundle;
}

Handle<Bundle> Bundles::open(std::string_view name, std::vector<std::uint8_t> file) {
    Handle<Bundle> bundle = find(name);
    const std::string place = std::string(name) + std::string(kBundleEnding);
    if (!bundle) guarded(place, [&] { bundle = open(name, place, unpackBundle(std::move(file))); });
    return bundle;
}

Handle<Bundle> Bundles::open(std::string_view name, const std::string& place,
                             std::unique_ptr<FileStore> files) {
    Bundle& bundle = *open_.emplace_back(new Bundle(std::string(name), place, std::move(files)));
    // This one counts as open already, so a circle of parents comes to an end.
    for (const std::string& parent : bundle.parents()) {
        if (!open(parent)) log::warning(place + ": the parent bundle \"" + parent + "\" is not there");
    }
    return bundle;
}

void Bundles::close(Handle<Bundle> handle, Loaded loaded) {
    if (!handle) return;
    const auto found = std::ranges::find(open_, handle.get(), &std::unique_ptr<Bundle>::get);
    std::unique_ptr<Bundle> bundle = std::move(*found);
    open_.erase(found);
    bundle->markDestroyed();
    if (loaded == Loaded::Unload) bundle->shelf_->unloadAll();
    bundle->shelf_->forgetFiles();
    if (loaded == Loaded::Unload) {
        world().freeLater(std::move(bundle));
    } else {
        closed_.push_back(std::move(bundle));
    }
}

bool Bundles::unload(const Object& thing) {
    const auto hasUnloaded = [&](const auto& bundle) { return bundle->shelf_->unload(thing); };
    return std::ranges::any_of(open_, hasUnloaded) || std::ranges::any_of(closed_, hasUnloaded);
}

// --- Requests ---------------------------------------------------------------------------------------------

std::shared_ptr<BundleRequest> Bundles::request(const std::string& address, int version) {
    auto request = std::make_shared<BundleRequest>();
    request->address_ = address;
    request->version_ = version;
    deliveries().answer(nullptr, [this, request] { serve(request); });
    return request;
}

void Bundles::serve(const std::shared_ptr<BundleRequest>& request) {
    if (request->isDone_) return;  // stopped
    const std::string_view name = bundleNameIn(request->address_);
    Handle<Bundle> bundle = find(name);
    if (const BundleCache::File* file = cache_.find(request->address_, request->version_); file && !bundle) {
        bundle = openAt(name, file->path);
    }
    if (bundle) {
        request->end(bundle);
    } else if (server_) {
        server_->fetch(request->address_,
                       [this, request](const BundleServer::Reply& reply) { arrived(*request, reply); });
    } else {
        request->fail(kFailed, "there is no server for bundles");
    }
}

void Bundles::arrived(BundleRequest& request, const BundleServer::Reply& reply) {
    if (request.isDone_) return;
    const std::string_view name = bundleNameIn(request.address_);
    const Handle<Bundle> bundle = reply.errorCode == 0 ? open(name, reply.bytes) : nullptr;
    if (reply.errorCode != 0) {
        request.fail(reply.errorCode, reply.error);
    } else if (!bundle) {
        request.fail(kFailed, "the answer holds no bundle");
    } else {
        request.end(bundle);
        if (request.version_ != kNoVersion) {
            guarded("storing a bundle",
                    [&] { cache_.store(request.address_, request.version_, reply.bytes); });
        }
        localFacts_.remove(plainBundleName(name));
    }
    grantWishes();
}

float Bundles::progress(const BundleRequest& request) const {
    if (request.isDone_) return 1;
    return server_ ? std::clamp(server_->progress(request.address_), 0.0f, 1.0f) : 0;
}

void Bundles::stop(BundleRequest& request) {
    if (request.isDone_) return;
    request.fail(kFailed, "stopped");
    if (server_) server_->stop(request.address_);
    deliveries().answer(nullptr, [this] { grantWishes(); });
}

void Bundles::grantWishes() {
    const auto isGranted = [](const Wish& wish) {
        return std::ranges::all_of(wish.requests, [](const auto& request) { return request->isDone(); });
    };
    // An answer may wish for more.
    for (auto wish = std::ranges::find_if(wishes_, isGranted); wish != wishes_.end();
         wish = std::ranges::find_if(wishes_, isGranted)) {
        const Wish granted = std::move(*wish);
        wishes_.erase(wish);
        if (granted.owner.id() != 0 && !granted.owner) continue;
        const auto failed = std::ranges::find_if(
            granted.requests, [](const auto& request) { return request->errorCode() != 0; });
        if (!granted.done) continue;
        guarded("bundle download",
                [&] { granted.done(failed == granted.requests.end() ? 0 : (*failed)->errorCode()); });
    }
}

// --- Downloads by name ------------------------------------------------------------------------------------

void Bundles::download(const List<std::string>& names, Handle<Object> owner,
                       std::function<void(int errorCode)> done) {
    Wish wish{{}, owner, std::move(done)};
    for (const std::string& name : withParents(names)) {
        std::shared_ptr<BundleRequest> request = requested(name);
        const bool isOfUse = request && (!request->isDone() || request->bundle());
        if (!isOfUse) {
            request = this->request(name + std::string(kBundleEnding), facts(name).version);
            requested_.set(plainBundleName(name), request);
        }
        wish.requests.push_back(request);
    }
    wishes_.push_back(std::move(wish));
    // In the next frame, behind what was just asked for: all may be there already.
    deliveries().answer(nullptr, [this] { grantWishes(); });
}

std::shared_ptr<BundleRequest> Bundles::requested(std::string_view name) const {
    return requested_.get(plainBundleName(name));
}

void Bundles::stop(std::string_view name) {
    const std::shared_ptr<BundleRequest> request = requested(name);
    if (!request || request->isDone()) return;
    requested_.remove(plainBundleName(name));
    stop(*request);
}

bool Bundles::isCurrent(const std::string& name) {
    const BundleFacts* listed = server_ ? server_->facts(name) : nullptr;
    if (!listed) return isCached(name);
    // A full disk may have kept nothing of what has arrived.
    const std::shared_ptr<BundleRequest> request = requested(name);
    const bool hasArrived = request && request->bundle() && request->version_ == listed->version;
    return hasArrived || cache_.find(name, listed->version);
}

const BundleFacts& Bundles::facts(const std::string& name) {
    if (server_) {
        if (const BundleFacts* listed = server_->facts(name)) return *listed;
    }
    const std::string plain = plainBundleName(name);
    if (const BundleFacts* known = localFacts_.find(plain)) return *known;
    BundleFacts facts;
    if (const BundleCache::File* file = cache_.find(name)) {
        guarded(file->path, [&] {
            facts = {sizeOf(file->path), file->version, parentsIn(*filesAt(file->path))};
        });
    }
    return localFacts_.set(plain, std::move(facts));
}

List<std::string> Bundles::withParents(const List<std::string>& names) {
    List<std::string> all;
    const auto add = [&](const List<std::string>& some) {
        for (const std::string& name : some) {
            const std::string plain = plainBundleName(name);
            const auto isSame = [&](const std::string& other) { return plainBundleName(other) == plain; };
            if (!all.find(isSame)) all.add(name);
        }
    };
    add(names);
    for (int i = 0; i < all.size(); ++i) {
        const Handle<Bundle> open = find(all[i]);
        add(List<std::string>(open ? open->parents() : facts(all[i]).parents));
    }
    return all;
}

float Bundles::progress(const List<std::string>& names) {
    double there = 0, total = 0;
    bool isAllThere = true;
    for (const std::string& name : withParents(names)) {
        const double size = double(facts(name).size);
        const std::shared_ptr<BundleRequest> request = requested(name);
        float share = isCurrent(name) || find(name) ? 1 : 0;
        if (share == 0 && request && !request->isDone()) share = progress(*request);
        isAllThere = isAllThere && share == 1;
        there += size * share;
        total += size;
    }
    return total > 0 ? float(there / total) : isAllThere;
}

std::int64_t Bundles::size(const List<std::string>& names) {
    std::int64_t size = 0;
    for (const std::string& name : withParents(names)) size += facts(name).size;
    return size;
}

std::int64_t Bundles::sizeToDownload(const List<std::string>& names) {
    std::int64_t size = 0;
    for (const std::string& name : withParents(names)) {
        if (!isCurrent(name)) size += facts(name).size;
    }
    return size;
}

}  // namespace engine
