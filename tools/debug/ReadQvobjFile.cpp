/*
 * Opens one bundle from the shipped folder when the component starts, loads a single text from it
 * by name and writes that text to the log.
 */
#include "tools/debug/ReadQvobjFile.h"

#include "engine/assets/Assets.h"
#include "engine/assets/Bundles.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"

namespace QProject {

void ReadQvobjFile::started() {
    const std::string file = bundleName + ".qvobj";
    assetBundle = bundles().openFile(pathInside(shippedFolder(), file));
    // A bundle that didn't open leaves the text null, so both failures end in the same warning.
    const Handle<TextAsset> text = assetBundle ? assetBundle->load<TextAsset>(fileName) : nullptr;
    if (text) {
        log::error(text->text());
    } else {
        log::warning("There is no text \"" + fileName + "\" in the bundle " + file);
    }
}

DESCRIBE(ReadQvobjFile, Component) {
    FIELDS(bundleName, fileName);
}

}  // namespace QProject
