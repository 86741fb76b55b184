#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"

namespace QProject {

/// Plays the effects of a boss's death, one after the other.
class SC_EF_LoadEF_01 : public Component {
public:
    bool batAanim = false;  ///< set to begin

    /// Begins that of a boss, if it has one that is switched on.
    static void BeginOn(const SceneObject& /*boss*/) { UNBUILT("SC_EF_LoadEF_01.batAanim"); }
};

}  // namespace QProject
