#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Base of the widgets that AssetManager keeps to use again.
class ObjectToPool : public Component {
public:
    std::string KeyName;  ///< of the pool that it was last taken from

    void GetItem(std::string keyName);
    void ReleaseItem(const Handle<SceneObject>& parent);

    void SelfDespawn();                          ///< back to its pool
    void StartSelfDespawnAfter(float duration);  ///< in seconds, unless it is released before

private:
    Routine SelfDespawnAfter(float duration);
};

}  // namespace QProject
