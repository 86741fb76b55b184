#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

/// On the screen before a mission, while bullet rush runs: how many more points the chosen boosts bring.
class BulletRushBonus : public Component {
public:
    static constexpr std::string_view strBulletRushBonusDes =
        "<color=#79DF28>+{0}%</color> <size=60><sprite=2></size> Bullet Point";

    // Set in the template.
    Handle<Label> txtBonus;
    Handle<SceneObject> info;  ///< in its place without a boost

    void Refresh(bool isMission);  ///< other battles bring none
};

}  // namespace QProject
