/*
 * Routes each request by path to the place that can answer it. While a bundle's file is being
 * read, lookups try that bundle and its parents before the built-in shelf; loadFrom asks open
 * bundles first and then falls back to the same route. ReadingFrom objects nest like the reads
 * themselves and keep track of the current shelf and the depth. Assets made in code are owned here
 * and found by address, not by path.
 */
#include "engine/assets/Assets.h"

#include <algorithm>

#include "engine/assets/AssetShelf.h"
#include "engine/assets/Bundle.h"
#include "engine/assets/Bundles.h"
#include "engine/assets/FileStore.h"
#include "engine/base/Error.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"

namespace engine {

namespace {

/// Longer chains of files that load each other are taken for a fault: each costs stack.
constexpr int kDeepestReading = 100;

/// "Assets/Resources/Rovivus/Walker/Z01.ending", as tables write it, means "Rovivus/Walker/Z01".
std::string_view builtInPath(std::string_view path) {
    constexpr std::string_view kProject = "Assets/";
    constexpr std::string_view kLoadable = "/Resources/";
    if (!path.starts_with(kProject)) return path;
    // The slash that ends "Assets/" may also open "/Resources/", so the search covers the whole
    // path. Without that folder only "Assets/" is cut: "Assets/Maps/One.txt" becomes "Maps/One".
    const std::size_t loadable = path.find(kLoadable);
    path.remove_prefix(loadable == path.npos ? kProject.size() : loadable + kLoadable.size());
    const std::size_t ending = lastPart(path).rfind('.');
    // For "Rovivus/Walker/Z01.ending" the length kept is 25 - 10 + 3 = 18, which leaves
    // "Rovivus/Walker/Z01".
    return ending == path.npos ? path : path.substr(0, path.size() - lastPart(path).size() + ending);
}

}  // namespace

const std::string& contentFolder() {
    return Session::current().profile().contentFolder;
}
std::string shippedFolder() {
    return contentFolder() + "/Shipped";
}

Assets::Assets()
    : builtIn_(
          std::make_unique<AssetShelf>(contentFolder(), std::make_unique<FolderFiles>(contentFolder()))) {}

Assets::~Assets() = default;

Object* Assets::load(const std::type_info& type, std::string_view path) {
    if (readingFrom_ && readingFrom_->bundle()) {
        if (Object* found = readingFrom_->bundle()->loadBeside(type, path)) return found;
    }
    return builtIn_->load(type, builtInPath(path));
}

std::optional<AssetFile> Assets::file(const std::type_info& type, std::string_view path) const {
    if (readingFrom_ && readingFrom_->bundle()) {
        if (std::optional<AssetFile> found = readingFrom_->bundle()->fileBeside(type, path)) return found;
    }
    return builtIn_->file(type, builtInPath(path));
}

Object* Assets::loadFrom(const std::type_info& type, std::string_view bundle, std::string_view path) {
    // With no bundle given, "Effects/EF_ChainLink" names the bundle "Effects". The path is still
    // passed on whole; the bundle falls back to its last part by itself.
    const std::string_view named = bundle.empty() ? path.substr(0, path.find('/')) : bundle;
    if (const Handle<Bundle> open = bundles().find(named)) {
        if (Object* found = open->load(type, path)) return found;
    }
    for (const Handle<Bundle>& open : bundles().all()) {
        if (Object* found = open->load(type, lastPart(path))) return found;
    }
    return load(type, path);
}

List<std::string> Assets::paths(const std::type_info& type, const std::string& folder) {
    return builtIn_->paths(type, folder);
}

void Assets::unload(Handle<Object> thing) {
    // Each owner is asked in turn and the first that has the thing ends it; the assets made in
    // code come last.
    if (!thing || builtIn_->unload(*thing) || bundles().unload(*thing)) return;
    const auto found =
        std::ranges::find(made_, &*thing, [](const auto& asset) -> Object* { return asset.get(); });
    if (found == made_.end()) return;
    std::unique_ptr<Asset> asset = std::move(*found);
    made_.erase(found);
    AssetShelf::drop(std::move(asset));
}

Asset& Assets::keep(std::unique_ptr<Asset> asset, std::string name) {
    asset->setName(std::move(name));
    // The reference stays good when the vector grows, because only the owning pointers move.
    return *made_.emplace_back(std::move(asset));
}

Assets::ReadingFrom::ReadingFrom(AssetShelf& shelf) : before_(assets().readingFrom_) {
    // Thrown before anything is changed: a constructor that throws gets no destructor call, so the
    // depth would otherwise stay too high.
    if (assets().readingDepth_ == kDeepestReading)
        throw FormatError("too many files in a row load each other");
    ++assets().readingDepth_;
    assets().readingFrom_ = &shelf;
}

Assets::ReadingFrom::~ReadingFrom() {
    --assets().readingDepth_;
    // Puts back the shelf of the enclosing read, or null after the outermost one, so these objects
    // must end in reverse order of their creation.
    assets().readingFrom_ = before_;
}

}  // namespace engine
