#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Pool;
}

namespace QProject {

/// Takes an effect away when its time is up.
class DestroyThisTimed : public Component {
public:
    Handle<Pool> spawnPool;  ///< where it returns to
};

}  // namespace QProject
