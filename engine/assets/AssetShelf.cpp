/*
 * Turns a type and an exact path into a shared asset and owns it until it is unloaded. A load
 * walks the formats that may hold the type, answers from the map of loaded assets if it can, and
 * otherwise looks for a file and reads it. Assets are kept by path and format together. Both ways
 * of unloading take the asset out of the map before it is ended.
 */
#include "engine/assets/AssetShelf.h"

#include <algorithm>

#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/object/ClassInfo.h"
#include "engine/object/World.h"

namespace engine {

namespace {

/// True when the thing is of the type asked for, which for data assets may be a base of its class.
bool isOfType(const Object& thing, const std::type_info& kind, const std::type_info& wanted) {
    if (wanted == kind || typeid(thing) == wanted) return true;
    const ClassInfo* own = ClassInfo::find(typeid(thing));
    const ClassInfo* base = ClassInfo::find(wanted);
    return own && base && own->isOrDerivesFrom(*base);
}

}  // namespace

AssetShelf::AssetShelf(std::string name, std::unique_ptr<FileStore> files, Bundle* bundle)
    : name_(std::move(name)), files_(std::move(files)), bundle_(bundle) {}

Object* AssetShelf::load(const std::type_info& type, std::string_view path) {
    for (const AssetFormat* format = AssetFormat::first(); format; format = format->next()) {
        if (!format->mayHold(type)) continue;
        Object* thing = load(*format, path);
        // The first format that yields something decides: if the thing is of another type the
        // answer is null, and later formats aren't tried.
        if (thing) return isOfType(*thing, format->kind_, type) ? thing : nullptr;
    }
    return nullptr;
}

Object* AssetShelf::load(const AssetFormat& format, std::string_view path) {
    // The map is asked before the files, so what is loaded stays available after forgetFiles().
    if (const std::vector<Loaded>* known = loaded_.find(path)) {
        for (const Loaded& loaded : *known) {
            if (loaded.format == &format) return loaded.asset->loaded();
        }
    }
    const std::optional<AssetFile> found = file(format, path);
    return found ? read(format, *found) : nullptr;
}

std::optional<AssetFile> AssetShelf::file(const AssetFormat& format, std::string_view path) {
    if (!files_) return std::nullopt;
    for (const std::string_view ending : format.endings()) {
        std::string file(path);
        file += ending;
        // The second test rejects a file that belongs to a longer ending: "Crate.template" with
        // ".json" names an existing "Crate.template.json", but that file's ending is
        // ".template.json".
        if (files_->has(file) && AssetFormat::endingOf(file) == ending) {
            return AssetFile(*this, std::move(file), ending);
        }
    }
    return std::nullopt;
}

std::optional<AssetFile> AssetShelf::file(const std::type_info& type, std::string_view path) {
    for (const AssetFormat* format = AssetFormat::first(); format; format = format->next()) {
        if (!format->mayHold(type)) continue;
        if (std::optional<AssetFile> found = file(*format, path)) return found;
    }
    return std::nullopt;
}

Object* AssetShelf::read(const AssetFormat& format, const AssetFile& file) {
    Asset* asset = nullptr;
    guarded(file.place(), [&] {
        // Created inside the guarded call, since it throws when reads are nested too deeply. It
        // also makes whatever the reader loads be looked for beside this file first.
        const Assets::ReadingFrom here(*this);
        std::unique_ptr<Asset> made = format.make_(file);
        if (!made) return;
        asset = made.get();
        asset->path_ = file.assetPath();
        if (asset->name_.empty()) asset->name_ = file.name();
        std::vector<Loaded>* place = loaded_.find(asset->path_);
        if (!place) place = &loaded_.add(asset->path_, {});
        // Entered before fill_ runs, so that a file which refers back to this one finds it instead
        // of reading it again. `place` must not be used after fill_, because nested loads can add
        // to the map.
        place->push_back({&format, std::move(made)});
        if (format.fill_) format.fill_(*asset, file);
    });
    return asset ? asset->loaded() : nullptr;
}

List<std::string> AssetShelf::paths(const std::type_info& type, const std::string& folder) const {
    List<std::string> paths;
    if (!files_) return paths;
    for (const std::string& file : files_->list(folder)) {
        const std::size_t ending = AssetFormat::endingOf(file).size();
        if (AssetFormat::find(file, type)) paths.add(file.substr(0, file.size() - ending));
    }
    const auto name = [](const std::string& path) {
        return std::string_view(path).substr(path.rfind('/') + 1);
    };
    // Sorts by the last part alone, so "B/Axe" comes before "A/Box".
    paths.sort([&](const std::string& a, const std::string& b) { return name(a) < name(b); });
    return paths;
}

void AssetShelf::drop(std::unique_ptr<Asset> asset) {
    // The asset gets its call while it still counts as alive; only then is it marked, and the
    // world takes over the memory.
    asset->unloading();
    asset->markDestroyed();
    world().freeLater(std::move(asset));
}

bool AssetShelf::unload(const Object& thing) {
    for (const std::string& path : loaded_.keys()) {
        std::vector<Loaded>& here = loaded_.at(path);
        // Compares with what loaded() answers, since that is what callers hold; for a template it
        // isn't the asset itself.
        const auto found =
            std::ranges::find(here, &thing, [](const Loaded& one) { return one.asset->loaded(); });
        if (found == here.end()) continue;
        std::unique_ptr<Asset> asset = std::move(found->asset);
        here.erase(found);
        // This changes the map that the loop is walking, which works only because the function
        // returns right after.
        if (here.empty()) loaded_.remove(path);
        drop(std::move(asset));
        return true;
    }
    return false;
}

void AssetShelf::unloadAll() {
    // The map is emptied first, so nothing that unloading() sets off can find these assets or
    // disturb the loop.
    auto all = std::exchange(loaded_, {});
    for (auto& [path, here] : all) {
        for (Loaded& loaded : here) drop(std::move(loaded.asset));
    }
}

void AssetShelf::forgetFiles() {
    files_.reset();
    bundle_ = nullptr;
}

}  // namespace engine
