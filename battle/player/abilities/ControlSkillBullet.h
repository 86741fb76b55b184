#pragma once

#include <memory>

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"

namespace QProject {

class PlayerController;
class SpAb;

/// The projectile of an ability on its way from the player's eyes. Asks `PlayerController::UseSpAbCallBack`
/// whether it has hit something.
class ControlSkillBullet : public Component {
public:
    void FireSpAb(const std::shared_ptr<SpAb>& /*ability*/, const Handle<PlayerController>& /*player*/) {
        UNBUILT("ControlSkillBullet.FireSpAb");
    }
};

}  // namespace QProject
