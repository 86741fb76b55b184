#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

class PlayerController;

/// A fire that burns all zombies around it.
class FlameDamage : public Component {
public:
    void Init(double dam, float r, const Handle<PlayerController>& playerController);
    void frame() override;

private:
    double damage = 0;  ///< in each frame, to those who don't burn yet
    float range = 0;
    Handle<PlayerController> player;
};

}  // namespace QProject
