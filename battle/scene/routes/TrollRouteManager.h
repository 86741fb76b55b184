#pragma once

#include "battle/scene/routes/RouteManager.h"

namespace QProject {

/// The ways of trolls.
class TrollRouteManager : public RouteManager<TrollRouteManager> {};

}  // namespace QProject
