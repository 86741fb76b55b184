#pragma once

#include "battle/scene/routes/RouteManager.h"

namespace QProject {

/// The ways along walls and ceilings.
class CrawlRouteManager : public RouteManager<CrawlRouteManager> {
public:
    Handle<SceneObject> cables;  ///< authored; they would hang there for nothing in battles without crawlers

    static void Init();
};

}  // namespace QProject
