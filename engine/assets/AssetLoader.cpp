/*
 * Decides which reader suits a content file and gives that reader the file's bytes, text or JSON.
 * Each format links itself into one program-wide list when it is constructed. A lookup first
 * settles the file's ending over all formats, then seeks a format that has this ending and suits
 * the wanted type. Contents are fetched through the shelf on each call and not kept.
 */
#include "engine/assets/AssetLoader.h"

#include <algorithm>

#include "engine/assets/AssetShelf.h"
#include "engine/assets/DataAsset.h"
#include "engine/base/Error.h"
#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/object/ClassInfo.h"

namespace engine {

AssetFile::AssetFile(AssetShelf& shelf, std::string path, std::string_view ending)
    : shelf_(&shelf), path_(std::move(path)), ending_(ending.size()) {}

std::string_view AssetFile::name() const {
    const std::string_view path = assetPath();
    // Without a slash rfind gives npos, and npos + 1 wraps to 0, which keeps the whole path.
    return path.substr(path.rfind('/') + 1);
}

std::string_view AssetFile::ending() const {
    return std::string_view(path_).substr(path_.size() - ending_);
}

std::string AssetFile::place() const {
    return shelf_->name() + "/" + path_;
}

std::vector<std::uint8_t> AssetFile::bytes() const {
    return shelf_->files().read(path_);
}

std::string AssetFile::text() const {
    const std::vector<std::uint8_t> all = bytes();
    return decodeText({reinterpret_cast<const char*>(all.data()), all.size()});
}

Json AssetFile::json() const {
    return Json::parse(text());
}

// Puts the format in front of the list, so the one constructed last is asked first. Nothing takes
// it out again, so it must outlive every lookup.
AssetFormat::AssetFormat(const std::type_info& kind, std::initializer_list<std::string_view> endings,
                         Make make, Fill fill)
    : kind_(kind), endings_(endings), make_(std::move(make)), fill_(fill), next_(first_) {
    first_ = this;
}

bool AssetFormat::mayHold(const std::type_info& wanted) const {
    if (wanted == kind_) return true;
    if (kind_ != typeid(DataAsset)) return false;
    // Files of data assets can also be asked for by a derived class; a wanted type without class
    // info doesn't match.
    const ClassInfo* info = ClassInfo::find(wanted);
    return info && info->isOrDerivesFrom(classOf<DataAsset>());
}

std::string_view AssetFormat::endingOf(std::string_view file) {
    std::string_view longest;
    for (const AssetFormat* format = first_; format; format = format->next_) {
        for (const std::string_view ending : format->endings_) {
            if (ending.size() > longest.size() && file.ends_with(ending)) longest = ending;
        }
    }
    return longest;
}

const AssetFormat* AssetFormat::find(std::string_view file, const std::type_info& wanted) {
    const std::string_view ending = endingOf(file);
    for (const AssetFormat* format = first_; format; format = format->next_) {
        if (format->mayHold(wanted) && std::ranges::count(format->endings_, ending) > 0) return format;
    }
    return nullptr;
}

}  // namespace engine
