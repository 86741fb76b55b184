#include "tools/debug/ReadQvobjFile.h"

#include "engine/assets/Bundle.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "net/bundles/DownloadManager.h"

namespace QProject {

Routine ReadQvobjFile::Read() {
    const std::string file = bundleName + ".qvobj";
    co_await DownloadManager::WaitDownload(file);
    assetBundle = DownloadManager::GetWWW(file);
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
