#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/base/List.h"
#include "engine/object/Handle.h"

namespace engine {

class AssetFile;
class AssetShelf;
class FileStore;

/// An open package of assets; see Bundles.h. Letter case does not matter in its names. Once closed, handles
/// to it are missing.
class Bundle : public Object {
public:
    const std::string& name() const { return name_; }  ///< without ending
    const List<std::string>& parents() const { return parents_; }

    /// An asset by its bare name, its file name or its full path; none when absent or of another type.
    template <class Kind>
    Handle<Kind> load(std::string_view name) {
        return static_cast<Kind*>(load(typeid(Kind), name));
    }
    /// All assets of a kind, sorted by name.
    template <class Kind>
    List<Handle<Kind>> loadAll() {
        List<Handle<Kind>> all;
        for (Object* asset : loadAll(typeid(Kind))) all.add(static_cast<Kind*>(asset));
        return all;
    }
    Object* load(const std::type_info& type, std::string_view name);
    std::vector<Object*> loadAll(const std::type_info& type);

    bool contains(std::string_view name) const;
    List<std::string> names() const;  ///< bare names of everything in it, sorted by path

    // --- For the readers of files -------------------------------------------------------------------------

    AssetShelf& shelf() const { return *shelf_; }
    /// What a file of this bundle means by a path, here or in a parent bundle. Only a bare name or the full
    /// path counts, so that other paths go to the built-in content.
    Object* loadBeside(const std::type_info& type, std::string_view path);
    std::optional<AssetFile> fileBeside(const std::type_info& type, std::string_view path) const;

    ~Bundle() override;

private:
    friend class Bundles;
    Bundle(std::string name, std::string place, std::unique_ptr<FileStore> files);

    enum class Match { WholePath, LastPart };
    /// Path without ending of the asset that the name means, of any type for null; empty when there is none.
    std::string_view find(const std::type_info* type, std::string_view name, Match match) const;

    std::string name_;
    List<std::string> parents_;
    List<std::string> paths_;  ///< of all files
    std::unique_ptr<AssetShelf> shelf_;
};

/// Bundles whose assets this one uses. They stand in its file "bundle.json" as `{"parents": ["Common"]}`.
List<std::string> parentsIn(const FileStore& files);

/// Packs files into one: the letters "QVB1", the length of the index as 32 bits, the index as JSON
/// `{"files": [{"path": "Effects/Flame.template.json", "size": 120}, ...]}`, then the files' bytes one after
/// the other.
std::vector<std::uint8_t> packBundle(const FileStore& files);

/// The files in a packed bundle. Throws FormatError for bytes that are none.
std::unique_ptr<FileStore> unpackBundle(std::vector<std::uint8_t> bytes);

}  // namespace engine
