#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/List.h"
#include "engine/object/Handle.h"

namespace engine {

class AssetFile;
class AssetShelf;

/// What ships with the program; only read. What must last lies in `device().saveFolder()`.
const std::string& contentFolder();
/// The part of it that is read by file name, not as assets: bundles and their list.
std::string shippedFolder();

/// Everything that is loaded by path: what lies in the content folder, and what open bundles hold.
///
/// A path has "/" between its parts, exact letter case and no file ending: "Prefab/Player/Player". Tables
/// also write "Assets/Resources/Prefab/Player/Player.ending" for the same. Missing or of another type gives
/// none and no error. Loading twice answers the same shared thing, until it is unloaded.
class Assets {
public:
    Assets();
    ~Assets();

    /// Built-in content only; see the short forms below. Null when there is none.
    Object* load(const std::type_info& type, std::string_view path);
    /// First the named bundle when it is open, then any open bundle by the last part of the path, then the
    /// built-in content. "Bundle/Asset" as a path names a bundle too.
    Object* loadFrom(const std::type_info& type, std::string_view bundle, std::string_view path);
    /// Paths of all built-in assets of a type below a folder, sorted by name.
    List<std::string> paths(const std::type_info& type, const std::string& folder);

    /// Its handles are missing from now on, those to a template's objects too. Harmless when missing.
    void unload(Handle<Object> thing);
    /// Nothing needs to be done: what is loaded by path is shared and stays until it is unloaded.
    void unloadUnused() {}
    /// Takes over an asset that was made in code.
    Asset& keep(std::unique_ptr<Asset> asset, std::string name);

    // --- For the readers of files -------------------------------------------------------------------------

    AssetShelf& builtIn() const { return *builtIn_; }
    /// The file that `load` would read.
    std::optional<AssetFile> file(const std::type_info& type, std::string_view path) const;

    /// While it lives, a file of that place is being read: what it names is looked for beside it first.
    class ReadingFrom {
    public:
        explicit ReadingFrom(AssetShelf& shelf);  ///< throws when files refer to each other too deeply
        ~ReadingFrom();
        ReadingFrom(const ReadingFrom&) = delete;

    private:
        AssetShelf* before_;
    };

private:
    std::unique_ptr<AssetShelf> builtIn_;
    std::vector<std::unique_ptr<Asset>> made_;
    AssetShelf* readingFrom_ = nullptr;
    int readingDepth_ = 0;
};

Assets& assets();

/// `load<SoundClip>("Sounds/Reload")`; templates load as SceneObject.
template <class Kind>
Handle<Kind> load(std::string_view path) {
    return static_cast<Kind*>(assets().load(typeid(Kind), path));
}

/// The same with bundles first: `loadFrom<SceneObject>("Skill_ChainLink", "Effects/EF_ChainLink")`. The name
/// of the bundle may be empty.
template <class Kind>
Handle<Kind> loadFrom(std::string_view bundle, std::string_view path) {
    return static_cast<Kind*>(assets().loadFrom(typeid(Kind), bundle, path));
}

/// All built-in assets of a kind below a folder, sorted by name.
template <class Kind>
List<Handle<Kind>> loadAll(const std::string& folder) {
    List<Handle<Kind>> all;
    for (const std::string& path : assets().paths(typeid(Kind), folder)) {
        if (const Handle<Kind> asset = load<Kind>(path)) all.add(asset);
    }
    return all;
}

/// An independent copy of the same name, of any kind that has a `copy()`. No original gives no copy.
template <class Kind>
Handle<Kind> copyOf(Handle<Kind> original) {
    return original ? static_cast<Kind*>(&assets().keep(original->copy(), original->name())) : nullptr;
}

}  // namespace engine
