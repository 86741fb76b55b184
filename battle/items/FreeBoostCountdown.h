#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

/// On the screen before a battle: when boosts can be had for ads again, once those of the day are used up.
class FreeBoostCountdown : public Component {
public:
    Handle<Label> text;  ///< set in the template

    void frame() override;
};

}  // namespace QProject
