#pragma once

#include "battle/scene/routes/RouteManager.h"

namespace QProject {

/// The ways through the air.
class FlyRouteManager : public RouteManager<FlyRouteManager> {};

}  // namespace QProject
