/*
 * Keeps the raw bytes of text-like files and decodes them anew at each call of `text`, so `bytes`
 * still returns them unchanged.
 */
#include "engine/assets/TextAsset.h"

#include "engine/assets/AssetLoader.h"
#include "engine/base/Files.h"

namespace engine {

namespace {

std::unique_ptr<TextAsset> readTextAsset(const AssetFile& file) {
    return std::make_unique<TextAsset>(file.bytes());
}
const AssetLoader kTextFiles({".txt", ".json", ".tsv", ".csv", ".xml", ".bytes"}, readTextAsset);

}  // namespace

std::string TextAsset::text() const {
    return decodeText({reinterpret_cast<const char*>(bytes_.data()), bytes_.size()});
}

}  // namespace engine
