#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// The ways of trolls.
class TrollRouteManager {
public:
    static void Init() { UNBUILT("TrollRouteManager.Init"); }
};

}  // namespace QProject
