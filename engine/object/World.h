#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/object/Component.h"

namespace engine {

/// A loaded scene: its root objects in order. `World` makes one more for objects marked persistent.
class Scene {
public:
    Scene(std::string name, int number, bool persistent)
        : name_(std::move(name)), number_(number), persistent_(persistent) {}

    const std::string& name() const { return name_; }
    int number() const { return number_; }  ///< in the list of scenes
    bool isPersistent() const { return persistent_; }
    List<Handle<SceneObject>> roots() const;  ///< inactive ones included

private:
    friend class World;
    friend class SceneObject;
    std::string name_;
    int number_;
    bool persistent_;
    std::vector<SceneObject*> roots_;
};

/// All living scene objects and components of the session: makes and ends them, finds them, and runs their
/// callbacks in one fixed order.
class World {
public:
    World();
    ~World();

    // --- Making -------------------------------------------------------------------------------------------

    Handle<SceneObject> create(std::string name, Handle<SceneObject> parent = nullptr);

    /// Copies a template or a living object with its whole tree and declared fields. References inside the
    /// tree point into the copy. No original: none.
    Handle<SceneObject> copy(Handle<SceneObject> original, const Vector3& position,
                             const Quaternion& rotation, Handle<SceneObject> parent = nullptr);
    /// With the original's own local placement.
    Handle<SceneObject> copy(Handle<SceneObject> original, Handle<SceneObject> parent = nullptr);
    /// The copy stays switched off, whatever the original's flag says: the caller sets fields before
    /// `created`.
    Handle<SceneObject> copyInactive(Handle<SceneObject> original, Handle<SceneObject> parent = nullptr);

    // --- Building trees from files ------------------------------------------------------------------------

    /// Objects made between these two calls get no callbacks until the end, which runs all `created`, then
    /// all `enabled`, each parent before child. Calls nest.
    void beginBuilding();
    void endBuilding();
    /// An object outside every scene, the root of a template; ended by `release`.
    SceneObject& createTemplate(std::string name);
    SceneObject& createTemplateChild(std::string name, SceneObject& parent);
    void release(SceneObject& templateRoot);

    // --- Ending -------------------------------------------------------------------------------------------

    /// Acts inside the call: callbacks of the whole tree, then all handles to it test as missing. Only the
    /// memory is kept until the end of the frame. Harmless when missing.
    void destroy(Handle<SceneObject> object);
    void destroy(Handle<Component> component);

    // --- Finding ------------------------------------------------------------------------------------------

    /// By name or path, anywhere in the loaded scenes: an active match wins, else an inactive one.
    Handle<SceneObject> find(std::string_view path) const;
    Handle<SceneObject> findByTag(std::string_view tag) const;  ///< active ones only

    template <class Kind>
    Handle<Kind> first(Include include = Include::ActiveOnly) const {
        return static_cast<Kind*>(firstOf(castKey<Kind>(), include));
    }
    /// In the order of creation.
    template <class Kind>
    List<Handle<Kind>> all(Include include = Include::ActiveOnly) const {
        std::vector<void*> found;
        collectAll(castKey<Kind>(), include, found);
        List<Handle<Kind>> handles;
        for (void* thing : found) handles.add(static_cast<Kind*>(thing));
        return handles;
    }

    /// See `single` in Single.h.
    Component* makeSingle(const ClassInfo& kind);

    // --- Scenes -------------------------------------------------------------------------------------------

    Scene& addScene(std::string name, int number);
    void removeScene(Scene& scene);      ///< destroys all its objects
    std::vector<Scene*> scenes() const;  ///< the persistent one excluded
    Scene& persistentScene() const;
    Scene& activeScene() const { return *activeScene_; }  ///< new root objects go there
    void setActiveScene(Scene& scene) { activeScene_ = &scene; }
    /// The root and all that hangs under it now survive every scene load. With a parent: only a warning.
    void keepAcrossScenes(SceneObject& root);
    void moveToScene(SceneObject& root, Scene& scene);

    // --- Phases of the frame; called by the session -------------------------------------------------------

    void runStarted();
    void runSteps();
    void runFrames();
    void runLate();
    void releaseDestroyed();                        ///< frees what was destroyed in the frame
    void freeLater(std::unique_ptr<Object> ended);  ///< with that
    void tellPaused(bool paused);
    void tellFocused(bool focused);
    void quit();  ///< quit notices, then the end of all objects, persistent ones last

    /// Objects that report moves and have moved, or changed their layer, since the last call.
    /// The answer holds until the next call.
    const std::vector<SceneObject*>& takeMoved();
    void noteMoved(SceneObject& object);

private:
    friend class SceneObject;
    friend class Component;
    struct State;

    SceneObject& make(std::string name, SceneObject* parent, Scene* scene);
    SceneObject& copyTree(const SceneObject& original, SceneObject* parent, Scene* scene,
                          class CopyMap& copies);
    Handle<SceneObject> finishCopy(SceneObject& copy, class CopyMap& copies);
    Component& attach(SceneObject& object, const ClassInfo& kind);
    std::vector<SceneObject*>& siblingsOf(const SceneObject& object) const;
    void setParent(SceneObject& object, SceneObject* parent, Keep keep);
    void setScene(SceneObject& object, Scene* scene);
    void tellParentChanged(SceneObject& object);

    void activityChanged(SceneObject& object);
    void wake(SceneObject& top);
    void runCreated(Component& component);
    void runEnabled(Component& component);
    void sleep(SceneObject& top);
    void runDisabled(Component& component);
    void end(std::vector<Component*>& components);
    void discard(SceneObject& object);

    void* firstOf(int key, Include include) const;
    void collectAll(int key, Include include, std::vector<void*>& found) const;

    std::unique_ptr<State> state_;
    Scene* activeScene_ = nullptr;
};

World& world();

// The everyday calls, short.

Handle<SceneObject> create(std::string name, Handle<SceneObject> parent = nullptr);
void destroy(Handle<SceneObject> object);
void destroy(Handle<Component> component);
/// Scaled time unless `realTime`; 0 seconds means the end of this frame. Lives on until then.
void destroyAfter(Handle<SceneObject> object, float seconds, bool realTime = false);

}  // namespace engine
