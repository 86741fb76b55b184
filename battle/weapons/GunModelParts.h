#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

class Eff_BulletTrail;

/// Marks the muzzle on a gun's model.
class PosEffOnGun : public Component {};

/// A model with it has a bullet trail of its own.
class GunTrailOverride : public Component {
public:
    Handle<Eff_BulletTrail> eff_BulletTrail;
};

}  // namespace QProject
