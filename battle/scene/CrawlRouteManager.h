#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// The ways along walls and ceilings.
class CrawlRouteManager {
public:
    static void Init() { UNBUILT("CrawlRouteManager.Init"); }
};

}  // namespace QProject
