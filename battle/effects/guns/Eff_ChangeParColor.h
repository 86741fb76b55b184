#pragma once

#include "core/Game.h"
#include "engine/math/Color.h"
#include "engine/object/Component.h"

namespace QProject {

/// Gives the particles on its object the colour of blood.
class Eff_ChangeParColor : public Component {
public:
    bool UseMinMaxColor = false;  ///< by the player's setting and the colours below; else by the country
    Color HumanBloodMin, HumanBloodMax, AlienBloodMin, AlienBloodMax;

    void created() override { enabled(); }
    void enabled() override;
};

}  // namespace QProject
