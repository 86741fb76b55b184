#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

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

    void created() override;
    void destroyed() override;

private:
    void OnCoreGameState(const CoreGameStateEvent& event);
    Handle<ObjectToPool> MakeNew(const std::string& keyName) const;

    List<Handle<ObjectToPool>> _poolObjects;  ///< those of the templates
    /// Released widgets, the latest last.
    OrderedMap<std::string, List<Handle<ObjectToPool>>> ObjectsPools;
};

}  // namespace QProject
