#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Stretches its object along x as far as the player: a toad's tongue. A clip has to set that scale anew in
/// every frame.
class AlwaysLookPlayer : public Component {
public:
    static constexpr float constdistance = 4.75f;  ///< metres that it reaches unstretched
    Vector3 targetpos;

    void late() override;
};

}  // namespace QProject
