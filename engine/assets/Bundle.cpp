/*
 * Packs files into one block of bytes, reads them back, and finds assets in an open bundle by
 * loosely written names. A bundle lists its files once on opening; find() matches a name against
 * that list and gives the exact path, which the shelf needs to load the asset. Lookups on behalf
 * of a file being read go through the bundle and its parents and accept no mere match of the last
 * part when the path has folders.
 */
#include "engine/assets/Bundle.h"

#include <optional>

#include "engine/assets/AssetShelf.h"
#include "engine/assets/Bundles.h"
#include "engine/assets/FileStore.h"
#include "engine/base/ByteBuffer.h"
#include "engine/base/Error.h"
#include "engine/base/Json.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Text.h"

namespace engine {

// --- The packed file --------------------------------------------------------------------------------------

namespace {

constexpr std::string_view kMark = "QVB1";
const std::string kFactsFile = "bundle.json";

// Serves files out of one block in memory: the mark, the index size in four bytes, the index as
// JSON, then the contents back to back. The index holds only paths and sizes, so each start
// follows from the sizes before it.
class PackedFiles : public FileStore {
public:
    explicit PackedFiles(std::vector<std::uint8_t> bytes) : bytes_(std::move(bytes)) {
        ByteReader reader(bytes_);
        if (reader.remaining() < kMark.size() || reader.readText(kMark.size()) != kMark) {
            throw FormatError("this is no bundle");
        }
        const std::uint32_t indexSize = reader.read<std::uint32_t>();
        const Json index = Json::parse(reader.readText(indexSize));
        // With an index of 60 bytes the contents start at 4 + 4 + 60 = 68; files of 10 and 5 bytes
        // then lie at 68 and 78.
        std::size_t start = reader.position();
        for (const Json& file : index["files"].elements()) {
            const std::int64_t size = file["size"].asInteger();
            // The sign is tested before the cast, which would turn a negative size into a huge
            // one. Comparing with what is left avoids a sum that could overflow.
            if (size < 0 || std::size_t(size) > bytes_.size() - start) {
                throw FormatError("the bundle ends before its files do");
            }
            files_.set(file["path"].asText(), {start, std::size_t(size)});
            start += std::size_t(size);
        }
    }

    bool has(const std::string& path) const override { return files_.contains(path); }
    std::vector<std::uint8_t> read(const std::string& path) const override {
        const Piece* piece = files_.find(path);
        if (!piece) throw FileError("the bundle has no file \"" + path + "\"");
        // The constructor has checked that each piece lies within the bytes, so the range needs no
        // test here.
        const auto first = bytes_.begin() + std::ptrdiff_t(piece->start);
        return {first, first + std::ptrdiff_t(piece->size)};
    }
    List<std::string> list(const std::string& folder) const override {
        List<std::string> paths;
        for (const auto& file : files_) {
            // The added slash keeps the folder "Eff" from matching "Effects/Spark".
            if (folder.empty() || file.key.starts_with(folder + "/")) paths.add(file.key);
        }
        paths.sort();
        return paths;
    }

private:
    struct Piece {
        std::size_t start;
        std::size_t size;
    };
    std::vector<std::uint8_t> bytes_;
    OrderedMap<std::string, Piece> files_;
};

/// Without what follows the last point of the last part.
std::string_view withoutEnding(std::string_view path) {
    const std::size_t point = path.rfind('.');
    // A point in a folder's name is no ending, nor is one that opens the last part: "v1.2/Crate"
    // and "UI/.hidden" stay whole. Without a slash npos + 1 wraps to 0, so the same test holds.
    const bool isInLastPart = point != path.npos && point > path.rfind('/') + 1;
    return isInLastPart ? path.substr(0, point) : path;
}

/// The asset's path, however many points its file's ending has.
std::string_view assetPath(std::string_view file) {
    const std::string_view ending = AssetFormat::endingOf(file);
    return ending.empty() ? withoutEnding(file) : file.substr(0, file.size() - ending.size());
}

}  // namespace

std::vector<std::uint8_t> packBundle(const FileStore& files) {
    Json index = Json::array();
    ByteWriter content;
    for (const std::string& path : files.list("")) {
        const std::vector<std::uint8_t> bytes = files.read(path);
        index.add(Json::object().set("path", path).set("size", bytes.size()));
        // Contents must follow in the order of the index, because the reader derives each position
        // from the sizes.
        content.writeBytes(bytes);
    }
    const std::string text = Json::object().set("files", std::move(index)).write();
    ByteWriter packed;
    packed.writeBytes(kMark);
    packed.write(std::uint32_t(text.size()));
    packed.writeBytes(text);
    packed.writeBytes(content.bytes());
    return packed.bytes();
}

std::unique_ptr<FileStore> unpackBundle(std::vector<std::uint8_t> bytes) {
    return std::make_unique<PackedFiles>(std::move(bytes));
}

List<std::string> parentsIn(const FileStore& files) {
    List<std::string> parents;
    // The facts file is optional; a bundle without it has no parents.
    if (!files.has(kFactsFile)) return parents;
    const std::vector<std::uint8_t> bytes = files.read(kFactsFile);
    const Json facts = Json::parse({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
    for (const Json& parent : facts["parents"].elements()) parents.add(parent.asText());
    return parents;
}

// --- An open bundle ---------------------------------------------------------------------------------------

Bundle::Bundle(std::string name, std::string place, std::unique_ptr<FileStore> files)
    : name_(std::move(name)), parents_(parentsIn(*files)), paths_(files->list("")) {
    // The facts file describes the bundle and is no asset, so find(), contains() and names() must
    // not see it.
    paths_.remove(kFactsFile);
    // Moves the files away, so parents and paths have to be read from them before this.
    shelf_ = std::make_unique<AssetShelf>(std::move(place), std::move(files), this);
}

Bundle::~Bundle() = default;

// Tries the name as given and then without its ending, each against every file with and without
// ending, ignoring case. A name without a slash is compared by last parts even when the whole path
// is asked for. The answer is a view into `paths_` in the file's own letter case, or empty.
std::string_view Bundle::find(const std::type_info* type, std::string_view name, Match match) const {
    const bool lastPartCounts = match == Match::LastPart || name.find('/') == name.npos;
    const auto seen = [&](std::string_view path) { return lastPartCounts ? lastPart(path) : path; };
    for (const std::string_view wanted : {seen(name), withoutEnding(seen(name))}) {
        for (const std::string& file : paths_) {
            const std::string_view path = assetPath(file);
            if (!equalsIgnoringCase(seen(path), wanted) && !equalsIgnoringCase(seen(file), wanted)) continue;
            // A file of another type doesn't end the search, since a text and a picture may share
            // a name.
            if (!type || AssetFormat::find(file, *type)) return path;
        }
    }
    return {};
}

Object* Bundle::load(const std::type_info& type, std::string_view name) {
    std::string_view path = find(&type, name, Match::WholePath);
    // With a file "UI/Icon.png", the name "Old/icon.tga" fails as a whole path, but its last part
    // without ending matches, so "UI/Icon" is loaded.
    if (path.empty()) path = find(&type, name, Match::LastPart);
    return path.empty() ? nullptr : shelf_->load(type, path);
}

std::vector<Object*> Bundle::loadAll(const std::type_info& type) {
    std::vector<Object*> all;
    for (const std::string& path : shelf_->paths(type)) {
        if (Object* asset = shelf_->load(type, path)) all.push_back(asset);
    }
    return all;
}

bool Bundle::contains(std::string_view name) const {
    // Without a type any listed file counts, even one that no format reads.
    return !find(nullptr, name, Match::WholePath).empty() || !find(nullptr, name, Match::LastPart).empty();
}

List<std::string> Bundle::names() const {
    List<std::string> names;
    for (const std::string& file : paths_) names.add(std::string(lastPart(assetPath(file))));
    return names;
}

Object* Bundle::loadBeside(const std::type_info& type, std::string_view path) {
    const std::optional<AssetFile> file = fileBeside(type, path);
    // The file may lie in a parent, so the load goes to the shelf that the file came from and not
    // to this bundle's own.
    return file ? file->shelf().load(type, file->assetPath()) : nullptr;
}

std::optional<AssetFile> Bundle::fileBeside(const std::type_info& type, std::string_view path) const {
    for (const std::string& name : bundles().withParents({name_})) {
        const Handle<Bundle> bundle = bundles().find(name);
        // Bundles that aren't open are passed over; the first open one with a match decides.
        if (!bundle) continue;
        const std::string_view own = bundle->find(&type, path, Match::WholePath);
        if (!own.empty()) return bundle->shelf_->file(type, own);
    }
    return std::nullopt;
}

}  // namespace engine
