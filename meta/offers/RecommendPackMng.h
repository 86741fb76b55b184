#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// Chooses the packs that are recommended to the player.
class RecommendPackMng {
public:
    static void Init() { UNBUILT("RecommendPackMng.Init"); }
};

}  // namespace QProject
