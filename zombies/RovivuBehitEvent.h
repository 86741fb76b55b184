#pragma once

#include "core/EventManager.h"
#include "core/definitions/DamageType.h"
#include "engine/math/Vector3.h"
#include "zombies/body/RovivuPart.h"

namespace QProject {

class PlayerController;
class RovivuBase;

/// A zombie was hit, whatever the hit took from it. Travels on the bus of QSystem.
struct RovivuBehitEvent : IEvent {
    Handle<PlayerController> player;
    Handle<RovivuBase> rovivu;
    double damage = 0;  ///< before armour
    RovivuPart beHitPart = RovivuPart::None;
    Vector3 pointHit, dir;
    DamageType damageType = DamageType::Normal;
    bool isGrenade = false, fromSpab = false, fromGun = false;
};

}  // namespace QProject
