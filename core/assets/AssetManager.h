#pragma once

#include "core/GameDirector.h"
#include "core/assets/AssetHandler.h"
#include "engine/base/Error.h"
#include "engine/object/ClassInfo.h"

namespace QProject {

class ObjectToPool;
struct CoreGameStateEvent;

/// Keeps pools of the small widgets that the screens show many of. A key names both the pool and the template
/// of its widgets.
class AssetManager : public Component {
public:
    List<Handle<SceneObject>> _poolPrefs;  ///< the templates, set in the scene

    /// For a key that no template has, a copy of the first one.
    Handle<ObjectToPool> GetPoolObject(const std::string& KeyName);
    /// In the parent's middle, in its own size.
    Handle<ObjectToPool> GetPoolObject(const std::string& KeyName, const Handle<SceneObject>& parent);
    /// One that has been released already stays so. Throws for what never came from a pool.
    void ReleasePoolObject(const Handle<ObjectToPool>& obj);

    void PreloadPoolObjs();
    /// More templates: the pooled widgets on the objects of these components.
    void LoadPoolObjs(const List<Handle<Component>>& list);

    // Of any template, by the director's AssetHandler. A missing one throws.
    template <class T>
    static Handle<T> InstantiateAsync(const Handle<SceneObject>& pref, const Handle<SceneObject>& parent) {
        return GameDirector::Instance()->AssetHandler().InstantiateAsync<T>(Present<T>(pref), parent);
    }
    template <class T>
    static Handle<T> LoadAssetAsync(const Handle<SceneObject>& pref) {
        return GameDirector::Instance()->AssetHandler().LoadAssetAsync<T>(Present<T>(pref));
    }

    void created() override;
    void destroyed() override;

private:
    void OnCoreGameState(const CoreGameStateEvent& event);
    template <class T>
    static const Handle<SceneObject>& Present(const Handle<SceneObject>& pref) {
        if (!pref) throw Error("Cannot load null CoreAssetRef: " + classOf<T>().fullName);
        return pref;
    }
    Handle<ObjectToPool> MakeNew(const std::string& keyName) const;

    List<Handle<ObjectToPool>> _poolObjects;  ///< those of the templates
    /// Released widgets, the latest last.
    OrderedMap<std::string, List<Handle<ObjectToPool>>> ObjectsPools;
};

}  // namespace QProject
