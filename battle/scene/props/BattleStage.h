#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Holds routes and markers that are laid out for a player who stands at the origin and looks along z, and
/// carries them to the place where the battle is fought.
class BattleStage : public Component {
public:
    static void Init();  ///< when the battle loads, before the routes are measured
};

}  // namespace QProject
