#pragma once

#include "core/Game.h"
#include "core/definitions/DamageType.h"

namespace QProject {

class GunController;
class RovivuBase;

/// What a shot gives to the projectile that carries it to its target.
struct Payload {
    Handle<GunController> gun;  ///< that has fired it
    double damage = 0;
    DamageType damType = DamageType::Normal;
    bool freezeBySkin = false;
    bool powerFirstBullet = false;

    /// Some skins hit frozen zombies harder.
    double DamageTo(const Handle<RovivuBase>& zombie) const;
};

}  // namespace QProject
