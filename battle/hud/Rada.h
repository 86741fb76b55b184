#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"

namespace QProject {

/// Shows from where zombies come.
class Rada {
public:
    static void ReActiveRada() { UNBUILT("Rada.ReActiveRada"); }  ///< after the player was dead
    static void CreateRada(const Handle<SceneObject>& /*rovivu*/) { UNBUILT("Rada.CreateRada"); }
};

}  // namespace QProject
