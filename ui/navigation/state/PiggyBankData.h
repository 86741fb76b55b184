#pragma once

#include "core/Game.h"

namespace engine {
class SceneObject;
}

namespace QProject {

/// The piggy bank on the world map.
struct PiggyBankData {
    Handle<SceneObject> btnOnWM;
};

}  // namespace QProject
