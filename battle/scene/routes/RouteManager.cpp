#include "battle/scene/routes/RouteManager.h"

#include "battle/scene/routes/CrawlRouteManager.h"
#include "battle/scene/routes/FlyRouteManager.h"
#include "battle/scene/routes/PlayerMoveRouteManager.h"
#include "battle/scene/routes/TrollRouteManager.h"
#include "engine/object/Describe.h"

namespace QProject {

void RouteRegistry::Collect() {
    routes = object().componentsBelow<QRoute>();
    CalculateSegments();
}

void RouteRegistry::CalculateSegments() {
    for (const Handle<QRoute>& route : routes) route->CalculateSegments();
}

Handle<QRoute> RouteRegistry::GetRoute(int index) const {
    if (routes.empty()) return nullptr;
    return index >= 0 && index < routes.size() ? routes[index] : routes.first();
}

DESCRIBE(CrawlRouteManager, Component) {}
DESCRIBE(FlyRouteManager, Component) {}
DESCRIBE(PlayerMoveRouteManager, Component) {}
DESCRIBE(TrollRouteManager, Component) {}

}  // namespace QProject
