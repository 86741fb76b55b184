#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Whatever a shot can hit: zombies, their eggs, what they throw and wear, items of skills.
class HittableObject : public Component {
public:
    virtual void BeHit() = 0;
};

}  // namespace QProject
