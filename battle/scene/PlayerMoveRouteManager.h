#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// The ways between the places where a player can stand.
class PlayerMoveRouteManager {
public:
    static void Init() { UNBUILT("PlayerMoveRouteManager.Init"); }
};

}  // namespace QProject
