#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"

namespace QProject {

class PlayerController;

/// A piece of a rocket that flies on from its blast and bursts a moment later.
class RocketLauncherBulletPiece : public Component {
public:
    void Setup(const Handle<PlayerController>& /*playerCtrl*/, double /*dam*/, float /*time*/,
               bool /*freeze*/, bool /*powerFirstBullet*/) {
        UNBUILT("RocketLauncherBulletPiece.Setup");
    }
};

}  // namespace QProject
