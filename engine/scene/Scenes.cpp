/*
 * Queues requested scenes and swaps them in at the start of a frame. A request finds and parses
 * its file at once, then waits in loads_. switchReady walks that queue in the order of asking,
 * builds what isn't held back and raises each finished load's ended event. Failed requests take
 * the same path, so callers hear of both outcomes in the same way. A restart is only a flag until
 * then.
 */
#include "engine/scene/Scenes.h"

#include <algorithm>
#include <optional>

#include "engine/assets/AssetShelf.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Bundles.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/scene/TreeReader.h"
#include "engine/time/Clock.h"

namespace engine {

DESCRIBE(SceneEntry) {
    FIELDS(number, name, file);
}

namespace {

constexpr float kProgressBeforeSwitch = 0.9f;

/// Scenes are no assets that one could hold: the line only makes their files known.
const AssetFormat kSceneFiles(typeid(Scene), {".scene.json"}, [](const AssetFile&) { return nullptr; });

// An entry with a path is looked up only there. Otherwise the bundles are asked in turn by the
// scene's name, and the first that has it wins.
std::optional<AssetFile> fileOf(const SceneEntry& entry) {
    if (!entry.file.empty()) return assets().file(typeid(Scene), entry.file);
    for (const Handle<Bundle>& bundle : bundles().all()) {
        if (std::optional<AssetFile> found = bundle->fileBeside(typeid(Scene), entry.name)) return found;
    }
    return std::nullopt;
}

/// The active scene goes last: until then it takes what the last callbacks may still create.
void removeAllScenes() {
    World& world = engine::world();
    for (Scene* scene : world.scenes()) {
        if (scene != &world.activeScene()) world.removeScene(*scene);
    }
    for (Scene* scene : world.scenes()) world.removeScene(*scene);
}

}  // namespace

struct SceneLoad::Content {
    SceneEntry entry;
    AssetFile file;
    Json json;
    Handle<Bundle> bundle;  ///< must stay open until the switch
};

Scenes::Scenes() = default;
Scenes::~Scenes() = default;

const List<SceneEntry>& Scenes::list() {
    // The flag is set before the file is read, so a missing or broken list is tried once and not
    // again at each load.
    if (std::exchange(isListRead_, true)) return list_;
    const std::optional<AssetFile> file = assets().builtIn().file(typeid(TextAsset), "scenes");
    if (file) {
        guarded(file->place(),
                [&] { valueTypeOf<List<SceneEntry>>().readJson(&list_, file->json(), nullptr); });
    }
    return list_;
}

std::shared_ptr<SceneLoad> Scenes::load(int number, SceneMode mode) {
    return load(list().find([&](const SceneEntry& entry) { return entry.number == number; }), mode);
}

std::shared_ptr<SceneLoad> Scenes::load(std::string_view name, SceneMode mode) {
    if (name.empty()) return load(nullptr, mode);
    // A name outside the list, say "Bonus", gets a makeshift entry with number -1 and no path,
    // which sends fileOf to the bundles. It may be a local because Content copies it.
    const SceneEntry* listed = list().find([&](const SceneEntry& entry) { return entry.name == name; });
    const SceneEntry unlisted{-1, std::string(name), {}};
    return load(listed ? listed : &unlisted, mode);
}

std::shared_ptr<SceneLoad> Scenes::load(const SceneEntry* entry, SceneMode mode) {
    const auto load = std::make_shared<SceneLoad>();
    load->mode_ = mode;
    // Queued before the file is known to exist: a failed load, too, must reach switchReady, which
    // raises its ended event outside this call.
    loads_.push_back(load);
    if (const std::optional<AssetFile> file = entry ? fileOf(*entry) : std::nullopt) {
        guarded(file->place(), [&] {
            load->content_ = std::make_shared<SceneLoad::Content>(
                SceneLoad::Content{*entry, *file, file->json(), file->shelf().bundle()});
        });
    }
    if (load->content_) {
        loadStarted.raise(current().number(), entry->number);
    } else {
        load->isDone_ = load->hasFailed_ = true;
        log::error("there is no scene \"" + (entry ? entry->name : std::string()) + "\"");
    }
    return load;
}

void Scenes::switchReady() {
    if (std::exchange(restartAsked_, false)) startAnew();
    // What handlers ask for meanwhile is ready in the next frame.
    for (const std::shared_ptr<SceneLoad>& load : std::vector(loads_)) {
        // A load that has already failed skips the switch and is only taken off and announced. One
        // that is held back stays queued at 0.9 and doesn't stop those behind it.
        if (!load->isDone_) {
            load->progress_ = kProgressBeforeSwitch;
            if (load->isHeldBack_) continue;
            switchTo(*load);
        }
        std::erase(loads_, load);
        load->ended.raise();
    }
}

void Scenes::switchTo(SceneLoad& load) {
    const std::shared_ptr<SceneLoad::Content> content = std::move(load.content_);
    // Id 0 stands for no bundle. Any other id with an empty handle means that the bundle is gone;
    // this is tested before the old scenes are removed, so they stay.
    if (content->bundle.id() != 0 && !content->bundle) {
        load.isDone_ = load.hasFailed_ = true;
        return log::error("the bundle of the scene \"" + content->entry.name + "\" was closed too early");
    }
    World& world = engine::world();
    if (load.mode_ == SceneMode::InPlace) removeAllScenes();
    Scene& before = world.activeScene();
    Scene& scene = world.addScene(content->entry.name, content->entry.number);
    world.beginBuilding();
    // The reader makes its objects in the active scene, so the new one must be active while its
    // file is read, even when Added restores the old one below.
    world.setActiveScene(scene);
    guarded(content->file.place(), [&] {
        TreeReader reader(TreeReader::Into::ActiveScene);
        reader.makeScene(content->file, std::move(content->json));
        reader.readFields();
    });
    if (load.mode_ == SceneMode::Added) world.setActiveScene(before);
    clock().sceneLoaded();
    world.endBuilding();
    load.progress_ = 1;
    load.isDone_ = true;
    loadEnded.raise(scene.number());
}

void Scenes::startAnew() {
    // Pending loads are only marked here; switchReady raises their ended events right after. Scene
    // 0 joins the same queue below, so its turn comes within the same call.
    for (const std::shared_ptr<SceneLoad>& load : loads_) load->isDone_ = load->hasFailed_ = true;
    removeAllScenes();
    World& world = engine::world();
    world.removeScene(world.persistentScene());
    world.setActiveScene(world.addScene("", -1));
    resetting.raise();
    load(0);
}

Scene& Scenes::current() const {
    return world().activeScene();
}

void Scenes::makeCurrent(Scene& loaded) {
    world().setActiveScene(loaded);
}

Scene* Scenes::find(int number) const {
    const std::vector<Scene*> loaded = world().scenes();
    const auto found = std::ranges::find(loaded, number, &Scene::number);
    return found == loaded.end() ? nullptr : *found;
}

Scene* Scenes::find(std::string_view name) const {
    const std::vector<Scene*> loaded = world().scenes();
    const auto found = std::ranges::find(loaded, name, &Scene::name);
    return found == loaded.end() ? nullptr : *found;
}

}  // namespace engine
