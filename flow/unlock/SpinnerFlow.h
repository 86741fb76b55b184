#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// The lucky spinner on the world map.
class SpinnerFlow : public Component {
public:
    bool FreeSpin() const;  ///< the player has free turns left
};

}  // namespace QProject
