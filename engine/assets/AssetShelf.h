#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/AssetLoader.h"
#include "engine/assets/FileStore.h"
#include "engine/base/OrderedMap.h"

namespace engine {

class Bundle;

/// The assets of one place: the content folder or a bundle. It reads a file when its asset is first asked
/// for, and owns what came of it.
class AssetShelf {
public:
    /// `name` stands in front of the path in error lines.
    AssetShelf(std::string name, std::unique_ptr<FileStore> files, Bundle* bundle = nullptr);

    const std::string& name() const { return name_; }
    const FileStore& files() const { return *files_; }
    Bundle* bundle() const { return bundle_; }  ///< null for built-in content

    /// The asset of that type behind an exact path without ending. Null when there is none or its file is
    /// broken; the next call then tries anew.
    Object* load(const std::type_info& type, std::string_view path);
    /// Its file, unread.
    std::optional<AssetFile> file(const std::type_info& type, std::string_view path);
    /// Paths without ending of all assets of the type below a folder, sorted by name.
    List<std::string> paths(const std::type_info& type, const std::string& folder = {}) const;

    /// False when the thing came from elsewhere.
    bool unload(const Object& thing);
    void unloadAll();
    /// From here on only what is loaded already can be had.
    void forgetFiles();
    /// Ends an asset. Its handles test as missing at once; the memory stays until the end of the frame.
    static void drop(std::unique_ptr<Asset> asset);

private:
    struct Loaded {
        const AssetFormat* format;
        std::unique_ptr<Asset> asset;
    };

    std::optional<AssetFile> file(const AssetFormat& format, std::string_view path);
    Object* load(const AssetFormat& format, std::string_view path);
    Object* read(const AssetFormat& format, const AssetFile& file);

    std::string name_;
    std::unique_ptr<FileStore> files_;  ///< null when the bundle was closed
    Bundle* bundle_;
    /// By path; a text and a picture may share one.
    OrderedMap<std::string, std::vector<Loaded>> loaded_;
};

}  // namespace engine
