#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

class FastCollider;

/// The walls of a scene that stop shots. They join the zombies in their pool, where shots look for what they
/// hit, until the next scene is loaded.
class FastColliderWallGroup : public Component {
public:
    List<Handle<FastCollider>> fastcollider;

    static void InitMe();  ///< nothing happens in a scene without such walls

private:
    void LoadingSceneStart();
};

}  // namespace QProject
