/*
 * Loads and copies typed data assets. For a `.data.json` file the `class` entry picks the
 * described class to create, then a second step fills its fields and calls `enabled`.
 */
#include "engine/assets/DataAsset.h"

#include "engine/assets/AssetLoader.h"
#include "engine/assets/FileContext.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"

namespace engine {

DESCRIBE(DataAsset) {}

namespace {

constexpr std::string_view kClass = "class";

std::unique_ptr<Asset> makeDataAsset(const AssetFile& file) {
    const std::string name = file.json()[kClass].asText();
    const ClassInfo* info = ClassInfo::find(name);
    if (!info || !info->makeAsset) throw FormatError("\"" + name + "\" is no class of data assets");
    return info->makeAsset();
}

void readDataAsset(Asset& asset, const AssetFile& file) {
    const ClassInfo& info = requireClass(typeid(asset));
    const Json json = file.json();
    FileContext context(file.place());
    for (const auto& member : json.members()) {
        if (member.key == kClass) continue;
        // `dynamic_cast<void*>` yields the start of the whole object, which matches `info`, looked
        // up by the object's dynamic type.
        readMember(dynamic_cast<void*>(&asset), info, member.key, member.value, &context);
    }
    static_cast<DataAsset&>(asset).enabled();
}

const AssetFormat kDataFiles(typeid(DataAsset), {".data.json"}, makeDataAsset, readDataAsset);

}  // namespace

std::unique_ptr<Asset> DataAsset::copy() const {
    const ClassInfo& info = requireClass(typeid(*this));
    std::unique_ptr<Asset> copy = info.makeAsset();
    void* to = dynamic_cast<void*>(copy.get());
    const void* from = dynamic_cast<const void*>(this);
    // Goes over the described fields only, so a member that FIELDS leaves out keeps what
    // `makeAsset` gave it.
    for (const Field& field : info.fields) field.type->copy(field.in(to), field.in(from));
    return copy;
}

}  // namespace engine
