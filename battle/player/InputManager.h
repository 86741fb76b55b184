#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"

namespace QProject {

class PlayerController;

/// What the player does on the screen in a battle.
class InputManager {
public:
    static void SetPlayer(const Handle<PlayerController>& /*player*/) { UNBUILT("InputManager.SetPlayer"); }
};

}  // namespace QProject
