#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/List.h"

namespace engine {

class Scene;

/// What happens to the scenes that are there when another one is loaded.
enum class SceneMode {
    InPlace,  ///< all their objects end, except the persistent ones
    Added,    ///< they stay, side by side with the new one
};

/// A scene on its way in. It is there in the next frame, unless it is held back.
class SceneLoad {
public:
    float progress() const { return progress_; }      ///< 0 to 0.9 before the switch, then 1
    bool isDone() const { return isDone_; }           ///< its objects exist, or it has failed
    bool hasFailed() const { return hasFailed_; }     ///< there is no such scene, or its file is broken
    void holdBack(bool held) { isHeldBack_ = held; }  ///< the old scenes go on meanwhile

    Event<> ended;  ///< once, failed or not; never inside the call that asked for the load

private:
    friend class Scenes;
    struct Content;

    std::shared_ptr<Content> content_;  ///< of the file, until the switch
    SceneMode mode_ = SceneMode::InPlace;
    float progress_ = 0;
    bool isDone_ = false;
    bool hasFailed_ = false;
    bool isHeldBack_ = false;
};

/// One line of the list of scenes.
struct SceneEntry {
    int number = -1;
    std::string name;
    std::string file;  ///< path of its asset; empty: the scene comes out of an open bundle
};

/// Loads and switches scenes. Their list is the content's file "scenes.json":
/// `[{"number": 0, "name": "Splash", "file": "Scenes/Splash"}, ...]`.
///
/// At the switch, within one frame: the old objects end, the new ones are made, `created`, `enabled`,
/// `loadEnded`, `started`.
class Scenes {
public:
    Scenes();
    ~Scenes();

    std::shared_ptr<SceneLoad> load(int number, SceneMode mode = SceneMode::InPlace);
    /// Also a scene that only an open bundle knows; its number is -1.
    std::shared_ptr<SceneLoad> load(std::string_view name, SceneMode mode = SceneMode::InPlace);

    /// Inside `load`, while the old objects live: numbers of the scene left and of the one to come.
    Event<int, int> loadStarted;
    Event<int> loadEnded;

    /// The active one: new root objects and the ambient light belong to it. Changes at the switch only.
    Scene& current() const;
    void makeCurrent(Scene& loaded);
    Scene* find(int number) const;  ///< a loaded one; null when it isn't
    Scene* find(std::string_view name) const;

    const List<SceneEntry>& list();

    /// Starts the game anew in the next frame: all objects end, persistent ones too; then `resetting` clears
    /// what must not outlive them, and scene 0 is loaded. Everything else stays.
    void restart() { restartAsked_ = true; }
    Event<> resetting;

    /// Called by the session at the start of each frame.
    void switchReady();

private:
    std::shared_ptr<SceneLoad> load(const SceneEntry* entry, SceneMode mode);
    void switchTo(SceneLoad& load);
    void startAnew();

    List<SceneEntry> list_;
    bool isListRead_ = false;
    std::vector<std::shared_ptr<SceneLoad>> loads_;  ///< in the order asked for
    bool restartAsked_ = false;
};

Scenes& scenes();

}  // namespace engine
