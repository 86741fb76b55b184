#pragma once

#include "battle/scene/RouteManager.h"

namespace QProject {

/// The ways along walls and ceilings.
class CrawlRouteManager : public RouteManager<CrawlRouteManager> {};

}  // namespace QProject
