#pragma once

#include <cstdint>
#include <functional>
#include <initializer_list>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/assets/Asset.h"

namespace engine {

class AssetShelf;
class Json;

/// A file that is being read as an asset, from the content folder or out of a bundle.
class AssetFile {
public:
    AssetFile(AssetShelf& shelf, std::string path, std::string_view ending);

    /// Without the ending: "Sounds/Reload".
    std::string_view assetPath() const { return std::string_view(path_).substr(0, path_.size() - ending_); }
    std::string_view name() const;    ///< the last part of that
    std::string_view ending() const;  ///< ".wav"
    AssetShelf& shelf() const { return *shelf_; }
    std::string place() const;  ///< as error lines name it: "content/Sounds/Reload.wav"

    std::vector<std::uint8_t> bytes() const;
    std::string text() const;  ///< as UTF-8
    Json json() const;         ///< throws FormatError

private:
    AssetShelf* shelf_;
    std::string path_;
    std::size_t ending_;  ///< its length
};

/// How assets of one kind are read from files. Lives as long as the program; see AssetLoader.
class AssetFormat {
public:
    using Make = std::function<std::unique_ptr<Asset>(const AssetFile& file)>;
    using Fill = void (*)(Asset& asset, const AssetFile& file);

    AssetFormat(const std::type_info& kind, std::initializer_list<std::string_view> endings, Make make,
                Fill fill = nullptr);
    AssetFormat(const AssetFormat&) = delete;

    const std::type_info& kind() const { return kind_; }
    const std::vector<std::string_view>& endings() const { return endings_; }
    /// True when the files may hold what is asked for: the kind itself, or a data asset derived from it.
    bool mayHold(const std::type_info& wanted) const;

    /// The longest ending of any kind that the file name has; empty when no kind reads such files. So
    /// "Crate.template.json" is a template and no text.
    static std::string_view endingOf(std::string_view file);
    /// How to read a file when the type is wanted; null when it holds another.
    static const AssetFormat* find(std::string_view file, const std::type_info& wanted);
    static const AssetFormat* first() { return first_; }
    const AssetFormat* next() const { return next_; }

private:
    friend class AssetShelf;
    const std::type_info& kind_;
    std::vector<std::string_view> endings_;
    Make make_;
    Fill fill_;  ///< reads what may refer to other assets, when this one can be found by its path already
    const AssetFormat* next_;
    static inline const AssetFormat* first_ = nullptr;
};

/// Says how assets of a kind are read. One line beside the kind's code makes `load` find its files:
///
///     const AssetLoader kSoundFiles({".wav", ".ogg"}, readSound);  // std::unique_ptr<SoundClip>(const
///     AssetFile&)
///
/// The function throws FormatError for a file that it can't read; that is logged, and the load answers none.
template <class Kind>
class AssetLoader : public AssetFormat {
public:
    AssetLoader(std::initializer_list<std::string_view> endings,
                std::unique_ptr<Kind> (*read)(const AssetFile& file))
        : AssetFormat(typeid(Kind), endings, read) {}
};

}  // namespace engine
