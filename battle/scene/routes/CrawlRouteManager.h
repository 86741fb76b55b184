#pragma once

#include "battle/scene/routes/RouteManager.h"

namespace QProject {

/// The ways along walls and ceilings.
class CrawlRouteManager : public RouteManager<CrawlRouteManager> {};

}  // namespace QProject
