/*
 * Keeps the routes found below a registry's object and measures them, which QRoute needs before it
 * can give positions. Collect does both, and GetRoute then hands routes out by index. The
 * crawlers' registry also shows its cables only if the battle can spawn ceiling crawlers.
 */
#include "battle/scene/routes/RouteManager.h"

#include "battle/Gameplay.h"
#include "battle/scene/routes/CrawlRouteManager.h"
#include "battle/scene/routes/FlyRouteManager.h"
#include "battle/scene/routes/PlayerMoveRouteManager.h"
#include "battle/scene/routes/TrollRouteManager.h"
#include "core/definitions/RovivuModel.h"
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

// Hides the template's Init instead of overriding it, so only a call through CrawlRouteManager
// reaches the cables. Routes are collected first, even where cables or battle are absent.
void CrawlRouteManager::Init() {
    RouteManager::Init();
    const Handle<CrawlRouteManager> routes = instance();
    const Handle<Gameplay> battle = Gameplay::instance();
    if (!routes || !routes->cables || !battle) return;
    routes->cables->setActive(battle->MaxRovivuSpawnInBattle(int(RovivuModel::CrawlCeiling)) > 0);
}

DESCRIBE(CrawlRouteManager, Component) {
    FIELDS(cables);
}
DESCRIBE(FlyRouteManager, Component) {}
DESCRIBE(PlayerMoveRouteManager, Component) {}
DESCRIBE(TrollRouteManager, Component) {}

}  // namespace QProject
