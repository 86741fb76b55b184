#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// A place between which and its neighbours the sailor leaps.
class JumpPos : public Component {
public:
    List<Handle<JumpPos>> nextpos;     ///< nearer to the player; none: he fights hand to hand here
    List<Handle<JumpPos>> prevertpos;  ///< farther away
};

}  // namespace QProject
