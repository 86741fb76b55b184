#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"

namespace QProject {

/// A wall of wind that keeps blows from the player.
class WindWall : public Component {
public:
    void Setup() { UNBUILT("WindWall.Setup"); }  ///< puts it where the player stands
};

}  // namespace QProject
