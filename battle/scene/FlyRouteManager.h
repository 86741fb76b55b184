#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// The ways through the air.
class FlyRouteManager {
public:
    static void Init() { UNBUILT("FlyRouteManager.Init"); }
};

}  // namespace QProject
