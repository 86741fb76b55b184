#pragma once

#include "core/system/QSystem.h"
#include "engine/object/World.h"

namespace QProject {

/// A game system that starts empty instead of loading a stored player.
inline Handle<QSystem> MakeGameSystem() {
    const Handle<SceneObject> object = create("QSystem");
    object->setActive(false);
    const Handle<QSystem> system = object->add<QSystem>();
    system->isLoadData = false;
    object->setActive(true);
    return system;
}

}  // namespace QProject
