#pragma once

#include "battle/scene/routes/RouteManager.h"

namespace QProject {

/// The ways between the places where a player can stand.
class PlayerMoveRouteManager : public RouteManager<PlayerMoveRouteManager> {};

}  // namespace QProject
