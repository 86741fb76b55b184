#pragma once

#include <optional>

#include "core/Game.h"
#include "core/PersistentSingleton.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Json.h"
#include "net/bundles/BundleList.h"

namespace QProject {

/// Keeps packs of newer pictures in the save folder, and puts them in the place of the built-in ones whose
/// names begin with "CDN@". The text "Config/CDN" says which pictures make a pack.
class CDNController : public PersistentSingleton<CDNController> {
public:
    std::string serverUrl;        ///< ends with "/"; set at the start
    Handle<TextAsset> buildInfo;  ///< may be set in the scene
    Json jsonInfo;

    void LoadInfos();  ///< reads `buildInfo` into `jsonInfo`

    /// Fetches those of its pictures that are missing or of another version. Once at a time for each pack.
    void downloadPack(const std::string& pack);
    float getDownloadingProgress(const std::string& pack) const { return packDownloading.get(pack, 1); }
    bool isDownloading() const { return !packDownloading.empty(); }

    void updateTextures();  ///< of all renderers, one in a frame
    bool isUpdating() const { return refresh.isRunning(); }

    /// "tex/guns/ak 47.png" below "tex/" is "guns_ak_47".
    static std::string GetResourceName(std::string_view path, std::string_view root);

    void started() override;

private:
    Routine CDNDownloadPack(std::string pack);
    Routine LoadVersions();
    Routine DownloadFile(CDNData file);
    static Routine CDNUpdateTextures();

    std::optional<List<CDNData>> data;               ///< the server's versions, once they have come
    OrderedMap<std::string, float> packDownloading;  ///< how far each is
    RoutineHandle refresh;
};

}  // namespace QProject
