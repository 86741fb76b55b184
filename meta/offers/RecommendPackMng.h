#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"

namespace QProject {

/// Chooses the packs that are recommended to the player.
class RecommendPackMng {
public:
    enum class TYPE : std::int32_t { STARTER = 1, PERMANENT = 3 };

    static List<int> GetStarterAndSpeicalOffer() {
        UNBUILT("RecommendPackMng.GetStarterAndSpeicalOffer");
        return {};
    }
    static void Init() { UNBUILT("RecommendPackMng.Init"); }
};

}  // namespace QProject
