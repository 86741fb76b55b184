#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// Keeps touches from the older screens for a while.
class BlockRayCast {
public:
    static void Block(float /*seconds*/) { UNBUILT("BlockRayCast.Block"); }
};

}  // namespace QProject
