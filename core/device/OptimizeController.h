#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Fits the game to what the device can do.
class OptimizeController : public Component {
public:
    static void OnBattleLoaded();
};

}  // namespace QProject
