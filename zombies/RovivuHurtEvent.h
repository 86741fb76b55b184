#pragma once

#include "core/EventManager.h"
#include "zombies/body/RovivuPart.h"

namespace QProject {

class PlayerController;
class RovivuBase;

/// What a hit took from a zombie.
struct RovivuHurt {
    Handle<PlayerController> player;     ///< who did it
    double damage = 0;                   ///< behind its armour; 0: an energy shield took it
    RovivuPart part = RovivuPart::None;  ///< that a bullet met; None for everything else
    bool isShot = false;                 ///< a bullet, missile, blast or flame of a gun, or of a skin's skill
    bool fromGun = false;                ///< counts as the gun's own
    bool isOnBody = false;               ///< of a gun that hits all of a body at once
};

/// Told after each hit that got through. Cards that answer hits, quests and raids that count them listen to
/// it; zombies know none of them. Travels on the bus of QSystem.
struct RovivuHurtEvent : IEvent, RovivuHurt {
    Handle<RovivuBase> rovivu;
    bool isKill = false;
};

}  // namespace QProject
