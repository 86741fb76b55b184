#include "engine/assets/ContentCheck.h"

#include "engine/assets/AssetShelf.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Bundles.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/TreeReader.h"

namespace engine {

namespace {

/// As templates, since nothing of the game must run.
void checkScene(const AssetFile& file) {
    TreeReader reader(TreeReader::Into::Templates);
    const std::vector<SceneObject*> roots = reader.makeScene(file, file.json());
    reader.readFields();
    for (SceneObject* root : roots) world().release(*root);
}

void checkFile(AssetShelf& shelf, const std::string& path) {
    const std::string_view ending = AssetFormat::endingOf(path);
    const AssetFile file(shelf, path, ending);
    if (ending.empty()) return;  // no asset: shaders and notes lie in the folder too
    guarded(file.place(), [&] {
        if (AssetFormat::find(path, typeid(Scene))) checkScene(file);
        if (ending == ".json") file.json();
    });
    for (const AssetFormat* format = AssetFormat::first(); format; format = format->next()) {
        if (AssetFormat::find(path, format->kind()) == format) shelf.load(format->kind(), file.assetPath());
    }
}

/// Bundles are folders or files of their own, see Bundles.h.
bool isInBundle(const std::string& path) {
    return path.find(kBundleEnding) != path.npos;
}

void checkBundle(const std::string& path) {
    const Handle<Bundle> bundle = bundles().openFile(path);
    if (!bundle) return;  // which was logged
    for (const std::string& file : bundle->shelf().files().list("")) checkFile(bundle->shelf(), file);
}

void checkSceneList() {
    for (const SceneEntry& entry : scenes().list()) {
        if (entry.file.empty() || assets().file(typeid(Scene), entry.file)) continue;
        log::error("scenes.json: " + entry.name + ": there is no scene file \"" + entry.file + "\"");
    }
}

}  // namespace

int checkContent() {
    const int before = log::theLog().count(Log::Level::Error);
    AssetShelf& content = assets().builtIn();
    if (content.files().list("").empty()) log::error("There is no content in \"" + content.name() + "\".");
    std::string lastBundle;
    for (const std::string& path : content.files().list("")) {
        if (!isInBundle(path)) {
            checkFile(content, path);
            continue;
        }
        const std::string bundle = path.substr(0, path.find(kBundleEnding) + kBundleEnding.size());
        if (bundle != std::exchange(lastBundle, bundle)) checkBundle(content.name() + "/" + bundle);
    }
    checkSceneList();
    for (const ContentCheck* one = ContentCheck::first_; one; one = one->next_)
        guarded("content check", one->check_);
    return log::theLog().count(Log::Level::Error) - before;
}

}  // namespace engine
